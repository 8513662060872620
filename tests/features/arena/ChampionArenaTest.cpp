/*
 * Plays the champion arena through the client's windows and compares the windows, the player's
 * data and the sent messages with what is expected. The server side is scripted in Lua: Run()
 * calls or replaces handlers in the table "game", while Press(), Tap() and Drag() act on the
 * client and t.Run() lets time pass for responses and animations. A formation is one flat list of
 * 18 positions, six per team, so position 6 is the first of the second team. A replaced handler
 * must be in place before the action that sends its request.
 */
#include "battle/BattleController.h"
#include "features/arena/champion/ChampionFormationWindow.h"
#include "platform/base/Format.h"
#include "platform/render/Camera.h"
#include "platform/render/HoldFrame.h"
#include "platform/ui/Canvas.h"
#include "support/CityTest.h"

using testing::Contains;
using testing::HasSubstr;
using testing::IsEmpty;

namespace {
struct ChampionArenaTest : CityTest {
    // Gives enough of item 3 for the attacks below. The test about missing tickets has to take
    // these away again.
    ChampionArenaTest() { Run("add_item(3, 200)"); }  // tickets

    Ref<Node> Listed(int place) { return t.Find<Node>("UI_TeamHeroItem", "mHeroHead", place); }
    // Positions count through the three teams: team = place / 6 and slot = place % 6, so place 17
    // is slot 5 of team 2.
    Ref<Node> Place(int place) { return t.Find<Node>(kFormation, "mCells[" + std::to_string(place) + "]"); }
    Ref<Node> Pet(int team) { return t.Find<Node>("UI_ChampionArenaTeamData", "mPetItem", team); }
    // Returns the open panel's own list, not a copy. Writing to it changes the formation without
    // any taps, and the reference must not be used once the panel is gone.
    std::vector<std::int64_t>& Heroes() { return t.Find<UI_ChampionArenaSetFormationPanel>(kFormation)->CurFormationList; }

    void Tap(const Ref<Node>& node) {
        t.Click(node);
        t.Run(0.4);
    }

    // Input is given in screen coordinates, so the node's position goes through the camera of the
    // canvas that it belongs to.
    static Vec2 On(const Ref<Node>& node) { return Vec2(Canvas::Of(*node)->camera->ToScreen(node->Pos())); }

    // Moves a little to the side before going to the target, so that the pointer has already
    // travelled while it is still near the source. The two steps after the release let the window
    // handle the drop before a test looks at the result.
    void Drag(const Ref<Node>& from, const Ref<Node>& to) {
        t.Press(On(from));
        t.Move(On(from) + Vec2(30, 0));
        t.Move(On(to));
        t.Release();
        t.Step(2);
    }

    // Calls the server's handler directly and stores a defence with one hero in the first slot of
    // each team. No window takes part, so the tests can start with a player who has already
    // joined.
    void Enroll() {
        Run(R"(local heroes = { { 9007, 0, 0, 0, 0, 0 }, { 9008, 0, 0, 0, 0, 0 }, { 9009, 0, 0, 0, 0, 0 } }
               game.ARENASENIORFORMATION { heroIdList = heroes, petTabId = { 0, 0, 0 } })");
    }

    // The command to show the main window is queued before the window is opened, as the game would
    // do it. The second that follows leaves time for the ranking to arrive.
    void OpenMain() {
        Player().ClickChampionAddCommand(CommandType_Champion::MainWin);
        Open(UIFormConst::ChampionMain, 1);
        t.Run(1);
    }

    // Goes from the main window through the first opponent to the formation window and starts the
    // fight there. It needs OpenMain() first and leaves the skip setting as it is.
    void Attack() {
        Press("UI_ChampionArenaMainPanel", "mBattleBtn");
        Press("UI_ChampionArenaEnemyItem", "mBattleBtn", 0);
        Press(kFormation, "mBattleBtn");
        t.Run(1);
    }

    // The server fights and records the attack, but the client has sent no request and therefore
    // plays nothing. This is a quick way to get an entry for the list of records.
    void AttackWithoutPlayback() {
        Run("game.ARENASENIORFIGHT { gid = 600003, heroIdList = { { 9007 }, { 9008 }, { 9009 } }, petTabIdList = { 0, 0, 0 } }");
    }

