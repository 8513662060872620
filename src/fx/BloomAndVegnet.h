#pragma once
#include "fx/ShaderEffect.h"

// Adds a glow around bright areas, and darkens the corners of the image.
class BloomAndVegnet : public ShaderEffect {
public:
    enum class Resolution { Low, High };
    enum class BlurType { Standard, Sgx };

private:
    FIELDS(BloomAndVegnet, ShaderEffect, threshold, intensity, blurSize, blurIterations, luminanceThreshold, vegIntensity,
           resolution, blurType)
    OPTIONAL_FIELDS(BloomAndVegnet, fastBloomShader)
public:
    float luminanceThreshold = 0.5F;  // only areas brighter than this get a glow
    float threshold = 0.25F, intensity = 0.75F;  // of the glow
    float blurSize = 1;  // the higher, the wider is the blur
    int blurIterations = 1;
    float vegIntensity = 0.375F;  // 0: the material's own value
    Resolution resolution = Resolution::Low;  // bloom at a quarter or half of the image's size
    BlurType blurType = BlurType::Standard;
    Ref<Shader> fastBloomShader;

    bool CheckResources() override;

protected:
    void Render(Ref<RenderTexture> source, Ref<RenderTexture> target) override;

private:
    void SetParameter(float spread);
    Ref<RenderTexture> Blur(Ref<RenderTexture> image, int pass);
};

// Enables the Bloom on its node if it is needed and the player has chosen high quality.
class BloomChecker : public Component {
    FIELDS(BloomChecker, Component, needPostEffects)
public:
    bool needPostEffects = false;
    void Awake() override;
};
