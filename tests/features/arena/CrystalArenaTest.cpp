/*
 * Plays the crystal arena from the choice of an arena to fights, rewards, records and tickets, and
 * compares the windows with the player's data and the requests. Enter() stores a defence on the
 * scripted server before it opens the arena, since without one the formation window appears
 * instead. Fights are started by a direct request from Attack(), so no heroes have to be placed by
 * hand. The timers of the player are shortened where a test needs the end of a day or a countdown.
 */
#include "battle/BattleController.h"
#include "support/CityTest.h"

using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::Not;

namespace {
struct CrystalArenaTest : CityTest {
    // Calls the server's handler directly, so the defence of two heroes exists without the
    // formation window having been used.
    void Defend() { Run("game.DEFFORMATION { heroIdList = { 9007, 9008, 0, 0, 0, 0 }, petTabId = 0 }"); }

    void Enter() {
        Defend();
        Open(UIFormConst::CrystalArena);
    }

    // Fights the opponent in this row, with the same request as the formation window.
    void Fight(int row) {
        // The opponent's button opens the formation window, but the request is then sent without
        // it. The row is used twice, for the button and for the opponent's id, so list and window
        // must have the same order. A failed ASSERT ends this helper and not the test that called
        // it.
        Press("UI_CrystalArenaEnemyItem", "mBattleBtn", row);
        ASSERT_TRUE(UIManager::isUIActive(UIFormConst::Formation));
        Attack(Player().mCrystalRandomEnemys.at(static_cast<std::size_t>(row))->PlayerGuid);
    }

    // Also works for opponents outside the current list, such as one from the records. The two
    // heroes are followed by zeros for the empty slots.
    void Attack(std::int64_t gid) {
        NetGameManager::sendmsg(
            GAME_MSG_ID::ARENAFIGHT,
            {{"gid", gid}, {"formation", std::vector<std::int64_t>{9007, 9008, 0, 0, 0, 0}}, {"petTabId", 0}});
    }

    void UseUpFreeFightsAndTickets() {
        // Fights ten times to use up the free fights, then pays whatever is left of item 3. The
        // count is taken after the fights, because they may have cost tickets, too.
        Run(R"(for _ = 1, 10 do game.ARENAFIGHT { gid = 500020, formation = { 9008, 9007 }, petTabId = 0 } end
               pay { [3] = item_count(3) })");
    }

    // Waits for the cards, turns the first one and closes first the cards and then the result. The
    // close button of the cards cannot be used before a card has been selected.
    void LeaveResult() {
        t.Run(3);
        Press("UI_ArenaAward", "m_SelectitemBtn0");
        t.Run(2.5);
        Press("UI_BattleResultPanel", "m_CloseAwardObj");
        Press("UI_BattleResultPanel", "m_close");
        t.Run(1);
    }
};
}  // namespace

TEST_F(CrystalArenaTest, OnlyAnOpenArenaCanBeEntered) {
    // Tells the client that the arena of teams is closed for another 60 s, so its door must not
    // react while the crystal arena's door does.
    Run("push('ARENATEAMBASEINFO', { code = 0, baseinfo = { opentype = 0, time = 60 } })");
    t.Click(Main<Button>("m_Arena"));
    t.Run(1);
    Look("Arena");
    Press("UI_ArenaDoorItem", "mBtn", 1);
    EXPECT_FALSE(UIManager::isUIActive(UIFormConst::Team3v3MainWin)) << "the arena of teams should be closed";
    Defend();
    Press("UI_ArenaDoorItem", "mBtn", 0);
    EXPECT_FALSE(UIManager::isUIActive(UIFormConst::ArenaChoosePanel));
    Look("CrystalArena");
    Press("UI_CrystalMainWin", "CloseBtn");
    EXPECT_FALSE(UIManager::isUIActive(UIFormConst::CrystalArena));
}