    // The order matters: a reward card has to be chosen and turned, which takes the 2.5 s, before
    // the cards can be closed and the finish button below them is pressed.
    void LeaveResult() {
        Press("UI_ArenaAward", "m_SelectitemBtn0");
        t.Run(2.5);
        Press("UI_BattleResultPanel", "m_CloseAwardObj");
        t.Click(t.Find<Node>("UI_BattleResultPanel", "mChampionArenaResult")->Search("mFinishBtn"));
        t.Run(2);
    }

    static constexpr const char* kFormation = "UI_ChampionArenaSetFormationPanel";
    static constexpr auto kAttack = UI_ChampionArenaSetFormationPanel::Attack;
    static constexpr auto kDefence = UI_ChampionArenaSetFormationPanel::Defence;
};
}  // namespace

TEST_F(ChampionArenaTest, DefenceTeamsAreSetUpByTapAndDrag) {
    Open(UIFormConst::ChampionSetFormation, kDefence);
    Press(kFormation, "mBattleBtn");
    EXPECT_EQ(Sent(GAME_MSG_ID::ARENASENIORFORMATION), "") << "nothing should be sent while a team is empty";
    Press(kFormation, "mSetFormationBtn");
    t.Run(1);
    // The heroes go to the first free positions, here 0, 1 and 2. That is why the tap on place 2
    // below removes the third one, and tapping it in the list again puts it back.
    for (int hero : {0, 1, 2}) Tap(Listed(hero));
    SaveScreenshot("ChampionFormationHeroes");
    Tap(Place(2));
    EXPECT_EQ(Heroes()[2], 0) << "a tap should remove the hero";
    Tap(Listed(2));
    t.Press(On(t.Find<Node>(kFormation, "mPower")));  // outside of the list
    t.Release();
    t.Run(1);
    Tap(Place(0));
    ASSERT_NE(Heroes()[0], 0) << "a tap should not remove heroes while the list is hidden";
    // A copy, because the drags below change the panel's list. It serves both as the expected
    // state after the drag without effect and as the source of the ids in the expected message.
    const auto placed = Heroes();
    Drag(Place(3), Place(0));
    EXPECT_EQ(Heroes(), placed) << "a drag from an empty position should have no effect";
    Drag(Place(1), Place(6));
    Drag(Place(2), Place(17));
    // Selecting two teams one after the other swaps them. Before this, team 0 holds placed[0] and
    // team 1 holds placed[1].
    Press("UI_ChampionArenaTeamData", "mSelectedBtn", 0);
    Press("UI_ChampionArenaTeamData", "mSelectedBtn", 1);
    EXPECT_TRUE(HasText("Save")) << "the button should not offer a fight";
    Look("ChampionFormation");
    Press(kFormation, "mBattleBtn");
    t.Run(1);
    // After the drags the heroes stand at 0, 6 and 17, and the swap exchanges the first two teams.
    // So placed[1] comes first, placed[0] second, and placed[2] is in the last slot of the third
    // team. Format replaces the numbered placeholders and leaves the braces of the JSON alone.
    EXPECT_EQ(Sent(GAME_MSG_ID::ARENASENIORFORMATION),
              Format(R"({"heroIdList":[[{0},0,0,0,0,0],[{1},0,0,0,0,0],[0,0,0,0,0,{2}]],"petTabId":[0,0,0]})", placed[1],
                     placed[0], placed[2]));
    EXPECT_FALSE(UIManager::isUIActive(UIFormConst::ChampionSetFormation));
    EXPECT_TRUE(UIManager::isUIActive(UIFormConst::ChampionMain));
    EXPECT_EQ(Sent(GAME_MSG_ID::ARENASENIORRANKLIST), R"({"type":1})");
    Look("ChampionMain");
}

TEST_F(ChampionArenaTest, PetCanBeDraggedFromOneTeamToAnother) {
    Open(UIFormConst::ChampionSetFormation, kDefence);
    Press(kFormation, "mPetBtn");
    ASSERT_TRUE(UIManager::isUIActive(UIFormConst::ChampionArenaPet));
    Press("UI_ChampionArenaPetItem", "m_SelectedBtn", 0);
    Look("ChampionPets");
    Press("UI_ChampionArenaPetPanel", "mCloseBtn");
    const Ref<UI_Team3v3PetHead> first(t.Find<UI_Team3v3PetHead>("UI_ChampionArenaTeamData", "mPetItem", 0));
    const Ref<UI_Team3v3PetHead> last(t.Find<UI_Team3v3PetHead>("UI_ChampionArenaTeamData", "mPetItem", 2));
    // Remembered before the drag, since the first team's value is 0 afterwards.
    const int pet = first->mPetTabId;
    ASSERT_GT(pet, 0);
    Drag(Pet(0), Pet(2));
    EXPECT_EQ(first->mPetTabId, 0);
    EXPECT_EQ(last->mPetTabId, pet);
    // Place(3) is a position for heroes in the first team, so this drop must not move the pet away
    // from the third team.
    Drag(Pet(2), Place(3));
    EXPECT_EQ(last->mPetTabId, pet) << "a pet dropped outside of the teams should return";
}

