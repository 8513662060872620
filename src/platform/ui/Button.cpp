/*
 * Turns pointer clicks and calls to Press into the same onClick event, raised only while Usable()
 * holds.
 */
#include "platform/ui/Button.h"

#include "platform/scene/Node.h"
#include "platform/ui/Image.h"

template struct Registered<Button>;

void Button::Awake() {
    if (!image) image = node().Get<Image>();
}

void Button::Press() {
    if (Usable()) onClick.Raise(*this);
}

void Button::OnPointer(Pointer::Kind kind, PointerData&) {
    if (kind == Pointer::Click) Press();
}
