#pragma once
#include "ui/UIBaseForm.h"

class UI_BuyHasMaxItem;

// The dialog to buy stamina for the island, a fixed amount at a time. It shows the price of the next purchase, and how many
// purchases are left.
class BuyItemHasMaxTip : public UIBaseForm {
    FIELDS(BuyItemHasMaxTip, UIBaseForm, mItemCell, mBuyBtn, m_CloseBtn, m_Title, mBtnDesc, m_MaxBuyDesc, m_PriceDesc, mMoneyIcon)
public:
    // Opens the dialog. The arguments only determine what it shows: the server knows the price, and always sells stamina.
    static void SetDealTip(std::string title, std::string dealBtnDesc, int curPrice, int moneyTabId, int needItemNum,
                           int maxBuyTimes, int itemTabId);

    void OnAwake() override;
    void OnInitedData(const Args& data) override;
    void OnReconnect() override;

private:
    void BuyBtnOnClick();

    Ref<UI_BuyHasMaxItem> mItemCell;
    Ref<Button> mBuyBtn, m_CloseBtn;
    Ref<Text> m_Title, mBtnDesc, m_MaxBuyDesc, m_PriceDesc;
    Ref<Image> mMoneyIcon;
};
