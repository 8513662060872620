/*
 * Selects and fills the page that the result window shows for the last fight. PagesOf is a plain
 * table from the kind of fight to two pages, and ShowPage takes one of them according to `win`. It
 * then works in a fixed order: buttons, advice, the page with its parts, the method that fills it,
 * and finally the reward cards. Most filling methods take ids and amounts from the player's data
 * and hand them to ShowItems. Parts, filling and cards are guarded separately, so a failure in one
 * doesn't stop the next.
 */
#include "battle/BattleController.h"
#include "battle/result/UI_BattleResultPanel.h"
#include "data/GameConfigData.h"
#include "data/PlayerData.h"
#include "data/TableWrapper.h"
#include "data/tables/ItemTables.h"
#include "data/tables/StageTables.h"
#include "hotpatch/Hotfix.h"
#include "platform/motion/Clip.h"
#include "platform/ui/Controls.h"
#include "ui/UISound.h"
#include "ui/cells/UI_ItemCell.h"

namespace {
// Each value is a bit of its own, so another one would have to be 8. Buttons | Advice is 5, and 5
// & Award is 0, so such a page shows no cards.
enum Extra {  // what a page shows in addition to its own content; can be combined
    Buttons = 1,  // the buttons at the bottom
    Award = 2,  // cards with rewards to pick from
    Advice = 4  // how to become stronger
};
}  // namespace

// Returns the pages for a victory and for a defeat, each as {page, extras, method that fills the page}.
UI_BattleResultPanel::Pages UI_BattleResultPanel::PagesOf(FightType type) {
    HOTFIX_STATIC(UI_BattleResultPanel, PagesOf, type);
    using P = UI_BattleResultPanel;
    auto both = [](Page page) { return Pages{page, page}; };  // the same page for victory and defeat
    // What a page's braces leave out stays empty, and ShowPage tests for that. The table holds
    // pointers to members, not objects, so it can be built without a window.
    switch (type) {
        case FightType::INSTANCE:
            return {{&P::m_WinObj, Buttons, &P::ShowInstanceItems}, {&P::m_LoseObj, Buttons | Advice, &P::ShowInstanceAgain}};
        case FightType::ARENA: return {{&P::m_ArenaWinObj, Buttons | Award}, {&P::m_ArenaLoseObj, Buttons | Award}};
        case FightType::TOWER:
            return {{&P::m_WinObj, Buttons, &P::ShowTowerItems}, {&P::m_LoseObj, Buttons | Advice, &P::ShowTowerAgain}};
        case FightType::FRIEND: return both({&P::m_FriendWinObj, Buttons});
        case FightType::ARENA_REPLAY: return {{&P::m_ArenaWinObj, Buttons}, {&P::m_ArenaLoseObj, Buttons}};
        case FightType::TOWER_REPLAY:
            return {{&P::m_WinObj, Buttons, &P::ShowTowerReplayItems}, {&P::m_LoseObj, Buttons | Advice}};
        case FightType::Challenge:
            return {{&P::m_WinObj, Buttons, &P::ShowChallengeItems}, {&P::m_LoseObj, Buttons | Advice, &P::ShowChallengeAgain}};
        case FightType::FRIENDBOSS: return both({&P::m_FriendBossObj, Buttons | Award});
        case FightType::GuildBoss: return both({&P::m_GuildBossObj, Buttons, &P::ShowGuildBoss});
        case FightType::Dungeon: return both({&P::m_DungeonWinObj, Buttons});
        case FightType::Expedition:
            return {{&P::m_WinObj, Buttons | Award, &P::ShowInstanceItems}, {&P::m_LoseObj, Buttons | Advice}};
        case FightType::GuildBattleSixteenRecord: return both({&P::m_GuildBattleWinObj, Buttons});
        case FightType::ChampionFight: return both({&P::mChampionArenaObj, 0, &P::ChampionArenaEnd});
        case FightType::FieldFight: return both({&P::m_WinObj, Buttons, &P::ShowFieldItems});
        case FightType::WorldBossFight: return both({&P::m_WorldBossWinObj, Buttons | Award});
        case FightType::Team3V3: return both({&P::mTeam3v3EndObj, 0, &P::Team3v3End});
        case FightType::GuildBattle: return both({&P::m_GuildBattleFightObj});  // has a close button of its own
        // Kinds of fight without a page still get the buttons, as otherwise the window couldn't be
        // closed.
        default: return both({nullptr, Buttons});
    }
}

