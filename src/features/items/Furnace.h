#pragma once
#include "platform/motion/Tween.h"

struct Image;
struct Particles;
struct RawImage;
class UISound;

// The furnace of the fusion window. When its button is pressed and released, it fires and calls OnFire, or calls OnRefused if it
// cannot fire. ComposeFinish then shows the result.
class UI_Stove : public Component {
    FIELDS(UI_Stove, Component, m_bg, m_stove, m_button, mBtnAni, m_power, m_button_press, m_shine, newFire)
    OPTIONAL_FIELDS(UI_Stove, m_fire)
public:
    Slot<> OnFire, OnRefused;

    void SetCompose(bool value);  // sets whether the furnace can fire
    void ComposeFinish(bool fused);
    void OnClose();  // stops a fire or shine at once

    void Awake() override;

private:
    void OnPress();
    void OnRelease();
    void OnClick();
    void SetOpening(float value);
    void Open();
    void Close();
    void Reset();

    Ref<RawImage> m_bg;  // the closed furnace
    Ref<RawImage> m_stove;  // the furnace with an opening for the fire
    std::vector<Ref<Particles>> m_fire;
    Ref<Image> m_button;
    Ref<Image> m_power;  // visible while the furnace can fire
    Ref<Image> m_button_press;  // visible while it cannot
    Ref<Image> mBtnAni;  // see tweener2
    Ref<Node> m_shine;  // effect of a successful fusion
    Ref<Node> newFire;  // effect of firing
    TweenRef m_openingTween;  // opens or closes the furnace
    TweenRef shineTween;  // the time until m_shine is hidden
    TweenRef tweener2;  // makes mBtnAni pulse while the furnace cannot fire
    float yc = 0;  // how far the opening is open
    bool canCompose = false;
};
