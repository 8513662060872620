#pragma once
#include "ui/UIBaseForm.h"

class UI_BagCellItem;

// Offers a number of items for a fixed price. The callback does the buying. `moneyTabId`: 1 gold, 2 diamonds.
//
//     ItemBuyBox::ShowTip(title, button, item, 5, 100, 1, {this, &UI_DungeonPanel::Buy});
class ItemBuyBox : public UIBaseForm {
    FIELDS(ItemBuyBox, UIBaseForm, m_Title, mBtnDesc, m_TotalPrice, m_CostCount, m_BuyBtn, m_CloseBtn, m_DiamondAddBtn,
           m_ItemCell, mMoneyIcon, mCostIcon)
public:
    static void ShowTip(std::string title, std::string dealBtnDesc, int itemID, int itemnum, int CostNum, int moneyTabId,
                        Slot<> dealbc);

    void OnAwake() override;
    void OnInitedData(const Args& data) override;
    void OnRefreshData(const Args& data) override;  // the player's money has changed
    void OnInventoryChanged() override;

private:
    void SetTipUI();
    void DealBtnOnClick();
    void DiamondAddBtn();

    Ref<Text> m_Title, mBtnDesc, m_TotalPrice, m_CostCount;
    Ref<Button> m_BuyBtn, m_CloseBtn, m_DiamondAddBtn;
    Ref<UI_BagCellItem> m_ItemCell;
    Ref<Image> mMoneyIcon, mCostIcon;
};
