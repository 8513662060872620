#pragma once
#include "platform/motion/Tween.h"
#include "ui/UIBaseItem.h"

class UIBaseForm;
struct ClipPlayer;

// The panel for the speed-up, which gives the player several hours of idle rewards at once. The first uses of each day are free,
// some more cost diamonds.
class UI_SpeedUpWin : public UIBaseItem {
    FIELDS(UI_SpeedUpWin, UIBaseItem, mTitleLabel, mStartBtnLabel, mTimeLabel, mDescLabel, mRemainTimesLabel, mDiamondCostLabel,
           mWinObj, mCloseBtn, mStartBtn, mStartBtnRedPoint)
    OPTIONAL_FIELDS(UI_SpeedUpWin, mRootPanel, mPlayerDiamond, mCostDiamond, finalMaxNum)
public:
    void InitWin();
    void OpenWin();
    void UpdateWin();
    void OnClickClose();
    void OnClickStart();
    void Yes();
    void No();

    void Awake() override;

private:
    int CurrentPrice() const;

    Ref<UIBaseForm> mRootPanel;  // not used by the client, but available to patches
    Ref<Text> mTitleLabel, mStartBtnLabel, mTimeLabel, mDescLabel, mRemainTimesLabel, mDiamondCostLabel;
    Ref<Node> mWinObj;
    Ref<Button> mCloseBtn, mStartBtn;
    Ref<Image> mStartBtnRedPoint;
    int mPlayerDiamond = 0, mCostDiamond = 0;  // as shown in the panel
    int finalMaxNum = 0;  // uses allowed today
};

// The panel with the rewards of a speed-up, shown after a short animation.
class UI_SpeedUpAwardItemsWin : public UIBaseItem {
    FIELDS(UI_SpeedUpAwardItemsWin, UIBaseItem, mWinObj, mLoopListView, mTitleDesc, mReceiveBtnLabel, mReceivedBtn, mGoldLabel,
           mHeroExpLabel, mExpLabel, mPreAnimation)
    OPTIONAL_FIELDS(UI_SpeedUpAwardItemsWin, mAnimName, mAnimDelay, mItemIdList, mItemNumList)
public:
    void InitWin();
    void SetUI(std::int64_t addExpNum, std::int64_t addGoldNum, std::int64_t addHeroExp, std::vector<int> itemIdList,
               std::vector<int> itemNumList);
    void OpenAnim();
    void OpenWin();

    void Awake() override;

private:
    Ref<Component> OnGetItemByIndex(LoopList& list, int index);

    Ref<Node> mWinObj;
    Ref<LoopList> mLoopListView;
    Ref<Text> mTitleDesc, mReceiveBtnLabel, mGoldLabel, mHeroExpLabel, mExpLabel;
    Ref<Button> mReceivedBtn;
    Ref<ClipPlayer> mPreAnimation;
    std::string mAnimName;
    float mAnimDelay = 2;  // length of the animation in seconds; 0: no animation
    std::vector<int> mItemIdList, mItemNumList;
};
