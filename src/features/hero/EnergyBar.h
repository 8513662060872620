#pragma once
#include "ui/UIBaseItem.h"

class UI_BlinkingBlinking;

// A bar of energy that summons fill. If it is full and the player's VIP level is high enough, a press spends the energy.
// Otherwise a press opens the help.
class HeroEnergyBar : public UIBaseItem {
    FIELDS(HeroEnergyBar, UIBaseItem, mGetHeroBtn, mSlider, mSliderNum, mEyeObj, mBling)
public:
    Slot<> OnClickSignBtn;  // pressed when ready
    Slot<> OnClickOpenRule;  // pressed when not ready

    void SetSlider(int energy, int total);

    void Awake() override;

private:
    void ClickSign();

    Ref<Button> mGetHeroBtn;
    Ref<Slider> mSlider;
    Ref<Text> mSliderNum;
    Ref<Node> mEyeObj;  // visible when ready
    Ref<UI_BlinkingBlinking> mBling;
    bool m_ready = false;
};
