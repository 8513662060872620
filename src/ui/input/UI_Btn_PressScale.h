#pragma once
#include "platform/scene/Component.h"

// Calls a callback when a pointer enters or leaves its node.
class HovorEventListener : public Component {
    FIELDS(HovorEventListener, Component)
public:
    static Ref<HovorEventListener> Get(Ref<Node> obj);
    void SetPointerHovorHandler(Slot<Ref<Node>, bool> handler);

    bool Takes(Pointer::Kind kind) const override;
    void OnPointer(Pointer::Kind kind, PointerData& data) override;

private:
    Slot<Ref<Node>, bool> mHovorHandler;
};

// A button that shrinks while it is pressed.
class UI_Btn_PressScale : public Component {
    FIELDS(UI_Btn_PressScale, Component)
    OPTIONAL_FIELDS(UI_Btn_PressScale, mClickEvent, mClickDown)
public:
    Slot<> mClickEvent, mClickDown;

    void Start() override;

private:
    void PressDown();
    void PressUp();
    void ClickEvent();
    void HovorBtn(Ref<Node> go, bool isHovor);

    Vec3 ownScale{1};
};