TEST_F(CrystalArenaTest, ArenaAsksForADefenceTeamFirst) {
    Open(UIFormConst::CrystalArena);
    ASSERT_TRUE(UIManager::isUIActive(UIFormConst::Formation));
    EXPECT_TRUE(HasText("Save")) << "the button should not offer a fight";
    // Closes the window without saving, so there is still no defence. The battle button then has
    // to show a message in place of the opponents.
    Close(UIFormConst::Formation);
    Press("UI_CrystalMainWin", "mBattleBtn");
    EXPECT_FALSE(UIManager::isUIActive(UIFormConst::CrystalArenaEnemies));
    EXPECT_THAT(t.Texts(), Contains(Global::GetString(212)));
    const std::string weak = TextOf("UI_CrystalMainWin", "MyPower");
    // The arena is still open while the defence is stored, so the power it shows has to change
    // without a new visit.
    Defend();
    t.Run(1);
    EXPECT_NE(TextOf("UI_CrystalMainWin", "MyPower"), weak);
}

TEST_F(CrystalArenaTest, SavedDefenceIsKnownBeforeTheArenaResponds) {
    Defend();
    // The handler now returns nothing, so the arena's own data cannot tell the client about the
    // defence. It has to know this from the time when the defence was saved.
    Run("function game.ARENABASEINFO() end");
    Open(UIFormConst::CrystalArena);
    Press("UI_CrystalMainWin", "mBattleBtn");
    EXPECT_TRUE(UIManager::isUIActive(UIFormConst::CrystalArenaEnemies));
}

TEST_F(CrystalArenaTest, SkippedFightEndsWithRewardCardsAndNewOpponents) {
    // Skipping is set on the server before the arena opens, so that the fight leads directly to
    // the result.
    Run("game.ARENASKIP { skip = 1 }");
    Enter();
    Press("UI_CrystalMainWin", "mBattleBtn");
    Look("CrystalOpponents");
    // Taken before the fight, because the list of opponents is replaced afterwards. The name in
    // the first row is compared at the end.
    const std::string before = TextOf("UI_CrystalArenaEnemyItem", "mName");
    Fight(3);
    ASSERT_TRUE(t.Until([] { return UIManager::isUIActive(UIFormConst::BattleResultPanel); }));
    EXPECT_FALSE(BattleController::Active);
    t.Run(3);
    SaveScreenshot("CrystalCards");
    EXPECT_FALSE(t.Find<Button>("UI_BattleResultPanel", "m_CloseAwardObj")->interactable);
    Press("UI_ArenaAward", "m_SelectitemBtn1");
    t.Run(2.5);
    SaveScreenshot("CrystalCardsTurned");
    // Which reward is granted can differ between runs, so one of three amounts is accepted on the
    // card that was selected.
    EXPECT_THAT(t.Texts(t.Find<Node>("UI_ArenaAward", "m_ArenaAwardItem[1]")), Contains(testing::AnyOf("20K", "10", "2000")))
        << "the selected card should show the reward that the server has granted";
    // Turning the cards must leave both entries in the list.
    EXPECT_EQ(Player().m_FightResult.ArenaFightinfo.ArenaItemList.size(), 2u);
    Press("UI_BattleResultPanel", "m_CloseAwardObj");
    SaveScreenshot("CrystalResult");
    Press("UI_BattleResultPanel", "m_close");
    t.Run(1);
    EXPECT_EQ(Player().mCrystalArenaTodayNum, 1);
    EXPECT_NE(TextOf("UI_CrystalArenaEnemyItem", "mName"), before);
}

