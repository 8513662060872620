#pragma once
#include "platform/render/Material.h"
#include "platform/scene/Component.h"

struct Animator;

// On an effect that hangs on a fighter: a blow is felt, as the body flashes white and nearly stands still for a moment.
class Impact : public Component {
    FIELDS(Impact, Component)
    OPTIONAL_FIELDS(Impact, white, seconds)
public:
    float white = 0;  // how much at first, up to 1
    float seconds = 0.16F;

    void Start() override;
    void LateUpdate() override;  // after the materials' own curves
    void OnDestroy() override;

private:
    struct Body {
        Ref<Material> material;
        float own;
    };
    void Halt(Ref<Node> fighter);
    void Flash(float share);
    void End();

    std::vector<Body> m_body;
    Ref<Animator> m_animator;
    float m_speed = 1, m_time = 0;
};
