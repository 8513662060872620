#include "ui/input/SpinWithMouse.h"

void SpinWithMouse::Start() {
    HOTFIX(Start);
    if (!target) target = node();
}

void SpinWithMouse::OnDrag(PointerData& data) {
    HOTFIX(OnDrag, data);
    if (target) target->SetLocalRot(FromAngles({0, -0.5F * data.delta.x * speed, 0}) * target->LocalRot());
}

bool SpinWithMouse::Takes(Pointer::Kind kind) const {
    HOTFIX(Takes, kind);
    return kind == Pointer::BeginDrag || kind == Pointer::Drag || kind == Pointer::EndDrag;
}

void SpinWithMouse::OnPointer(Pointer::Kind kind, PointerData& data) {
    HOTFIX(OnPointer, kind, data);
    if (kind == Pointer::Drag) OnDrag(data);
}
