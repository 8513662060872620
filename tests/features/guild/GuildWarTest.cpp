/*
 * Follows a guild through the war: signing up a team, entering, the points race, the finals, the
 * rankings and rewards, and the replays of battles. The fixture has already opened the war window,
 * and Enter brings a test to the point where the guild takes part. The server is moved on with
 * next_phase, by shifting its clock, or by pushing a state of its own. Several tests check that
 * windows keep the right contents when the phase changes, a replay ends or the player founds a new
 * guild.
 */
#include "features/guild/GuildWarTest.h"

#include "features/formation/FormationWindow.h"
#include "platform/base/Format.h"

using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::IsSupersetOf;
using testing::StartsWith;

TEST_F(GuildWarTest, MemberSignsUpTeamAndGuildEntersWar) {
    EXPECT_EQ(Sent(GAME_MSG_ID::GUILDWARINFO), R"({"type":0})");
    // The second number counts the teams signed up. It rises from 5 to 6 once this player's team
    // has been accepted.
    EXPECT_EQ(TextOf(kWar, "m_MyGuildNum"), "3/5");
    EXPECT_EQ(TextOf(kWar, "m_CurrentRank"), "--");
    EXPECT_TRUE(IsVisible(kWar, "m_MyTeamBtnPoint"));
    EXPECT_FALSE(IsVisible(kWar, "m_SetFormationBtn")) << "only officers should see this button";
    Tab(kWar, "m_Tog2");
    EXPECT_THAT(t.Texts(), Contains(Global::GetString(1202)));
    EXPECT_TRUE(IsVisible(kWar, "m_HallInfoObj")) << "should only show a notice until the guild has entered";

    Press(kWar, "m_MyTeamBtn");
    t.Run(1);
    // A reference to the window's own list, so the assignments below change what its button
    // submits. It must not be used after the team is accepted, because the window closes then.
    auto& team = t.Find<UI_FormationPanel>("UI_FormationPanel")->CurFormationList;
    EXPECT_EQ(team, Player().mFormationHeroGuids) << "should begin with the campaign's team";
    team = {0, 0, 0, 0, 0, 0};
    Press("UI_BattleFormationWin", "m_BattleBtn");
    t.Run(0.5);
    EXPECT_TRUE(HasText(Global::GetString(98))) << "an empty team should not be accepted";
    team = {9007, 9008, 0, 0, 0, 0};
    Press("UI_BattleFormationWin", "m_BattleBtn");
    t.Run(1);
    EXPECT_THAT(Sent(GAME_MSG_ID::GUILDWARSIGNUP), HasSubstr("[9007,9008,0,0,0,0]"));
    EXPECT_FALSE(UIManager::isUIActive(UIFormConst::Formation));
    EXPECT_THAT(t.Texts(), Contains("Iris"));
    EXPECT_FALSE(IsVisible(kWar, "m_MyTeamBtnPoint"));
    EXPECT_EQ(TextOf(kWar, "m_MyGuildNum"), "3/6");
    Press(kWar, "m_JoinBtn");
    t.Run(1);
    EXPECT_NE(TextOf(kWar, "m_CurrentRank"), "--");
    EXPECT_FALSE(t.Find<Button>(kWar, "m_JoinBtn")->interactable);
    t.Run(2);
    Look("GuildWarHall");
}

TEST_F(GuildWarTest, GuildCannotEnterTheWarAfterTheRace) {
    // Ends the race before the guild has entered.
    Run("next_phase()");
    const std::string tooLate = Global::GetString(1247);
    EXPECT_EQ(TextOf(kWar, "m_CountdownDes"), tooLate);
    Press(kWar, "m_JoinBtn");
    // One match is the countdown's label, the other the notice.
    EXPECT_THAT(t.Texts(), Contains(tooLate).Times(2)) << "a notice should say so, too";
    EXPECT_EQ(Player().mThehallbaseinfo.m_join, 0);
}

TEST_F(GuildWarTest, RaceContinuesUntilTheGuildHasEntered) {
    // A phase lasts 600 seconds, so 601 take the server just past the end of the race. As the
    // guild has not entered, the phase must stay 1 with a new countdown, which is why more than
    // 500 seconds are left.
    Run(R"(
        local real = now
        function now() return real() + 601 end
    )");
    t.Run(2);
    EXPECT_EQ(Player().mThehallbaseinfo.m_type, 1);
    EXPECT_GT(Player().m_TimerManager.GetTime(GameConfigData::GuildWarThehallTime), 500);
    Press(kWar, "m_JoinBtn");
    EXPECT_EQ(Player().mThehallbaseinfo.m_join, 1);
}

