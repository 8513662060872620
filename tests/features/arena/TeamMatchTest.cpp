/*
 * Plays the team arena from the player's side: tests open its windows, press buttons, let time
 * pass, then compare the visible texts, the player's data and the requests sent. The server's side
 * is the Lua table `game`, whose handlers a test replaces to refuse, delay, lose or alter a
 * response. Such a replacement must be in place before the press or window that sends the request.
 * Where a response was lost, the working handler is restored before the connection returns, so
 * that the repeated request succeeds.
 */
#include "battle/BattleController.h"
#include "features/arena/TeamArenaTest.h"
#include "platform/base/Format.h"

using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::Not;

namespace {
// The constructor registers the team, so each test starts with three players, a defence and the
// team window closed.
struct TeamMatchTest : TeamArenaTest {
    TeamMatchTest() { RegisterTeam(); }

    // The half second lets the list of opponents arrive, as tests read it straight after this
    // call.
    void OpenEnemies() {
        Open(UIFormConst::Team3v3Enemy);
        t.Run(0.5);
    }

    // The count starts at 1 for the first page of a batch, rises with each further page, and
    // returns to 1 when a new batch is loaded.
    int ShownPages() const { return Player().mReadPosTeamEnemy; }

    // Each name is followed by '|', so counting that character counts the opponents, and an empty
    // string means that none are shown. Comparing two results tells whether the page has changed.
    std::string Names() {  // returns the names of the visible opponents
        std::string names;
        for (int i = 0; i < 3; ++i)
            if (Ref<Text> name = t.Find<Text>("UI_Team3v3EnemyTeamsItem", "mTeamName", i)) names += name->text + "|";
        return names;
    }

    // Builds the text that the result window is expected to show: two wins and one loss give
    // "2:1". It reads the stored result at the time of the call, so call it only after the match
    // has been answered.
    std::string Score() {
        const ArenaTeam3v3Result& result = Player().mTeamArenaResult;
        return std::to_string(result.mWinNum) + ":" + std::to_string(result.mFailNum);
    }

    // Waits like OpenEnemies, because the players' order is loaded from the server after the
    // window opens.
    void OpenOrder() {
        Open(UIFormConst::Team3v3AdjustSort);
        t.Run(0.5);
    }

    // Places count from 0. The first tap selects a player, a tap on another place swaps the two,
    // and a second tap on the same place cancels. The step lets one tap take effect before the
    // next.
    void Tap(int place) {
        t.Click(t.Find<Node>(kPlace, "mSelectedBtn", place));
        t.Step();
    }

    static constexpr const char* kPlace = "UI_Team3v3AdjustTeamSortItem";
};
}  // namespace

// ---- Opponents
TEST_F(TeamMatchTest, OpponentsAreShownInPagesOfThree) {
    // The batch fills three pages: one on opening and one for each of the first two presses. The
    // third press has to fetch another batch.
    OpenEnemies();
    Look("TeamEnemies");
    const std::string first = Names();
    Press("UI_Team3v3EnemyTeamsPanel", "mRefreshBtn");
    EXPECT_NE(Names(), first);
    Press("UI_Team3v3EnemyTeamsPanel", "mRefreshBtn");
    EXPECT_EQ(std::ranges::count(Names(), '|'), 3) << "each page should show three opponents";
    Press("UI_Team3v3EnemyTeamsPanel", "mRefreshBtn");
    // Only this press needs time for a response; the two before it turn pages of opponents that
    // are already loaded.
    t.Run(0.5);
    EXPECT_EQ(ShownPages(), 1) << "should be the first page of the next batch";
    EXPECT_EQ(std::ranges::count(Names(), '|'), 3);
}

TEST_F(TeamMatchTest, NewOpponentsAreDrawnAfterFivePages) {
    OpenEnemies();
    // Twenty opponents would fill seven pages, so a new batch after the fifth page cannot be
    // explained by the list running out.
    Run(R"(local original = game.ARENATEAMRANDOM
           function game.ARENATEAMRANDOM()  -- sends enough opponents for more than five pages
               local teams = original().teamlist
               for i = #teams + 1, 20 do teams[i] = teams[1] end
               return { code = 0, teamlist = teams }
           end)");
    // The opponents on show came from the original handler. Pretending that five pages have been
    // seen makes the next press fetch a batch from the new handler.
    Player().mReadPosTeamEnemy = 5;
    Press("UI_Team3v3EnemyTeamsPanel", "mRefreshBtn");
    t.Run(0.5);
    // Checks the count before each press: 1, 2, 3 and 4 in the loop, then 5 after it. Only the
    // press after that may start again at 1.
    for (int page = 2; page <= 5; ++page) {
        EXPECT_EQ(ShownPages(), page - 1);
        Press("UI_Team3v3EnemyTeamsPanel", "mRefreshBtn");
    }
    EXPECT_EQ(ShownPages(), 5);
    Press("UI_Team3v3EnemyTeamsPanel", "mRefreshBtn");
    t.Run(0.5);
    EXPECT_EQ(ShownPages(), 1);
}

