#pragma once
#include "platform/scene/Component.h"

struct Image;

// A bar that shows a value. It follows changes either at once or gradually.
class UI_ValueBar : public Component {
    FIELDS(UI_ValueBar, Component, BackGournd, Mask, Bar)
    OPTIONAL_FIELDS(UI_ValueBar, Width, Height, Value, Speed, addFade, cutFade)
public:
    float Width = 160, Height = 10;
    float Value = 0.5F;  // 0..1, the value to show
    float Speed = 5;
    bool addFade = true;  // the bar follows a rising value gradually
    bool cutFade = true;  // the bar follows a falling value gradually
    Ref<Image> BackGournd, Mask, Bar;  // the width of Mask limits the visible part of Bar

    void UpdateHud(std::int64_t value, std::int64_t maxValue, float percentage);
    bool IsFull() const;  // true once the bar also looks full

    void OnEnable() override;
    void Start() override;
    void Update() override;

private:
    void ResetSize(bool force);
    void Resize();
    float NextValue() const;
    void ShowValue();

    float _width = 160, _height = 10, _value = 0.5F;  // as currently shown
};