TEST_F(GuildWarTest, BothTabsUpdateWhenThePhaseChanges) {
    Enter();
    ASSERT_TRUE(IsVisible(kWar, "m_PointsRaceObj"));
    // The first placeholder is the type of the message, the second the phase. The state is pushed
    // without a request, so the open tab has to react by itself.
    const std::string state = R"(
        local hall = {
            type = {1}, timesec = 60, ranknum = 1, integral = 0, join = 1,
            heroIdList = {}, petTabId = 0, point = 0,
        }
        push('GUILDWARINFO', { code = 0, type = {0}, baseInfo = hall })
    )";
    Run(Format(state, 0, 2));
    EXPECT_FALSE(IsVisible(kWar, "m_PointsRaceObj"));
    EXPECT_TRUE(IsVisible(kWar, "m_FinalDetailsObj"));
    Tab(kWar, "m_Tog1");
    // Now the hall's tab is open and a message of type 1 brings phase 0. The countdown there must
    // change, too.
    Run(Format(state, 1, 0));
    EXPECT_EQ(TextOf(kWar, "m_CountdownDes"), Global::GetString(1160));
}

TEST_F(GuildWarTest, WarAdvancesThroughItsPhasesOverTime) {
    Enter();
    // The steps add up in ahead, so each call to later continues from the time reached before. The
    // clock must not go back between phases.
    Run(R"(
        local real = now
        local ahead = 0
        function now() return real() + ahead end
        function later(seconds) ahead = ahead + seconds end
    )");
    // The war starts in phase 1 and goes through 2, 3 and 0 back to 1. The last step takes two
    // days instead of ten minutes.
    for (auto [phase, after] : {std::pair(2, "600"), {3, "600"}, {0, "600"}, {1, "2 * 86400"}}) {
        Run("later(" + std::string(after) + ")");
        // Asks for the state after each step, so that the client's data is current when the phase
        // is compared.
        SendRequest(GAME_MSG_ID::GUILDWARINFO, {{"type", 0}});
        t.Run(1);
        EXPECT_EQ(Player().mThehallbaseinfo.m_type, phase);
    }
    EXPECT_EQ(Player().mThehallbaseinfo.m_join, 0) << "the guild should not have entered the next war yet";
    EXPECT_TRUE(IsVisible(kWar, "m_HallInfoObj"));
    std::vector<std::string> letters;
    for (const auto& letter : Player().m_MailList) letters.push_back(letter->mailTitle);
    EXPECT_THAT(letters, Contains("The guild war").Times(2)) << "the race and the finals should each bring a letter with rewards";
}

