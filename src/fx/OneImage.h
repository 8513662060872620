/*
 * A base class draws one frame through a material, and its two subclasses differ only in the
 * shader field from which they make it.
 */
#pragma once
#include "platform/render/ImageEffect.h"

// Applies its shader to a single frame each time it is enabled.
class OneImageEffect : public ImageEffect {
    FIELDS(OneImageEffect, ImageEffect)
    OPTIONAL_FIELDS(OneImageEffect, mat)
public:
    // Owned by this component: made in the subclass's Awake, destroyed in OnDestroy.
    Ref<Material> mat;

    void Apply(Ref<RenderTexture> source, Ref<RenderTexture> target) override;
    void OnDestroy() override;
};

class MyClip : public OneImageEffect {
    FIELDS(MyClip, OneImageEffect)
    OPTIONAL_FIELDS(MyClip, clip)
public:
    Ref<Shader> clip;
    void Awake() override;
};
class NoAlpha : public OneImageEffect {
    FIELDS(NoAlpha, OneImageEffect)
    OPTIONAL_FIELDS(NoAlpha, sha)
public:
    Ref<Shader> sha;
    void Awake() override;
};
