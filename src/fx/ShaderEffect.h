#pragma once
#include "platform/render/ImageEffect.h"

// An image effect that works through a material of its own. Without a shader that the device can run it switches itself off
// and lets the image pass.
class ShaderEffect : public ImageEffect {
    FIELDS(ShaderEffect, ImageEffect)
public:
    void Apply(Ref<RenderTexture> source, Ref<RenderTexture> target) override;
    void OnDisable() override;

protected:
    virtual void Paint(Ref<RenderTexture> source, Ref<RenderTexture> target) = 0;
    bool CheckShader(Ref<Shader> shader);  // and make the material for it

    Ref<Material> m_material;
};
