#pragma once
#include "platform/ui/Pointer.h"

// Turns the pointer events of its node into one callback each. A click does not count after a drag.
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

struct Return : Component {  // buttons of templates can be bound to it
    FIELDS(Return, Component)
public:
    void click();
};
