#pragma once
#include "platform/render/ImageEffect.h"

// Blurs the texture that its camera renders to, such as shadows.
class BlurGenerator : public ImageEffect {
    FIELDS(BlurGenerator, ImageEffect, offset, times, useBlur)
    OPTIONAL_FIELDS(BlurGenerator, blurMat)
public:
    Ref<Material> blurMat;
    float offset = 0;  // value of the shader
    int times = 3;  // more passes blur the image more
    bool useBlur = false;

    void Apply(Ref<RenderTexture> source, Ref<RenderTexture> target) override;
};
