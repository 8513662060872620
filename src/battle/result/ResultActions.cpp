/*
 * Carries out what the player chooses in the result window: leaving, opening a window that
 * strengthens heroes, or repeating the fight. Leaving depends on m_battle: a battle ends through
 * OnBattleExit, while without one the window closes itself and updates the windows that belong to
 * the kind of fight. The methods that repeat a fight build a request from values kept in the
 * player's data, so these must still describe the last fight. Closing may destroy the window,
 * which dictates the order of steps in several methods.
 */
#include <algorithm>

#include "battle/BattleController.h"
#include "battle/result/UI_BattleResultPanel.h"
#include "core/GameManager.h"
#include "core/PlayerPrefsKeys.h"
#include "data/Formations.h"
#include "data/PlayerData.h"
#include "data/TableWrapper.h"
#include "data/tables/StageTables.h"
#include "hotpatch/Hotfix.h"
#include "net/NetGameManager.h"
#include "ui/UIManager.h"
#include "ui/refresh/RefreshArenas.h"
#include "ui/team/TeamWindow.h"

// ---- Leaving
void UI_BattleResultPanel::CloseBattle() {
    HOTFIX(CloseBattle);
    if (m_battle) m_battle->OnBattleExit();
    else CloseWithoutBattle();
}

static void ReturnToChampionWindows(PlayerData& player) {
    player.SetFightAfterDealWin();
    // The order sets the priority, as only the first match is handled. If the list contains
    // RecordWin and DetailRecordWin, AfterFightDeal gets DetailRecordWin alone.
    for (WinType_Champion window : {WinType_Champion::EnemyWin, WinType_Champion::DetailRecordWin, WinType_Champion::RecordWin})
        if (std::ranges::count(player.mChampionDealFinishWin, window)) return player.AfterFightDeal(window);
}

static void ShowDungeonAgain() {
    auto dungeon = UIManager::GetInstance()->Find(static_cast<int>(UIFormConst::DungeonPanel));
    // The window is initialized again with empty data, but only if it is open, so leaving a fight
    // doesn't bring it up.
    if (dungeon && dungeon->IsActive()) dungeon->OnInitedData({});
}

void UI_BattleResultPanel::CloseWithoutBattle() {
    HOTFIX(CloseWithoutBattle);
    BattleController::ReleaseReport();
    HideAll();
    CloseUIForm();  // may destroy this window, so its members must not be used below
    UI_TeamWindow::CloseAll();
    // Works without this window, because FightType is static and the cases use only static
    // functions, free functions and the player's data. A new case must keep to that.
    switch (BattleController::FightType) {
        case FightType::ARENA:
            UIManager::RefreshUIForms(UIFormConst::CrystalArena, {RefreshCrystalArena::RequestAgain});
            UIManager::RefreshUIForms(UIFormConst::CrystalArenaEnemies, {RefreshOpponents::RequestAgain});
            break;
        case FightType::Challenge: UIManager::RefreshUIForms(UIFormConst::ActivityChallenge); break;
        case FightType::Dungeon: ShowDungeonAgain(); break;
        case FightType::ChampionFight: ReturnToChampionWindows(Player()); break;
        case FightType::FieldFight: UIManager::CloseUIForms(UIFormConst::IslandChallengePanel); break;
        case FightType::Team3V3: UIManager::RefreshUIForms(UIFormConst::Team3v3MainWin, {RefreshTeamHall::Team}); break;
        default: break;
    }
}

// ---- Opening a window that makes heroes stronger
void UI_BattleResultPanel::CloseAndOpen(UIFormConst window) {
    HOTFIX(CloseAndOpen, window);
    UIManager::isJumpMainUI = true;
    // The order differs on purpose. With a battle, the window has to be requested before the exit
    // starts. Without one, CloseBattle closes this window and the team windows at once, and the
    // new window follows when that is done. `window` is a copy, so it remains valid even if this
    // object is destroyed.
    if (m_battle) {
        UIManager::ShowUIForms(window);  // opens once the city is loaded
        CloseBattle();
    } else {
        CloseBattle();
        UIManager::JumpUIForms(window);
    }
}

void UI_BattleResultPanel::strengthenOnClick() {
    HOTFIX(strengthenOnClick);
    CloseAndOpen(UIFormConst::FusionEquip);
}

void UI_BattleResultPanel::upgradeOnClick() {
    HOTFIX(upgradeOnClick);
    CloseAndOpen(UIFormConst::Hero);
}

void UI_BattleResultPanel::summonOnClick() {
    HOTFIX(summonOnClick);
    CloseAndOpen(UIFormConst::Call);
}

// ---- Repeating the fight with the same heroes
void UI_BattleResultPanel::FriendAgain() {
    HOTFIX(FriendAgain);
    const PlayerData& player = Player();
    // The opponent comes from the last result, but the heroes come from m_FriendListInfo. A change
    // to that formation in the meantime would also change the repeated fight.
    NetGameManager::sendmsg(GAME_MSG_ID::FRIENDFIGHT, {{"gid", player.m_FightResult.FriendGid},
                                                       {"heroIdList", player.m_FriendListInfo.m_FriendFormation},
                                                       {"petTabId", player.m_CurrentPetTabId}});
}

void UI_BattleResultPanel::InstanceAgain() {
    HOTFIX(InstanceAgain);
    const FightResult& last = Player().m_FightResult;
    // Both values come from the last result. Unlike the other requests for a fight, this one has
    // no petTabId.
    NetGameManager::sendmsg(GAME_MSG_ID::INSTANCEFIGHT,
                            {{"formation", last.InstanceFormationList}, {"instanceId", last.InstanceId}});
}

void UI_BattleResultPanel::TowerAgain() {
    HOTFIX(TowerAgain);
    const PlayerData& player = Player();
    NetGameManager::sendmsg(GAME_MSG_ID::TOWERFIGHT, {{"formation", player.m_FightResult.TowerFormationList},
                                                      {"floor", player.mTowerFloor},
                                                      {"petTabId", player.m_CurrentPetTabId}});
}

void UI_BattleResultPanel::FriendBossAgain() {
    HOTFIX(FriendBossAgain);
    const PlayerData& player = Player();
    NetGameManager::sendmsg(GAME_MSG_ID::FRIENDBOSSFIGHT, {{"gid", player.m_FightResult.FriendBossGid},
                                                           {"heroIdList", player.m_FightResult.FriendBossFormationList},
                                                           {"clear", 0},
                                                           {"count", 0},
                                                           {"petTabId", player.m_CurrentPetTabId}});
}

void UI_BattleResultPanel::ChallengeAgain() {
    HOTFIX(ChallengeAgain);
    const PlayerData& player = Player();
    // Copied before CloseBattle, which may destroy this window. Everything after that call uses
    // only this copy, the player's data and static functions.
    int instance = player.m_FightResult.ChallengeInstanceId;
    if (player.mChallengelist.skip) CloseBattle();  // a fight without playback opens this window again
    // The map is chosen before the request is sent, so it is in place when the answer arrives. If
    // the table has no such challenge, the map stays as it was and the request is still sent.
    if (auto stage = TableWrapper<ChallengeData>::Instance->GetData(instance)) BattleController::InitBattleMapId(stage->MapId);
    NetGameManager::sendmsg(GAME_MSG_ID::CHALLENGEFIGHT, {{"mapId", instance},
                                                          {"formation", LoadTeam(PlayerPrefsKeys::challengFightDefTeam)},
                                                          {"petTabId", player.m_CurrentPetTabId}});
}
