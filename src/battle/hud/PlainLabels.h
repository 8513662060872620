#pragma once
#include <cstdint>

#include "platform/base/Math.h"
#include "platform/scene/Component.h"

class Actor;

// Texts at a place of the scene that need no canvas. No fight makes them; a template may carry them.

class UIHPHud : public Component {  // "80/100" on an actor
    FIELDS(UIHPHud, Component)
    OPTIONAL_FIELDS(UIHPHud, hp, mhp, Actor, Color, FontSize, ContentWidth, ContentHeight)
public:
    std::int64_t hp = 0, mhp = 0;
    Ref<::Actor> Actor;
    ::Color Color;
    float FontSize = 24, ContentWidth = 200, ContentHeight = 50;

    void UpdateHUD(std::int64_t hp, std::int64_t mhp, float percentage);  // may be told by a HealthValue
    void OnGui() override;
};

class UIPopupNumber : public Component {  // rises and goes
    FIELDS(UIPopupNumber, Component)
    OPTIONAL_FIELDS(UIPopupNumber, Value, Color, FreeTime, FontSize, ContentWidth, ContentHeight)
public:
    std::string Value;
    ::Color Color{1, 0, 0, 1};
    float FreeTime = 1.5F;  // seconds of the game
    float FontSize = 24, ContentWidth = 200, ContentHeight = 200;

    void Start() override;
    void Update() override;
    void OnGui() override;
};
