#pragma once
#include "platform/ui/Pointer.h"

// Turns a model about its upright axis while a finger is drawn across it.
class SpinWithMouse : public Component {
    FIELDS(SpinWithMouse, Component)
    OPTIONAL_FIELDS(SpinWithMouse, target, speed)
public:
    Ref<Node> target;  // itself, unless its template names another
    float speed = 1;

    void OnDrag(PointerData& data);

    void Start() override;
    bool Takes(Pointer::Kind kind) const override;
    void OnPointer(Pointer::Kind kind, PointerData& data) override;
};
