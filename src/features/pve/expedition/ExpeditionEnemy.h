#pragma once
#include "ui/UIBaseItem.h"

// A hero of the opponent's team, with a health bar.
class UI_ExpeditionEnemyHead : public UIBaseItem {
    FIELDS(UI_ExpeditionEnemyHead, UIBaseItem, mHeadIcon, mFramebk, mStars, mCampyIcon, mLevel, mSlier, mChild)
public:
    void SetHead(int heroId, int level, int percent, int star, bool gray);
    void HideHead();

private:
    Ref<Image> mHeadIcon, mFramebk, mCampyIcon;
    std::array<Ref<Image>, 5> mStars;
    Ref<Text> mLevel;
    Ref<Slider> mSlier;
    Ref<Node> mChild;
};

// The panel for the opponent at a node, with the opponent's team and the rewards.
class UI_ExpeditionEnemyWin : public UIBaseItem {
    FIELDS(UI_ExpeditionEnemyWin, UIBaseItem, mChildWin, mHeadIcon, mFrameBk, mCamp, mLevel, mName, mPower, mServer, mBtnDesc,
           mAwardDesc, mCloseBtn, mBattleBtn, mEnemies, mItem1, mItem2)
public:
    void SetItemData();
    void HideWin();

    void Awake() override;

private:
    void SetEnemies(bool gray);
    void OpenFormationWin();

    Ref<Node> mChildWin;
    Ref<Image> mHeadIcon, mFrameBk, mCamp;
    Ref<Text> mLevel, mName, mPower, mServer, mBtnDesc, mAwardDesc;
    Ref<Button> mCloseBtn, mBattleBtn;
    std::array<Ref<UI_ExpeditionEnemyHead>, 6> mEnemies;  // by position in the team
    Ref<UI_ItemCell> mItem1, mItem2;
};
