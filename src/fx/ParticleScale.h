#pragma once
#include "platform/scene/Component.h"

// On an effect's template: its size, also for what a node's scale does not reach, its particles and trails.
class ParticleScale : public Component {
    FIELDS(ParticleScale, Component, particleScale, particleRatio, alsoScaleGameobject, autoUpdateScale)
    OPTIONAL_FIELDS(ParticleScale, prevScale)
public:
    float particleScale = 1, particleRatio = 1;  // the size is both multiplied
    bool alsoScaleGameobject = true;
    bool autoUpdateScale = false;  // follows later changes

    void Start() override;
    void Update() override;

private:
    void CheckScale();
    void Apply(float scale);

    float prevScale = 1;  // in force
};

// Keeps a flat effect inside a window in proportion with the window, which is fitted to the screen.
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