TEST_F(CrystalArenaTest, FightIsPlayedAndReturnsToTheArena) {
    Enter();
    Press("UI_CrystalMainWin", "mBattleBtn");
    Fight(0);
    // Two actors, because Attack() sends two heroes. The first condition keeps the second from
    // using a battle that does not exist yet.
    ASSERT_TRUE(t.Until([] { return BattleController::Active && BattleController::Active->OurArmyActorList.size() == 2; }, 30));
    EXPECT_EQ(BattleController::FightType, FightType::ARENA);
    const std::string question = Global::GetString(1067);
    ASSERT_TRUE(t.Until([] { return BattleController::Active->m_BattleStart; }, 30));
    // Asks whether to skip the fight. The question is left unanswered on purpose, so that it is
    // still open when the fight ends by itself.
    Press("UI_BattleUIPanel", "m_SkipBtn");
    EXPECT_TRUE(HasText(question));
    ASSERT_TRUE(t.Until([] { return BattleController::Active->m_BattleFinished; }, 300));
    t.Run(4);
    EXPECT_FALSE(HasText(question)) << "the question should close when the fight ends";
    Press("UI_ArenaAward", "m_SelectitemBtn0");
    t.Run(2.5);
    Press("UI_BattleResultPanel", "m_CloseAwardObj");
    SaveScreenshot("CrystalFought");
    Press("UI_BattleResultPanel", "m_close");
    // The old battle has to be gone as well, not just the arena visible again.
    ASSERT_TRUE(t.Until([] { return !BattleController::Active && UIManager::isUIActive(UIFormConst::CrystalArena); }, 30));
    t.Run(1);
    SaveScreenshot("CrystalAfterFight");
}

TEST_F(CrystalArenaTest, ReconnectReturnsToTheArenasFirstPage) {
    Enter();
    Press("UI_CrystalMainWin", "mBattleBtn");
    // Opens the formation window over the opponents, which gives the reconnect two windows to
    // close before the arena's first page is back.
    Press("UI_CrystalArenaEnemyItem", "mBattleBtn");
    GameManager::Manager()->TriggerReconnect();
    t.Run(1);
    EXPECT_FALSE(UIManager::isUIActive(UIFormConst::Formation));
    EXPECT_FALSE(UIManager::isUIActive(UIFormConst::CrystalArenaEnemies));
    EXPECT_TRUE(IsVisible("UI_CrystalMainWin", "mRankRootObj"));
    // The same reconnect again, now with a window on top that does not belong to the fight and has
    // to stay.
    Open(UIFormConst::HelpPanel, 9508);
    GameManager::Manager()->TriggerReconnect();
    t.Run(1);
    EXPECT_TRUE(UIManager::isUIActive(UIFormConst::HelpPanel)) << "a reconnect should not close the help";
}

TEST_F(CrystalArenaTest, OpponentsBehindAnotherWindowAreShownWhenItCloses) {
    Enter();
    Press("UI_CrystalMainWin", "mBattleBtn");
    const std::string before = TextOf("UI_CrystalArenaEnemyItem", "mName");
    // Covers the arena's windows. The responses to the two requests below arrive while they are
    // hidden, so the new values have to be shown when the bag closes.
    Open(UIFormConst::Bag);
    NetGameManager::sendmsg(GAME_MSG_ID::ARENARANDOMENEMY);
    NetGameManager::sendmsg(GAME_MSG_ID::ARENABUYTICKET, {{"num", 1}});
    t.Run(1);
    Close(UIFormConst::Bag);
    t.Run(1);
    EXPECT_EQ(TextOf("UI_CrystalMainWin", "MyTicketNum"), std::to_string(Player().GetItemCount(3)));
    EXPECT_NE(TextOf("UI_CrystalArenaEnemyItem", "mName"), before);
    // The check before this proves that the name has changed, and this one that it is the current
    // first opponent.
    EXPECT_EQ(TextOf("UI_CrystalArenaEnemyItem", "mName"), Player().mCrystalRandomEnemys.at(0)->PlayerName);
}

TEST_F(CrystalArenaTest, SkippedFightWithoutAReportStillShowsItsResult) {
    // The wrapper removes the report from an otherwise complete response. The original handler can
    // be local here, as the wrapper keeps it alive within the same piece of Lua.
    Run(R"(game.ARENASKIP { skip = 1 }
           local original = game.ARENAFIGHT
           function game.ARENAFIGHT(msg)
               local response = original(msg)
               response.fightInfo.battleInfo = nil
               return response
           end)");
    Enter();
    Press("UI_CrystalMainWin", "mBattleBtn");
    Fight(2);
    ASSERT_TRUE(t.Until([] { return UIManager::isUIActive(UIFormConst::BattleResultPanel); }));
    t.Run(3);
    // There is nothing to show in detail without a report, so the button has to be hidden.
    EXPECT_FALSE(t.Find<Button>("UI_BattleResultPanel", "m_DetailsBtn")->node().ActiveInScene());
}

