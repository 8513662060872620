#include "battle/BattleController.h"
#include "features/formation/FormationWindow.h"
#include "features/guild/RefreshGuild.h"
#include "features/guild/war/Army.h"
#include "platform/base/Format.h"
#include "platform/ui/Toggle.h"
#include "support/CityTest.h"

using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::IsSupersetOf;
using testing::StartsWith;

namespace {
// Joins a guild whose other members have signed up for the war.
struct GuildWarTest : CityTest {
    GuildWarTest() {
        NetGameManager::sendmsg(GAME_MSG_ID::GUILDJOIN, {{"guildgid", std::int64_t{301}}});
        t.Run(0.5);
        Open(UIFormConst::GuildMainPanel);
        Press("UI_GuildMainPagePanel", "mNextPageBtn");
        Press("UI_GuildMapPanel", "mGuildWarBtn");
        t.Run(1);
    }

    void SignUp() {
        SendRequest(GAME_MSG_ID::GUILDWARSIGNUP,
                    {{"heroIdList", std::vector<std::int64_t>{9007, 9008, 0, 0, 0, 0}}, {"petTabId", 1}});
    }

    void SendRequest(GAME_MSG_ID request, JsonDoc body = {}) {
        NetGameManager::sendmsg(request, std::move(body));
        t.Run(0.5);
    }

    void Enter() {
        SignUp();
        Press(kWar, "m_JoinBtn");
        Tab(kWar, "m_Tog2");
        t.Run(1);
    }

    void Tab(const char* window, const char* field) {
        t.Click(t.Find<Toggle>(window, field));
        t.Run(0.5);
    }

    void WatchReplay() {  // skips to its end and returns to the list of battles
        t.Until([] { return BattleController::Active && BattleController::Active->OurArmyActorList.size() > 1; }, 30);
        BattleController::Active->SkipBattle();
        t.Until([&] { return IsVisible("UI_BattleResultPanel", "m_close"); }, 30);
        t.Run(1);
        SaveScreenshot("GuildWarReplayed");
        Press("UI_BattleResultPanel", "m_close");
        t.Until([] { return UIManager::isUIActive(UIFormConst::GuildBattleRecordDetailPanel); }, 30);
        t.Run(1);
    }

    static std::vector<std::string> Fighting() {
        std::vector<std::string> names;
        for (const auto& team : Army::Teams()) names.push_back(team->m_name + (team->m_hide == 1 ? " hidden" : ""));
        return names;
    }

    static constexpr const char* kWar = "UI_GuildBattlePanel";
    static constexpr const char* kRace = "UI_PointsRacePanel";
    static constexpr const char* kArmy = "UI_GuildBattleSetFormationPanel";
    static constexpr const char* kTeam = "UI_GuildBattleSetFormationItem";  // a row of the army's window
};
}  // namespace

