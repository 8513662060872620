#pragma once
#include "platform/motion/Tween.h"
#include "ui/UIBaseItem.h"

class UIBaseForm;
struct ClipPlayer;

// Hours of idle income at once: free at first, then for diamonds, and only so often a day.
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
    int PriceNow() const;

    Ref<UIBaseForm> mRootPanel;
    Ref<Text> mTitleLabel, mStartBtnLabel, mTimeLabel, mDescLabel, mRemainTimesLabel, mDiamondCostLabel;
    Ref<Node> mWinObj;
    Ref<Button> mCloseBtn, mStartBtn;
    Ref<Image> mStartBtnRedPoint;
    int mPlayerDiamond = 0, mCostDiamond = 0;  // as last shown
    int finalMaxNum = 0;  // uses allowed today
};

// What that brought, after a short show.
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
    float mAnimDelay = 2;  // seconds of show; 0: none
    std::vector<int> mItemIdList, mItemNumList;
};
