#pragma once
#include "platform/scene/Component.h"

class Camera;

// Keeps a UI element in front of a moving object in the main city.
class UIMoveFollow : public Component {
    FIELDS(UIMoveFollow, Component, m_FollowTargetPath)
    OPTIONAL_FIELDS(UIMoveFollow, m_FollowCamera)
public:
    std::string m_FollowTargetPath;  // below the city's root node
    bool m_FollowCamera = false;  // also follows when the camera moves, e.g. while the player drags the city

    void Start() override;
    void LateUpdate() override;

private:
    void Follow();

    Ref<Camera> m_SceneCamera, m_UICamera;
    Ref<Node> m_FollowTarget;
    Vec3 m_LastFollowTargetPos{0};
    Vec3 m_eye{0};  // last position of the camera, if m_FollowCamera is set
};

// Parallax effect: moves the background nodes along with its own node, each one less than the one before.
class UI_BackgroundParrallax : public Component {
    FIELDS(UI_BackgroundParrallax, Component)
    OPTIONAL_FIELDS(UI_BackgroundParrallax, mVertical, backgrounds, parallaxScale, parallaxReductionFactor)
public:
    void Awake() override;
    void LateUpdate() override;

private:
    bool mVertical = true;
    std::vector<Ref<Node>> backgrounds;
    float parallaxScale = 0;  // how far the backgrounds move, relative to this node
    float parallaxReductionFactor = 0;  // how much less each background moves than the one before
    Vec3 previousPos{0};
};
