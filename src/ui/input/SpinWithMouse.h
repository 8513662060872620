#pragma once
#include "platform/ui/Pointer.h"

// Rotates a model about its vertical axis while the player drags across its node.
class SpinWithMouse : public Component {
    FIELDS(SpinWithMouse, Component)
    OPTIONAL_FIELDS(SpinWithMouse, target, speed)
public:
    Ref<Node> target;  // by default its own node
    float speed = 1;

    void OnDrag(PointerData& data);

    void Start() override;
    bool Takes(Pointer::Kind kind) const override;
    void OnPointer(Pointer::Kind kind, PointerData& data) override;
};
