#pragma once
#include "platform/scene/Component.h"

// Scales an effect. Adapts its particles and trails, too, as these do not follow the scale of a parent node by default.
class ParticleScale : public Component {
    FIELDS(ParticleScale, Component, particleScale, particleRatio, alsoScaleGameobject, autoUpdateScale)
    OPTIONAL_FIELDS(ParticleScale, prevScale)
public:
    // The effect is scaled by their product, if both are above 0. At the start, nothing happens if particleScale is 1.
    float particleScale = 1, particleRatio = 1;
    bool alsoScaleGameobject = true;
    bool autoUpdateScale = false;  // applies later changes, too

    void Start() override;
    void Update() override;

private:
    void CheckScale();
    void Apply(float scale);

    float prevScale = 1;  // the applied scale
};

// Adapts a flat effect in a window to the scale that UI_AutoAspect has given to the window.
class UIBillboardParticleScaler : public Component {
    FIELDS(UIBillboardParticleScaler, Component, autoScaleOnStart, reset)
    OPTIONAL_FIELDS(UIBillboardParticleScaler, initScale)
public:
    bool autoScaleOnStart = false;
    bool reset = false;  // scales again in the next frame

    void AutoScale();

    void Awake() override;
    void Start() override;
    void Update() override;

private:
    Vec3 initScale{1};
};
