/*
 * Answers questions about the island from the player's stored data and the config tables, and
 * opens the dialog to buy stamina. Nothing is cached here, so a call sees the data as last stored.
 * The main tower is the building at position 0 and its mProduce is the stamina, which is why
 * Stamina and StaminaText start from Building(0).
 */
#include "features/pve/island/Island.h"

#include "core/Global.h"
#include "data/GameConfigData.h"
#include "data/PlayerData.h"
#include "data/TableWrapper.h"
#include "data/tables/ItemTables.h"
#include "features/pve/island/BuyItemDialog.h"
#include "ui/boxes/CountDialog.h"
#include "ui/tips/TopTips.h"

// Ids of items.
constexpr int kGold = 1;
constexpr int kDiamonds = 2;
constexpr int kMagicDust = 12;

static const IslandBaseData& Base() { return Player().mIslandBaseInfo; }

// The stored record is replaced, not edited, when a newer one arrives, so a kept pointer goes on
// showing the old state.
Shared<IslandBuildItem> Island::Building(int pos) {
    const auto& all = Base().mBuildList;
    auto found = std::ranges::find(all, pos, [](const auto& building) { return building->mPos; });
    return found == all.end() ? nullptr : *found;
}

Ptr<const HomelandData> Island::Row(int tabId) { return TableWrapper<HomelandData>::Instance->GetData(tabId); }

int Island::ProductOf(int buildingType) {
    switch (static_cast<IslandLevelupType>(buildingType)) {
        case IslandLevelupType::Gold: return kGold;
        case IslandLevelupType::Diamond: return kDiamonds;
        case IslandLevelupType::MagicStone: return kMagicDust;
        case IslandLevelupType::Physic: return kStamina;
        default: return 0;
    }
}

int Island::Stamina() {
    auto tower = Building(0);
    return tower ? tower->mProduce : 0;
}

bool Island::HasStamina() {
    if (Stamina() < 1) TopTips::ShowTopTips(520, 521);
    return Stamina() >= 1;
}

std::string Island::StaminaText() {
    auto tower = Building(0);
    auto row = tower ? Row(tower->mTabId) : nullptr;
    return row ? Global::SetCurrencyShow(tower->mProduce) + "/" + std::to_string(row->PowerMax) : std::string();
}

Shared<IslandData> Island::Isle(int pos) {
    const auto& all = Base().mIslandList;
    auto found = std::ranges::find(all, pos, [](const auto& isle) { return isle->mPos; });
    return found == all.end() ? nullptr : *found;
}

// Widened before multiplying so that the product cannot overflow an int. Positions from 0 to 999
// get distinct ids: a base of 7 and position 3 give 7003.
std::int64_t Island::TimerOf(int pos) { return std::int64_t{GameConfigData::IslandRefreshTime} * 1000 + pos; }

bool Island::IsGoldFingerReady() {
    const std::vector<int>& used = Player().m_GoldFingerInfo;
    // An empty list counts as not ready; front must not be called on it.
    return !used.empty() && used.front() == 0;
}

std::string Island::PriceLabel(std::int64_t price, int item) {
    return PriceText(OwnedAmount(item) >= price, Global::SetCurrencyShow(price));
}

void Island::BuyStamina() {  // each purchase has its own price; the last one applies to all further ones
    const std::vector<int>& prices = GameConfigData::HomeLandOnceBuyPrice;
    const int bought = Base().mHadBuyTimes;
    // With no prices, size() - 1 below would wrap around.
    if (prices.empty()) return;
    auto item = TableWrapper<ItemData>::Instance->GetData(kStamina);
    // With prices 20, 30 and 50, no earlier purchase gives 20, two give 50 and seven still give
    // 50. A negative count is treated as 0.
    const auto index = std::min(static_cast<std::size_t>(std::max(0, bought)), prices.size() - 1);
    BuyItemHasMaxTip::SetDealTip(item ? Global::TextOf(item->Name) : "", Global::GetString(5156), prices[index], kDiamonds,
                                 GameConfigData::HomeLandOnceBuyItemCount, GameConfigData::HomeLandBuyTimesMax - bought,
                                 kStamina);
}
