#pragma once
#include "platform/render/Renderer.h"

enum class RenderingMode { Opaque, Cutout, Fade, Transparent };

// A copy of an actor's pose at one moment.
struct AfterImage {
    Ref<Mesh> _Mesh;
    Ref<Material> _Material;
    Vec3 _Pos{0};
    Quat _Rotation{1, 0, 0, 0};
    float _InitAlpha = 1;
    float _Alpha = 1;  // decreases to 0
    double _StartTime = 0;  // in real time
    float _Duration = 1;  // seconds
};

// Draws a trail of fading poses behind a fast actor. Poses are added in game time, but fade in real time.
class AfterImageEffects : public Component {
    FIELDS(AfterImageEffects, Component)
public:
    // Adds a pose every `deltaTime` seconds, which fades from `alpha` within `duration` seconds. Removes the existing poses.
    void StartShow(Vec4 color, float alpha, float duration, float deltaTime);
    void StopShow();  // the existing poses continue to fade
    static void SetMaterialRenderingMode(Material& material, RenderingMode renderingMode);

    void Update() override;
    void OnDestroy() override;

private:
    void AddImage();
    void UpdateImages();
    void Clear();

    bool _OpenAfterImage = false;
    Vec4 _AfterImageColor{0, 0, 0, 1};
    float _InitialAlpha = 1;
    float _SurvivalTime = 1;  // seconds until a pose has faded
    float _IntervalTime = 0.2F;  // seconds between two poses
    float _Time = 0;  // seconds since the last pose
    std::vector<AfterImage> _AfterImageList;
    Ref<Renderer> _SkinnedRenderer;
    RenderingMode _RenderingMode = RenderingMode::Fade;
};
