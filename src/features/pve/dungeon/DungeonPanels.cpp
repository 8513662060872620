// The panels in the dungeon's window: the shops, the ranking, and the rewards for automatically cleared floors.
#include "core/GameManager.h"
#include "data/PlayerData.h"
#include "features/pve/DropRow.h"
#include "features/pve/dungeon/DungeonCells.h"
#include "features/pve/dungeon/DungeonWindow.h"
#include "net/NetGameManager.h"
#include "platform/motion/Clip.h"
#include "platform/ui/LoopList.h"
#include "platform/ui/Text.h"

// ---- The shops
static const std::vector<int>& GoodsOfTier(int tier) {
    // The function returns a reference, so the empty list for an unknown tier has to outlive the
    // call.
    static const std::vector<int> none;
    const Dungeoninfo& run = Player().mDungeoninfo;
    if (tier == 0) return run.juniorlist;
    if (tier == 1) return run.middlelist;
    return tier == 2 ? run.seniorlist : none;
}

// Serves both for opening a shop and for redrawing the open one. The rows are filled later through
// FillShopRow.
void UI_DungeonPanel::ShowShopUI(int tier) {
    HOTFIX(ShowShopUI, tier);
    // Set before the list is initialised, because FillShopRow uses it to find the goods.
    ShopType = tier;
    const int count = static_cast<int>(GoodsOfTier(tier).size());
    m_ShopInfoObj->SetActive(true);
    // The three titles have consecutive text ids: tier 2 gives 1155.
    m_ShopInfoTitle->text = tier >= 0 && tier <= 2 ? Global::GetString(1153 + tier) : "";
    m_GoldNum->text = Global::SetCurrencyShow(Player().m_gold);
    m_DiamondNum->text = std::to_string(Player().m_diamond);
    m_allCount->text = std::to_string(count);
    m_ShopLoopListView->Init(count, {this, &UI_DungeonPanel::FillShopRow});
}

void UI_DungeonPanel::RefreshShop() {  // no-op if the player has closed the shop
    HOTFIX(RefreshShop);
    // ShopType still holds the tier that was opened last, so the same shop is drawn again with the
    // current goods and money.
    if (m_ShopInfoObj->Active()) ShowShopUI(ShopType);
}

// The index refers to the tier's current goods. The count given to Init must match them, since
// at() throws beyond the end.
Ref<Component> UI_DungeonPanel::FillShopRow(LoopList& list, int index) {
    HOTFIX(FillShopRow, list, index);
    auto row = list.NewRow<UI_DungeonItem>("ItemLine");
    row->SetItemUI(GoodsOfTier(ShopType).at(static_cast<std::size_t>(index)), ShopType, index);
    return row;
}

// ---- The ranking
void UI_DungeonPanel::RankBtn() {
    HOTFIX(RankBtn);
    // Only asks for the ranking. The panel opens in ShowRanks, once the response has been stored.
    NetGameManager::sendmsg(GAME_MSG_ID::DUNGEONRANK);
}

void UI_DungeonPanel::ShowRanks() {
    HOTFIX(ShowRanks);
    m_RankObj->SetActive(true);
    // The player's own entry has a fixed row outside the list, so it is visible wherever the list
    // is scrolled.
    m_Rankitem->SetItemData(Player().mDunRankInfo.mDungeonSelfRankInfo);
    m_RankLoopListView->Init(static_cast<int>(Player().mDunRankInfo.mDungeonRankInfo.size()),
                             {this, &UI_DungeonPanel::FillRankRow});
}

Ref<Component> UI_DungeonPanel::FillRankRow(LoopList& list, int index) {
    HOTFIX(FillRankRow, list, index);
    auto row = list.NewRow<UI_DungeonRankItem>("PointRankItem");
    row->SetItemData(Player().mDunRankInfo.mDungeonRankInfo.at(static_cast<std::size_t>(index)));
    return row;
}

// ---- Rewards for automatically cleared floors
Routine UI_DungeonPanel::ShowDungeonReward() {
    // Plays the clip, waits, and then opens the reward panel. While the clip's node is active the
    // routine counts as unfinished: OnDisplay uses this to start it again from the beginning.
    HOTFIX_ROUTINE(ShowDungeonReward);
    constexpr int kPerRow = 6;
    DunAni->SetActive(true);
    DunAni->Play();
    co_await Seconds(1.5);
    DunAni->SetActive(false);
    // Read after the wait, so a record that was replaced in the meantime is the one that is
    // checked and shown.
    const DungeonReward& reward = Player().mDungeonRewardInfo;
    if (reward.cleartype != 1) co_return;
    m_SweepAwakeObj->SetActive(true);
    m_SweepAwardLoopListView->Init(UI_LevelNodeDropItemBase::RowCount(reward.itemid, kPerRow),
                                   {this, &UI_DungeonPanel::FillRewardRow});
}

Ref<Component> UI_DungeonPanel::FillRewardRow(LoopList& list, int index) {
    HOTFIX(FillRewardRow, list, index);
    const DungeonReward& reward = Player().mDungeonRewardInfo;
    auto row = list.NewRow<UI_LevelNodeDropItemBase>("AwardItemPrefab");
    // The row gets the complete lists together with its own index, unlike the rows above, which
    // get a single entry.
    row->SetItems(index, reward.itemid, reward.itemnum);
    return row;
}

void UI_DungeonPanel::CloseReward() {
    HOTFIX(CloseReward);
    m_SweepAwakeObj->SetActive(false);
    // Draws the floor again from the current run, behind the panel that has just closed.
    ShowDungeonInfo();
}
