#pragma once
#include "platform/ui/Control.h"

struct Layout;

// Lets the player choose a value between `min` and `max`. If it is not interactable, it is a progress bar.
struct Slider : Control {
    FIELDS(Slider, Control, value)
    OPTIONAL_FIELDS(Slider, onChange, min, max, vertical, fill, handle)
    METHODS(Slider, Value, SetValue)
public:
    Event<float> onChange;
    float min = 0, max = 1;
    bool vertical = false;
    Ref<Layout> fill, handle;  // a fill is created if the template has neither

    float Value() const { return value; }
    void SetValue(float to);  // clamped to the range; NaN becomes `min`

    void Awake() override;
    bool Takes(Pointer::Kind kind) const override;
    void OnPointer(Pointer::Kind kind, PointerData& data) override;

protected:
    virtual void Show();
    virtual void SetFromPointer(float position) { SetValue(min + position * (max - min)); }  // the finger's position, 0..1
    float NormalizedValue() const;  // 0..1
    float value = 0;
};

// The scrollbar of a ScrollView. Its value is the view's position.
struct Scrollbar : Slider {
    FIELDS(Scrollbar, Slider)
    OPTIONAL_FIELDS(Scrollbar, part)
public:
    Scrollbar() { vertical = true; }
    float part = .2F;  // the visible share of the content: the handle's length

    void Awake() override;

protected:
    void Show() override;
    void SetFromPointer(float position) override;
};
