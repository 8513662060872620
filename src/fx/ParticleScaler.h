#pragma once
#include "platform/scene/Component.h"

struct Particles;

// A node's scale does not reach every setting of the particles below it, so these change the settings themselves. Each
// call multiplies what is there: twice is squared.
class ParticleScaler {
public:
    // Leaves an effect that scales with its parents alone, with all that belongs to it.
    static void Scale(Ref<Particles> particles, float scale, bool scalePosition, bool includeChildren);

private:
    static void ScaleSystem(Ref<Particles> particles, float scale, bool scalePosition);
};

// Fits the effects of a model to the size at which it is shown.
class AutoParticleScaler : public Component {
    FIELDS(AutoParticleScaler, Component, m_ratio, m_needMirror, m_changeNow)
public:
    float m_ratio = 1;  // the scale that the effects were made for
    bool m_needMirror = false;
    bool m_changeNow = false;  // scales again in the next frame

    void SetScale();
    void Update() override;
};
