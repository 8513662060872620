#include "features/pve/island/BuyItemDialog.h"

#include "core/Global.h"
#include "data/TableWrapper.h"
#include "data/tables/ItemTables.h"
#include "net/NetGameManager.h"
#include "platform/ui/Button.h"
#include "platform/ui/Text.h"
#include "ui/UIManager.h"
#include "ui/boxes/ShopBuyItemTip.h"

// The current offer.
static struct {
    std::string title;
    std::string button;  // the caption of the button that buys
    int price = 0;
    int currency = 0;  // 1: gold, 2: diamonds, otherwise the id of an item
    int amount = 0;  // of the item in one purchase
    int timesLeft = 0;  // remaining purchases
    int item = 0;  // id of the offered item
} offer;

void BuyItemHasMaxTip::SetDealTip(std::string title, std::string dealBtnDesc, int curPrice, int moneyTabId, int needItemNum,
                                  int maxBuyTimes, int itemTabId) {
    HOTFIX_STATIC(BuyItemHasMaxTip, SetDealTip, title, dealBtnDesc, curPrice, moneyTabId, needItemNum, maxBuyTimes, itemTabId);
    offer = {title, dealBtnDesc, curPrice, moneyTabId, needItemNum, maxBuyTimes, itemTabId};
    UIManager::ShowUIForms(UIFormConst::BuyItemMaxTip);
}

void BuyItemHasMaxTip::OnAwake() {
    HOTFIX(OnAwake);
    UIType.UIFormType = UIFormType::PopUp;
    mBuyBtn->onClick.Subscribe(this, &BuyItemHasMaxTip::BuyBtnOnClick);
    m_CloseBtn->onClick.Subscribe(this, &BuyItemHasMaxTip::CloseUIForm);
}

void BuyItemHasMaxTip::OnInitedData(const Args& data) {
    HOTFIX(OnInitedData, data);
    m_Title->text = offer.title;
    mBtnDesc->text = offer.button;
    if (auto item = TableWrapper<ItemData>::Instance->GetData(offer.item)) mItemCell->SetItemUI(item, offer.amount);
    m_MaxBuyDesc->text = Global::GetString(5158) + " " + std::to_string(offer.timesLeft);
    m_PriceDesc->text = Global::SetCurrencyShow(OwnedAmount(offer.currency)) + "/" + std::to_string(offer.price);
    SetItemIcon(mMoneyIcon, offer.currency);
}

void BuyItemHasMaxTip::OnReconnect() {  // the price is outdated if only the response to a purchase was lost
    HOTFIX(OnReconnect);
    CloseUIForm();
}

void BuyItemHasMaxTip::BuyBtnOnClick() {
    HOTFIX(BuyBtnOnClick);
    NetGameManager::sendmsg(GAME_MSG_ID::FIELDBUYTIMES);
}
