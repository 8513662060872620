/*
 * Two components scale effects. ParticleScale multiplies particle and trail settings by the ratio
 * of the new scale to the applied one, so it must remember the latter. UIBillboardParticleScaler
 * starts each time from the scale saved in Awake, so repeated calls do not add up.
 */
#include "fx/ParticleScale.h"

#include "platform/render/Particles.h"
#include "platform/render/SceneEffects.h"
#include "ui/aspect/UI_AutoAspect.h"

void ParticleScale::Start() {
    HOTFIX(Start);
    prevScale = 1;
    if (particleScale != 1) CheckScale();
}

void ParticleScale::Update() {
    HOTFIX(Update);
    if (autoUpdateScale) CheckScale();
}

void ParticleScale::CheckScale() {
    HOTFIX(CheckScale);
    const float scale = particleScale * particleRatio;
    // Both factors must be above 0, which also keeps prevScale from becoming 0, the divisor in
    // Apply.
    if (particleScale > 0 && particleRatio > 0 && scale != prevScale) Apply(scale);
}

void ParticleScale::Apply(float scale) {
    HOTFIX(Apply, scale);
    if (alsoScaleGameobject) node().SetLocalScale(Vec3(scale));
    // Going from an applied scale of 2 to 3 multiplies the settings by 1.5.
    const float change = scale / std::exchange(prevScale, scale);
    for (const Ref<Particles>& particles : node().Below<Particles>(true)) {
        particles->startSpeed *= change;
        particles->startSize *= change;
        particles->gravity *= change;
    }
    for (const Ref<Trail>& trail : node().Below<Trail>(true)) {
        trail->startWidth *= change;
        trail->endWidth *= change;
    }
}

void UIBillboardParticleScaler::Awake() {
    HOTFIX(Awake);
    initScale = node().LocalScale();
}

void UIBillboardParticleScaler::Start() {
    HOTFIX(Start);
    if (autoScaleOnStart) AutoScale();
}

void UIBillboardParticleScaler::Update() {
    HOTFIX(Update);
    if (std::exchange(reset, false)) AutoScale();
}

void UIBillboardParticleScaler::AutoScale() {  // the effect lies flat: its z axis is the window's y axis
    HOTFIX(AutoScale);
    Vec2 fitted(1);
    for (const Ref<UI_AutoAspect>& window : node().AllAbove<UI_AutoAspect>())
        if (window->node().GetLayout()) fitted *= Vec2(window->node().LocalScale());
    // A window scale of {2, 3} turns an initial {1, 1, 1} into {2, 1, 3}.
    node().SetLocalScale({fitted.x * initScale.x, initScale.y, fitted.y * initScale.z});
}
