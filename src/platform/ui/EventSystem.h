#pragma once
#include "platform/ui/Pointer.h"

// Turns touches into pointer events and finds who gets them. Disabled, it serves only canvases that always take input.
struct EventSystem : Component {
    FIELDS(EventSystem, Component, dragThreshold)
public:
    static Ref<EventSystem> Current();  // there always is one
    int dragThreshold = 10;  // pixels that a finger may move without dragging
    Ref<Node> selected;

    std::vector<Ref<Node>> HitsAt(Vec2 screen);  // all of them, front to back
    bool Deliver(Ref<Node> node, Pointer::Kind kind, PointerData& data);  // to exactly that node; whether something took it

    void Awake() override;
};
