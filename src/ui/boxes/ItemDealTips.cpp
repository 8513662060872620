/*
 * Adapts CountDialog to selling items, composing them from fragments and buying tickets. The
 * static methods store an offer with its use and open the window; OnInitedData then looks up the
 * item, computes the largest possible number and selects the initial one. Changes to the inventory
 * and reconnects compute the limit again and fit the current number into it. The use decides what
 * limits the number and how many items one unit takes.
 */
#include "ui/boxes/ItemDealTips.h"

#include "data/GameConfigData.h"
#include "data/PlayerData.h"
#include "data/TableWrapper.h"
#include "data/tables/ItemTables.h"
#include "platform/ui/Text.h"
#include "ui/UIManager.h"
#include "ui/cells/UI_BagCellItem.h"

namespace {
// Other has no upper limit here, and its confirmation always reaches the callback.
enum class ItemUse { Other, Sell, Compose, BuyTickets };
}  // namespace

// The current offer, set again for each opening.
static struct {
    std::string title;
    std::string button;  // the caption of the button that confirms
    int item = 0;  // id of the item
    std::int64_t initialAmount = 0;  // of the item
    int currency = 0;  // 1: gold, 2: diamonds, otherwise the id of an item
    ItemUse use{};
    ItemDealTips::DealCallBack onConfirmed;
} offer;

void ItemDealTips::ShowTip(std::string _title, std::string _dealBtnDesc, int _itemID, std::int64_t _initNum, int _moneyTabId,
                           bool _isSell, bool _isChip, DealCallBack _dealbc) {
    HOTFIX_STATIC(ItemDealTips, ShowTip, _title, _dealBtnDesc, _itemID, _initNum, _moneyTabId, _isSell, _isChip, _dealbc);
    ItemUse use = ItemUse::Other;
    // _isChip takes precedence: if both flags are set, the window composes.
    if (_isChip) use = ItemUse::Compose;
    else if (_isSell) use = ItemUse::Sell;
    offer = {_title, _dealBtnDesc, _itemID, _initNum, _moneyTabId, use, _dealbc};
    UIManager::ShowUIForms(UIFormConst::ItemDeal, {1});
}

void ItemDealTips::ShowBuyCrystalTicketTip(std::string _title, std::string _dealBtnDesc, int _itemID, std::int64_t _initNum,
                                           int _moneyTabId, bool _isBuyTicket, DealCallBack _dealbc) {
    HOTFIX_STATIC(ItemDealTips, ShowBuyCrystalTicketTip, _title, _dealBtnDesc, _itemID, _initNum, _moneyTabId, _isBuyTicket,
                  _dealbc);
    offer = {_title, _dealBtnDesc, _itemID, _initNum, _moneyTabId, _isBuyTicket ? ItemUse::BuyTickets : ItemUse::Other, _dealbc};
    UIManager::ShowUIForms(UIFormConst::ItemDeal, {0});
}

void ItemDealTips::OnInitedData(const Args& data) {
    HOTFIX(OnInitedData, data);
    ShowTexts(offer.title, offer.button, offer.currency);
    // Must follow ShowTexts, which shows the price again each time. Composing has no price to
    // show.
    m_TotalPriceObj->SetActive(offer.use != ItemUse::Compose);
    mCurItemData = TableWrapper<ItemData>::Instance->GetData(offer.item);
    // ItemsPerUnit and ShowCount use the item without checking it, so an unknown id has to end
    // here, before the first SetCount.
    if (!mCurItemData) return CloseUIForm();
    // Must come before SetCount, because ClampCount compares with mHasMaxCount, which still
    // belongs to the previous offer.
    UpdateMaxCount();
    // The initial amount counts items, the dialog counts units. When composing from 95 fragments
    // at 30 each, it starts at 3.
    SetCount(DivideOrZero(offer.initialAmount, ItemsPerUnit()));
}

void ItemDealTips::OnRefreshData(const Args& data) {
    HOTFIX(OnRefreshData, data);
    // There is no item before the first opening or after an unknown id, and the limit cannot be
    // computed without one.
    if (!mCurItemData) return;
    UpdateMaxCount();
    // Selects the same number again to fit it into the new limit: if 5 were chosen and only 3 are
    // possible now, it drops to 3. It also redraws the price and the amount owned.
    SetCount(Count());
}

void ItemDealTips::OnInventoryChanged() {
    HOTFIX(OnInventoryChanged);
    OnRefreshData({});
}

void ItemDealTips::OnReconnect() {
    HOTFIX(OnReconnect);
    OnRefreshData({});
}

// How many items one step of the number uses up: the item's Number when composing, otherwise 1.
// Needs mCurItemData.
int ItemDealTips::ItemsPerUnit() const {
    HOTFIX(ItemsPerUnit);
    return offer.use == ItemUse::Compose ? mCurItemData->Number : 1;
}

void ItemDealTips::UpdateMaxCount() {
    HOTFIX(UpdateMaxCount);
    const PlayerData& player = Player();
    // Tickets are limited by the player's diamonds; the other uses are limited by how many of the
    // item the player has.
    if (offer.use == ItemUse::BuyTickets) mHasMaxCount = DivideOrZero(player.m_diamond, GameConfigData::CrystalTicketPrice);
    else mHasMaxCount = DivideOrZero(player.GetItemCount(offer.item), ItemsPerUnit());
}

std::int64_t ItemDealTips::ClampCount(std::int64_t count) const {
    HOTFIX(ClampCount, count);
    if (offer.use != ItemUse::Other) count = std::min(count, mHasMaxCount);
    const std::int64_t minCount = offer.use == ItemUse::Compose ? 1 : 0;
    // The minimum is applied last, so composing shows 1 even when the fragments do not suffice for
    // one. OnConfirmed then drops the confirmation, because mHasMaxCount is 0.
    return std::max(minCount, count);
}

void ItemDealTips::ShowCount(std::int64_t count) {
    HOTFIX(ShowCount, count);
    if (offer.use == ItemUse::BuyTickets) {
        const std::int64_t price = count * GameConfigData::CrystalTicketPrice;
        m_ItemCell->SetItemUI(mCurItemData, count, false);
        // Shows the diamonds owned before the slash and the cost of all selected tickets after it.
        m_TotalPrice->text = std::to_string(Player().m_diamond) + "/" + std::to_string(price);
        return;
    }
    const bool isFragment = mCurItemData->Type == static_cast<int>(BagItemType::Chip);
    m_ItemCell->SetItemUI(mCurItemData, isFragment ? count * mCurItemData->Number : count, false);
    m_TotalPrice->text = std::to_string(count * mCurItemData->Price);
}

void ItemDealTips::OnConfirmed(std::int64_t count) {
    HOTFIX(OnConfirmed, count);
    if (offer.use == ItemUse::Other || mHasMaxCount > 0) offer.onConfirmed.Call(offer.item, count);
}
