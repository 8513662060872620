#pragma once
#include "platform/ui/Pointer.h"

// A movable element on top of a window. Clicks are passed on to the elements below it.
class PassEvent : public Component {
    FIELDS(PassEvent, Component)
    OPTIONAL_FIELDS(PassEvent, mask)
public:
    Ref<Node> mask;  // never receives these clicks

    bool Takes(Pointer::Kind kind) const override;
    void OnPointer(Pointer::Kind kind, PointerData& data) override;

private:
    void PassClick(PointerData& data);

    bool _click = false;  // the pointer has not been dragged since it was pressed
};

// Part of a guide's mask: passes clicks on to the button that the guide waits for, and to nothing else.
class BtnPenetrate : public Component {
    FIELDS(BtnPenetrate, Component)
public:
    static inline std::string mGuidBtnName;  // empty: no button can be pressed
    static inline Slot<> onPassed;  // called after the button has received a click
    static inline Slot<> onMissed;  // called when a click has missed the button
    static Ref<Node> ButtonAt(Vec2 screen);  // returns the expected button if it is at this point

    bool Takes(Pointer::Kind kind) const override;
    void OnPointer(Pointer::Kind kind, PointerData& data) override;
};
