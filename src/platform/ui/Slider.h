#pragma once
#include "platform/ui/Control.h"

struct Layout;

// A value between two ends; not interactable it is a progress bar.
struct Slider : Control {
    FIELDS(Slider, Control, value)
    OPTIONAL_FIELDS(Slider, onChange, min, max, fill, handle)
    METHODS(Slider, Value, SetValue)
public:
    Event<float> onChange;
    float min = 0, max = 1;
    Ref<Layout> fill, handle;  // made when its template names none

    float Value() const { return value; }
    void SetValue(float to);  // clamped; what is no number is `min`

    void Awake() override;
    bool Takes(Pointer::Kind kind) const override;
    void OnPointer(Pointer::Kind kind, PointerData& data) override;

protected:
    virtual void Show();
    float Share() const;  // 0..1
    float value = 0;
};

struct Scrollbar : Slider {
    FIELDS(Scrollbar, Slider)
    OPTIONAL_FIELDS(Scrollbar, part, vertical)
public:
    float part = .2F;  // the handle's share of the whole: what is in sight
    bool vertical = true;

protected:
    void Show() override;
};
