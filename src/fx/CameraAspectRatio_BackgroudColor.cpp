/*
 * Restricts the camera to a centred part of the screen with the given aspect ratio, and sets its
 * background to black. Awake saves the original area before Start applies the limit. Later updates
 * start from that saved area, so they do not shrink the result of an earlier one.
 */
#include "fx/CameraAspectRatio_BackgroudColor.h"

#include "core/ResolutionChecker.h"
#include "hotpatch/Hotfix.h"
#include "platform/render/Camera.h"
#include "platform/scene/Node.h"

void CameraAspectRatio_BackgroudColor::Awake() {
    HOTFIX(Awake);
    if (std::exchange(Executed, true) || DisableOnMobilePlatforms) return;
    if (Ref<Camera> camera = node().Get<Camera>()) baseRect = camera->area;
}

void CameraAspectRatio_BackgroudColor::Start() {
    HOTFIX(Start);
    resolutionChecker = ResolutionChecker::Active;
    if (!DisableOnMobilePlatforms) UpdateAspectRatio(resolutionChecker);
}

void CameraAspectRatio_BackgroudColor::UpdateAspectRatio(Ref<ResolutionChecker> rc) {
    HOTFIX(UpdateAspectRatio, rc);
    Ref<Camera> camera = node().Get<Camera>();
    if (!rc || !camera || !rc->IsNeedLockScreenRatio) return;
    // The screen's aspect ratio divided by the target's. A 2400 x 1000 screen gives about 1.11, so
    // the width becomes 0.90 with 0.05 free on either side. A 1920 x 1080 screen gives 0.82, which
    // reduces the height instead.
    const float tooWide =
        MaxTargetAspectHeight / MaxTargetAspectWidth * static_cast<float>(rc->ScreenWidth) / static_cast<float>(rc->ScreenHeight);
    // The used part of the screen, which is in its centre. One of these fractions is 1.
    const float width = std::min(1 / tooWide, 1.0F);
    const float height = std::min(tooWide, 1.0F);
    const float left = (1 - width) / 2;
    const float bottom = (1 - height) / 2;
    camera->area = {left + width * baseRect.x, bottom + height * baseRect.y, width * baseRect.width, height * baseRect.height};
    camera->background = {0, 0, 0, 1};
}
