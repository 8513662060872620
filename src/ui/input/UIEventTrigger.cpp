/*
 * Forwards each pointer event to the callback for its kind. Takes decides first which kinds the
 * node claims; drags are claimed only if a callback for them is set. The one piece of state,
 * isDrag, links a drag to the click that may follow it.
 */
#include "ui/input/UIEventTrigger.h"

Ref<UIEventTrigger> UIEventTrigger::Get(Ref<Node> go) {
    HOTFIX_STATIC(UIEventTrigger, Get, go);
    return go->GetOrAdd<UIEventTrigger>();
}

bool UIEventTrigger::Takes(Pointer::Kind kind) const {
    HOTFIX(Takes, kind);
    switch (kind) {
        case Pointer::Enter:
        case Pointer::Exit:
        case Pointer::Down:
        case Pointer::Up:
        case Pointer::Click:
        case Pointer::Select:
        case Pointer::UpdateSelect: return true;
        // One of the three callbacks is enough to claim the whole gesture: with only onEndDrag
        // set, the list behind does not get the drag either.
        case Pointer::BeginDrag:
        case Pointer::Drag:
        case Pointer::EndDrag: return onBeginDrag || onDrag || onEndDrag;  // otherwise they go to the list behind the node
        default: return false;
    }
}

void UIEventTrigger::OnPointer(Pointer::Kind kind, PointerData& data) {
    HOTFIX(OnPointer, kind, data);
    // Reset on each press, so a drag suppresses only the click of its own gesture.
    if (kind == Pointer::Down) isDrag = false;
    switch (kind) {
        case Pointer::Enter: return onEnter.Call();
        case Pointer::Exit: return onExit.Call();
        case Pointer::Down: return onDown.Call();
        case Pointer::Up: return onUp.Call();
        case Pointer::Click:
            if (!isDrag) onClick.Call();
            return;
        case Pointer::Select: return onSelect.Call();
        case Pointer::UpdateSelect: return onUpdateSelect.Call();
        case Pointer::BeginDrag: return onBeginDrag.Call(data);
        case Pointer::Drag:
            // Without onDrag the flag stays false, and a click after a drag still counts.
            if (onDrag) isDrag = true;
            return onDrag.Call(data);
        case Pointer::EndDrag: return onEndDrag.Call(data);
        default: return;
    }
}

void Return::click() { HOTFIX(click); }
