// The challenges: three ladders of fights, so many of which are free each day.
#include "battle/BattleController.h"
#include "core/GameManager.h"
#include "core/json/JsonLists.h"
#include "data/GameConfigData.h"
#include "data/PlayerData.h"
#include "net/MessageHandler.h"
#include "ui/RefreshMain.h"
#include "ui/UIManager.h"
#include "ui/tips/TopTips.h"

// Returns a reference, so the handlers below change the player's live data.
static PlayerData& Player() { return *GameManager::PlayerData(); }

ON_MESSAGE(ChallengeInfo) {
    // Changes the stored list in place, with no copy in between, so the fields are replaced one
    // after another.
    ChallengeList& challenges = Player().mChallengelist;
    Player().m_TimerManager.SetTimer(GameConfigData::ChallengeTime, msg["time"].As<std::int64_t>());
    challenges.challengeListdata =
        ReadList(msg["challengelist"], [](const JsonData& one) { return ChallengeListData{one["fightnum"], one["buynum"]}; });
    challenges.skip = msg["skip"];
    // Comes after the list, the skip flag and the timer are set, because the windows show what is
    // stored at this moment.
    UIManager::RefreshUIForms(UIFormConst::ActivityChallenge);
    UIManager::RefreshUIForms(UIFormConst::MainUIPanel, {RefreshMain::ChallengeRedPoint});
}
ON_MESSAGE(ChallengeBuy) {
    // The counts are not changed here; the window is only redrawn from the stored ones.
    if (!ShowError(msg)) UIManager::RefreshUIForms(UIFormConst::ActivityChallenge);
}
ON_MESSAGE(ChallengeSkip) { ShowError(msg); }

// A fight, already decided. Without its playback the result comes at once.
static void ShowResult(JsonData& fight) {
    // Takes the report out of the message first; the win flag stays behind and is read below.
    BattleController::InitBattleReport(fight.Remove("battleInfo"), FightType::Challenge);
    BattleController::FightType = FightType::Challenge;
    // The team window goes before the result opens.
    UIManager::CloseUIForms(UIFormConst::Formation);
    UIManager::ShowUIForms(UIFormConst::BattleResultPanel, {fight["win"].As<int>()});
    UIManager::RefreshUIForms(UIFormConst::ActivityChallenge);
}
ON_MESSAGE(ChallengeFight) {
    if (ShowError(msg)) return;
    JsonData& fight = msg["fightInfo"];
    FightResult& result = Player().m_FightResult;
    // Stored before the branch below, so both ways of showing the fight find the same rewards.
    result.ChallengeItemIdList = ReadList<int>(fight["itemIdList"]);
    result.ChallengeItemNumList = ReadList<int>(fight["itemNumList"]);
    if (Player().mChallengelist.skip == 1) ShowResult(fight);
    else Global::GotoBattle(fight, FightType::Challenge, -1);
}
