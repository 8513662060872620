/*
 * Draws one frame with the material that the subclass made in Awake, then disables the effect; the
 * material is destroyed with the component.
 */
#include "fx/OneImage.h"

#include "hotpatch/Hotfix.h"

void OneImageEffect::Apply(Ref<RenderTexture> source, Ref<RenderTexture> target) {
    HOTFIX(Apply, source, target);
    Draw::Copy(source, target, mat);
    SetEnabled(false);
}
void OneImageEffect::OnDestroy() {
    HOTFIX(OnDestroy);
    if (mat) mat->Destroy();
}
void MyClip::Awake() {
    HOTFIX(Awake);
    mat = Material::Make(clip);
}
void NoAlpha::Awake() {
    HOTFIX(Awake);
    mat = Material::Make(sha);
}
