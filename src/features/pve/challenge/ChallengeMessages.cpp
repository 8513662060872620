// Messages of the challenges. There are three types, each with several levels, and a few free fights per day.
#include "battle/BattleController.h"
#include "core/GameManager.h"
#include "core/json/JsonLists.h"
#include "data/GameConfigData.h"
#include "data/PlayerData.h"
#include "features/formation/FormationWindow.h"
#include "net/MessageHandler.h"
#include "ui/UIManager.h"
#include "ui/refresh/RefreshMain.h"
#include "ui/tips/TopTips.h"

ON_MESSAGE(ChallengeInfo) {
    // Works on a copy that is stored only when complete. If reading a field throws, the player
    // keeps the previous list.
    ChallengeList challenges = Player().mChallengelist;
    const std::int64_t time = msg["time"];
    challenges.challengeListdata = ReadList(
        msg["challengelist"], [](const JsonData& record) { return ChallengeListData{record["fightnum"], record["buynum"]}; });
    challenges.skip = msg["skip"];
    Player().mChallengelist = challenges;
    Player().m_TimerManager.SetTimer(GameConfigData::ChallengeTime, time);
    // Both windows read the player's data, so they are refreshed after the list and the timer are
    // set.
    UIManager::RefreshUIForms(UIFormConst::ActivityChallenge);
    RefreshMainWindow(RefreshMain::ChallengeRedPoint);
}

ON_MESSAGE(ChallengeBuy) {
    if (!ShowError(msg)) UIManager::RefreshUIForms(UIFormConst::ActivityChallenge);
}

ON_MESSAGE(ChallengeSkip) {
    // Only a refusal needs an answer here: the formation window is told that its skip setting was
    // not accepted.
    if (ShowError(msg)) UIManager::RefreshUIForms(UIFormConst::Formation, {UI_FormationPanel::SkipRefused});
}

// Shows the result of a fight without its playback.
static void ShowResult(JsonData& fight) {
    // Takes the report out of the message; the win flag is still read from the rest below.
    BattleController::InitBattleReport(fight.Remove("battleInfo"), FightType::Challenge);
    BattleController::FightType = FightType::Challenge;
    UI_TeamWindow::CloseAll();
    UIManager::ShowUIForms(UIFormConst::BattleResultPanel, {fight["win"].As<int>()});
    UIManager::RefreshUIForms(UIFormConst::ActivityChallenge);
}

ON_MESSAGE(ChallengeFight) {
    if (ShowError(msg)) return;
    JsonData& fight = msg["fightInfo"];
    // Both lists are read before either is stored, so a failure in the second can't leave new ids
    // beside old amounts.
    auto items = ReadList<int>(fight["itemIdList"]);
    auto amounts = ReadList<int>(fight["itemNumList"]);
    Player().m_FightResult.ChallengeItemIdList = std::move(items);
    Player().m_FightResult.ChallengeItemNumList = std::move(amounts);
    // The rewards are stored by now, whichever way the fight is shown.
    if (Player().mChallengelist.skip == 1) ShowResult(fight);
    else Global::GotoBattle(fight, FightType::Challenge, -1);
}