TEST_F(TeamMatchTest, OpponentsCanBeReloadedAfterARefusedOrLostResponse) {
    // `original` is global on purpose: a later chunk calls it, and a local would end with this
    // one.
    Run(R"(original = game.ARENATEAMRANDOM
           function game.ARENATEAMRANDOM() return refuse() end)");
    OpenEnemies();
    EXPECT_EQ(Names(), "");
    // The press sends its request into a connection that is cut, so no response comes until the
    // client has reconnected.
    Run("function game.ARENATEAMRANDOM() cut() end");
    Press("UI_Team3v3EnemyTeamsPanel", "mRefreshBtn");
    // Replaced while the connection is still down, so this is what the repeated request receives.
    // The first team has one head and no level, which tests lists of unequal length: the missing
    // level reads "0" and the second head stays hidden.
    Run(R"(function game.ARENATEAMRANDOM()
               local response = original()
               response.teamlist[1].headId = { 1001 }
               response.teamlist[1].level = {}
               return response
           end)");
    t.Run(8);  // the connection is back
    EXPECT_EQ(std::ranges::count(Names(), '|'), 3);
    EXPECT_EQ(t.Find<Text>("UI_Team3v3TeamHead", "mLevel", 0)->text, "0");
    EXPECT_FALSE(t.Find<Node>("UI_Team3v3TeamHead", "mChildRoot", 1)->Active());
}

// ---- Matches
TEST_F(TeamMatchTest, SkippedMatchShowsItsResultAtOnce) {
    OpenEnemies();
    Press("UI_Team3v3EnemyTeamsPanel", "mSkipBattleBtn");
    // The button only switches the setting on; the match itself starts with the opponent's own
    // button below.
    EXPECT_EQ(Sent(GAME_MSG_ID::ARENATEAMFIGHTSKIP), R"({"skip":1})");
    EXPECT_TRUE(t.Find<Node>("UI_Team3v3EnemyTeamsPanel", "mSelectedIcon")->Active());
    const std::string first = Names();
    Press("UI_Team3v3EnemyTeamsItem", "mBattleBtn", 1);
    t.Run(3);
    ASSERT_TRUE(UIManager::isUIActive(UIFormConst::BattleResultPanel));
    // A skipped match goes straight to the result window, without a battle being created.
    EXPECT_FALSE(BattleController::Active);
    EXPECT_THAT(t.Texts(), Contains(Score()));
    // Index 5 is the last of six heads, three for each team.
    EXPECT_TRUE(t.Find<Node>("UI_Team3V3CamptainHead", "mChildRoot", 5)->Active()) << "all six players should be shown";
    Look("TeamResult");
    Press("UI_Team3v3BattleResult", "mFinishBtn");
    t.Run(0.5);
    EXPECT_FALSE(UIManager::isUIActive(UIFormConst::BattleResultPanel));
    // Closing the result replaces the opponents, while a refused match leaves them as they are.
    EXPECT_NE(Names(), first);
    EXPECT_THAT(t.Texts(), Contains("9/10")) << "the match should cost stamina";
}

TEST_F(TeamMatchTest, RefusedMatchKeepsTheSameOpponents) {
    OpenEnemies();
    const std::string first = Names();
    // The handler is replaced after the window has loaded, so only the match is refused and the
    // list stays filled.
    Run("function game.ARENATEAMFIGHT() return refuse(406) end");
    Press("UI_Team3v3EnemyTeamsItem", "mBattleBtn", 0);
    t.Run(0.5);
    EXPECT_EQ(Names(), first);
    // No match took place, so the client must not act as if it were coming back from one.
    EXPECT_FALSE(Player().mFromTeam3v3Battle);
}

