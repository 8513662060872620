#pragma once
#include "platform/scene/Component.h"

// Measures the screen's aspect ratio once, at the start, and limits it to the range that the layouts support.
class ResolutionChecker : public Component {
    FIELDS(ResolutionChecker, Component)
public:
    static inline Ref<ResolutionChecker> Active;
    static constexpr float ScreenRatioLowerLimit = 4.0F / 3;
    static constexpr float ScreenRatio1080P = 16.0F / 9;
    static constexpr float ScreenRatioUpperLimit = 13.0F / 6;

    Event<ResolutionChecker&> ResolutionChangedHandler;
    int ScreenWidth = 0, ScreenHeight = 0;  // the longer and the shorter side, in pixels
    float ScreenRatio = ScreenRatioLowerLimit;
    float Interpolation = 0;  // position of ScreenRatio between its limits, 0 to 1
    bool IsNeedLockScreenRatio = false;  // the screen is wider than the upper limit, so cameras add black bars

    void Check();
    void Awake() override;
};
