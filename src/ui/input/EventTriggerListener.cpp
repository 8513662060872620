/*
 * Passes a node's pointer events to callbacks, one per kind of event. FindCallback holds the
 * mapping for both Takes and OnPointer, so a new kind has to be added only there.
 */
#include "ui/input/EventTriggerListener.h"

// Reuses the node's listener if it has one, so callbacks set through separate calls end up on the
// same component.
Ref<EventTriggerListener> EventTriggerListener::Get(Ref<Node> go) {
    HOTFIX_STATIC(EventTriggerListener, Get, go);
    return go->GetOrAdd<EventTriggerListener>();
}

const EventTriggerListener::VoidDelegate* EventTriggerListener::FindCallback(Pointer::Kind kind) const {
    HOTFIX(FindCallback, kind);
    switch (kind) {
        case Pointer::Enter: return &onEnter;
        case Pointer::Exit: return &onExit;
        case Pointer::Down: return &onDown;
        case Pointer::Up: return &onUp;
        case Pointer::Click: return &onClick;
        case Pointer::Select: return &onSelect;
        case Pointer::UpdateSelect: return &onUpdateSelect;
        default: return nullptr;
    }
}

bool EventTriggerListener::Takes(Pointer::Kind kind) const {
    HOTFIX(Takes, kind);
    // Tells whether the kind has a slot, not whether a callback is set in it.
    return FindCallback(kind) != nullptr;
}

void EventTriggerListener::OnPointer(Pointer::Kind kind, PointerData& data) {
    HOTFIX(OnPointer, kind, data);
    if (auto* callback = FindCallback(kind)) callback->Call(node());
}