TEST_F(ChampionArenaTest, WindowOpensOnlyAfterItsRankingHasArrived) {
    Enroll();
    Player().ClickChampionAddCommand(CommandType_Champion::MainWin);
    // Shows the window without the waiting of Open(), so that the test itself can catch the first
    // moment at which the window is visible. A window that opened before its data would then still
    // have an empty leaderboard.
    UIManager::ShowUIForms(UIFormConst::ChampionMain, {1});
    ASSERT_TRUE(t.Until([] { return UIManager::isUIActive(UIFormConst::ChampionMain) && !HoldFrame::Active(); }));
    EXPECT_FALSE(Player().mChampionLeaderboard.empty());
}

TEST_F(ChampionArenaTest, SkippedAttackShowsItsResultAtOnce) {
    Enroll();
    OpenMain();
    Press("UI_ChampionArenaMainPanel", "mBattleBtn");
    Look("ChampionEnemies");
    // Row 2 is the third opponent of a page. Three refreshes lead from page 1 over 2 and 3 to page
    // 1 of a new batch, which the check after the loop confirms.
    for (int page = 1; page <= 3; ++page) {
        EXPECT_TRUE(t.Find<Node>("UI_ChampionArenaEnemyItem", "mRoot", 2)->Active()) << "there should be no gap on page " << page;
        Press("UI_ChampionArenaEnemyPanel", "mRefreshBtn");
    }
    EXPECT_EQ(Player().mChampionArenaEnemyPage, 1) << "should be the first page of the next batch";
    Press("UI_ChampionArenaEnemyItem", "mHeadBtn", 1);
    Look("ChampionDefence");
    Press("UI_ChampionArenaContentDetailPanel", "mCloseBtn");
    Press("UI_ChampionArenaEnemyItem", "mBattleBtn", 0);
    // Switches skipping on for this attack. The result then has to appear without a
    // BattleController ever becoming active, although three fights were counted.
    Press(kFormation, "mSkipBtn");
    EXPECT_TRUE(Player().mChampionBaseData.mIsSkipFight);
    Press(kFormation, "mBattleBtn");
    t.Run(2);
    EXPECT_THAT(Sent(GAME_MSG_ID::ARENASENIORFIGHT), HasSubstr(R"("petTabIdList":[0,0,0])"));
    EXPECT_TRUE(UIManager::isUIActive(UIFormConst::BattleResultPanel));
    EXPECT_FALSE(BattleController::Active);
    SaveScreenshot("ChampionResult");
    EXPECT_EQ(Player().mChampionArenaResult.mFightNum, 3);
}

TEST_F(ChampionArenaTest, RankingReloadsAfterAnAttackWithoutNewOpponents) {
    Enroll();
    OpenMain();
    Press("UI_ChampionArenaMainPanel", "mRecordBtn");
    Close(UIFormConst::ChampionFightRecord);  // without its close button, so that no other window is notified
    Press("UI_ChampionArenaMainPanel", "mBattleBtn");
    Press("UI_ChampionArenaEnemyItem", "mBattleBtn", 0);
    Press(kFormation, "mSkipBtn");
    Press(kFormation, "mBattleBtn");
    t.Run(2);
    ASSERT_TRUE(UIManager::isUIActive(UIFormConst::BattleResultPanel));
    // With the last page already shown, leaving the result needs a new batch of opponents, which
    // the handler below refuses.
    Player().mChampionArenaEnemyPage = 3;  // the last page of the batch
    // Emptied by hand, so that a filled leaderboard at the end proves a new request. Without this
    // the old entries would let the test pass.
    Player().mChampionLeaderboard.clear();
    Run("function game.ARENASENIORRANDOM() return refuse() end");
    LeaveResult();
    // The page has moved on from 3 to 4 and was not set back to 1, because no new batch came.
    EXPECT_EQ(Player().mChampionArenaEnemyPage, 4);
    EXPECT_FALSE(Player().mChampionLeaderboard.empty());
}

