#pragma once
#include "features/activities/ActivityTab.h"

class UI_WonderfulActivityItemCell;

// The page of goods that an activity sells for gold, diamonds or an item. The player can buy several at once. If an item is the
// currency, the page also shows how many of it the player has.
class UI_WonderfulActivityShopWin : public UI_ActivityTab {
    FIELDS(UI_WonderfulActivityShopWin, UI_ActivityTab, mItemObj, mItemIcon, mItemNum)
public:
    UI_WonderfulActivityShopWin() : UI_ActivityTab({ActivityWinType::ShopWin, ActivityWinType::ShopWithItem}, Order::ById) {}

protected:
    void UpdateWin(ActivityWinType page) override;
    void UpdateScrollData() override;

private:
    void ShowOwned(bool visible);

    Ref<Node> mItemObj;
    Ref<Image> mItemIcon;
    Ref<Text> mItemNum;
};

// An item for sale, with its price and the number of purchases left.
class UI_WonderfulActivityShopItem : public UIBaseItem {
    FIELDS(UI_WonderfulActivityShopItem, UIBaseItem, mItem, m_MoneyIcon, m_Price, mBuyNumberMaxDesc, mMaxBuyNum, mBuyBtn)
public:
    void SetItemUI(int activityId, Shared<ActivityTaskData> goods);

    void Awake() override;

private:
    std::int64_t mAcitivyMaxBuyTimes() const;  // negative: unlimited
    void BuyItem();

    int mActivityId = 0;
    Shared<ActivityTaskData> m_goods;
    Ref<UI_WonderfulActivityItemCell> mItem;
    Ref<Image> m_MoneyIcon;
    Ref<Text> m_Price, mBuyNumberMaxDesc, mMaxBuyNum;
    Ref<Button> mBuyBtn;
};