TEST_F(GuildWarTest, FightAgainstAFoundEnemyCanBeReplayed) {
    Enter();
    Look("GuildWarRace");
    Press(kRace, "m_MatchBtn");
    // One second shows the search while it is still running; the two below let it finish.
    t.Run(1);
    SaveScreenshot("GuildWarSearch");
    t.Run(2);
    // Taken from the player's data, so that the test does not depend on which guild is found.
    const std::string enemy = Player().mBattlehallBaseInfo.m_pointRace.m_enemyInfo.guildname;
    EXPECT_EQ(TextOf(kRace, "m_DefName"), enemy);
    EXPECT_FALSE(t.Find<Button>(kRace, "m_MatchBtn")->interactable) << "another search should not be possible at once";
    Look("GuildWarEnemy");
    Press(kRace, "m_DefTeamPreviewBtn");
    Look("GuildWarArmy");
    Press("UI_GuildBattleFormationPanel", "m_CloseBtn");

    Press(kRace, "m_BattleBtn");
    t.Run(4);
    ASSERT_TRUE(UIManager::isUIActive(UIFormConst::BattleResultPanel));
    EXPECT_EQ(TextOf("UI_GuildBattleGuildHead", "m_DefGuildName"), enemy);
    Look("GuildWarResult");
    Press("UI_BattleResultPanel", "m_CloseGuildBattleBtn");
    t.Run(1);
    EXPECT_EQ(TextOf(kRace, "m_Tili"), "35/40");
    EXPECT_FALSE(t.Find<Button>(kRace, "m_BattleBtn")->interactable);
    Player().m_TimerManager.SetTimer(GameConfigData::GuildWarTiliTime, 0);  // the countdown has ended without a new one
    // Holds the button down. The remaining time is visible only until the release below.
    t.Press(t.Find<Button>(kRace, "m_TiliBtn"));
    t.Run(0.3);
    EXPECT_TRUE(IsVisible(kRace, "m_TiliTime"));
    SaveScreenshot("GuildWarStamina");
    t.Release();
    t.Run(0.1);
    EXPECT_FALSE(IsVisible(kRace, "m_TiObj"));
    // A minute restores one point, from 35 to 36, although the client's countdown was set to 0
    // above.
    t.Run(60);
    EXPECT_EQ(TextOf(kRace, "m_Tili"), "36/40");

    Tab(kWar, "m_Tog1");
    Press(kWar, "m_GuildBattleRecordBtn");
    Look("GuildWarRecords");
    Press("UI_GuildBattleRecordItem", "m_VideoBtn");
    t.Run(0.5);
    Look("GuildWarBattles");
    // The second battle in the list, so its battleId is 2.
    Press("UI_GuildBattleRecordDetailItem", "m_VideoBtn", 1);
    EXPECT_EQ(Sent(GAME_MSG_ID::GUILDWARVIDEOPOINT), R"({"battleId":2})");
    EXPECT_TRUE(t.Until([] { return BattleController::Active.operator bool(); }, 30));
    EXPECT_EQ(BattleController::FightType, FightType::GuildBattleSixteenRecord);
}

TEST_F(GuildWarTest, BattlesOfTheFinalsCanBeReplayed) {
    Enter();
    Run("next_phase()");
    Look("GuildWarPairs");
    EXPECT_THAT(t.Texts(), Contains(Global::GetString(1200))) << "a guild whose opponent has withdrawn should have no opponent";
    // Two more steps after the one above take the war past its finals, so every round has a
    // result.
    Run("next_phase(); next_phase()");
    Look("GuildWarRounds");
    for (int round = 0; round < 4; ++round) {
        const std::string which = std::to_string(round);
        Press("UI_GuildBattleFinalPanel", ("m_ItemBtn" + which).c_str());
        SaveScreenshot("GuildWarRound" + which);
        // The last round's window stays open because its battles are pressed below.
        if (round < 3) Press("UI_GuildBattleFinalItem", "m_CloseBtn");
    }
    EXPECT_FALSE(t.Find<Button>("UI_GuildBattleRecordSixteenItem", "m_VideoBtn", 0)->interactable)
        << "there should be no replay without a battle";
    Press("UI_GuildBattleRecordSixteenItem", "m_VideoBtn", 1);
    t.Run(0.5);
    EXPECT_THAT(Sent(GAME_MSG_ID::GUILDWARRECORDOUT), HasSubstr(R"({"type":0,"guildid":)"));
    // Remembered to check that the replay returns to the same list of battles.
    const std::string player = TextOf("UI_GuildBattleRecordDetailItem", "m_AtkName");
    Press("UI_GuildBattleRecordDetailItem", "m_VideoBtn", 1);
    EXPECT_THAT(Sent(GAME_MSG_ID::GUILDWARVIDEOOUT), HasSubstr(R"("index":1})"));
    WatchReplay();
    EXPECT_EQ(TextOf("UI_GuildBattleRecordDetailItem", "m_AtkName"), player);
    Press("UI_GuildBattleRecordDetailPanel", "m_CloseBtn");
    EXPECT_TRUE(IsVisible("UI_GuildBattleFinalPanel", "m_ItemBtn0")) << "should return to the last window";
}

TEST_F(GuildWarTest, EmptyRankingStillShowsTheOwnGuild) {
    Enter();
    Tab(kWar, "m_Tog1");
    // Keeps the rest of the real answer and empties only the list, so the row checked below can
    // come from nothing but the own guild's data.
    Run(R"(
        local handler = game.GUILDWARRANK
        function game.GUILDWARRANK() return copy(handler(), { guildList = {} }) end
    )");
    Press(kWar, "m_GuildRankBtn");
    t.Run(0.5);
    EXPECT_EQ(TextOf("UI_GuildBattleRankItem", "m_GuildName"), "Dawn Watch");
}

