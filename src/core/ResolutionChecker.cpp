#include "core/ResolutionChecker.h"

#include "hotpatch/Hotfix.h"
#include "platform/device/Screen.h"

void ResolutionChecker::Awake() {
    HOTFIX(Awake);
    Active = this;
    Check();
}

void ResolutionChecker::Check() {
    HOTFIX(Check);
    constexpr float kTolerance = 0.00001F;  // for rounding errors
    int width = std::max(Screen::width, Screen::height);
    int height = std::min(Screen::width, Screen::height);
    if (width == ScreenWidth && height == ScreenHeight) return;
    ScreenWidth = width;
    ScreenHeight = height;
    float ratio = static_cast<float>(width) / static_cast<float>(height);
    IsNeedLockScreenRatio = ratio - ScreenRatioUpperLimit > kTolerance;
    ScreenRatio = std::clamp(ratio, ScreenRatioLowerLimit, ScreenRatioUpperLimit);
    Interpolation = (ScreenRatio - ScreenRatioLowerLimit) / (ScreenRatioUpperLimit - ScreenRatioLowerLimit);
    ResolutionChangedHandler.Raise(*this);
}
