/*
 * The subclass makes the material in Awake, Apply uses it for one frame and disables the effect,
 * and OnDestroy destroys it.
 */
#include "fx/SingleFrameEffect.h"

#include "hotpatch/Hotfix.h"

void SingleFrameEffect::Apply(Ref<RenderTexture> source, Ref<RenderTexture> target) {
    HOTFIX(Apply, source, target);
    Draw::Copy(source, target, mat);
    SetEnabled(false);
}

void SingleFrameEffect::OnDestroy() {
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
