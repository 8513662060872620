#pragma once
#include "platform/motion/Tween.h"

struct Button;
struct Image;
class UI_HeroTagBtnsControl;

// The tabs of the hero list: the player's own heroes, and all heroes of the game.
enum class enumHeroWinTag { Mine, All };

// One of the tabs above the list.
class UI_HeroTagBtn : public Component {
    FIELDS(UI_HeroTagBtn, Component, mBtn, mSelectedIcon, mControl, moveIcon1, moveIcon2)
    OPTIONAL_FIELDS(UI_HeroTagBtn, mBtnIdx)
public:
    int mBtnIdx = 0;  // an enumHeroWinTag
    void SetBtnState(int selectedIdx);

    void Awake() override;

private:
    void ClickBtn();

    Ref<Button> mBtn;
    Ref<Image> mSelectedIcon;
    Ref<UI_HeroTagBtnsControl> mControl;
    Ref<Node> moveIcon1, moveIcon2;  // slide in when the tab is selected
    TweenRef mySequence1;  // moves both icons
};

// The tabs. Calls OnTab whenever a tab is pressed or SetSelectedBtnIndex is called, even if the tab is already selected.
class UI_HeroTagBtnsControl : public Component {
    FIELDS(UI_HeroTagBtnsControl, Component, mBtns)
public:
    Slot<int> OnTab;
    int mSelectedBtnIndex() const { return mBtnIdx; }
    void SetSelectedBtnIndex(int index);

private:
    std::array<Ref<UI_HeroTagBtn>, 2> mBtns;
    int mBtnIdx = -1;  // -1: none yet
};