TEST_F(GuildWarTest, RankingAndRewardsAreShown) {
    Enter();
    Tab(kWar, "m_Tog1");
    Press(kWar, "m_GuildRankBtn");
    t.Run(0.5);
    EXPECT_THAT(t.Texts(), IsSupersetOf({"Iron Gate", "Dawn Watch"}));
    Look("GuildWarRanks");
    Press("UI_GuildBattleRankPanel", "mCloseBtn");
    Press(kWar, "m_GuildBattleAwardBtn");
    Look("GuildWarAwards");
    Tab("UI_GuildBattleAwardPanel", "m_Tog2");
    t.Run(0.5);
    // In the finals places can share a reward, which is shown as a range.
    EXPECT_THAT(t.Texts(), Contains("3-4"));
    Look("GuildWarFinalAwards");
}

TEST_F(GuildWarTest, RewardWindowShowsTheTimeLeftInThePointsRace) {
    Open(UIFormConst::GuildBattleAwardPanel);
    // The race lasts ten minutes and some seconds have passed, so the countdown reads nine minutes
    // and something.
    EXPECT_THAT(TextOf("UI_GuildBattleAwardPanel", "m_Countdown"), StartsWith("00:09:"));
    // The steps add up: the second entry goes two phases further, three in all. The window stays
    // open throughout and has to replace its text.
    for (const auto& [phases, text] : {std::pair("next_phase()", 1247), {"next_phase() next_phase()", 1246}}) {
        Run(phases);
        t.Run(2);
        EXPECT_EQ(TextOf("UI_GuildBattleAwardPanel", "m_Countdown"), Global::GetString(text))
            << "should be shown even while the countdown of the next phase is running";
        Look("GuildWarAwards" + std::to_string(text));
    }
}

TEST_F(GuildWarTest, ReplayReturnsToItsListOfBattles) {
    Enter();
    // Calls the server's handlers directly, which records a battle without showing it.
    Run("game.GUILDWARMATCH(); game.GUILDWARFIGHT()");
    Open(UIFormConst::GuildBattleRecordPanel);
    Press("UI_GuildBattleRecordItem", "m_VideoBtn");
    t.Run(0.5);
    Press("UI_GuildBattleRecordDetailItem", "m_VideoBtn", 0);
    // From here on the server no longer answers requests for the records, so the list shown after
    // the replay must come from data the client already has. Doing this earlier would leave the
    // list empty from the start.
    Run(R"(
        function game.GUILDWARRECORDONE() end
        function game.GUILDWARRECORDLIST() end
    )");
    WatchReplay();
    EXPECT_EQ(TextOf("UI_GuildBattleRecordDetailItem", "m_AtkName"), "Orla");
    SaveScreenshot("GuildWarBack");
}

TEST_F(GuildWarTest, NewGuildStartsWithoutTheOldGuildsWarData) {
    Enter();
    ASSERT_EQ(Player().mThehallbaseinfo.m_join, 1);
    // The guild is changed on the server alone. The pushed message is the first the client hears
    // of it, and the old teams and entry must vanish with it.
    Run(R"(
        game.GUILDOUT()
        game.GUILDCREATE { name = 'Owls', head = 2, notice = '' }
        push('GUILDINFO', game.GUILDINFO())
    )");
    EXPECT_THAT(Player().mTeamList, IsEmpty());
    EXPECT_EQ(Player().mThehallbaseinfo.m_join, 0);
    Open(UIFormConst::GuildMap);
    Press("UI_GuildMapPanel", "mGuildWarBtn");
    t.Run(1);
    EXPECT_EQ(TextOf(kWar, "m_MyGuildNum"), "0/0");
    EXPECT_EQ(TextOf(kWar, "m_Power"), "0");
    SaveScreenshot("GuildWarAlone");
    // Accepts two applicants who have teams, unlike the founder. They must take places 1 and 2
    // without a gap.
    for (std::int64_t gid : {2001, 2002}) SendRequest(GAME_MSG_ID::GUILDAGREE, {{"gid", gid}});
    // The team list comes with the answer of type 0, so it has to be requested again after the new
    // members have joined.
    SendRequest(GAME_MSG_ID::GUILDWARINFO, {{"type", 0}});
    std::vector<int> places;
    for (const auto& team : Player().mTeamList) places.push_back(team->m_index);
    EXPECT_THAT(places, ElementsAre(1, 2)) << "the list should not contain the founder, who has no team";
}
