/*
 * Each frame goes through CheckResources, where the subclass can pass its shader to CheckShader,
 * and then through Render or a plain copy.
 */
#include "fx/ShaderEffect.h"

#include "hotpatch/Hotfix.h"

bool ShaderEffect::CheckShader(Ref<Shader> shader) {
    HOTFIX(CheckShader, shader);
    if (!RenderTexture::supported || !shader || !shader->supported) {
        SetEnabled(false);
        return false;
    }
    // Apply can get here in every frame, so a material that already uses the shader is kept.
    if (m_material && m_material->shader == shader) return true;
    if (m_material) m_material->Destroy();
    m_material = Material::Make(shader);
    return true;
}

void ShaderEffect::Apply(Ref<RenderTexture> source, Ref<RenderTexture> target) {
    HOTFIX(Apply, source, target);
    if (CheckResources()) Render(source, target);
    else Draw::Copy(source, target);
}

void ShaderEffect::OnDisable() {
    HOTFIX(OnDisable);
    if (m_material) m_material->Destroy();
}