Routine UI_BattleResultPanel::ShowPage() {
    HOTFIX_ROUTINE(ShowPage);
    static constexpr double kDelayInBattle = 0.5;
    static constexpr double kDelayWithoutBattle = 0.2;
    // Only a victory waits: 0.5 seconds after a battle, 0.2 without one. A defeat is shown at
    // once.
    if (win) co_await Seconds(m_battle ? kDelayInBattle : kDelayWithoutBattle);
    Pages pages = PagesOf(BattleController::FightType);
    Page page = win ? pages.victory : pages.defeat;
    if (page.extras & Buttons) ShowButtons();  // first, as it has the close button and the rest may fail
    // Set for every page, so advice left from an earlier defeat disappears when the current page
    // has none.
    m_LoseObjStrengthen->SetActive((page.extras & Advice) != 0);
    if (page.object) ShowParts(*(this->*page.object));
    // Pages with extras 0, such as that of ChampionFight, have no buttons here. If filling them
    // fails, the buttons are shown after all, so that the player can leave.
    if (page.fill && !Guarded([&] { (this->*page.fill)(); })) ShowButtons();
    if (page.extras & Award) Guarded([&] { ShowAward(); });
}

void UI_BattleResultPanel::ShowParts(Node& page) {
    HOTFIX(ShowParts, page);
    page.SetActive(true);
    const FightResult& last = Player().m_FightResult;
    // Each part has its own guard, so one that fails doesn't keep the others from being filled.
    for (const auto& part : page.Below<UI_FightResultPart>()) Guarded([&] { part->ShowFight(last); });
}

void UI_BattleResultPanel::ShowButtons() {
    HOTFIX(ShowButtons);
    m_BtnObj->SetActive(true);
    ShowBackground();
}

void UI_BattleResultPanel::ShowBackground() {
    HOTFIX(ShowBackground);
    Ref<ClipPlayer> background = win ? m_WinBg : m_LoseBg;
    background->SetActive(true);
    background->Play("battleBg");
    if (Ref<UISound> music = background->node().Get<UISound>()) music->PlaySound();  // the fanfare has stopped the fight's music
}

void UI_BattleResultPanel::ShowAward() {
    HOTFIX(ShowAward);
    m_AwardObj->SetActive(true);
    bool hasCards = false;
    // hasCards stays false if Init fails, so a failure is treated like a fight without cards and
    // the page is hidden again.
    Guarded([&] { hasCards = m_AwardObj->Init(); });
    if (!hasCards) return m_AwardObj->SetActive(false);
    // Reached only when there are cards. Blocking the way out without a card to pick would trap
    // the player on this page.
    m_CloseAwardObj->interactable = false;
    shield->SetActive(false);
    loseShield->SetActive(false);
    m_cardAnimation.Restart();
}

// ---- Rewards. If ids and amounts differ in number, the surplus is ignored.
void UI_BattleResultPanel::ShowItems(const std::vector<Ref<UI_ItemCell>>& cells, const std::vector<int>& ids,
                                     const std::vector<int>& counts) {
    HOTFIX(ShowItems, cells, ids, counts);
    static constexpr float kItemSpacing = 140;
    // The shortest list decides: 5 ids, 4 amounts and 8 cells show 4 items. The loop still visits
    // all cells, to hide those left from an earlier result.
    std::size_t count = std::min({ids.size(), counts.size(), cells.size()});
    for (std::size_t i = 0; i < cells.size(); ++i) {
        cells[i]->SetActive(i < count);
        if (i >= count) continue;
        // Centres the row around 0: two items are placed at -70 and 70, three at -140, 0 and 140.
        // The index is converted first because an unsigned subtraction would wrap below zero.
        // `count - 1` can't wrap, as `i < count` means that count is at least 1.
        cells[i]->layout().at.x = kItemSpacing * (static_cast<float>(i) - static_cast<float>(count - 1) / 2);
        if (auto item = TableWrapper<ItemData>::Instance->GetData(ids[i])) cells[i]->SetItemUI(item, counts[i], true);
    }
}