TEST_F(GuildWarTest, MemberSignsUpTeamAndGuildEntersWar) {
    EXPECT_EQ(Sent(GAME_MSG_ID::GUILDWARINFO), R"({"type":0})");
    EXPECT_EQ(TextOf(kWar, "m_MyGuildNum"), "3/5");
    EXPECT_EQ(TextOf(kWar, "m_CurrentRank"), "--");
    EXPECT_TRUE(IsVisible(kWar, "m_MyTeamBtnPoint"));
    EXPECT_FALSE(IsVisible(kWar, "m_SetFormationBtn")) << "only officers should see this button";
    Tab(kWar, "m_Tog2");
    EXPECT_THAT(t.Texts(), Contains(Global::GetString(1202)));
    EXPECT_TRUE(IsVisible(kWar, "m_HallInfoObj")) << "should only show a notice until the guild has entered";

    Press(kWar, "m_MyTeamBtn");
    t.Run(1);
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

TEST_F(GuildWarTest, ArmyIsSavedWithItsOrderAndHiddenTeams) {
    SignUp();
    Press(kWar, "m_SetFormationBtn");
    t.Run(0.5);
    Look("GuildWarOrder");
    Tab(kArmy, "m_Tog2");
    t.Run(1);
    Look("GuildWarChoice");
    Press("UI_GuildBattleSetFormationItem", "mSelectBtn", 0);
    Press("UI_GuildBattleSetFormationItem", "mSelectBtn", 4);
    EXPECT_EQ(TextOf(kArmy, "m_Tips1"), Global::GetString(1209) + "3/6");
    Tab(kArmy, "m_Tog1");
    t.Run(1);
    const auto before = Fighting();
    ASSERT_EQ(before.size(), 3U);
    Press("UI_GuildBattleSetFormationItem", "mHideBtn", 1);
    Press("UI_GuildBattleSetFormationItem", "mChangeBtn", 0);
    t.Run(0.5);
    SaveScreenshot("GuildWarPlaces");
    Press("UI_GuildBattleSetForItem", "m_ChangeBtn", 2);
    Run("function game.GUILDWARARMY(msg) return { code = 0, type = msg.type } end");  // a response without the new state
    Press(kArmy, "mSaveFormationBtn");
    t.Run(1);
    EXPECT_FALSE(UIManager::isUIActive(UIFormConst::GuildBattleSettingFormationPanel));
    EXPECT_THAT(Fighting(), ElementsAre(before[2], before[1] + " hidden", before[0]));
    Press(kWar, "m_SetFormationBtn");
    t.Run(0.5);
    EXPECT_EQ(TextOf("UI_GuildBattleSetFormationItem", "mName"), before[2]);
}

TEST_F(GuildWarTest, ArmySizeAndHiddenTeamsAreLimited) {
    SignUp();
    GameConfigData::gwteammin = 2;
    GameConfigData::gwteammax = 4;
    GameConfigData::gwhidemax = 1;
    Press(kWar, "m_SetFormationBtn");
    t.Run(0.5);
    auto press = [&](const char* button, int team) { Press("UI_GuildBattleSetFormationItem", button, team); };
    auto says = [&](int text, int number = 0) { return t.HasText(Format(Global::GetString(text), number)); };
    press("mHideBtn", 0);
    press("mHideBtn", 1);
    EXPECT_TRUE(says(1204, 1));
    press("mHideBtn", 0);
    EXPECT_TRUE(says(1206)) << "the team should be visible again";
    Tab(kArmy, "m_Tog2");
    press("mSelectBtn", 3);
    press("mSelectBtn", 4);
    EXPECT_TRUE(says(1207, 4));
    for (int team : {1, 2, 3}) press("mSelectBtn", team);
    t.Run(3);
    Tab(kArmy, "m_Tog1");
    EXPECT_TRUE(says(1208, 2));
    EXPECT_TRUE(t.Find<Toggle>(kArmy, "m_Tog2")->On());
    press("mSelectBtn", 1);
    Player().mThehallbaseinfo.m_join = 1;
    Tab(kArmy, "m_Tog1");
    EXPECT_TRUE(says(336)) << "teams should not leave after the guild has entered the war";
    Player().mThehallbaseinfo.m_type = 3;
    press("mSelectBtn", 2);
    EXPECT_TRUE(says(339));
    EXPECT_THAT(Fighting(), ElementsAre("Orla", "Finn", "Tess")) << "refused changes should not be saved";
}

TEST_F(GuildWarTest, TeamRemovedFromTheArmyIsNoLongerHidden) {
    SignUp();
    GameConfigData::gwteammin = 2;
    GameConfigData::gwhidemax = 1;
    Open(UIFormConst::GuildBattleSettingFormationPanel);
    auto change = [&] {
        for (int row = 0; t.Find<Text>(kTeam, "mName", row); ++row)
            if (t.Find<Text>(kTeam, "mName", row)->text == "Orla") return Press(kTeam, "mSelectBtn", row);
    };
    Press(kTeam, "mHideBtn", 0);  // Orla
    Tab(kArmy, "m_Tog2");
    change();
    Tab(kArmy, "m_Tog1");
    Press(kTeam, "mHideBtn", 0);  // the first member now
    Tab(kArmy, "m_Tog2");
    change();
    Press(kArmy, "mSaveFormationBtn");
    t.Run(0.5);
    EXPECT_THAT(Fighting(), ElementsAre("Finn hidden", "Tess", "Orla"));
}

TEST_F(GuildWarTest, FoundersTeamJoinsTheArmyAndStaysHidden) {
    Run("game.GUILDOUT() game.GUILDCREATE { name = 'Owls', head = 2, notice = '' } push('GUILDINFO', game.GUILDINFO())");
    SignUp();
    EXPECT_THAT(Fighting(), ElementsAre("Iris"));
    Open(UIFormConst::GuildBattleSettingFormationPanel);
    Press(kTeam, "mHideBtn", 0);
    Press(kArmy, "mSaveFormationBtn");
    t.Run(0.5);
    SignUp();
    EXPECT_THAT(Fighting(), ElementsAre("Iris hidden"));
}

TEST_F(GuildWarTest, NewGuildAsksForTheFoundersTeam) {
    SignUp();
    EXPECT_FALSE(Player().mGuildWarRed);
    Run("game.GUILDOUT() game.GUILDCREATE { name = 'Owls', head = 2, notice = '' } push('GUILDINFO', game.GUILDINFO())");
    EXPECT_TRUE(Player().mGuildWarRed);
    SendRequest(GAME_MSG_ID::GUILDWARINFO, {{"type", 0}});
    EXPECT_EQ(Player().mThehallbaseinfo.m_point, 1) << "the team should not count as signed up for the new guild";
}

TEST_F(GuildWarTest, GuildCannotEnterTheWarAfterTheRace) {
    Run("next_phase()");
    const std::string tooLate = Global::GetString(1247);
    EXPECT_EQ(TextOf(kWar, "m_CountdownDes"), tooLate);
    Press(kWar, "m_JoinBtn");
    EXPECT_THAT(t.Texts(), Contains(tooLate).Times(2)) << "a notice should say so, too";
    EXPECT_EQ(Player().mThehallbaseinfo.m_join, 0);
}

TEST_F(GuildWarTest, RaceContinuesUntilTheGuildHasEntered) {
    Run("local real = now function now() return real() + 601 end");
    t.Run(2);
    EXPECT_EQ(Player().mThehallbaseinfo.m_type, 1);
    EXPECT_GT(Player().m_TimerManager.GetTime(GameConfigData::GuildWarThehallTime), 500);
    Press(kWar, "m_JoinBtn");
    EXPECT_EQ(Player().mThehallbaseinfo.m_join, 1);
}

TEST_F(GuildWarTest, TeamsCannotLeaveTheArmyDuringTheWar) {
    Enter();
    GameConfigData::gwteammin = 2;
    Open(UIFormConst::GuildBattleSettingFormationPanel);
    Tab(kArmy, "m_Tog2");
    Press("UI_GuildBattleSetFormationItem", "mSelectBtn", 0);
    Press(kArmy, "mSaveFormationBtn");
    t.Run(0.5);
    EXPECT_EQ(Fighting().size(), 3u);
    EXPECT_TRUE(t.HasText(Global::GetString(336)));
}

TEST_F(GuildWarTest, BothTabsUpdateWhenThePhaseChanges) {
    Enter();
    ASSERT_TRUE(IsVisible(kWar, "m_PointsRaceObj"));
    const std::string state =
        "push('GUILDWARINFO', { code = 0, type = {0}, baseInfo = { type = {1}, timesec = 60, ranknum = 1, integral = 0, join = 1, "
        "heroIdList = {}, petTabId = 0, point = 0 } })";
    Run(Format(state, 0, 2));
    EXPECT_FALSE(IsVisible(kWar, "m_PointsRaceObj"));
    EXPECT_TRUE(IsVisible(kWar, "m_FinalDetailsObj"));
    Tab(kWar, "m_Tog1");
    Run(Format(state, 1, 0));
    EXPECT_EQ(TextOf(kWar, "m_CountdownDes"), Global::GetString(1160));
}

TEST_F(GuildWarTest, WarAdvancesThroughItsPhasesOverTime) {
    Enter();
    Run("local real, ahead = now, 0 function now() return real() + ahead end function later(seconds) ahead = ahead + seconds end");
    for (auto [phase, after] : {std::pair(2, "600"), {3, "600"}, {0, "600"}, {1, "2 * 86400"}}) {
        Run("later(" + std::string(after) + ")");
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
    t.Run(1);
    SaveScreenshot("GuildWarSearch");
    t.Run(2);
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
    t.Press(t.Find<Button>(kRace, "m_TiliBtn"));
    t.Run(0.3);
    EXPECT_TRUE(IsVisible(kRace, "m_TiliTime"));
    SaveScreenshot("GuildWarStamina");
    t.Release();
    t.Run(0.1);
    EXPECT_FALSE(IsVisible(kRace, "m_TiObj"));
    t.Run(60);
    EXPECT_EQ(TextOf(kRace, "m_Tili"), "36/40");

    Tab(kWar, "m_Tog1");
    Press(kWar, "m_GuildBattleRecordBtn");
    Look("GuildWarRecords");
    Press("UI_GuildBattleRecordItem", "m_VideoBtn");
    t.Run(0.5);
    Look("GuildWarBattles");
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
    Run("next_phase() next_phase()");
    Look("GuildWarRounds");
    for (int round = 0; round < 4; ++round) {
        const std::string which = std::to_string(round);
        Press("UI_GuildBattleFinalPanel", ("m_ItemBtn" + which).c_str());
        SaveScreenshot("GuildWarRound" + which);
        if (round < 3) Press("UI_GuildBattleFinalItem", "m_CloseBtn");
    }
    EXPECT_FALSE(t.Find<Button>("UI_GuildBattleRecordSixteenItem", "m_VideoBtn", 0)->interactable)
        << "there should be no replay without a battle";
    Press("UI_GuildBattleRecordSixteenItem", "m_VideoBtn", 1);
    t.Run(0.5);
    EXPECT_THAT(Sent(GAME_MSG_ID::GUILDWARRECORDOUT), HasSubstr(R"({"type":0,"guildid":)"));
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
    Run("local ranks = game.GUILDWARRANK function game.GUILDWARRANK() return copy(ranks(), { guildList = {} }) end");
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
    EXPECT_THAT(t.Texts(), Contains("3-4"));
    Look("GuildWarFinalAwards");
}

TEST_F(GuildWarTest, RewardWindowShowsTheTimeLeftInThePointsRace) {
    Open(UIFormConst::GuildBattleAwardPanel);
    EXPECT_THAT(TextOf("UI_GuildBattleAwardPanel", "m_Countdown"), StartsWith("00:09:"));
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
    Run("game.GUILDWARMATCH() game.GUILDWARFIGHT()");
    Open(UIFormConst::GuildBattleRecordPanel);
    Press("UI_GuildBattleRecordItem", "m_VideoBtn");
    t.Run(0.5);
    Press("UI_GuildBattleRecordDetailItem", "m_VideoBtn", 0);
    Run("function game.GUILDWARRECORDONE() end function game.GUILDWARRECORDLIST() end");
    WatchReplay();
    EXPECT_EQ(TextOf("UI_GuildBattleRecordDetailItem", "m_AtkName"), "Orla");
    SaveScreenshot("GuildWarBack");
}

// ---- A bad server
TEST_F(GuildWarTest, EnemySearchEndsAfterARefusedOrLostResponse) {
    Enter();
    const std::string before = "local match = game.GUILDWARMATCH function game.GUILDWARMATCH(msg) game.GUILDWARMATCH = match ";
    for (const auto& [trouble, seconds] :
         {std::pair("return refuse(327)", 1.0), {"", 20.0}, {"cut()", 5.0}, {"wait(5) return refuse(327)", 6.0}}) {
        SCOPED_TRACE(trouble);
        Run(before + trouble + " end");
        Press(kRace, "m_MatchBtn");
        t.Run(seconds);
        EXPECT_EQ(Player().mBattlehallBaseInfo.m_pointRace.m_enemyInfo.guildid, 0);
        Run("push('GUILDWARINFO', { code = 0, type = 1, fightInfo = { type = 1, pointRace = { tili = 7, tilitime = 0, matchtime = 0, fighttime = 0 } } })");
        EXPECT_EQ(TextOf(kRace, "m_Tili"), "7/40") << "new data should be shown again";
        t.Click(t.Find<Button>(kRace, "m_AtkTeamPreviewBtn"));  // no overlay blocks it
        t.Run(0.5);
        Press("UI_GuildBattleFormationPanel", "m_CloseBtn");
    }
    Press(kRace, "m_MatchBtn");
    t.Run(3);
    EXPECT_GT(Player().mBattlehallBaseInfo.m_pointRace.m_enemyInfo.guildid, 0);
}

TEST_F(GuildWarTest, WindowsReloadDataLostWithTheConnection) {
    const std::string lost =
        "for _, name in ipairs { 'GUILDWARINFO', 'GUILDWARRANK', 'GUILDWARRECORDONE' } do local answer = game[name] "
        "game[name] = function() game[name] = answer cut() end end";
    Enter();
    Run("game.GUILDWARMATCH() game.GUILDWARFIGHT()");
    Close(UIFormConst::GuildBattlePanel);
    Player().mTeamList.clear();
    Run(lost);
    Press("UI_GuildMapPanel", "mGuildWarBtn");
    t.Run(5);
    EXPECT_EQ(TextOf(kWar, "m_MyGuildNum"), "3/6");
    Press(kWar, "m_GuildRankBtn");
    t.Run(5);
    EXPECT_EQ(TextOf("UI_GuildBattleRankItem", "m_GuildName"), "Dawn Watch");
    Press("UI_GuildBattleRankPanel", "mCloseBtn");
    Press(kWar, "m_GuildBattleRecordBtn");
    t.Run(0.5);
    Press("UI_GuildBattleRecordItem", "m_VideoBtn");
    t.Run(5);
    EXPECT_EQ(TextOf("UI_GuildBattleRecordDetailItem", "m_AtkName"), "Orla");
}

TEST_F(GuildWarTest, OpenWindowsReloadTheirDataAfterAReconnect) {
    Enter();
    Run("game.GUILDWARMATCH() game.GUILDWARFIGHT()");
    Open(UIFormConst::GuildBattleRecordPanel);
    Press("UI_GuildBattleRecordItem", "m_VideoBtn");
    t.Run(0.5);
    Player().mTeamList.clear();
    Player().mBattlehallBaseInfo = {};
    Player().mRecordList.clear();
    Player().mGuildWarRecordone = {};
    Run("function game.GUILDWARVIDEOPOINT() cut() end");
    Press("UI_GuildBattleRecordDetailItem", "m_VideoBtn", 0);
    t.Run(5);
    EXPECT_EQ(Player().mTeamList.size(), 6U);
    EXPECT_GT(Player().mBattlehallBaseInfo.m_pointRace.m_enemyInfo.guildid, 0);
    EXPECT_EQ(Player().mRecordList.size(), 1U);
    EXPECT_EQ(Player().mGuildWarRecordone.m_BattleList.size(), 3U);
}

TEST_F(GuildWarTest, RefusedRequestsChangeNothing) {
    SignUp();
    const auto before = Fighting();
    Run("function game.GUILDWARARMY() return refuse(339) end function game.GUILDWARSIGNUP() return refuse(5498) end function game.GUILDWARJOIN() return refuse(327) end");
    Press(kWar, "m_SetFormationBtn");
    t.Run(0.5);
    Press("UI_GuildBattleSetFormationItem", "mHideBtn", 0);
    Press(kArmy, "mSaveFormationBtn");
    t.Run(0.5);
    EXPECT_EQ(Fighting(), before);
    Press(kWar, "m_JoinBtn");
    t.Run(0.5);
    EXPECT_EQ(TextOf(kWar, "m_CurrentRank"), "--");
    Press(kWar, "m_MyTeamBtn");
    t.Run(1);
    Press("UI_BattleFormationWin", "m_BattleBtn");
    t.Run(0.5);
    EXPECT_TRUE(UIManager::isUIActive(UIFormConst::Formation)) << "the window should stay open after a refusal";
}

TEST_F(GuildWarTest, TeamsAndBattlesWithMissingHeroesAreShown) {
    Run(R"(push("GUILDWARINFO", { code = 0, type = 0, teamList = { { gid = 1, name = "Ada", level = 9, headId = 0, power = 7, heroTabId = { 1001, 1002 },
           heroLevel = { 30 }, petTabId = 0, index = 1, jointime = 0, hide = 0 } } }))");
    EXPECT_EQ(TextOf(kWar, "m_MyGuildNum"), "1/1");
    EXPECT_FALSE(IsVisible("UI_GuildBattleMemberItem", "mHedIcon")) << "a missing head icon should be hidden";
    SaveScreenshot("GuildWarMissing");
    Open(UIFormConst::GuildBattleRecordDetailPanel, RefreshBattleRecordDetail::GuildBattleRecord, std::int64_t{5},
         std::int64_t{6});
    Run(R"(local side = { win = 1, guildid = 5, icon = 99, name = "<size=99>Owls", sname = "Dawn" }
           push("GUILDWARRECORDONE", { code = 0, atkinfo = side, definfo = side, battleList = { { win = 1, atkHeadId = 1001, atkName = "Bo", atkLevel = 3,
           atkHeroId = { 1001, 1002, 1003 }, atkHeroLv = { 5 }, atkDeath = {}, atkPetId = 0, defHeadId = 0, defName = "", defLevel = 0, defHeroId = {},
           defHeroLv = { 1 }, defDeath = { 1 }, defPetId = 0 } } }))");
    EXPECT_EQ(TextOf("UI_GuildBattleRecordDetailItem", "m_AtkName"), "Bo");
    EXPECT_EQ(TextOf("UI_GuildBattleRecordDetailPanel", "m_AtkGuildName"), "Owls");
}

