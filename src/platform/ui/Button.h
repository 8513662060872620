#pragma once
#include "platform/ui/Control.h"

struct Image;

struct Button : Control {
    FIELDS(Button, Control)
    OPTIONAL_FIELDS(Button, onClick, image)
    METHODS(Button, Press)
public:
    Event<Button&> onClick;
    Ref<Image> image;  // by default the Image on the same node

    void Press();  // does the same as a click
    void Awake() override;
    bool Takes(Pointer::Kind kind) const override { return kind == Pointer::Click; }
    void OnPointer(Pointer::Kind kind, PointerData& data) override;
};
