#pragma once
#include "platform/ui/Pointer.h"

// Calls a separate callback for each kind of pointer event on its node. For buttons that act while they are held.
class EventTriggerListener : public Component {
    FIELDS(EventTriggerListener, Component)
    OPTIONAL_FIELDS(EventTriggerListener, onClick, onDown, onEnter, onExit, onUp, onSelect, onUpdateSelect)
public:
    using VoidDelegate = Slot<Ref<Node>>;
    VoidDelegate onClick, onDown, onEnter, onExit, onUp, onSelect, onUpdateSelect;

    static Ref<EventTriggerListener> Get(Ref<Node> go);

    bool Takes(Pointer::Kind kind) const override;
    void OnPointer(Pointer::Kind kind, PointerData& data) override;

private:
    const VoidDelegate* FindCallback(Pointer::Kind kind) const;
};
