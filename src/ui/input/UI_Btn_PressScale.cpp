/*
 * Animates the size of a button from pointer events. HovorEventListener reduces Enter and Exit to
 * one handler with a bool, and UI_Btn_PressScale combines it with the press events of
 * PointerEvents. Each animation ends at a multiple of ownScale rather than of the current size, so
 * quick or interrupted presses do not add up.
 */
#include "ui/input/UI_Btn_PressScale.h"

#include "platform/motion/Tween.h"
#include "platform/ui/Pointer.h"

Ref<HovorEventListener> HovorEventListener::Get(Ref<Node> obj) {
    HOTFIX_STATIC(HovorEventListener, Get, obj);
    return obj->GetOrAdd<HovorEventListener>();
}

void HovorEventListener::SetPointerHovorHandler(Slot<Ref<Node>, bool> handler) {
    HOTFIX(SetPointerHovorHandler, handler);
    // There is one handler for each listener: setting another replaces the first.
    mHovorHandler = handler;
}

bool HovorEventListener::Takes(Pointer::Kind kind) const {
    HOTFIX(Takes, kind);
    return kind == Pointer::Enter || kind == Pointer::Exit;
}

void HovorEventListener::OnPointer(Pointer::Kind kind, PointerData& data) {
    HOTFIX(OnPointer, kind, data);
    if (Takes(kind)) mHovorHandler.Call(node(), kind == Pointer::Enter);
}

void UI_Btn_PressScale::Start() {
    HOTFIX(Start);
    // Read before any animation can start; a size taken in the middle of one would become the
    // button's normal size.
    ownScale = node().LocalScale();
    Ref<PointerEvents> events = node().GetOrAdd<PointerEvents>();
    events->on[Pointer::Down].Subscribe(this, &UI_Btn_PressScale::PressDown);
    events->on[Pointer::Up].Subscribe(this, &UI_Btn_PressScale::PressUp);
    events->on[Pointer::Click].Subscribe(this, &UI_Btn_PressScale::ClickEvent);
    HovorEventListener::Get(node())->SetPointerHovorHandler({this, &UI_Btn_PressScale::HovorBtn});
}

void UI_Btn_PressScale::PressDown() {
    HOTFIX(PressDown);
    // Called as soon as the button is pressed, even if no click follows.
    mClickDown.Call();
    // A button with a scale of 1.5 shrinks to 1.2.
    Tween::Scale(node(), 0.8F * ownScale, 0.2).Ease(Ease::OutBack);
}

void UI_Btn_PressScale::PressUp() {
    HOTFIX(PressUp);
    // Returns to the full size, not to the 95 percent of hovering, even if the pointer is still
    // over the button.
    Tween::Scale(node(), ownScale, 0.2).Ease(Ease::OutBack);
}

void UI_Btn_PressScale::ClickEvent() {
    HOTFIX(ClickEvent);
    mClickEvent.Call();
}

void UI_Btn_PressScale::HovorBtn(Ref<Node> go, bool isHovor) {
    HOTFIX(HovorBtn, go, isHovor);
    Tween::Scale(go, (isHovor ? 0.95F : 1.0F) * ownScale, 0.1).Ease(Ease::InCubic);
}
