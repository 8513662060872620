#pragma once
#include "platform/scene/Component.h"

// Lets the player drag the city's camera sideways with one finger, while only the main window is open.
class Camera3DMove : public Component {
    FIELDS(Camera3DMove, Component, offsetLt, minpos, maxpos)
    OPTIONAL_FIELDS(Camera3DMove, useTouch, m_screenPos)
public:
    static inline Ref<Camera3DMove> _instance;  // the latest instance
    static Ref<Camera3DMove> GetInstance();

    bool useTouch = false;
    float offsetLt = 50;  // finger movement in pixels per unit of the camera's movement
    float minpos = 0, maxpos = 0;  // limits of the camera's local x, if the view's left edge is at kLeftEdge

    void Awake() override;
    void Start() override;
    void Update() override;

private:
    static constexpr float kLeftEdge = 49.2F;
    void FitLimits();

    Vec2 m_screenPos{0};  // last position of the finger
};
