#pragma once
#include "platform/motion/Tween.h"

struct Image;
struct Particles;
struct RawImage;
class UISound;

// The furnace of the fusion window. Pressed and released over its button it fires; what it then shows follows the answer.
class UI_Stove : public Component {
    FIELDS(UI_Stove, Component, m_bg, m_stove, m_button, mBtnAni, m_power, m_button_press, m_shine, newFire)
    OPTIONAL_FIELDS(UI_Stove, m_fire)
public:
    Slot<> OnFire, OnRefused;

    void SetCompose(bool value);  // whether it may fire
    void ComposeFinish(bool fused);
    void OnClose();  // at rest again

    void Awake() override;

private:
    void OnPress();
    void OnClick(PointerData& pointer);
    void Cut(float value);
    void Rise();
    void Fall();
    void Rest();

    Ref<RawImage> m_bg, m_stove;  // at rest; with the opening that the fire shines through
    std::vector<Ref<Particles>> m_fire;
    Ref<Image> m_button, mBtnAni, m_power, m_button_press;
    Ref<Node> m_shine, newFire;
    TweenRef m_cut, shineTween, tweener2;
    float yc = 0;  // how far the opening has opened
    bool canCompose = false;
};
