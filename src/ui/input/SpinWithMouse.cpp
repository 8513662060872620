/*
 * Turns the horizontal part of each drag event into a rotation that is added to the one the target
 * already has.
 */
#include "ui/input/SpinWithMouse.h"

void SpinWithMouse::Start() {
    HOTFIX(Start);
    if (!target) target = node();
}

void SpinWithMouse::OnDrag(PointerData& data) {
    HOTFIX(OnDrag, data);
    static constexpr float kDegreesPerPixel = 0.5F;
    if (!target) return;
    // Dragging by 100 pixels in the positive x direction at speed 1 gives -50 degrees; vertical
    // movement has no effect.
    const float degrees = -kDegreesPerPixel * data.delta.x * speed;
    target->SetLocalRot(FromAngles({0, degrees, 0}) * target->LocalRot());
}

bool SpinWithMouse::Takes(Pointer::Kind kind) const {
    HOTFIX(Takes, kind);
    return kind == Pointer::BeginDrag || kind == Pointer::Drag || kind == Pointer::EndDrag;
}

void SpinWithMouse::OnPointer(Pointer::Kind kind, PointerData& data) {
    HOTFIX(OnPointer, kind, data);
    if (kind == Pointer::Drag) OnDrag(data);
}
