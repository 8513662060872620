#pragma once
#include "platform/scene/Component.h"

struct Image;

// A bar that follows a value, at once or gliding.
class UI_ValueBar : public Component {
    FIELDS(UI_ValueBar, Component, BackGournd, Mask, Bar)
    OPTIONAL_FIELDS(UI_ValueBar, Width, Height, Value, Speed, addFade, cutFade)
public:
    float Width = 160, Height = 10;
    float Value = 0.5F;  // 0..1, what it is to show
    float Speed = 5;
    bool addFade = true, cutFade = true;  // whether it glides when the value grows, and when it falls
    Ref<Image> BackGournd, Mask, Bar;  // the mask's width is what is seen of the bar

    void UpdateHud(std::int64_t value, std::int64_t maxValue, float percentage);
    bool IsFull() const;  // and seen to be

    void OnEnable() override;
    void Start() override;
    void Update() override;

private:
    void ResetSize(bool force);
    void Resize();
    float Approach() const;
    void ShowValue();

    float _width = 160, _height = 10, _value = 0.5F;  // as shown
};