TEST_F(GuildWarTest, NewGuildStartsWithoutTheOldGuildsWarData) {
    Enter();
    ASSERT_EQ(Player().mThehallbaseinfo.m_join, 1);
    Run("game.GUILDOUT() game.GUILDCREATE { name = 'Owls', head = 2, notice = '' } push('GUILDINFO', game.GUILDINFO())");
    EXPECT_THAT(Player().mTeamList, IsEmpty());
    EXPECT_EQ(Player().mThehallbaseinfo.m_join, 0);
    Open(UIFormConst::GuildMap);
    Press("UI_GuildMapPanel", "mGuildWarBtn");
    t.Run(1);
    EXPECT_EQ(TextOf(kWar, "m_MyGuildNum"), "0/0");
    EXPECT_EQ(TextOf(kWar, "m_Power"), "0");
    SaveScreenshot("GuildWarAlone");
    for (std::int64_t gid : {2001, 2002}) SendRequest(GAME_MSG_ID::GUILDAGREE, {{"gid", gid}});
    SendRequest(GAME_MSG_ID::GUILDWARINFO, {{"type", 0}});
    std::vector<int> places;
    for (const auto& team : Player().mTeamList) places.push_back(team->m_index);
    EXPECT_THAT(places, ElementsAre(1, 2)) << "the list should not contain the founder, who has no team";
}
