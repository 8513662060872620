#pragma once
#include "platform/ui/Pointer.h"

// Calls a separate callback for each kind of pointer event on its node. Clicks after a drag are ignored
// if onDrag is set.
class UIEventTrigger : public Component {
    FIELDS(UIEventTrigger, Component)
    OPTIONAL_FIELDS(UIEventTrigger, onClick, onDown, onEnter, onExit, onUp, onSelect, onUpdateSelect, onBeginDrag, onDrag,
                    onEndDrag)
public:
    using VoidDelegate = Slot<>;
    using VoidEventDelegate = Slot<PointerData&>;
    VoidDelegate onClick, onDown, onEnter, onExit, onUp, onSelect, onUpdateSelect;
    VoidEventDelegate onBeginDrag, onDrag, onEndDrag;

    static Ref<UIEventTrigger> Get(Ref<Node> go);

    bool Takes(Pointer::Kind kind) const override;
    void OnPointer(Pointer::Kind kind, PointerData& data) override;

private:
    bool isDrag = false;
};

struct Return : Component {  // a no-op that buttons in templates can be bound to
    FIELDS(Return, Component)
public:
    void click();
};