TEST_F(ChampionArenaTest, RankingReloadsWhenLeavingBeforeNewOpponentsArrive) {
    Enroll();
    OpenMain();
    Press("UI_ChampionArenaMainPanel", "mBattleBtn");
    Press("UI_ChampionArenaEnemyItem", "mBattleBtn", 0);
    Press(kFormation, "mSkipBtn");
    Press(kFormation, "mBattleBtn");
    t.Run(2);
    Player().mChampionArenaEnemyPage = 3;
    Player().mChampionLeaderboard.clear();
    // The response would take 60 s, far longer than the rest of the test. The window is therefore
    // closed while the request for opponents is still open, and closing it has to reload the
    // ranking.
    Run("function game.ARENASENIORRANDOM() wait(60) end");
    LeaveResult();
    servers->Run("push('UPDATE_PLAYER_INFO', { gold = 5 })");  // removes the waiting overlay
    t.Run(0.3);
    Press("UI_ChampionArenaEnemyPanel", "CloseBtn");
    t.Run(1);
    EXPECT_FALSE(Player().mChampionLeaderboard.empty());
}

TEST_F(ChampionArenaTest, OpponentWindowShowsThePowerOfTheLastAttackTeams) {
    Enroll();
    OpenMain();
    Press("UI_ChampionArenaMainPanel", "mBattleBtn");
    const std::string before = t.Find<Text>("UI_ChampionArenaEnemyPanel", "mPower")->text;
    Press("UI_ChampionArenaEnemyItem", "mBattleBtn", 0);
    // Adds a second hero to the first attack team, directly in the panel's list. This has to
    // happen between opening the formation window and starting the fight, so that the changed team
    // is the one that attacks.
    Heroes()[1] = 9010;
    Press(kFormation, "mSkipBtn");
    Press(kFormation, "mBattleBtn");
    t.Run(2);
    LeaveResult();
    EXPECT_NE(t.Find<Text>("UI_ChampionArenaEnemyPanel", "mPower")->text, before);
}

TEST_F(ChampionArenaTest, AttackStartsABattle) {
    Enroll();
    OpenMain();
    Attack();
    // One actor is expected on the player's side because the enrolled teams have one hero each and
    // fight one after the other.
    EXPECT_TRUE(t.Until([] { return BattleController::Active && BattleController::Active->OurArmyActorList.size() == 1; }, 30));
}

TEST_F(ChampionArenaTest, EachBattleOfARecordCanBeReplayed) {
    Enroll();
    AttackWithoutPlayback();
    OpenMain();
    Press("UI_ChampionArenaMainPanel", "mRecordBtn");
    Look("ChampionRecords");
    Press("UI_ChampionArenaFightRecordItem", "mVideoBtn", 0);
    Look("ChampionBattles");
    Press("UI_ChampionArenaFightRecordDetailItem", "mBattleBtn", 1);
    // Rows count from 0 and battles from 1, so row 1 asks for battle 2.
    EXPECT_EQ(Sent(GAME_MSG_ID::ARENASENIORVIDEO), R"({"battleId":2})");
    EXPECT_TRUE(t.Until([] { return BattleController::Active.operator bool(); }, 30));
}

TEST_F(ChampionArenaTest, RankingAndRewardListsOpen) {
    Enroll();
    OpenMain();
    Press("UI_ChampionArenaMainPanel", "mAwardBtn");
    Look("ChampionAwards");
    EXPECT_THAT(t.Texts(), Contains("4-10"));
    Press("UI_ChampionArenaAwardPanel", "CloseBtn");
    Open(UIFormConst::ChampionHistoryRank);
    // The history asks for type 2, whereas the main window's ranking is type 1.
    EXPECT_EQ(Sent(GAME_MSG_ID::ARENASENIORRANKLIST), R"({"type":2})");
    Look("ChampionHistory");
}

TEST_F(ChampionArenaTest, AttackWithoutTicketsOffersToBuySome) {
    Enroll();
    // Takes away whatever the constructor has given, by adding the negative count. It runs before
    // the windows open, so that they start without tickets.
    Run("add_item(3, -item_count(3))");
    OpenMain();
    Press("UI_ChampionArenaMainPanel", "mBattleBtn");
    Press("UI_ChampionArenaEnemyItem", "mBattleBtn", 0);
    EXPECT_TRUE(UIManager::isUIActive(UIFormConst::ItemDeal));
    EXPECT_FALSE(UIManager::isUIActive(UIFormConst::ChampionSetFormation));
}

