#pragma once
#include "platform/scene/Component.h"

class ResolutionChecker;

// Limits its node's camera on screens that are wider than the layouts support. The remaining area is black.
class CameraAspectRatio_BackgroudColor : public Component {
    FIELDS(CameraAspectRatio_BackgroudColor, Component, MaxTargetAspectWidth, MaxTargetAspectHeight, DisableOnMobilePlatforms)
    OPTIONAL_FIELDS(CameraAspectRatio_BackgroudColor, Executed, baseRect, resolutionChecker)
public:
    float MaxTargetAspectWidth = 19.5F, MaxTargetAspectHeight = 9;
    bool DisableOnMobilePlatforms = false;  // true: leaves the camera as it is, as every device counts as mobile

    void UpdateAspectRatio(Ref<ResolutionChecker> rc);

    void Awake() override;
    void Start() override;

private:
    bool Executed = false;
    Rect baseRect{0, 0, 0, 0};  // original area of the camera
    Ref<ResolutionChecker> resolutionChecker;
};
