#pragma once
#include "platform/render/ImageEffect.h"

// Applies its shader to a single frame each time it is enabled.
class SingleFrameEffect : public ImageEffect {
    FIELDS(SingleFrameEffect, ImageEffect)
    OPTIONAL_FIELDS(SingleFrameEffect, mat)
public:
    Ref<Material> mat;

    void Apply(Ref<RenderTexture> source, Ref<RenderTexture> target) override;
    void OnDestroy() override;
};

// Draws the frame with the shader `clip`.
class MyClip : public SingleFrameEffect {
    FIELDS(MyClip, SingleFrameEffect)
    OPTIONAL_FIELDS(MyClip, clip)
public:
    Ref<Shader> clip;
    void Awake() override;
};

// Draws the frame with the shader `sha`, which makes it opaque.
class NoAlpha : public SingleFrameEffect {
    FIELDS(NoAlpha, SingleFrameEffect)
    OPTIONAL_FIELDS(NoAlpha, sha)
public:
    Ref<Shader> sha;
    void Awake() override;
};
