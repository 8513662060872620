#pragma once
#include "platform/ui/Control.h"

struct Layout;

// A value between two ends; not interactable it is a progress bar.
struct Slider : Control {
    FIELDS(Slider, Control, value)
    OPTIONAL_FIELDS(Slider, onChange, min, max, vertical, fill, handle)
    METHODS(Slider, Value, SetValue)
public:
    Event<float> onChange;
    float min = 0, max = 1;
    bool vertical = false;
    Ref<Layout> fill, handle;  // made when its template names neither

    float Value() const { return value; }
    void SetValue(float to);  // clamped; what is no number is `min`

    void Awake() override;
    bool Takes(Pointer::Kind kind) const override;
    void OnPointer(Pointer::Kind kind, PointerData& data) override;

protected:
    virtual void Show();
    virtual void Follow(float place) { SetValue(min + place * (max - min)); }  // the finger, 0..1
    float Share() const;  // of the way from min to max
    float value = 0;
};

// Its value is where the part in sight begins.
struct Scrollbar : Slider {
    FIELDS(Scrollbar, Slider)
    OPTIONAL_FIELDS(Scrollbar, part)
public:
    Scrollbar() { vertical = true; }
    float part = .2F;  // what is in sight, as a share of the whole: the length of the handle

    void Awake() override;

protected:
    void Show() override;
    void Follow(float place) override;
};
