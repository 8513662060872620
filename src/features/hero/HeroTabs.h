#pragma once
#include "platform/motion/Tween.h"

struct Button;
struct Image;
class UI_HeroTagBtnsControl;

// The lists of the hero window.
enum class enumHeroWinTag { Mine, All };

// The tabs above the list.
class UI_HeroTagBtn : public Component {
    FIELDS(UI_HeroTagBtn, Component, mBtn, mSelectedIcon, mControl, moveIcon1, moveIcon2)
    OPTIONAL_FIELDS(UI_HeroTagBtn, mBtnIdx)
public:
    int mBtnIdx = 0;  // the tab that it stands for
    void SetBtnState(int selectedIdx);

    void Awake() override;

private:
    void ClickBtn();

    Ref<Button> mBtn;
    Ref<Image> mSelectedIcon;
    Ref<UI_HeroTagBtnsControl> mControl;
    Ref<Node> moveIcon1, moveIcon2;  // slide in when the tab is selected
    TweenRef mySequence1;
};
// Any press selects, also of the tab that is selected already: the window shows it anew.
class UI_HeroTagBtnsControl : public Component {
    FIELDS(UI_HeroTagBtnsControl, Component, mBtns)
public:
    Slot<int> OnTab;  // the window's
    int mSelectedBtnIndex() const { return mBtnIdx; }
    void SetSelectedBtnIndex(int index);

private:
    std::array<Ref<UI_HeroTagBtn>, 2> mBtns;
    int mBtnIdx = -1;  // -1: none yet
};
