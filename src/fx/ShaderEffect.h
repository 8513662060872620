#pragma once
#include "platform/render/ImageEffect.h"

// Base of image effects that consist of a shader. If the device does not support the shader, the effect disables itself and
// copies the image unchanged.
class ShaderEffect : public ImageEffect {
    FIELDS(ShaderEffect, ImageEffect)
public:
    void Apply(Ref<RenderTexture> source, Ref<RenderTexture> target) override;
    void OnDisable() override;

protected:
    virtual void Render(Ref<RenderTexture> source, Ref<RenderTexture> target) = 0;
    bool CheckShader(Ref<Shader> shader);  // also creates its material

    Ref<Material> m_material;
};
