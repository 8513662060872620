#pragma once
#include "platform/render/ImageEffect.h"

// Makes the bright parts of a camera's image glow.
struct Bloom : ImageEffect {
    FIELDS(Bloom, ImageEffect, threshold, strength)
public:
    float threshold = 0.7F;  // darker parts do not glow
    float strength = 0.6F;

    void Apply(Ref<RenderTexture> source, Ref<RenderTexture> target) override;
    void OnDisable() override;

private:
    Ref<Material> m_material;
};
