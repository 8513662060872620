/*
 * Leads the result window through matches of several fights, in two parallel flows: team 3v3 and
 * champion arena. In each flow an End method counts the finished fight and shows either that fight
 * or the match total, a Next method starts the following fight, and a Skip method shows the total.
 * The flows keep their state in the player's data: End advances mCurFightNum, and Next then reads
 * it as the index of the fight to start. End must therefore run once per finished fight, and
 * before Next.
 */
#include "battle/BattleController.h"
#include "battle/result/FightSeries.h"
#include "battle/result/UI_BattleResultPanel.h"
#include "core/Global.h"
#include "core/json/JsonLists.h"
#include "data/GameConfigData.h"
#include "data/PlayerData.h"
#include "hotpatch/Hotfix.h"
#include "platform/motion/Clip.h"
#include "platform/ui/Controls.h"

// Part of UI_BattleResultPanel: matches that consist of several fights. After each fight the window shows both players and a
// button for the next fight, at the end the score of the match.

static FightInfo ReadFight(const JsonData& fight) {
    FightInfo info;
    info.atkName = Text::Plain(ValueOr<std::string>(fight, "atkName"));
    info.defName = Text::Plain(ValueOr<std::string>(fight, "defName"));
    info.atkHeadId = ValueOr<int>(fight, "atkHeadId");
    info.defHeadId = ValueOr<int>(fight, "defHeadId");
    info.atkLevel = ValueOr<int>(fight, "atkLevel");
    info.defLevel = ValueOr<int>(fight, "defLevel");
    return info;
}

// Wins come first: 2 won and 1 lost gives "2:1".
static std::string Score(int won, int lost) { return std::to_string(won) + ":" + std::to_string(lost); }

// Shows the outcome of the match, which may differ from that of its last fight.
void UI_BattleResultPanel::ShowOutcome(bool won) {
    HOTFIX(ShowOutcome, won);
    // ShowShieldAgain picks the shield by win, so win has to be set before it.
    win = won;
    // Team3v3End and ChampionArenaEnd call ShowBackground before they reach this point, with the
    // win of the last fight. The shield is therefore chosen anew and the opposite background is
    // hidden.
    ShowShieldAgain();
    (won ? m_LoseBg : m_WinBg)->SetActive(false);
    ShowBackground();
}

// Returns true after the last fight of a team match. The window then shows the outcome of the match, not that of the fight.
bool UI_BattleResultPanel::EndsTeamMatch() const {
    HOTFIX(EndsTeamMatch);
    const PlayerData& player = Player();
    const ArenaTeam3v3Result& match = player.mTeamArenaResult;
    // The counter still excludes the fight that has just ended, hence the + 1. With 3 fights it is
    // 2 after the last one, and 2 + 1 >= 3 holds. Once Team3v3End has advanced it, this test would
    // be true one fight too early.
    return BattleController::FightType == FightType::Team3V3 && !player.mIsOnceBattle &&
           match.mCurFightNum + 1 >= match.mFightNum;
}

void UI_BattleResultPanel::Team3v3End() {
    HOTFIX(Team3v3End);
    PlayerData& player = Player();
    mTeam3v3Result->SetEnd(true, {this, &UI_BattleResultPanel::CloseBattle});  // in case of missing data below
    ShowBackground();
    // Reading the flag also clears it, so it applies to one fight only. EndsTeamMatch reads the
    // same flag and has to be asked before this.
    if (std::exchange(player.mIsOnceBattle, false))
        return mTeam3v3Result->SetOnceBattleUI(ReadFight(*player.mTeamArenaOnceData), true,
                                               {this, &UI_BattleResultPanel::CloseBattle});
    if (player.mArenaTeamBaseData.mIsSkipBattle || player.mTeamArenaResult.mFightNum == 0) {
        mTeam3v3DetailBtn->SetActive(false);
        return SkipTeam3V3();
    }
    // shown is the index of the fight that has just ended, and the counter moves on to the next.
    // With 3 fights, the first call shows fight 0 and leaves 1. The third leaves 3, and 3 >= 3
    // leads directly to the total without a page for fight 2.
    int shown = player.mTeamArenaResult.mCurFightNum++;
    if (player.mTeamArenaResult.mCurFightNum >= player.mTeamArenaResult.mFightNum) return SkipTeam3V3();
    mTeam3v3Result->SetOnceBattleUI(ReadFight(player.mTeamArenaJsonData[shown]), false,
                                    {this, &UI_BattleResultPanel::NextArena3v3});
}

