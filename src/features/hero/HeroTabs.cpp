#include "features/hero/HeroTabs.h"

#include "platform/ui/Button.h"
#include "platform/ui/Image.h"

void UI_HeroTagBtn::Awake() {
    HOTFIX(Awake);
    mBtn->onClick.Subscribe(this, &UI_HeroTagBtn::ClickBtn);
    mySequence1 = Sequence(this).Then(Tween::LocalX(moveIcon1, 41, 0.4)).With(Tween::LocalX(moveIcon2, -35, 0.4)).Keep().Paused();
}

void UI_HeroTagBtn::ClickBtn() {
    HOTFIX(ClickBtn);
    mControl->SetSelectedBtnIndex(mBtnIdx);
}

void UI_HeroTagBtn::SetBtnState(int selectedIdx) {
    HOTFIX(SetBtnState, selectedIdx);
    mSelectedIcon->SetActive(selectedIdx == mBtnIdx);
    if (selectedIdx != mBtnIdx) return;
    // The icons slide in from here.
    moveIcon1->SetLocalPos({90, 49, 0});
    moveIcon2->SetLocalPos({-82, -31.5F, 0});
    mySequence1.Restart();
}

void UI_HeroTagBtnsControl::SetSelectedBtnIndex(int index) {
    HOTFIX(SetSelectedBtnIndex, index);
    mBtnIdx = index;
    OnTab.Call(index);
    for (const Ref<UI_HeroTagBtn>& button : mBtns) button->SetBtnState(index);
}
