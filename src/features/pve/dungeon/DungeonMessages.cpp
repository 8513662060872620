// Messages of the dungeon. The server sends each change of the player's run separately, usually before the response to the
// request that has caused it. The handler of the response then refreshes the window.
#include "battle/BattleController.h"
#include "core/GameManager.h"
#include "core/json/JsonLists.h"
#include "data/GameConfigData.h"
#include "data/PlayerData.h"
#include "features/pve/dungeon/DungeonWindow.h"
#include "net/MessageHandler.h"
#include "net/NetGameManager.h"
#include "platform/ui/Text.h"
#include "ui/UIManager.h"
#include "ui/boxes/MsgBox.h"
#include "ui/refresh/RefreshMain.h"
#include "ui/tips/TopTips.h"

// OnRefreshData takes the part as its first argument and chooses from it how much of the window to
// redraw.
static void RefreshWindow(RefreshDungeon part) { UIManager::RefreshUIForms(UIFormConst::DungeonPanel, {part}); }

// ---- The player's run. Parts that are missing in the message keep their values.
static Herolist ReadHero(const JsonData& data) {
    // Designated initializers must follow the order in which Herolist declares its fields. hpper
    // and enper are percentages: ShowTeam divides them by 100 for the sliders.
    return {.index = data["index"],
            .dead = data["dead"],
            .heroId = data["heroId"],
            .tabId = data["tabId"],
            .level = data["level"],
            .hpper = data["hpper"],
            .enper = data["enper"]};
}

static Enemylist ReadEnemy(const JsonData& data) {
    return {.dead = data["dead"], .tabId = data["tabId"], .level = data["level"], .hpper = data["hpper"]};
}

// The order of the list matters, because a potion is addressed by its position from 1, both in
// DUNGEONDRUG requests and in the reward of a fight.
static Druglist ReadPotion(const JsonData& data) {
    return {.tabId = data["tabId"], .itemId = data["itemId"], .itemNum = data["itemNum"]};
}

// A heroIndex of 0 means that no hero has been chosen yet. A rewardid above 0 puts a merchant on
// the floor instead of monsters.
static void ReadFloor(Dungeoninfo& run, const JsonData& floor) {
    run.heroIndex = floor["heroIndex"];
    run.floor = floor["floor"];
    run.state = floor["state"];
    run.enemyId = floor["enemyId"];
    run.rewardid = floor["rewardid"];
    run.skip = floor["skip"];
}

static void ReadShops(Dungeoninfo& run, const JsonData& shops) {
    run.juniorlist = ReadList<int>(shops["juniorlist"]);
    run.middlelist = ReadList<int>(shops["middlelist"]);
    run.seniorlist = ReadList<int>(shops["seniorlist"]);
}

// Merges the message into the stored run and then picks the redraw. An open window gets Enter for
// a new run, Refresh for a change that came on its own, and nothing while a request is pending.
ON_MESSAGE(DungeonInfo) {
    if (ShowError(msg)) return;
    Dungeoninfo run = Player().mDungeoninfo;  // a copy, stored once the whole message has been read
    run.ttype = msg["ttype"];
    run.time = msg["time"];
    run.point = msg["point"];
    if (msg.Contains("baseinfo")) ReadFloor(run, msg["baseinfo"]);
    if (msg.Contains("herolist")) run.heroList = ReadList(msg["herolist"], ReadHero);
    if (msg.Contains("enemylist")) run.enemyList = ReadList(msg["enemylist"], ReadEnemy);
    if (msg.Contains("druglist")) run.drugList = ReadList(msg["druglist"], ReadPotion);
    if (msg.Contains("shoplist")) ReadShops(run, msg["shoplist"]);
    // The old run is kept for the comparison below. The new one has to be stored before any
    // redraw, since the window reads it from the player's data.
    const Dungeoninfo last = std::exchange(Player().mDungeoninfo, run);
    Player().m_TimerManager.SetTimer(GameConfigData::DungeonTime, run.time);
    // The main window needs its red point even while the dungeon's window is closed, so this comes
    // before the check for an open window.
    RefreshMainWindow(RefreshMain::DungeonRedPoint);
    if (!UIManager::isUIActive(UIFormConst::DungeonPanel)) return;
    // A run counts as another one if its type differs or its team has vanished: five heroes before
    // and none now means that a new team must be chosen, which Enter offers. A change from no
    // heroes to five is not another run.
    const bool isAnother = run.ttype != last.ttype || (run.heroList.empty() && !last.heroList.empty());
    if (isAnother) UI_DungeonPanel::mInstance->Enter();
    else if (!NetGameManager::HasPendingRequest()) UI_DungeonPanel::mInstance->Refresh();  // otherwise the response handler does
}

