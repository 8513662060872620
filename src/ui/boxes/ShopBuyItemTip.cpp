#include "ui/boxes/ShopBuyItemTip.h"

#include "core/Global.h"
#include "data/TableWrapper.h"
#include "data/tables/ItemTables.h"
#include "platform/ui/Text.h"
#include "ui/UIManager.h"

static struct {
    std::string title, button;
    int first = 0, price = 0, money = 0, item = 0;
    std::int64_t each = 0, timesLeft = 0;
    Slot<std::int64_t> deal;
} offer;  // the current offer

void UI_BuyHasMaxItem::SetItemUI(Ptr<const ItemData> item, int num) {
    HOTFIX(SetItemUI, item, num);
    ShowItem(*item, m_ItemBackdrop, m_ItemBackdropRim);
    m_NeedItemNum->text = std::to_string(num);
}

void UI_BuyHasMaxItem::SelectedItem() {
    HOTFIX(SelectedItem);
    UIManager::ShowUIForms(UIFormConst::DetailsTips, {3, m_itemTabId, std::int64_t{0}, 5001});
}

void ShopBuyItemTip::SetDealTip(std::string _title, std::string _dealBtnDesc, int _initNum, int _onePrice, int _moneyTabId,
                                int _itemTabId, std::int64_t _itemOnceBuyNum, std::int64_t _activiyMaxBuyTimes,
                                Slot<std::int64_t> _dealbc) {
    HOTFIX_STATIC(ShopBuyItemTip, SetDealTip, _title, _dealBtnDesc, _initNum, _onePrice, _moneyTabId, _itemTabId, _itemOnceBuyNum,
                  _activiyMaxBuyTimes, _dealbc);
    offer = {_title, _dealBtnDesc, _initNum, _onePrice, _moneyTabId, _itemTabId, _itemOnceBuyNum, _activiyMaxBuyTimes, _dealbc};
    UIManager::ShowUIForms(UIFormConst::ShopBuyItemTip);
}

void ShopBuyItemTip::OnInitedData(const Args& data) {
    HOTFIX(OnInitedData, data);
    ShowTexts(offer.title, offer.button, offer.money);
    if (auto item = TableWrapper<ItemData>::Instance->GetData(offer.item)) mItemCell->SetItemUI(item, 0);
    SetCountUnchecked(offer.first);
}

// A free offer is limited only by its remaining purchases. Without such a limit it can be taken once.
static std::int64_t MaxCount() {
    if (offer.price < 1) return offer.timesLeft < 0 ? 1 : offer.timesLeft;
    const std::int64_t affordable = OwnedAmount(offer.money) / offer.price;
    return offer.timesLeft < 0 ? affordable : std::min(affordable, offer.timesLeft);
}

std::int64_t ShopBuyItemTip::ClampCount(std::int64_t count) const {
    HOTFIX(ClampCount, count);
    return std::min(std::max<std::int64_t>(count, offer.first), MaxCount());
}

void ShopBuyItemTip::ShowCount(std::int64_t count) {
    HOTFIX(ShowCount, count);
    mItemNum->text = Global::SetCurrencyShow(count * offer.each);
    m_TotalPrice->text = Global::SetCurrencyShow(OwnedAmount(offer.money)) + "/" + Global::SetCurrencyShow(count * offer.price);
}

void ShopBuyItemTip::Reduce() {
    HOTFIX(Reduce);
    SetCountUnchecked(std::max<std::int64_t>(Count() - 1, offer.first));
}

void ShopBuyItemTip::OnConfirmed(std::int64_t count) {
    HOTFIX(OnConfirmed, count);
    offer.deal.Call(count);
}
