#pragma once
#include "platform/scene/Node.h"

class Camera;

// What a pointer event tells those who take it. Screen points count pixels from the lower left.
struct PointerData {
    FIELDS(PointerData, void, id, button, at, pressedAt, delta, node, hit, pressed, dragged, camera)
    int id = 0, button = 0;
    Vec2 at{0}, pressedAt{0}, delta{0};  // delta of Scroll: the wheel's steps
    Ref<Node> node;  // the one called
    Ref<Node> hit;  // under the pointer now
    Ref<Node> pressed, dragged;  // the one that got Down; the one that took the drag
    Ref<Camera> camera;  // of the element under the pointer
};

// Pointer events of its node for others to subscribe to. Takes only kinds with subscribers, so that drags reach the
// list behind.
struct PointerEvents : Component {
    FIELDS(PointerEvents, Component)
    OPTIONAL_FIELDS(PointerEvents, on)
public:
    std::array<Event<PointerData&>, Pointer::Count> on;
    bool Takes(Pointer::Kind kind) const override { return !on[kind].Empty(); }
    void OnPointer(Pointer::Kind kind, PointerData& data) override { on[kind].Raise(data); }
};
