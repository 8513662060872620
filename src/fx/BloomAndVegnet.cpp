/*
 * Extracts the bright parts of the image into a smaller texture, blurs them in several rounds and
 * composes them with the original image. The passes share one material, so its parameters must be
 * set before the copy that uses them. Separately, BloomChecker decides once, in Awake, whether the
 * Bloom on its node runs.
 */
#include "fx/BloomAndVegnet.h"

#include "core/GameManager.h"
#include "hotpatch/Hotfix.h"
#include "platform/render/Bloom.h"
#include "platform/scene/Node.h"

namespace {
// These values are passed to Draw::Copy as pass numbers, so their order must match the shader's
// passes.
enum Pass { Compose, BrightParts, BlurDown, BlurAcross, SgxBlurDown, SgxBlurAcross };
}  // namespace

bool BloomAndVegnet::CheckResources() {
    HOTFIX(CheckResources);
    return CheckShader(fastBloomShader);
}

void BloomAndVegnet::SetParameter(float spread) {
    HOTFIX(SetParameter, spread);
    m_material->Set("_Parameter", Vec4(spread, 0, threshold, intensity));
}

void BloomAndVegnet::Render(Ref<RenderTexture> source, Ref<RenderTexture> target) {
    HOTFIX(Render, source, target);
    const bool low = resolution == Resolution::Low;
    // A pixel at low resolution covers twice the width it does at high resolution, so half the
    // spread gives a similar blur.
    const float spread = blurSize * (low ? 0.5F : 1.0F);
    const int divisor = low ? 4 : 2;
    SetParameter(spread);
    source->filter = RenderTexture::Linear;
    Ref<RenderTexture> bloom = RenderTexture::Temp(source->width / divisor, source->height / divisor, 0, source->format);
    m_material->Set("_LuminanceThreshold", luminanceThreshold);
    Draw::Copy(source, bloom, m_material, BrightParts);
    const bool standard = blurType == BlurType::Standard;
    for (int i = 0; i < blurIterations; ++i) {
        // Widens the blur in each round: a spread of 0.5 is followed by 1.5 and 2.5.
        SetParameter(spread + static_cast<float>(i));
        bloom = Blur(Blur(bloom, standard ? BlurDown : SgxBlurDown), standard ? BlurAcross : SgxBlurAcross);
    }
    m_material->Set("_Bloom", Ref<Texture>(bloom));
    if (vegIntensity > 0) m_material->Set("_Intensity", vegIntensity);
    Draw::Copy(source, target, m_material, Compose);
    RenderTexture::Release(bloom);
}

// Releases the image it is given, so the caller may go on only with the returned texture.
Ref<RenderTexture> BloomAndVegnet::Blur(Ref<RenderTexture> image, int pass) {
    HOTFIX(Blur, image, pass);
    Ref<RenderTexture> blurred = RenderTexture::Temp(image->width, image->height, 0, image->format);
    Draw::Copy(image, blurred, m_material, pass);
    RenderTexture::Release(image);
    return blurred;
}

void BloomChecker::Awake() {
    HOTFIX(Awake);
    if (Ref<Bloom> bloom = node().Get<Bloom>()) bloom->SetEnabled(needPostEffects && GameManager::enableHD());
}