TEST_F(TeamMatchTest, LostMatchResponseDoesNotBlockTheNextMatch) {
    Open(UIFormConst::Team3v3MainWin);
    OpenEnemies();
    // Skipping is switched on so that the second match shows its result within seconds instead of
    // being played.
    SendRequest(GAME_MSG_ID::ARENATEAMFIGHTSKIP, {{"skip", 1}});
    // Calls the original before cutting the connection: the server counts the match and takes the
    // stamina, but the client never learns of it.
    Run(R"(original = game.ARENATEAMFIGHT
           function game.ARENATEAMFIGHT(msg)
               original(msg)
               cut()
           end)");
    Press("UI_Team3v3EnemyTeamsItem", "mBattleBtn", 0);
    // The next match must be answered normally, so the handler is restored before the client
    // reconnects.
    Run("game.ARENATEAMFIGHT = original");
    t.Run(8);  // the connection is back
    EXPECT_TRUE(t.HasText("9/10")) << "the match should count although the response was lost";
    Press("UI_Team3v3EnemyTeamsItem", "mBattleBtn", 0);
    t.Run(3);
    EXPECT_THAT(t.Texts(), Contains(Score()));
}

TEST_F(TeamMatchTest, StaminaRefillsWhenItsCountdownEnds) {
    // Pushes an altered copy of the team's data, so the window opens with 2 of 10 stamina.
    Run(R"(local update = game.ARENATEAMBASEINFO()
           update.teaminfo.teamtili = 2
           push('ARENATEAMBASEINFO', update))");
    OpenEnemies();
    EXPECT_TRUE(t.HasText("2/10"));
    // Shortens the countdown to two seconds, so that it ends within the four that follow. The
    // stamina then goes from 2 to the full 10, not up by one.
    Player().m_TimerManager.SetTimer(GameConfigData::ArenaTeam3v3PhysicReset, 2);
    t.Run(4);
    EXPECT_TRUE(t.HasText("10/10"));
}

TEST_F(TeamMatchTest, MatchOfThreeFightsEndsWithItsTotalScore) {
    Open(UIFormConst::Team3v3MainWin);
    OpenEnemies();
    // Counts the requests for the ranking in a global, which later chunks reset and check. The
    // original handler still answers them.
    Run(R"(requests = 0
           local original = game.ARENATEAMRANKLIST
           function game.ARENATEAMRANKLIST(msg)
               requests = requests + 1
               return original(msg)
           end)");
    const std::string first = Names();
    Press("UI_Team3v3EnemyTeamsItem", "mBattleBtn", 0);
    for (int fight = 1; fight <= 3; ++fight) {
        SCOPED_TRACE(fight);
        // Active is tested first because there is no battle before the first fight. The limit of
        // 300 is generous, as a whole fight is played out.
        ASSERT_TRUE(t.Until([] { return BattleController::Active && BattleController::Active->m_BattleFinished; }, 300));
        t.Run(4);
        EXPECT_EQ(Player().mTeamArenaResult.mCurFightNum, fight);
        // The total may appear only after the third fight; after the first two the match is still
        // open.
        EXPECT_EQ(t.HasText(Score()), fight == 3);
        if (fight == 1) Look("TeamFight");
        // Emptying the ranking and resetting the counter in each round leaves only what happens
        // after the last press. Data found below must then be new, and the count must be exactly
        // one.
        Player().mArenaTeamRankDatas.clear();
        Run("requests = 0");
        Press("UI_Team3v3BattleResult", "mFinishBtn");
        // After the third fight there is no next one to wait for; the wait for the opponents'
        // window below takes over.
        if (fight < 3) t.Run(3);
    }
    ASSERT_TRUE(t.Until([] { return !BattleController::Active && UIManager::isUIActive(UIFormConst::Team3v3Enemy); }, 30));
    t.Run(2);
    EXPECT_NE(Names(), first) << "should show other opponents than before the match";
    EXPECT_FALSE(Player().mFromTeam3v3Battle);
    EXPECT_FALSE(Player().mArenaTeamRankDatas.empty());
    Run("assert(requests == 1, 'the ranking was requested ' .. requests .. ' times')");
}

