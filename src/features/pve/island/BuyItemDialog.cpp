#include "features/pve/island/BuyItemDialog.h"

#include "core/Global.h"
#include "data/TableWrapper.h"
#include "data/tables/ItemTables.h"
#include "net/NetGameManager.h"
#include "platform/ui/Button.h"
#include "platform/ui/Text.h"
#include "ui/UIManager.h"
#include "ui/boxes/ShopBuyItemTip.h"

static struct {
    std::string title, button;
    int price = 0, money = 0, each = 0, timesLeft = 0, item = 0;
} offer;  // the current one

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
    if (auto item = TableWrapper<ItemData>::Instance->GetData(offer.item)) mItemCell->SetItemUI(item, offer.each);
    m_MaxBuyDesc->text = Global::GetString(5158) + " " + std::to_string(offer.timesLeft);
    m_PriceDesc->text = Global::SetCurrencyShow(OwnedAmount(offer.money)) + "/" + std::to_string(offer.price);
    SetItemIcon(mMoneyIcon, offer.money);
}

void BuyItemHasMaxTip::OnReconnect() {  // the price is outdated if only the response to a purchase was lost
    HOTFIX(OnReconnect);
    CloseUIForm();
}

void BuyItemHasMaxTip::BuyBtnOnClick() {
    HOTFIX(BuyBtnOnClick);
    NetGameManager::sendmsg(GAME_MSG_ID::FIELDBUYTIMES);
}
