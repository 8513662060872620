/*
 * Supplies the limits, the price display and the confirmation for a CountDialog about something
 * that is not an item. The static setters store the offer and open the window; OnInitedData then
 * shows it and selects the initial number. From there the base class drives the window and calls
 * ClampCount, ShowCount and OnConfirmed, which all read the same static offer.
 */
#include "ui/boxes/ItemDealNoItem.h"

#include "core/Global.h"
#include "data/GameConfigData.h"
#include "platform/base/Format.h"
#include "platform/ui/Text.h"
#include "ui/UIManager.h"
#include "ui/tips/TopTips.h"

// The current offer.
static struct {
    std::string title;
    std::string button;  // the caption of the button that confirms
    int initialCount = 0;
    int price = 0;  // of one
    int currency = 0;  // 1: gold, 2: diamonds, otherwise the id of an item
    int maxCount = 0;
    int owned = 0;  // how much of the currency the player has
    int use = 0;  // an ItemDealNoItem::Use
    std::int64_t timesLeft = 0;  // remaining purchases, shown for boss tickets
    Slot<int> onConfirmed;  // called with the selected number
} offer;

// The upper limit for the current use. BuyBossTickets is the only use that is limited by what the
// player owns.
static std::int64_t MaxCount() {
    switch (offer.use) {
        case ItemDealNoItem::SpendBossTokens: return std::min(offer.maxCount, GameConfigData::bossclearmax);
        case ItemDealNoItem::BuyBossTickets:
            // With 250 owned, a price of 100 and a maxCount of 5, the limit is min(5, 2) = 2. A
            // price of 0 gives 0, which ClampCount raises to 1 and OnConfirmed then refuses.
            return std::min(offer.maxCount, static_cast<int>(DivideOrZero(offer.owned, offer.price)));
        default: return offer.maxCount;
    }
}

void ItemDealNoItem::SetDealTip(std::string _title, std::string _dealBtnDesc, int _initNum, int _onePrice, int _moneyTabId,
                                int _MaxNum, int _AllNum, int _ItemType, Slot<int> _dealbc) {
    HOTFIX_STATIC(ItemDealNoItem, SetDealTip, _title, _dealBtnDesc, _initNum, _onePrice, _moneyTabId, _MaxNum, _AllNum, _ItemType,
                  _dealbc);
    // timesLeft is passed through, since SetMaxBuyTimesDealTip has set it just before. Called
    // directly, this keeps the value of an earlier offer, which is displayed only for
    // BuyBossTickets.
    offer = {_title, _dealBtnDesc, _initNum, _onePrice, _moneyTabId, _MaxNum, _AllNum, _ItemType, offer.timesLeft, _dealbc};
    UIManager::ShowUIForms(UIFormConst::ItemDealNoItem);
}

void ItemDealNoItem::SetMaxBuyTimesDealTip(std::string _title, std::string _dealBtnDesc, int _initNum, int _onePrice,
                                           int _moneyTabId, int _MaxNum, int _AllNum, int _ItemType, std::int64_t _maxBuyTimes,
                                           Slot<int> _dealbc) {
    HOTFIX_STATIC(ItemDealNoItem, SetMaxBuyTimesDealTip, _title, _dealBtnDesc, _initNum, _onePrice, _moneyTabId, _MaxNum, _AllNum,
                  _ItemType, _maxBuyTimes, _dealbc);
    // Must come before SetDealTip, which copies the value into the new offer and opens the window.
    offer.timesLeft = _maxBuyTimes;
    SetDealTip(_title, _dealBtnDesc, _initNum, _onePrice, _moneyTabId, _MaxNum, _AllNum, _ItemType, _dealbc);
}

void ItemDealNoItem::OnInitedData(const Args& data) {
    HOTFIX(OnInitedData, data);
    ShowTexts(offer.title, offer.button, offer.currency);
    m_MaxBuyDesc->SetActive(offer.use == BuyBossTickets);
    m_MaxBuyDesc->text = Show(5158) + " " + std::to_string(offer.timesLeft);
    SetCount(offer.initialCount);
}

std::int64_t ItemDealNoItem::ClampCount(std::int64_t count) const {
    HOTFIX(ClampCount, count);
    // The lower limit is applied last and therefore wins: with a limit of 0 the window still shows
    // 1.
    return std::max<std::int64_t>(1, std::min(count, MaxCount()));
}

void ItemDealNoItem::ShowCount(std::int64_t count) {
    HOTFIX(ShowCount, count);
    // The count has 64 bits, so the product is computed in 64 bits as well.
    const std::int64_t total = offer.price * count;
    const bool isSpending = offer.use == SpendStamina || offer.use == SpendProduce || offer.use == SpendBossTokens;
    const bool isFree = isSpending && total < 1;
    // With 30 owned, a price of 5 and a count of 2 the text is "30/10". Spending that costs
    // nothing shows just "30".
    m_TotalPrice->text = std::to_string(offer.owned) + (isFree ? "" : "/" + std::to_string(total));
}

void ItemDealNoItem::Add() {
    HOTFIX(Add);
    SetCount(Count() + 1);
    // Checked after SetCount has limited the number, so the hint appears on the press that reaches
    // bossclearmax and on each further one. If maxCount is lower, the number never gets there and
    // no hint is shown.
    if (offer.use == SpendBossTokens && Count() >= GameConfigData::bossclearmax)
        TopTips::ShowTopTips(Format(Global::GetString(1244), GameConfigData::bossclearmax));
}

void ItemDealNoItem::OnConfirmed(std::int64_t count) {
    HOTFIX(OnConfirmed, count);
    const bool isForSale = offer.price > 0 || offer.use != BuyBossTickets;  // only boss tickets are never free
    if (isForSale) offer.onConfirmed.Call(static_cast<int>(count));
}
