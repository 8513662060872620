#pragma once
#include "platform/ui/Control.h"

struct Image;

struct Button : Control {
    FIELDS(Button, Control)
    OPTIONAL_FIELDS(Button, onClick, image)
    METHODS(Button, Press)
public:
    Event<Button&> onClick;
    Ref<Image> image;  // the one beside it, unless its template names another

    void Press();  // as a click does
    void Awake() override;
    bool Takes(Pointer::Kind kind) const override { return kind == Pointer::Click; }
    void OnPointer(Pointer::Kind kind, PointerData& data) override;
};
