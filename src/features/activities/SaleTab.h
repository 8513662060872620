#pragma once
#include "features/activities/ActivityTab.h"

class UI_WonderfulActivityItemCell;

// The page of packs that an activity sells for real money or for diamonds.
class UI_WonderfulActivitySaleWin : public UI_ActivityTab {
    FIELDS(UI_WonderfulActivitySaleWin, UI_ActivityTab)
public:
    UI_WonderfulActivitySaleWin() : UI_ActivityTab({ActivityWinType::SaleWin, ActivityWinType::BuyWithDiamond}, Order::ById) {}

protected:
    void UpdateWin(ActivityWinType page) override;
    Ref<Component> GetTaskRow(LoopList& list, const ActivityTaskData& task) override;

private:
    bool mWithDiamond = false;  // the packs are sold for diamonds
};

// A pack with its rewards, its price and the number of purchases left.
class UI_WonderfulActivitySaleItem : public UIBaseItem {
    FIELDS(UI_WonderfulActivitySaleItem, UIBaseItem, mItems, mBuyNumberMaxDesc, mMaxBuyNum, mVipExpDesc, mVipExpVal, mPrice,
           mVipLevel, mDiamondIcon, mDiamondPrice, mBuyBtn)
    OPTIONAL_FIELDS(UI_WonderfulActivitySaleItem, mActivityId, mTaskId, mNeedVipLevel)
public:
    void SetUI(int activityId, const ActivityTaskData& task, bool withDiamond);

    void Awake() override;

private:
    void ShowLimit(const ActivityTaskData& task);
    void ShowPrice(const ActivityTaskData& task, bool withDiamond);
    void SetButtonState(bool soldOut);
    void ClickBuyBtn();

    int mActivityId = 0;
    int mTaskId = 0;
    int mNeedVipLevel = 0;  // VIP level from which the pack can be bought
    std::array<Ref<UI_WonderfulActivityItemCell>, 4> mItems;
    Ref<Text> mBuyNumberMaxDesc, mMaxBuyNum, mVipExpDesc, mVipExpVal, mPrice, mVipLevel, mDiamondPrice;
    Ref<Image> mDiamondIcon;
    Ref<Button> mBuyBtn;
};