// ---- Start of a run. The message may contain rewards for floors that were cleared automatically.
ON_MESSAGE(DungeonHeroList) {
    // An error leaves the formation window open, so the player can try again with the same choice.
    if (ShowError(msg)) return;
    // Starts from the stored record, so without cleared floors the old item lists remain. They are
    // not shown then, because ShowDungeonReward checks cleartype first.
    DungeonReward reward = Player().mDungeonRewardInfo;
    reward.cleartype = msg["cleartype"];
    if (reward.cleartype == 1) {
        // Both lists come from the same array, so the id and the amount of one reward share an
        // index.
        reward.itemid = ReadList(msg["rewardlist"], [](const JsonData& item) -> int { return item["itemid"]; });
        reward.itemnum = ReadList(msg["rewardlist"], [](const JsonData& item) -> int { return item["itemnum"]; });
    }
    // Stored before the refresh, because the routine started by it takes the rewards from the
    // player's data.
    Player().mDungeonRewardInfo = reward;
    if (reward.cleartype == 1) RefreshWindow(RefreshDungeon::ShowDungeonReward);
    UIManager::CloseUIForms(UIFormConst::DunFormation);
    RefreshWindow(RefreshDungeon::ShowDungeonUI);
}

// ---- Fights. The message contains the result. The playback may be skipped.
static DungeonFightInfo ReadFight(const JsonData& fight) {
    DungeonFightInfo last;
    last.win = fight["win"];
    last.atkLevel = fight["atkLevel"];
    last.atkHeadId = fight["atkHeadId"];
    last.atkdead = fight["atkdead"];
    last.defLevel = fight["defLevel"];
    last.defHeadId = fight["defHeadId"];
    last.defdead = fight["defdead"];
    last.skip = fight["skip"];
    last.rewardtype = fight["rewardtype"];
    last.rewardid = fight["rewardid"];
    last.rewardnum = fight["rewardnum"];
    return last;
}

// Stores the result first, then either plays the fight or goes straight to the result panel. The
// dungeon's window later takes the reward from the stored result.
ON_MESSAGE(DungeonFight) {
    if (ShowError(msg)) return;
    JsonData& fight = msg["fightInfo"];
    const DungeonFightInfo last = ReadFight(fight);
    Player().m_FightResult.DungeonFightinfo = last;
    // A skip of 0 plays the fight and 1 shows only its result. With other values the result is
    // stored and nothing opens.
    if (last.skip == 0) return Global::GotoBattle(fight, FightType::Dungeon, BattleController::MapId);
    if (last.skip != 1) return;
    // GotoBattle is given the fight type as an argument. This path does not call it, so the type
    // is set here, before the result panel opens.
    BattleController::FightType = FightType::Dungeon;
    UIManager::ShowUIForms(UIFormConst::BattleResultPanel, {last.win});
}

// ---- The player's other actions
ON_MESSAGE(DungeonNext) {
    // The whole page is redrawn, because the next floor may have monsters where a merchant stood.
    if (!ShowError(msg)) RefreshWindow(RefreshDungeon::ShowDungeonUI);
}

ON_MESSAGE(DungeonDrug) {
    if (!ShowError(msg)) RefreshWindow(RefreshDungeon::ShowDungeonUI);
}

ON_MESSAGE(DungeonChoose) {  // also after an error, to remove the mark from the refused hero
    ShowError(msg);
    // The redraw sets the mark from the run's heroIndex, which replaces the mark that
    // HeroItemOnClick set in advance.
    RefreshWindow(RefreshDungeon::ShowSelectHero);
}

ON_MESSAGE(DungeonSkip) {
    // After a success nothing is redrawn, since QuickbattleBtn has already switched the mark.
    if (ShowError(msg)) RefreshWindow(RefreshDungeon::ShowSelectHero);  // shows the old setting again
}

ON_MESSAGE(DungeonBuy) {
    if (ShowErrorWithParam(msg)) return;
    const int item = msg["itemid"];
    const int amount = msg["itemnum"];
    const int type = msg["type"];
    // Only a purchase from a shop can change the shop panel. One from the merchant changes just
    // the page.
    if (type == kFromShop) RefreshWindow(RefreshDungeon::RefreshShop);
    RefreshWindow(RefreshDungeon::ShowDungeonUI);
    ShowNewItem(item, amount);
}

// ---- The ranking
static Dungeonrank ReadRank(const JsonData& data) {
    return {.rank = data["rank"],
            .headId = data["headId"],
            .level = data["level"],
            .name = Text::Plain(data["name"]),
            .time = data["time"],
            .floor = data["floor"]};
}

ON_MESSAGE(DungeonRank) {
    if (ShowError(msg)) return;
    // The player's own entry has the same layout as those in the list, so one reader serves both.
    // RefreshRank then opens the panel.
    Player().mDunRankInfo = {ReadRank(msg["selfinfo"]), ReadList(msg["ranklist"], ReadRank)};
    RefreshWindow(RefreshDungeon::RefreshRank);
}
