#pragma once
#include "platform/scene/Component.h"

// On the city's camera: one finger drags it sideways, while nothing but the main window is open.
class Camera3DMove : public Component {
    FIELDS(Camera3DMove, Component, offsetLt, minpos, maxpos)
    OPTIONAL_FIELDS(Camera3DMove, useTouch, m_screenPos)
public:
    static inline Ref<Camera3DMove> _instance;  // of the city that was opened last
    static Ref<Camera3DMove> GetInstance();

    bool useTouch = false;
    float offsetLt = 50;  // pixels of the finger for one unit of the camera
    float minpos = 0, maxpos = 0;  // of its local x, as a view needs them whose left edge lies at kLeftEdge

    void Awake() override;
    void Start() override;
    void Update() override;

private:
    static constexpr float kLeftEdge = 49.2F;
    void FitLimits();

    Vec2 m_screenPos{0};  // where the finger was last
};