TEST_F(CrystalArenaTest, InvalidRewardCardDoesNotBlockTheResultWindow) {
    // No fight takes place in this test, so the type and the rewards that the result window reads
    // are set by hand.
    BattleController::FightType = FightType::ARENA;
    auto& fight = Player().m_FightResult.ArenaFightinfo;
    constexpr int kUnknownItem = 999999;
    // Two broken rewards: index 7 in a list of two entries, and a valid index 0 whose item does
    // not exist.
    for (auto [index, item] : {std::pair(7, 1), std::pair(0, kUnknownItem)}) {
        fight.ArenaItemList = {{item, 5}, {2, 5}};
        fight.ArenaRewardIndex = index;
        Open(UIFormConst::BattleResultPanel, 1);
        t.Run(3);
        Press("UI_ArenaAward", "m_SelectitemBtn0");
        t.Run(2.5);
        // Neither case may add or remove entries while the cards are turned.
        EXPECT_EQ(fight.ArenaItemList.size(), 2u);
        Press("UI_BattleResultPanel", "m_CloseAwardObj");
        Press("UI_BattleResultPanel", "m_close");
        // An ASSERT, because the next round opens the same window and would mean nothing if it
        // were still there.
        ASSERT_FALSE(UIManager::isUIActive(UIFormConst::BattleResultPanel));
    }
}

TEST_F(CrystalArenaTest, TicketsAreSoldOnceTheFreeFightsAreUsedUp) {
    UseUpFreeFightsAndTickets();
    Enter();
    EXPECT_EQ(TextOf("UI_CrystalMainWin", "MyTicketNum"), "0");
    Press("UI_CrystalMainWin", "mBattleBtn");
    EXPECT_EQ(TextOf("UI_CrystalArenaEnemyItem", "mCostNum"), "1");
    Press("UI_CrystalArenaEnemyItem", "mBattleBtn");
    ASSERT_FALSE(UIManager::isUIActive(UIFormConst::Formation));
    SaveScreenshot("CrystalTickets");
    // The amount starts at zero, so this press must not send a request. The window is opened again
    // afterwards and two presses on the add button make the amount 2.
    Press("ItemDealTips", "m_DealBtn");
    EXPECT_EQ(Sent(GAME_MSG_ID::ARENABUYTICKET), "") << "nothing should be bought without an amount";
    Press("UI_CrystalArenaEnemyItem", "mBattleBtn");
    Press("ItemDealTips", "m_AddBtn");
    Press("ItemDealTips", "m_AddBtn");
    Press("ItemDealTips", "m_DealBtn");
    t.Run(1);
    EXPECT_EQ(Sent(GAME_MSG_ID::ARENABUYTICKET), R"({"num":2})");
    Press("UI_CrystalArenaEnemyWin", "CloseBtn");
    // The count rises from 0 to 2 in the arena below, which was open during the purchase.
    EXPECT_EQ(TextOf("UI_CrystalMainWin", "MyTicketNum"), "2");
}

TEST_F(CrystalArenaTest, FightsAreFreeAgainOnANewDay) {
    UseUpFreeFightsAndTickets();
    Enter();
    Press("UI_CrystalMainWin", "mBattleBtn");
    ASSERT_EQ(TextOf("UI_CrystalArenaEnemyItem", "mCostNum"), "1");
    // From now on the server reports no fights for today. The client still shows a cost of 1 until
    // it asks again.
    Run(R"(local original = game.ARENABASEINFO
           function game.ARENABASEINFO()
               local response = original()
               response.fightCount = 0
               return response
           end)");
    // Lets the day end after one second. The 3 s below leave time for the new request and its
    // response.
    Player().m_TimerManager.SetTimer(GameConfigData::CrystalDailyEndTime, 1);
    t.Run(3);
    EXPECT_EQ(TextOf("UI_CrystalArenaEnemyItem", "mCostNum"), "0");
    Press("UI_CrystalArenaEnemyItem", "mBattleBtn");
    EXPECT_TRUE(UIManager::isUIActive(UIFormConst::Formation));
}

