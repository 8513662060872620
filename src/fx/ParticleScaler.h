#pragma once
#include "platform/scene/Component.h"

struct Particles;

// Scales particles by changing their settings, as the scale of a node does not affect all of these. Factors accumulate: a second
// call multiplies the result of the first.
class ParticleScaler {
public:
    // No-op for particles that scale with their parents.
    static void Scale(Ref<Particles> particles, float scale, bool scalePosition, bool includeChildren);

private:
    static void ScaleSystem(Ref<Particles> particles, float scale, bool scalePosition);
};

// Scales a model's particles to the size at which the model is displayed.
class AutoParticleScaler : public Component {
    FIELDS(AutoParticleScaler, Component, m_ratio, m_needMirror, m_changeNow)
public:
    float m_ratio = 1;  // the scale that the particles were designed for
    bool m_needMirror = false;
    bool m_changeNow = false;  // scales again in the next frame

    void SetScale();
    void Update() override;
};
