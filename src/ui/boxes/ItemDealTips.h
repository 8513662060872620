#pragma once
#include "ui/boxes/CountDialog.h"

class UI_BagCellItem;

// Asks how many items to sell, to compose from fragments, or to buy as arena tickets.
class ItemDealTips : public CountDialog {
    FIELDS(ItemDealTips, CountDialog, m_ItemCell)
public:
    using DealCallBack = Slot<int, std::int64_t>;  // item id, number

    static void ShowTip(std::string _title, std::string _dealBtnDesc, int _itemID, std::int64_t _initNum, int _moneyTabId,
                        bool _isSell, bool _isChip, DealCallBack _dealbc);
    static void ShowBuyCrystalTicketTip(std::string _title, std::string _dealBtnDesc, int _itemID, std::int64_t _initNum,
                                        int _moneyTabId, bool _isBuyTicket, DealCallBack _dealbc);

    void OnInitedData(const Args& data) override;
    void OnRefreshData(const Args& data) override;  // the player's amount of the item has changed
    void OnInventoryChanged() override;
    void OnReconnect() override;

protected:
    std::int64_t ClampCount(std::int64_t count) const override;
    void ShowCount(std::int64_t count) override;
    void OnConfirmed(std::int64_t count) override;

private:
    int ItemsPerUnit() const;
    void UpdateMaxCount();

    Ref<UI_BagCellItem> m_ItemCell;
    Ptr<const ItemData> mCurItemData;
    std::int64_t mHasMaxCount = 0;
};