TEST_F(CrystalArenaTest, SkippedRevengeFightAppearsInTheRecords) {
    Run("game.ARENASKIP { skip = 1 }");
    Enter();
    Press("UI_CrystalMainWin", "mRecordBtn");
    const std::size_t before = Player().mCrystalRecords.size();
    Press("UI_CrystalArenaBattleRecordItem", "mBattleBtn", 2);
    // The opponent comes from a record and not from the list of random opponents, so Fight()
    // cannot be used and the id is given directly.
    Attack(500009);
    ASSERT_TRUE(t.Until([] { return UIManager::isUIActive(UIFormConst::BattleResultPanel); }));
    LeaveResult();
    EXPECT_EQ(Player().mCrystalRecords.size(), before + 1);
    // TextOf() without a row reads the first one, so this also checks that the newest fight stands
    // at the top.
    EXPECT_EQ(TextOf("UI_CrystalArenaBattleRecordItem", "mName"), "Pip");
    EXPECT_EQ(TextOf("UI_CrystalMainWin", "MyPoint"), std::to_string(Player().mCrystalPoint));
}

TEST_F(CrystalArenaTest, RecordsShowFightsFromThePlayersSide) {
    Enter();
    Press("UI_CrystalMainWin", "mRecordBtn");
    SaveScreenshot("CrystalReports");

    // Within this test the name hides the helper function Fight().
    struct Fight {
        const char *opponent, *points;
        bool won;
    };

    int row = 0;
    // Points carry the sign from the player's view: the lost fight against Pip shows "-14". It is
    // also the one row that offers revenge.
    for (const Fight& fight : {Fight{"Sable", "+9", true}, Fight{"Tamsin", "+12", true}, Fight{"Pip", "-14", false}}) {
        SCOPED_TRACE(fight.opponent);
        EXPECT_EQ(TextOf("UI_CrystalArenaBattleRecordItem", "mName", row), fight.opponent);
        EXPECT_EQ(TextOf("UI_CrystalArenaBattleRecordItem", "mPoint", row), fight.points);
        EXPECT_EQ(IsVisible("UI_CrystalArenaBattleRecordItem", "mResWinIcon", row), fight.won);
        EXPECT_EQ(IsVisible("UI_CrystalArenaBattleRecordItem", "mBattleBtnObj", row), !fight.won)
            << "only lost fights should offer revenge";
        ++row;
    }
    Press("UI_CrystalArenaBattleRecordItem", "mVideoBtn", 2);
    ASSERT_TRUE(t.Until([] { return static_cast<bool>(BattleController::Active); }, 30));
    EXPECT_EQ(BattleController::FightType, FightType::ARENA_REPLAY);
    // Pip is named as the attacker, so in this record the player was the one who defended.
    EXPECT_EQ(Player().m_FightResult.ArenaReplayInfo.atkName, "Pip");
}

TEST_F(CrystalArenaTest, RewardListStartsWithThePlayersRankRange) {
    Enter();
    // Rank 30 lies in the range from 11 to 50. It is set before the reward window opens, because
    // the window picks the range when it builds its list.
    Player().mCrystalRank = 30;
    Press("UI_CrystalMainWin", "mAwardBtn");
    Look("CrystalRewards");
    EXPECT_THAT(TextOf("UI_CrystalArenaSelfAwardItem", "mCurRankDesc"), HasSubstr("11to50"));
    // Seconds are left out of the comparison, since the clock goes on while the test runs.
    EXPECT_THAT(TextOf("UI_CrystalArenaSelfAwardItem", "mDailyTime"), HasSubstr("11:59:"));
    Press("UI_CrystalArenaAwardTag", "mClickBtn", 1);
    Look("CrystalSeasonRewards");
    EXPECT_THAT(TextOf("UI_CrystalArenaSeasonRank1AwardItem", "mCurRankDesc"), HasSubstr("11to50"));
    Player().mCrystalRank = 0;  // in no range of ranks
    // Selecting the tag again builds the list anew with the changed rank. No range contains rank
    // 0, so the row must not show one.
    Press("UI_CrystalArenaAwardTag", "mClickBtn", 1);
    EXPECT_THAT(TextOf("UI_CrystalArenaSeasonRank1AwardItem", "mCurRankDesc"), Not(HasSubstr("to")));
}