void UI_BattleResultPanel::SkipTeam3V3() {
    HOTFIX(SkipTeam3V3);
    const ArenaTeam3v3Result& result = Player().mTeamArenaResult;
    ShowOutcome(result.misRes);
    mTeam3v3Result->SetUI(Score(result.mWinNum, result.mFailNum),
                          {result.mAtkName, result.mAtkCurPoint, result.mAtkPointAdd, result.mAtkHeads, result.mAtkLevels},
                          {result.mDefName, result.mDefCurPoint, result.mDefPointAdd, result.mDefHeads, result.mDefLevels}, true,
                          {this, &UI_BattleResultPanel::CloseBattle});
}

void UI_BattleResultPanel::NextArena3v3() {
    HOTFIX(NextArena3v3);
    PlayerData& player = Player();
    const int next = player.mTeamArenaResult.mCurFightNum;
    // No check against mFightNum is needed here: Team3v3End offers this action only while a fight
    // is left. A fight that can't be played ends the series early with the total.
    if (!CanBePlayed(player.mTeamArenaJsonData, next)) return SkipTeam3V3();
    Global::GotoBattle(player.mTeamArenaJsonData[next], FightType::Team3V3, GameConfigData::ArenaMapid);
}

// Unlike in team matches, the last fight has a page of its own before the outcome of the match.
void UI_BattleResultPanel::ChampionArenaEnd() {
    HOTFIX(ChampionArenaEnd);
    PlayerData& player = Player();
    mChampionArenaResult->SetEnd(true, {this, &UI_BattleResultPanel::CloseBattle});
    ShowBackground();
    if (player.mIsOnceChampionArenaBattle) {
        player.SetFightAfterDealWin();
        player.mIsOnceChampionArenaBattle = false;
        return mChampionArenaResult->SetOnceBattleUI(ReadFight(*player.mChampionArenaOnceData), true,
                                                     {this, &UI_BattleResultPanel::CloseBattle});
    }
    if (player.mChampionBaseData.mIsSkipFight) return SkipChampionArena();
    // Same counting as in Team3v3End, but the test below uses > instead of >=. With 3 fights the
    // third call leaves 3, which is not above 3, so fight 2 still gets its page.
    int shown = player.mChampionArenaResult.mCurFightNum++;
    if (player.mChampionArenaResult.mCurFightNum > player.mChampionArenaResult.mFightNum) return SkipChampionArena();
    mChampionArenaResult->SetOnceBattleUI(ReadFight(player.mChampionArenaResultJsonData[shown]), false,
                                          {this, &UI_BattleResultPanel::NextChampionArena});
}

void UI_BattleResultPanel::SkipChampionArena() {
    HOTFIX(SkipChampionArena);
    PlayerData& player = Player();
    player.mClickChampionCommands.clear();
    player.SetFightAfterDealWin();
    mChampionArenaDetailBtn->SetActive(false);
    const ChampionArenaResult& result = player.mChampionArenaResult;
    ShowOutcome(result.misWin);
    // This match has one head and one level per side. They are wrapped into lists of one element,
    // where the team match passes its whole lists.
    mChampionArenaResult->SetUI(
        Score(result.mWinNum, result.mFailNum),
        {result.mAtkName, result.mAtkCurPoint, result.mAtkPointAdd, {result.mAtkHeadId}, {result.mAtkLevel}},
        {result.mDefName, result.mDefCurPoint, result.mDefPointAdd, {result.mDefHeadId}, {result.mDefLevel}}, true,
        {this, &UI_BattleResultPanel::CloseBattle});
    ShowAward();
}

void UI_BattleResultPanel::NextChampionArena() {
    HOTFIX(NextChampionArena);
    PlayerData& player = Player();
    const int next = player.mChampionArenaResult.mCurFightNum;
    // After the page of the last fight the counter equals mFightNum, so this is the usual way to
    // the total. The range is tested first, so CanBePlayed is not asked about an index past the
    // last fight.
    if (next >= player.mChampionArenaResult.mFightNum || !CanBePlayed(player.mChampionArenaResultJsonData, next))
        return SkipChampionArena();
    Global::GotoBattle(player.mChampionArenaResultJsonData[next], FightType::ChampionFight, GameConfigData::ArenaMapid);
}
