#pragma once
#include "platform/scene/Component.h"

class ResolutionChecker;

// Beside a camera: on a screen that is wider than layouts support it leaves black edges.
class CameraAspectRatio_BackgroudColor : public Component {
    FIELDS(CameraAspectRatio_BackgroudColor, Component, MaxTargetAspectWidth, MaxTargetAspectHeight, DisableOnMobilePlatforms)
    OPTIONAL_FIELDS(CameraAspectRatio_BackgroudColor, Executed, baseRect, resolutionChecker)
public:
    float MaxTargetAspectWidth = 19.5F, MaxTargetAspectHeight = 9;
    bool DisableOnMobilePlatforms = false;  // leaves the camera alone: every device here counts as one

    void UpdateAspectRatio(Ref<ResolutionChecker> rc);

    void Awake() override;
    void Start() override;

private:
    bool Executed = false;
    Rect baseRect{0, 0, 0, 0};  // what the camera filled before
    Ref<ResolutionChecker> resolutionChecker;
};