TEST_F(CrystalArenaTest, RewardWindowUpdatesWhenArenaDataArrivesLate) {
    // Opened without visiting the arena first, so the rank is not known yet. The pushed response
    // has to fill in the rank and the time while the window is open.
    Open(UIFormConst::CrystalArenaAward, 0);
    Run("push('ARENABASEINFO', game.ARENABASEINFO {})");
    EXPECT_THAT(TextOf("UI_CrystalArenaSelfAwardItem", "mCurRankDesc"), HasSubstr("11to50"));
    EXPECT_THAT(TextOf("UI_CrystalArenaSelfAwardItem", "mDailyTime"), HasSubstr("11:59:"));
}

TEST_F(CrystalArenaTest, ArenaStateIsRequestedOnceAfterACountdown) {
    using enum GAME_MSG_ID;
    // Recording starts before the countdowns are set, so no request can be missed. The calls add
    // up over the whole test, which is why the last check lists the first two again.
    CallRecorder requests("NetGameManager", "sendmsg");
    TimerManager& timers = Player().m_TimerManager;
    timers.SetTimer(GameConfigData::ArenaTeam3v3Time, 2);
    timers.SetTimer(GameConfigData::ChampionArenaTime, 2);
    Open(UIFormConst::ArenaChoosePanel);
    // Half a second before both countdowns end, nothing may have been sent. The next 3.5 s cover
    // the end and some delay after it.
    t.Run(1.5);
    EXPECT_THAT(requests.calls, IsEmpty()) << "the request should wait until the countdown has ended on the server, too";
    t.Run(3.5);
    EXPECT_THAT(requests.First<GAME_MSG_ID>(), ElementsAre(ARENATEAMBASEINFO, ARENASENIORBASEINFO));
    UIManager::RefreshUIForms(UIFormConst::ArenaChoosePanel, {1});
    t.Run(3);
    EXPECT_EQ(requests.calls.size(), 2u) << "a response without a countdown should cause no further request";
    // A new countdown for one of the arenas must lead to exactly one more request, for that arena.
    timers.SetTimer(GameConfigData::ChampionArenaTime, 1);
    t.Run(3);
    EXPECT_THAT(requests.First<GAME_MSG_ID>(), ElementsAre(ARENATEAMBASEINFO, ARENASENIORBASEINFO, ARENASENIORBASEINFO));
}

TEST_F(CrystalArenaTest, ArenaThatOpensLateIsShownOpenOnTheNextVisit) {
    // The variable is global so that a later Run() can change what the handler returns: 0 means
    // closed without a countdown, 1 means open for 600 s. The pushed state ends after one second
    // and makes the client ask for the first time.
    Run(R"(open = 0
           function game.ARENATEAMBASEINFO()
               return { code = 0, baseinfo = { opentype = open, time = open * 600 } }
           end
           push('ARENATEAMBASEINFO', { code = 0, baseinfo = { opentype = 0, time = 1 } }))");
    Open(UIFormConst::ArenaChoosePanel);
    // The client has asked by now and was told that the arena is still closed, with no time left.
    // No countdown runs any more, so it needs another visit to notice the opening.
    t.Run(3);
    ASSERT_EQ(TextOf("UI_ArenaDoorItem", "mDesc", 1), Global::GetString(5478));
    Run("open = 1");
    Press("UI_ArenaPanel", "mCloseBtn");
    Open(UIFormConst::ArenaChoosePanel);
    t.Run(2);
    EXPECT_EQ(TextOf("UI_ArenaDoorItem", "mDesc", 1), Global::GetString(5479));
}
