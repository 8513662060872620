#pragma once
#include "platform/ui/Pointer.h"

struct Layout;

// Lies over a window and can be moved; a click reaches what is below it.
class PassEvent : public Component {
    FIELDS(PassEvent, Component)
    OPTIONAL_FIELDS(PassEvent, mask)
public:
    Ref<Node> mask;  // never gets the click

    bool Takes(Pointer::Kind kind) const override;
    void OnPointer(Pointer::Kind kind, PointerData& data) override;

private:
    void PassClick(PointerData& data);
    bool _click = false;
};

// On the mask of a guide: only the button that the guide waits for can be pressed through it.
class BtnPenetrate : public Component {
    FIELDS(BtnPenetrate, Component)
public:
    static inline std::string mGuidBtnName;  // none: no button yet
    static inline Slot<> onPassed;  // the guide goes on
    static inline Slot<> onMissed;  // the press found no such button
    static Ref<Node> ButtonAt(Vec2 screen);

    bool Takes(Pointer::Kind kind) const override;
    void OnPointer(Pointer::Kind kind, PointerData& data) override;
};