TEST_F(ChampionArenaTest, AcceptedDefenceIsStoredAsItWasSent) {
    // The delay leaves time to change the formation while the request is on its way. The base info
    // lacks the teams on purpose: the client can then know its defence from its own request alone.
    Run(R"(function game.ARENASENIORFORMATION()
               wait(1)
               return { code = 0 }
           end
           function game.ARENASENIORBASEINFO()  -- a response without the teams
               return { code = 0, seniorbase = { skip = 0, ranknum = 4, integral = 5 } }
           end)");
    Open(UIFormConst::ChampionSetFormation, kDefence);
    Heroes()[0] = 9007;
    Heroes()[6] = 9008;
    Heroes()[17] = 9009;
    Press(kFormation, "mBattleBtn");
    Heroes()[17] = 9010;  // after the request was sent
    t.Run(2);
    ASSERT_TRUE(UIManager::isUIActive(UIFormConst::ChampionMain));
    const auto& defence = Player().mChampionBaseData.mChampionDefTeams;
    ASSERT_EQ(defence.size(), 3u);
    // Position 17 is the last slot of the third team. It must hold 9009, which was sent, and not
    // 9010, which was put into the list afterwards.
    EXPECT_EQ(defence[2].mHeroIds, (std::vector<std::int64_t>{0, 0, 0, 0, 0, 9009}));
}

TEST_F(ChampionArenaTest, LateDefenceResponseDoesNotAffectTheAttackTeams) {
    Enroll();
    OpenMain();
    // An accepted defence normally closes the formation window. The 3 s delay makes the response
    // arrive when the same window is already open again for an attack.
    Run(R"(function game.ARENASENIORFORMATION()
               wait(3)
               return { code = 0 }
           end)");
    Open(UIFormConst::ChampionSetFormation, kDefence);
    Heroes()[0] = 9007;
    Heroes()[6] = 9008;
    Heroes()[17] = 9009;
    Press(kFormation, "mBattleBtn");
    servers->Run("push('UPDATE_PLAYER_INFO', { gold = 5 })");  // removes the waiting overlay
    t.Run(0.5);
    Press(kFormation, "mCloseBtn");
    Open(UIFormConst::ChampionSetFormation, kAttack, std::int64_t{5});
    // Fills the 18 positions with an id that the defence does not use, so a mix-up of the two
    // formations would show in the stored teams.
    std::ranges::fill(Heroes(), 9001);
    t.Run(4);
    EXPECT_TRUE(UIManager::isUIActive(UIFormConst::ChampionSetFormation));
    for (const ChampionOneTeam& team : Player().mChampionBaseData.mChampionDefTeams)
        EXPECT_THAT(team.mHeroIds, testing::Not(testing::Contains(9001)));
}

TEST_F(ChampionArenaTest, AttackWithoutABattleReportStillShowsItsScore) {
    Enroll();
    // Kept in a global variable, because a local one would end with this piece of Lua while the
    // wrappers below come in later ones. Saving it once before the loop also keeps the wrappers
    // from calling each other.
    Run("original = game.ARENASENIORFIGHT");
    // The report is missing in four ways: no list, an empty list, a first entry without a report,
    // and a first entry with a number in its place.
    for (const char* change : {"fight.battleInfoList = nil", "fight.battleInfoList = {}",
                               "fight.battleInfoList[1].battleInfo = nil", "fight.battleInfoList[1].battleInfo = 0"}) {
        SCOPED_TRACE(change);
        Run(Format(R"(function game.ARENASENIORFIGHT(msg)
                          local response = original(msg)
                          local fight = response.fightInfo
                          {0}
                          return response
                      end)",
                   change));
        Player().mIsOnceChampionArenaBattle = true;  // as if the player had left a replay
        NetGameManager::sendmsg(GAME_MSG_ID::ARENASENIORFIGHT,
                                {{"gid", 600003},
                                 {"heroIdList", std::vector<std::vector<std::int64_t>>{{9007}, {9008}, {9009}}},
                                 {"petTabIdList", std::vector<int>{0, 0, 0}}});
        ASSERT_TRUE(t.Until([] { return UIManager::isUIActive(UIFormConst::BattleResultPanel); }));
        t.Run(3);
        const ChampionArenaResult& result = Player().mChampionArenaResult;
        // The score is shown as wins and losses, such as "2:1" for two won fights and one lost.
        EXPECT_THAT(t.Texts(), Contains(std::to_string(result.mWinNum) + ":" + std::to_string(result.mFailNum)));
        // Without closing the window, the wait in the next round would end at once on the old
        // result.
        Close(UIFormConst::BattleResultPanel);
    }
}

