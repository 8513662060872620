// Messages about the three world bosses, which all players fight together.
#include "battle/BattleController.h"
#include "core/Global.h"
#include "core/json/JsonLists.h"
#include "data/GameConfigData.h"
#include "data/PlayerData.h"
#include "features/arena/RewardCards.h"
#include "features/pve/worldboss/WorldBossWindow.h"
#include "net/MessageHandler.h"
#include "ui/UIManager.h"
#include "ui/boxes/MsgBox.h"
#include "ui/refresh/RefreshMain.h"
#include "ui/team/TeamWindow.h"
#include "ui/tips/TopTips.h"

// Reads one boss from JSON, both for the whole list in SeniorMapInfo and for the single boss in
// SeniorMapOne.
static WorldBossItem ReadBoss(const JsonData& from) {
    return {.m_type = from["type"], .m_tabId = from["tabId"], .m_hpper = from["hpper"], .m_death = ReadList<int>(from["death"])};
}

static void Refresh(RefreshWorldBoss part) { UIManager::RefreshUIForms(UIFormConst::WorldBossPanel, {part}); }

ON_MESSAGE(SeniorMapInfo) {
    if (ShowError(msg)) return;
    WorldBossBaseInfo bosses = Player().mWorldBossBaseInfo;  // a copy, stored once the whole message has been read
    // Both parts of the message are optional. One that is missing keeps the values taken over with
    // the copy above.
    const JsonData* info = msg.TryGetValue("baseInfo");
    if (info) {
        bosses.m_Reftime = (*info)["reftime"];
        bosses.m_buycount = (*info)["buycount"];
        bosses.m_point = (*info)["point"];
    }
    if (const JsonData* list = msg.TryGetValue("bossList")) bosses.m_WorldBossList = ReadList(*list, ReadBoss);
    // Stored before the refreshes below, since the windows read the bosses from the player's data.
    Player().mWorldBossBaseInfo = bosses;
    // Without baseInfo the timer is left running; setting it again would restart it from the old
    // m_Reftime.
    if (info) {
        Player().m_TimerManager.SetTimer(GameConfigData::WorldBossTime, bosses.m_Reftime);
        RefreshMainWindow(RefreshMain::WorldBossRedPoint);
    }
    Refresh(RefreshWorldBoss::RefreshUI);
    UIManager::RefreshUIForms(UIFormConst::IslandChallengePanel);  // shows one of the bosses
}

ON_MESSAGE(SeniorMapOne) {
    const WorldBossItem boss = ReadBoss(msg["bossInfo"]);
    auto& all = Player().mWorldBossBaseInfo.m_WorldBossList;
    // Types count from 1, so type 2 is stored at index 1. A type outside the list is dropped,
    // which includes every boss as long as the list is empty.
    if (boss.m_type < 1 || boss.m_type > static_cast<int>(all.size())) return;
    all[static_cast<std::size_t>(boss.m_type - 1)] = boss;
    UIManager::RefreshUIForms(UIFormConst::IslandChallengePanel);  // other players have fought the boss
}

ON_MESSAGE(SeniorMapFight) {
    if (ShowError(msg)) return;
    JsonData& fight = msg["fightInfo"];
    WorldBossBaseInfo bosses = Player().mWorldBossBaseInfo;
    bosses.m_ItemList = ReadRewardCards(fight);
    bosses.m_WorldBossRewardIndex = fight["rewardIndex"];
    bosses.m_Damagenum = fight["damagenum"];
    Player().mWorldBossBaseInfo = bosses;
    // Kept in the fight's result before the battle starts, because UI_WorldBossUI::ShowFight takes
    // the damage from there.
    Player().m_FightResult.DamageNum = bosses.m_Damagenum;
    Global::GotoBattle(fight, FightType::WorldBossFight, BattleController::MapId);
    UIManager::CloseUIForms(UIFormConst::IslandChallengePanel);
}

ON_MESSAGE(SeniorMapClear) {
    if (ShowError(msg)) return;
    FightResult& last = Player().m_FightResult;
    auto items = ReadList<int>(msg["itemIdList"]);
    auto amounts = ReadList<int>(msg["itemNumList"]);
    // The lists must be stored before the refresh with Clear, as the window passes them from
    // m_FightResult to the reward window.
    last.FieldItemIdList = std::move(items);
    last.FieldItemNumList = std::move(amounts);
    UI_TeamWindow::CloseAll();
    // Without items there is nothing to show, so the reward window stays closed, but the ticket
    // count below is updated in either case.
    if (!last.FieldItemIdList.empty()) Refresh(RefreshWorldBoss::Clear);
    Refresh(RefreshWorldBoss::RefreshCostNum);
}

ON_MESSAGE(SeniorMapBuy) {
    if (ShowError(msg)) return;
    ShowNewItem(msg["itemId"], msg["itemNum"]);
    // Updates the displayed tickets. The number of purchases made is not touched here; it comes
    // with the baseInfo of SeniorMapInfo.
    Refresh(RefreshWorldBoss::RefreshCostNum);
}
