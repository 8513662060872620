#include "ui/boxes/ShopBuyItemTip.h"

#include "core/Global.h"
#include "data/TableWrapper.h"
#include "data/tables/ItemTables.h"
#include "platform/ui/Text.h"
#include "ui/UIManager.h"
#include "ui/tips/DetailsTips.h"

// The current offer.
static struct {
    std::string title;
    std::string button;  // the caption of the button that buys
    int minCount = 0;  // the number of purchases that is selected first, and the lowest that can be selected
    int price = 0;  // of one purchase
    int currency = 0;  // 1: gold, 2: diamonds, otherwise the id of an item
    int item = 0;  // id of the offered item
    std::int64_t amount = 0;  // of the item in one purchase
    std::int64_t timesLeft = 0;  // remaining purchases; below 0: unlimited
    Slot<std::int64_t> onConfirmed;  // called with the number of purchases
} offer;

void UI_BuyHasMaxItem::SetItemUI(Ptr<const ItemData> item, int num) {
    HOTFIX(SetItemUI, item, num);
    ShowItem(*item, m_ItemBackdrop, m_ItemBackdropRim);
    m_NeedItemNum->text = std::to_string(num);
}

void UI_BuyHasMaxItem::SelectedItem() {
    HOTFIX(SelectedItem);
    ShowEquipmentTip(m_itemTabId);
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
    ShowTexts(offer.title, offer.button, offer.currency);
    if (auto item = TableWrapper<ItemData>::Instance->GetData(offer.item)) mItemCell->SetItemUI(item, 0);
    SetCountUnchecked(offer.minCount);
}

// A free offer is limited only by its remaining purchases. Without such a limit it can be taken once.
static std::int64_t MaxCount() {
    if (offer.price < 1) return offer.timesLeft < 0 ? 1 : offer.timesLeft;
    const std::int64_t affordable = OwnedAmount(offer.currency) / offer.price;
    return offer.timesLeft < 0 ? affordable : std::min(affordable, offer.timesLeft);
}

std::int64_t ShopBuyItemTip::ClampCount(std::int64_t count) const {
    HOTFIX(ClampCount, count);
    return std::min(std::max<std::int64_t>(count, offer.minCount), MaxCount());
}

void ShopBuyItemTip::ShowCount(std::int64_t count) {
    HOTFIX(ShowCount, count);
    mItemNum->text = Global::SetCurrencyShow(count * offer.amount);
    m_TotalPrice->text =
        Global::SetCurrencyShow(OwnedAmount(offer.currency)) + "/" + Global::SetCurrencyShow(count * offer.price);
}

void ShopBuyItemTip::Reduce() {
    HOTFIX(Reduce);
    SetCountUnchecked(std::max<std::int64_t>(Count() - 1, offer.minCount));
}

void ShopBuyItemTip::OnConfirmed(std::int64_t count) {
    HOTFIX(OnConfirmed, count);
    offer.onConfirmed.Call(count);
}