TEST_F(TeamMatchTest, OpponentPageStaysTheSameDuringAMatch) {
    Open(UIFormConst::Team3v3MainWin);
    OpenEnemies();
    DelayUpdates();
    const int page = Player().mReadPosTeamEnemy;
    Press("UI_Team3v3EnemyTeamsItem", "mBattleBtn", 0);
    // Stops as soon as the battle exists, so the page is compared while the match is still
    // running.
    ASSERT_TRUE(t.Until([] { return static_cast<bool>(BattleController::Active); }, 30));
    EXPECT_EQ(Player().mReadPosTeamEnemy, page) << "the page should not change during the match";
}

TEST_F(TeamMatchTest, ResultShowsTheWholeMatchNotItsLastFight) {
    // Keeps only the first fight and gives the match the opposite outcome: if the fight has win =
    // 1, the match gets 0. A window that read the last fight instead of the match would show the
    // wrong signs.
    Run(R"(local original = game.ARENATEAMFIGHT
           function game.ARENATEAMFIGHT(msg)  -- the match has one fight, but ends differently
               local response = original(msg)
               local match = response.fightInfo
               match.battleInfoList = { match.battleInfoList[1] }
               match.win = 1 - match.battleInfoList[1].win
               return response
           end)");
    SendRequest(GAME_MSG_ID::ARENATEAMFIGHT, {{"teamgid", 8115}});
    ASSERT_TRUE(t.Until([] { return BattleController::Active && BattleController::Active->m_BattleFinished; }, 300));
    t.Run(4);
    EXPECT_TRUE(t.HasText(Score()));
    const bool won = Player().mTeamArenaResult.misRes;
    // The two loops check opposite values, so the signs of victory and defeat can never pass while
    // both are shown.
    for (const char* sign : {"shield", "m_WinBg"}) EXPECT_EQ(t.Find<Node>("UI_BattleResultPanel", sign)->Active(), won) << sign;
    for (const char* sign : {"loseShield", "m_LoseBg"})
        EXPECT_EQ(t.Find<Node>("UI_BattleResultPanel", sign)->Active(), !won) << sign;
}

// ---- Records
TEST_F(TeamMatchTest, FightsOfARecordedMatchCanBeReplayed) {
    SendRequest(GAME_MSG_ID::ARENATEAMFIGHTSKIP, {{"skip", 1}});
    // Calls the handler from Lua rather than through the client, which leaves a recorded match
    // without a battle to sit through first.
    Run("game.ARENATEAMFIGHT { teamgid = 8115 }");
    Open(UIFormConst::Team3v3MainWin);
    Open(UIFormConst::Team3v3BattleRecord);
    t.Run(0.5);
    Look("TeamRecords");
    Press("UI_Team3v3BattleRecordItem", "mBattleBtn", 0);
    Look("TeamRecordFights");
    // Index 1 is the second fight, which is why the window is expected to show "Fight 2" on
    // return.
    Press("UI_Team3v3BattleRecordDetailItem", "mBattleBtn", 1);
    ASSERT_TRUE(t.Until([] { return BattleController::Active && BattleController::Active->m_BattleFinished; }, 300));
    t.Run(4);
    // Removes the loaded records during the replay, so the two found afterwards must come from a
    // new request.
    Player().mArenaTeamRecords.clear();
    EXPECT_TRUE(t.HasText("Confirm")) << "the replay should end with this fight";
    Press("UI_Team3v3BattleResult", "mFinishBtn");
    ASSERT_TRUE(
        t.Until([] { return !BattleController::Active && UIManager::isUIActive(UIFormConst::Team3v3BattleRecordDetail); }, 30));
    t.Run(2);
    EXPECT_EQ(Player().mArenaTeamRecords.size(), 2u) << "the records should have been requested again";
    EXPECT_TRUE(t.HasText("Fight 2"));
}

