#pragma once
#include "platform/scene/Component.h"

class Camera;

// Keeps an element of a window over something that moves in the main city.
class UIMoveFollow : public Component {
    FIELDS(UIMoveFollow, Component, m_FollowTargetPath)
    OPTIONAL_FIELDS(UIMoveFollow, m_FollowCamera)
public:
    std::string m_FollowTargetPath;  // below the city's root
    bool m_FollowCamera = false;  // also over what stands still, while the city is dragged

    void Start() override;
    void LateUpdate() override;

private:
    void Follow();

    Ref<Camera> m_SceneCamera, m_UICamera;
    Ref<Node> m_FollowTarget;
    Vec3 m_LastFollowTargetPos{0}, m_eye{0};  // where it was; from where it was seen, if that matters
};

// Moves the backgrounds beside it with it, each farther one less.
class UI_BackgroundParrallax : public Component {
    FIELDS(UI_BackgroundParrallax, Component)
    OPTIONAL_FIELDS(UI_BackgroundParrallax, mVertical, backgrounds, parallaxScale, parallaxReductionFactor)
public:
    void Awake() override;
    void LateUpdate() override;

private:
    bool mVertical = true;
    std::vector<Ref<Node>> backgrounds;
    float parallaxScale = 0, parallaxReductionFactor = 0;
    Vec3 previousPos{0};
};
