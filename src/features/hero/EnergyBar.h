#pragma once
#include "ui/UIBaseItem.h"

class UI_BlinkingBlinking;

// Energy that summons fill. Full, and from some VIP level on, a press turns it into something; until then it opens the help.
class HeroEnergyBar : public UIBaseItem {
    FIELDS(HeroEnergyBar, UIBaseItem, mGetHeroBtn, mSlider, mSliderNum, mEyeObj, mBling)
public:
    Slot<> OnClickSignBtn, OnClickOpenRule;  // it is full; it is not

    void SetSlider(int energy, int total);

    void Awake() override;

private:
    void ClickSign();

    Ref<Button> mGetHeroBtn;
    Ref<Slider> mSlider;
    Ref<Text> mSliderNum;
    Ref<Node> mEyeObj;  // it is full
    Ref<UI_BlinkingBlinking> mBling;
    bool m_ready = false;
};
