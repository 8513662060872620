/*
 * Multiplies the size, gravity and speed factors of particles and, on request, their position.
 * AutoParticleScaler lists all particles below its node itself and therefore scales each without
 * its children, as nested ones would otherwise be multiplied more than once.
 */
#include "fx/ParticleScaler.h"

#include "hotpatch/Hotfix.h"
#include "platform/render/Particles.h"
#include "platform/scene/Node.h"

void ParticleScaler::ScaleSystem(Ref<Particles> particles, float scale, bool scalePosition) {
    HOTFIX_STATIC(ParticleScaler, ScaleSystem, particles, scale, scalePosition);
    Node& node = particles->node();
    if (scalePosition) node.SetLocalPos(node.LocalPos() * scale);
    particles->startSizeFactor *= scale;
    particles->gravityFactor *= scale;
    particles->startSpeedFactor *= scale;
}

void ParticleScaler::Scale(Ref<Particles> particles, float scale, bool scalePosition, bool includeChildren) {
    HOTFIX_STATIC(ParticleScaler, Scale, particles, scale, scalePosition, includeChildren);
    // Tests only the given particles: if they pass, those below are scaled whatever their own mode
    // is.
    if (particles->scaling == Particles::Hierarchy) return;
    ScaleSystem(particles, scale, scalePosition);
    if (!includeChildren) return;
    for (const Ref<Particles>& other : particles->node().Below<Particles>())
        if (other != particles) ScaleSystem(other, scale, scalePosition);
}

void AutoParticleScaler::SetScale() {
    HOTFIX(SetScale);
    // Displayed at a scale of 3 with a ratio of 2, the factor is 1.5. A ratio of 0 counts as 1 to
    // avoid the division by zero.
    float scale = node().Scale().x / (m_ratio == 0 ? 1 : m_ratio);
    for (const Ref<Particles>& particles : node().Below<Particles>()) {
        ParticleScaler::Scale(particles, scale, false, false);
        Vec3 size = particles->node().LocalScale();
        if (m_needMirror && particles->scaling == Particles::Local) particles->node().SetLocalScale({size.x, size.y, -size.z});
    }
}

void AutoParticleScaler::Update() {
    HOTFIX(Update);
    // Clears the request while reading it, since scaling in every frame would multiply the factors
    // again and again.
    if (std::exchange(m_changeNow, false)) SetScale();
}
