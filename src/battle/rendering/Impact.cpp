/*
 * Finds the Actor above this component's parent, takes over its Animator's speed and remembers
 * every material that has the flash property. LateUpdate then writes the flash value each frame
 * until the time is up, and End puts the remembered values back.
 */
#include "battle/rendering/Impact.h"

#include "battle/Actor.h"
#include "battle/rendering/MaterialConstant.h"
#include "platform/base/Clock.h"
#include "platform/motion/Animator.h"
#include "platform/render/Renderer.h"

static constexpr float kSlowSpeed = 0.05F;  // not 0: commands do not wait for an animation that has stopped

void Impact::Start() {
    HOTFIX(Start);
    Ref<Actor> fighter = node().Parent() ? node().Parent()->Above<Actor>() : Ref<Actor>();
    if (!fighter) return;
    // Earlier impacts must end before anything is read here: a rim width still raised by their
    // flash would be stored as the original.
    for (const Ref<Impact>& before : fighter->node().Below<Impact>())
        if (before != Ref<Impact>(this)) before->End();
    SlowAnimation(fighter->node());
    if (white <= 0) return;
    for (const Ref<Renderer>& part : fighter->node().Below<Renderer>())
        for (const Ref<Material>& material : part->OwnMaterials())
            if (material && material->Has(MaterialConstant::AttackedFlash))
                m_body.push_back({material, material->Get<float>(MaterialConstant::AttackedFlash)});
}

void Impact::SlowAnimation(Ref<Node> fighter) {
    HOTFIX(SlowAnimation, fighter);
    Ref<Animator> animator = fighter->Get<Animator>();
    if (!animator || animator->speed <= kSlowSpeed) return;  // already stopped, e.g. as stone
    m_animator = animator;
    m_speed = std::exchange(animator->speed, kSlowSpeed);
}

void Impact::LateUpdate() {
    HOTFIX(LateUpdate);
    m_time += Clock::delta;
    // With 0.16 seconds the share is 1 until 0.08 and 0.5 at 0.12.
    if (m_time < seconds) Flash(std::min(1.0F, 2 - 2 * m_time / seconds));  // fades in the second half
    else End();
}

void Impact::Flash(float share) {
    HOTFIX(Flash, share);
    for (const Body& part : m_body)
        part.material->Set(MaterialConstant::AttackedFlash, std::max(part.originalRimWidth, white * share));
}

void Impact::End() {
    // LateUpdate calls this again in each frame after the time is up. The cleared list and
    // animator make repeated calls harmless.
    HOTFIX(End);
    Flash(0);
    m_body.clear();
    if (m_animator && m_animator->speed == kSlowSpeed) m_animator->speed = m_speed;  // otherwise another effect has changed it
    m_animator = {};
}

void Impact::OnDestroy() {
    HOTFIX(OnDestroy);
    End();
}