TEST_F(TeamMatchTest, RecordsShowMatchesFromTheOwnTeamsSide) {
    // Both `win` and `points` belong to the attacker, and the defender gets the points with the
    // opposite sign. The own team attacks in the first and third match and defends in the others.
    // The lists of heads and levels differ in length, so a row must also cope with missing
    // entries.
    Run(R"(local own_team = game.ARENATEAMBASEINFO().baseinfo.teambase.teamgid
           local other_team = 5
           local function match(attacker, defender, win, points)  -- the points of the attacker
               return {
                   win = win, fightTime = 60, battleList = {},
                   atkTeamGid = attacker, atkTeamName = 'A', atkHeadIdList = { 1001 }, atkLevelList = {}, atkAddIntegral = points,
                   defTeamGid = defender, defTeamName = 'D', defHeadIdList = {}, defLevelList = { 3 }, defAddIntegral = -points,
               }
           end
           function game.ARENATEAMRECORD()
               return { code = 0, recordList = {
                   match(own_team, other_team, 1, 15),
                   match(other_team, own_team, 1, 8),
                   match(own_team, other_team, 0, 0),
                   match(other_team, own_team, 0, -4),
               } }
           end)");
    Open(UIFormConst::Team3v3BattleRecord);
    t.Run(0.5);

    struct Case {
        const char *other, *points;
        bool won;
    };

    int row = 0;
    // The second match is won by the attacker with 8 points, so the defending own team sees a
    // defeat and "-8". In the fourth the attacker loses 4, which gives the own team a victory and
    // "+4". Zero is shown without a sign.
    for (const Case& test : {Case{"D", "+15", true}, Case{"A", "-8", false}, Case{"D", "0", false}, Case{"A", "+4", true}}) {
        SCOPED_TRACE(row);
        const char* item = "UI_Team3v3BattleRecordItem";
        EXPECT_EQ(t.Find<Text>(item, "mTeamName", row)->text, test.other);
        EXPECT_EQ(t.Find<Text>(item, "mPoint", row)->text, test.points);
        EXPECT_EQ(t.Find<Node>(item, "mWinIcon", row)->Active(), test.won);
        EXPECT_EQ(t.Find<Node>(item, "mLoseIcon", row)->Active(), !test.won);
        ++row;
    }
}

// ---- The order of battle
TEST_F(TeamMatchTest, SwappedPlayerOrderIsSaved) {
    // A copy, because the stored order changes when the save succeeds.
    const std::vector<std::int64_t> before = Base().mPlayerGids;
    ASSERT_EQ(before.size(), 3u);
    OpenOrder();
    Tap(0);
    Tap(0);  // cancels the selection
    // Selects the first place again after the cancelled selection, so the tap on place 2 swaps the
    // outer players: a, b, c becomes c, b, a.
    Tap(0);
    Look("TeamOrder");
    Tap(2);
    Run("function game.ARENATEAMSORT() return refuse(298) end");
    Press("UI_Team3v3AdjustTeamSortPanel", "mSaveBtn");
    t.Run(0.5);
    ASSERT_TRUE(UIManager::isUIActive(UIFormConst::Team3v3AdjustSort)) << "the window should stay open after a refusal";
    // As this response carries no order, the client has to store the one it sent.
    Run("function game.ARENATEAMSORT() return { code = 0 } end");  // a response without the order
    Press("UI_Team3v3AdjustTeamSortPanel", "mSaveBtn");
    t.Run(0.5);
    EXPECT_EQ(Sent(GAME_MSG_ID::ARENATEAMSORT), Format(R"({"heroidlist":[{0},{1},{2}]})", before[2], before[1], before[0]));
    EXPECT_FALSE(UIManager::isUIActive(UIFormConst::Team3v3AdjustSort));
    EXPECT_THAT(Base().mPlayerGids, ElementsAre(before[2], before[1], before[0]));
}

TEST_F(TeamMatchTest, LateResponseSavesTheOrderThatWasSent) {
    const std::vector<std::int64_t> before = Base().mPlayerGids;
    OpenOrder();
    // The response comes three seconds late, which leaves time to change the order in the window
    // after it was sent.
    Run("function game.ARENATEAMSORT() wait(3) return { code = 0 } end");
    Press("UI_Team3v3AdjustTeamSortPanel", "mSaveBtn");
    Run("push('UPDATE_PLAYER_INFO', { gold = 5 })");  // removes the waiting overlay
    Tap(0);
    Tap(2);
    t.Run(2);
    EXPECT_FALSE(UIManager::isUIActive(UIFormConst::Team3v3AdjustSort));
    // The taps swapped two players only in the window. The response confirms what was sent before
    // them, so the stored order is still the old one.
    EXPECT_EQ(Base().mPlayerGids, before);
}

TEST_F(TeamMatchTest, KickedPlayerIsRemovedFromTheUnsavedOrder) {
    const std::vector<std::int64_t> before = Base().mPlayerGids;
    OpenOrder();
    Tap(0);
    Tap(1);
    // From a, b, c the taps made b, a, c. Once b is kicked out, the request holds a, 0, c: the
    // unsaved swap is gone and b's old place is empty.
    Run(Format("game.ARENATEAMKICKOUT { gid = {0} }", before[1]));
    Press("UI_Team3v3AdjustTeamSortPanel", "mSaveBtn");
    EXPECT_EQ(Sent(GAME_MSG_ID::ARENATEAMSORT), Format(R"({"heroidlist":[{0},0,{1}]})", before[0], before[2]));
}

