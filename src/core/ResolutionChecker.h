#pragma once
#include "platform/scene/Component.h"

// The shape of the screen, between the narrowest and the widest that layouts support. It is held as it was at the start.
class ResolutionChecker : public Component {
    FIELDS(ResolutionChecker, Component)
public:
    static inline Ref<ResolutionChecker> Active;
    static constexpr float ScreenRatioUpperLimit = 13.0F / 6, ScreenRatioLowerLimit = 4.0F / 3, ScreenRatio1080P = 16.0F / 9;

    Event<ResolutionChecker&> ResolutionChangedHandler;
    int ScreenWidth = 0, ScreenHeight = 0;  // the longer and the shorter side
    float ScreenRatio = ScreenRatioLowerLimit;
    float Interpolation = 0;  // where the ratio lies between the limits: 0..1
    bool IsNeedLockScreenRatio = false;  // wider than that: the picture gets black edges

    void Check();
    void Awake() override;
};
