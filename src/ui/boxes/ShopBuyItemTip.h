#pragma once
#include "ui/boxes/CountDialog.h"
#include "ui/cells/ItemCellBase.h"

// An item cell with a number below it.
class UI_BuyHasMaxItem : public ItemCellBase {
    FIELDS(UI_BuyHasMaxItem, ItemCellBase, m_GridBackdrop, m_ItemBackdrop, m_ItemBackdropRim, m_NeedItemNum)
public:
    void SetItemUI(Ptr<const ItemData> item, int num);
    void SelectedItem() override;

private:
    Ref<Node> m_GridBackdrop;
    Ref<Image> m_ItemBackdrop, m_ItemBackdropRim;
    Ref<Text> m_NeedItemNum;
};

// Asks how many times to buy an offer of a shop.
class ShopBuyItemTip : public CountDialog {
    FIELDS(ShopBuyItemTip, CountDialog, mItemCell, mItemNum)
public:
    // `_moneyTabId`: 1 gold, 2 diamonds, otherwise an item. `_activiyMaxBuyTimes` below 0: limited only by the player's money, or
    // to one if the offer is free.
    static void SetDealTip(std::string _title, std::string _dealBtnDesc, int _initNum, int _onePrice, int _moneyTabId,
                           int _itemTabId, std::int64_t _itemOnceBuyNum, std::int64_t _activiyMaxBuyTimes,
                           Slot<std::int64_t> _dealbc);

    void OnInitedData(const Args& data) override;

protected:
    std::int64_t ClampCount(std::int64_t count) const override;
    void ShowCount(std::int64_t count) override;
    void OnConfirmed(std::int64_t count) override;
    void Reduce() override;

private:
    Ref<UI_BuyHasMaxItem> mItemCell;
    Ref<Text> mItemNum;
};
