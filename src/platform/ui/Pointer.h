#pragma once
#include "platform/scene/Node.h"

class Camera;

// The data of a pointer event. Screen points are in pixels from the lower left corner.
struct PointerData {
    FIELDS(PointerData, void, id, button, at, pressedAt, delta, node, hit, pressed, dragged, camera)
    int id = 0, button = 0;
    Vec2 at{0}, pressedAt{0}, delta{0};  // delta: for Scroll the steps of the wheel, for Move those of the cursor keys
    Ref<Node> node;  // the receiver of this event
    Ref<Node> hit;  // the frontmost node under the pointer
    Ref<Node> pressed, dragged;  // the nodes that received Down and BeginDrag
    Ref<Camera> camera;  // of the element under the pointer
};

// Lets other code subscribe to the pointer events of a node. Kinds without subscribers are passed on to the parents, so that a
// list can still be dragged by its rows.
struct PointerEvents : Component {
    FIELDS(PointerEvents, Component)
    OPTIONAL_FIELDS(PointerEvents, on)
public:
    std::array<Event<PointerData&>, Pointer::Count> on;
    bool Takes(Pointer::Kind kind) const override { return !on[kind].Empty(); }
    void OnPointer(Pointer::Kind kind, PointerData& data) override { on[kind].Raise(data); }
};
