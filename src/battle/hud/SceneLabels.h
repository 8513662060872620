#pragma once
#include <cstdint>

#include "platform/base/Math.h"
#include "platform/scene/Component.h"

class Actor;

// Labels at a position in the scene that need no canvas. The client creates none, but templates can use them.

class UIHPHud : public Component {  // an actor's health, such as "80/100"
    FIELDS(UIHPHud, Component)
    OPTIONAL_FIELDS(UIHPHud, hp, mhp, Actor, Color, FontSize, ContentWidth, ContentHeight)
public:
    std::int64_t hp = 0, mhp = 0;
    Ref<::Actor> Actor;
    ::Color Color;
    float FontSize = 24, ContentWidth = 200, ContentHeight = 50;

    void UpdateHUD(std::int64_t hp, std::int64_t mhp, float percentage);  // can be subscribed to a HealthValue
    void OnGui() override;
};

class UIPopupNumber : public Component {  // a number that rises and disappears
    FIELDS(UIPopupNumber, Component)
    OPTIONAL_FIELDS(UIPopupNumber, Value, Color, FreeTime, FontSize, ContentWidth, ContentHeight)
public:
    std::string Value;
    ::Color Color{1, 0, 0, 1};
    float FreeTime = 1.5F;  // seconds of game time
    float FontSize = 24, ContentWidth = 200, ContentHeight = 200;

    void Start() override;
    void Update() override;
    void OnGui() override;
};