TEST_F(TeamMatchTest, SwapWithAnEmptyPlaceDuplicatesNobody) {
    const std::int64_t first = Base().mPlayerGids[0];
    const std::int64_t second = Base().mPlayerGids[1];
    Base().mPlayerGids = {first, second};  // fewer entries than positions
    OpenOrder();
    Tap(2);  // has no effect, as an empty position cannot be selected
    Tap(0);
    Tap(2);
    Press("UI_Team3v3AdjustTeamSortPanel", "mSaveBtn");
    // The missing third entry counts as 0. Swapping places 0 and 2 turns a, b, 0 into 0, b, a,
    // with each player still there once.
    EXPECT_EQ(Sent(GAME_MSG_ID::ARENATEAMSORT), Format(R"({"heroidlist":[0,{0},{1}]})", second, first));
}

TEST_F(TeamMatchTest, OrderWithADuplicatePlayerIsRefused) {
    const std::vector<std::int64_t> before = Base().mPlayerGids;
    // Sent directly with the first player twice and the third left out. The stored order must
    // survive the refusal.
    SendRequest(GAME_MSG_ID::ARENATEAMSORT, {{"heroidlist", std::vector{before[0], before[0], before[1]}}});
    EXPECT_EQ(Base().mPlayerGids, before);
}

// ---- A bad connection
TEST_F(TeamMatchTest, OpenWindowsReloadTheirDataAfterAReconnect) {
    Open(UIFormConst::Team3v3MainWin);

    struct Case {
        const char* request;  // its first response is lost
        const char* button;
        UIFormConst window;
        const char* text;  // from the response
    };

    // Each case loses the response that fills one window, then looks for a text that only appears
    // once the data has been loaded again.
    for (const Case& test : {Case{"ARENATEAMRECORD", "mRecordBtn", UIFormConst::Team3v3BattleRecord, "+10"},
                             Case{"ARENATEAMTEAMINFO", "mSettingBtn", UIFormConst::Team3v3AdjustSort, "Maeve"},
                             Case{"ARENATEAMRANDOM", "mBattleBtn", UIFormConst::Team3v3Enemy, "Stormglass"}}) {
        SCOPED_TRACE(test.request);
        Run(Format(R"(original = game.{0}
                      function game.{0}() cut() end)",
                   test.request));
        Press("UI_Team3v3HallPanel", test.button);
        ASSERT_TRUE(UIManager::isUIActive(test.window));
        // Restored before the connection is back, or the repeated request would be cut as well.
        Run(Format("game.{0} = original", test.request));
        t.Run(8);  // the connection is back
        EXPECT_TRUE(t.HasText(test.text));
        Close(test.window);
    }
}

TEST_F(TeamMatchTest, OrderCannotBeSavedBeforeItIsLoaded) {
    Run("function game.ARENATEAMTEAMINFO() return refuse() end");
    OpenOrder();
    Press("UI_Team3v3AdjustTeamSortPanel", "mSaveBtn");
    // An empty string means that nothing was sent. Without a loaded order there is nothing valid
    // to save.
    EXPECT_EQ(Sent(GAME_MSG_ID::ARENATEAMSORT), "");
}

// ---- Lists
TEST_F(TeamMatchTest, SeasonRewardsAndBestTeamsAreListed) {
    Open(UIFormConst::Team3v3Award);
    t.Run(0.5);
    Look("TeamAwards");
    // Several ranks that share a reward are shown as a range, but a range of one rank must not
    // read "1-1".
    EXPECT_THAT(t.Texts(), Contains("4-10"));
    EXPECT_THAT(t.Texts(), Not(Contains("1-1")));
    Close(UIFormConst::Team3v3Award);
    Open(UIFormConst::ArenaChoosePanel);
    Press("UI_ArenaDoorItem", "mRankBtn", 1);
    // The second door, index 1, has to ask for the ranking of type 2.
    EXPECT_EQ(Sent(GAME_MSG_ID::ARENATEAMRANKLIST), R"({"type":2})");
    Look("TeamHistory");
}