TEST_F(ChampionArenaTest, OpenWindowsReloadTheirDataAfterAReconnect) {
    Enroll();
    AttackWithoutPlayback();
    OpenMain();
    Press("UI_ChampionArenaMainPanel", "mRecordBtn");
    // Both lists are emptied so that their contents afterwards can only come from the reload. The
    // main window is still open below the records, so it has to reload, too.
    Player().mChampionBattleRecord.clear();
    Player().mChampionLeaderboard.clear();
    GameManager::Manager()->TriggerReconnect();
    t.Run(1);
    EXPECT_EQ(Player().mChampionBattleRecord.size(), 1u);
    EXPECT_FALSE(Player().mChampionLeaderboard.empty());
}

TEST_F(ChampionArenaTest, SeasonEndDuringAnotherRequestIsStillNoticed) {
    Enroll();
    OpenMain();
    Run(R"(function game.ARENASENIORRECORD() end  -- never responds
           function game.ARENASENIORBASEINFO()
               return { code = 0, baseinfo = { opentype = 0, time = 0, join = 1 } }
           end)");
    // Lets the season end after one second, while the request for the records still waits for a
    // response. The state must therefore still be open after the 2 s below.
    Player().m_TimerManager.SetTimer(GameConfigData::ChampionArenaTime, 1);
    Press("UI_ChampionArenaMainPanel", "mRecordBtn");
    t.Run(2);
    EXPECT_TRUE(Player().mChampionBaseData.mIsOpened);
    Run("push('MAILLIST', game.MAILLIST())");  // any message ends the wait; then the new state is requested
    EXPECT_FALSE(Player().mChampionBaseData.mIsOpened);
    EXPECT_EQ(t.Find<Text>("UI_ChampionArenaMainPanel", "mTimeDesc")->text, Global::GetString(5478))
        << "should count down to the next opening";
}

TEST_F(ChampionArenaTest, AttackOfThreeFightsEndsWithItsTotalScore) {
    Enroll();
    OpenMain();
    // Sets the total to the opposite of the third fight: if that was won (1), the attack counts as
    // lost (0). A window that used the last fight's outcome would then fail the check of the
    // shield.
    Run(R"(local original = game.ARENASENIORFIGHT
           function game.ARENASENIORFIGHT(msg)  -- the whole attack ends differently from its last fight
               local response = original(msg)
               response.fightInfo.win = 1 - response.fightInfo.battleInfoList[3].win
               return response
           end)");
    Attack();
    for (int fight = 1; fight <= 3; ++fight) {
        SCOPED_TRACE(fight);
        ASSERT_TRUE(t.Until([] { return BattleController::Active && BattleController::Active->m_BattleFinished; }, 300));
        t.Run(4);
        EXPECT_EQ(Player().mChampionArenaResult.mCurFightNum, fight);
        t.Click(t.Find<Node>("UI_BattleResultPanel", "mChampionArenaResult")->Search("mFinishBtn"));
        // After the first two fights, 3 s let the next battle replace the finished one before the
        // loop waits for m_BattleFinished again. After the third there is no next battle, just the
        // total score.
        t.Run(fight < 3 ? 3 : 1);
    }
    const ChampionArenaResult& result = Player().mChampionArenaResult;
    EXPECT_THAT(t.Texts(), Contains(std::to_string(result.mWinNum) + ":" + std::to_string(result.mFailNum)));
    Press("UI_ArenaAward", "m_SelectitemBtn0");
    t.Run(2.5);
    Press("UI_BattleResultPanel", "m_CloseAwardObj");
    EXPECT_EQ(t.Find<Node>("UI_BattleResultPanel", "shield")->Active(), result.misWin)
        << "should match this result, not the last one";
    Player().mChampionLeaderboard.clear();
    t.Click(t.Find<Node>("UI_BattleResultPanel", "mChampionArenaResult")->Search("mFinishBtn"));
    ASSERT_TRUE(t.Until([] { return !BattleController::Active && UIManager::isUIActive(UIFormConst::ChampionEnemies); }, 30));
    t.Run(2);
    EXPECT_EQ(Player().mChampionArenaEnemyPage, 2) << "should show other opponents than before the fight";
    EXPECT_FALSE(Player().mChampionLeaderboard.empty());
    // The queued window commands must be used up, or they would still be waiting on a later visit.
    EXPECT_THAT(Player().mChampionDealFinishWin, IsEmpty());
}
