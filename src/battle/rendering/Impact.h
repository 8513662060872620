#pragma once
#include "platform/render/Material.h"
#include "platform/scene/Component.h"

struct Animator;

// Part of hit effects that are attached to a fighter. Lets the body flash white and almost stops its animation for a moment.
class Impact : public Component {
    FIELDS(Impact, Component)
    OPTIONAL_FIELDS(Impact, white, seconds)
public:
    float white = 0;  // initial strength of the flash, 0..1
    float seconds = 0.16F;

    void Start() override;
    void LateUpdate() override;  // after the materials have updated their animated properties
    void OnDestroy() override;

private:
    struct Body {
        Ref<Material> material;
        float originalRimWidth;
    };

    void SlowAnimation(Ref<Node> fighter);
    void Flash(float share);
    void End();

    std::vector<Body> m_body;
    Ref<Animator> m_animator;
    float m_speed = 1;  // the animation's speed before the hit
    float m_time = 0;  // seconds since the hit
};
