#include "platform/render/Bloom.h"

template struct Registered<Bloom>;

void Bloom::Apply(Ref<RenderTexture> source, Ref<RenderTexture> target) {
    enum Pass { Compose, BrightParts, BlurDown, BlurAcross };
    if (!m_material) m_material = Material::Make(Shader::Find("Hidden/FastBloom"));
    m_material->Set("_Parameter", Vec4(1.5F, 0, 0, strength));
    m_material->Set("_LuminanceThreshold", threshold);
    Ref<RenderTexture> light = source;
    for (Pass pass : {BrightParts, BlurDown, BlurAcross}) {
        Ref<RenderTexture> next = RenderTexture::Temp(source->width / 4, source->height / 4);
        Draw::Copy(light, next, m_material, pass);
        if (light != source) RenderTexture::Release(light);
        light = next;
    }
    m_material->Set("_Bloom", Ref<Texture>(light));
    Draw::Copy(source, target, m_material, Compose);
    RenderTexture::Release(light);
}

void Bloom::OnDisable() {
    if (m_material) m_material->Destroy();
    m_material = {};
}
