/*
 * Blurs the image by drawing it repeatedly through the blur material at reduced size, then draws
 * the result to the target. Without a material, or with useBlur off, the image is copied
 * unchanged.
 */
#include "fx/BlurGenerator.h"

#include "hotpatch/Hotfix.h"
#include "platform/render/Camera.h"
#include "platform/scene/Node.h"

void BlurGenerator::Apply(Ref<RenderTexture> source, Ref<RenderTexture> target) {
    HOTFIX(Apply, source, target);
    Ref<Camera> camera = node().Get<Camera>();
    if (!camera || !camera->target) return;  // only for cameras that render to a texture
    if (!blurMat || !useBlur) return Draw::Copy(source, target);
    blurMat->Set("offset", offset);
    auto blurred = [&](const Ref<RenderTexture>& image) {  // at a quarter of the resolution
        Ref<RenderTexture> small = RenderTexture::Temp(source->width / 4, source->height / 4);
        Draw::Copy(image, small, blurMat);
        return small;
    };
    Ref<RenderTexture> image = blurred(source);
    // Runs times + 1 rounds. With times at 3 these are four, and the copies before and after the
    // loop make six blurs.
    for (int i = 0; i <= times; ++i) {
        Ref<RenderTexture> next = blurred(image);
        RenderTexture::Release(std::exchange(image, next));
    }
    Draw::Copy(image, target, blurMat);
    RenderTexture::Release(image);
}