void UI_BattleResultPanel::ShowInstanceItems() {
    HOTFIX(ShowInstanceItems);
    const FightResult& result = Player().m_FightResult;
    ShowItems(m_ItemCellList, result.ItemIdList, result.ItemNumList);
}

void UI_BattleResultPanel::ShowFieldItems() {
    HOTFIX(ShowFieldItems);
    const FightResult& result = Player().m_FightResult;
    ShowItems(m_ItemCellList, result.FieldItemIdList, result.FieldItemNumList);
}

void UI_BattleResultPanel::ShowChallengeItems() {
    HOTFIX(ShowChallengeItems);
    const FightResult& result = Player().m_FightResult;
    ShowItems(m_ItemCellList, result.ChallengeItemIdList, result.ChallengeItemNumList);
    // A challenge can be repeated after a victory too, not only after a defeat.
    ShowChallengeAgain();
}

void UI_BattleResultPanel::ShowTowerItems() {
    HOTFIX(ShowTowerItems);
    ShowTowerFloor(Player().m_FightResult.TowerFightfloor);
}

void UI_BattleResultPanel::ShowTowerReplayItems() {
    HOTFIX(ShowTowerReplayItems);
    ShowTowerFloor(Player().m_FightResult.TowerRePlayFloor);
}

void UI_BattleResultPanel::ShowTowerFloor(int floor) {
    HOTFIX(ShowTowerFloor, floor);
    static constexpr int kGold = 1;  // id of an item, as is the next one
    static constexpr int kStone = 7;
    std::vector<int> ids, counts;
    auto add = [&](int id, int count) {
        ids.push_back(id);
        counts.push_back(count);
    };
    // Tower rewards come from the table, not from the result. Amounts of 0 are left out so that
    // they take no cell: Gold 500, Stone 0 and 2 of item 12 give the ids {1, 12} and the counts
    // {500, 2}. For an unknown floor both lists stay empty and ShowItems hides all cells.
    if (auto row = TableWrapper<TowerData>::Instance->GetData(floor)) {
        if (row->Gold > 0) add(kGold, row->Gold);
        if (row->Stone > 0) add(kStone, row->Stone);
        if (row->ItemId >= 1) add(row->ItemId, row->Number);
    }
    ShowItems(m_ItemCellList, ids, counts);
}

void UI_BattleResultPanel::ShowGuildBoss() {
    HOTFIX(ShowGuildBoss);
    const PlayerData& player = Player();
    mAtkNum->text = Show(1126) + std::to_string(player.mGuildBossFightEndDamageVal);
    // This page has cells of its own, and its rewards are kept directly in PlayerData instead of
    // FightResult.
    ShowItems(m_ItemCellGuildBossList, player.mGuildBossFightEndIds, player.mGuildBossFightEndNums);
}

// ---- Buttons that repeat the fight
void UI_BattleResultPanel::ShowInstanceAgain() {
    HOTFIX(ShowInstanceAgain);
    m_InstanceAgainBtn->SetActive(true);
}

void UI_BattleResultPanel::ShowTowerAgain() {
    HOTFIX(ShowTowerAgain);
    m_TowerAgainBtn->SetActive(true);
}

void UI_BattleResultPanel::ShowChallengeAgain() {
    HOTFIX(ShowChallengeAgain);
    const PlayerData& player = Player();
    int type = player.m_FightResult.ChallengemapType;
    if (type <= 0) return;
    // Types count from 1 and the list from 0, so type 3 reads element 2. That is why 0 and below
    // return early. A type beyond the list makes at() throw, which the guard in ShowPage catches.
    const ChallengeListData& challenge = player.mChallengelist.challengeListdata.at(type - 1);
    // Bought attempts extend the regular ones. With cgtimes 5, buynum 2 and fightnum 6, one
    // attempt is left and the button appears; after the seventh fight it is hidden.
    const int attemptsLeft = GameConfigData::cgtimes + challenge.buynum - challenge.fightnum;
    m_ChallengeAgainBtn->SetActive(attemptsLeft > 0);
}
