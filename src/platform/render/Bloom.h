#pragma once
#include "platform/render/ImageEffect.h"

// Lets what is bright in a camera's image shine over its edges.
struct Bloom : ImageEffect {
    FIELDS(Bloom, ImageEffect, threshold, strength)
public:
    float threshold = 0.7F;  // what is darker does not shine
    float strength = 0.6F;

    void Apply(Ref<RenderTexture> source, Ref<RenderTexture> target) override;
    void OnDisable() override;

private:
    Ref<Material> m_material;
};
