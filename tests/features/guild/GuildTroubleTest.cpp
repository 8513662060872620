#include "battle/BattleController.h"
#include "features/formation/FormationWindow.h"
#include "platform/base/Format.h"
#include "platform/ui/InputField.h"
#include "support/CityTest.h"

using testing::AllOf;
using testing::Contains;
using testing::HasSubstr;
using testing::Not;

namespace {
// Joins a guild, whose servers then respond late or not at all, or close the connection.
struct GuildTroubleTest : CityTest {
    GuildTroubleTest() {
        NetGameManager::sendmsg(GAME_MSG_ID::GUILDJOIN, {{"guildgid", std::int64_t{301}}});
        t.Run(0.5);
    }

    void OpenGuild() {
        t.Click(Main("m_GuildBtn"));
        t.Run(1);
    }

    void Leave() {
        Press("UI_GuildMainPagePanel", "mDismissBtn");
        Press("MsgBox", "m_OkBtn");
        t.Run(1);
    }

    void GoToTheBoss() {
        OpenGuild();
        Press("UI_GuildMainPagePanel", "mNextPageBtn");
        Press("UI_GuildMapPanel", "mBossBtn");
        Press("UI_GuildBossCardItem", "mUnlockBtn", 2);
    }

    void Fight() {
        Press("UI_GuildBossInfoPanel", "mBattleBtn");
        t.Run(1);
        t.Find<UI_FormationPanel>("UI_FormationPanel")->CurFormationList = {9007, 9008, 0, 0, 0, 0};
        Press("UI_BattleFormationWin", "m_BattleBtn");
    }
    std::vector<std::string> On(const char* window) { return t.Texts(Ref<Node>(t.Find(window)->node())); }
};
}  // namespace

TEST_F(GuildTroubleTest, DataOfAFormerGuildIsNotShown) {
    EXPECT_TRUE(Main<Image>("mGuildRedpoint")->Enabled());
    OpenGuild();
    Leave();
    EXPECT_FALSE(Main<Image>("mGuildRedpoint")->Enabled());
    Run("local answer = game.GUILDINFO function game.GUILDINFO(msg) wait(3) return answer(msg) end");
    NetGameManager::sendmsg(GAME_MSG_ID::GUILDCREATE, {{"name", "Owls"}, {"head", 2}, {"notice", ""}});
    t.Run(1);
    EXPECT_THAT(On("UI_GuildMainPagePanel"), AllOf(Not(Contains("Dawn Watch")), Not(Contains(HasSubstr("6/40")))))
        << "the old guild should not be shown while the new one is loading";
    SaveScreenshot("GuildUnknown");
    t.Run(3);
    EXPECT_THAT(On("UI_GuildMainPagePanel"), Contains("Owls"));
}

TEST_F(GuildTroubleTest, WindowsReloadDataLostWithTheConnection) {
    OpenGuild();

    struct {
        UIFormConst window;
        Args arguments;
        const char *request, *shows, *text;
    } const cases[]{{UIFormConst::GuildMemberManager, {}, "GUILDPLAYERLIST", "UI_GuildManagerMemeberPanel", "Orla"},
                    {UIFormConst::GuildMemberList, {}, "GUILDAPPLYLIST", "UI_GuildQuestAddListPanel", "Juno"},
                    {UIFormConst::GuildBoss, {}, "GUILDPLAYERINFO", "UI_GuildBossMainPanel", "1/2"},
                    {UIFormConst::GuildBossInfo, {}, "GUILDBDRANK", "UI_GuildBossInfoPanel", "Orla"},
                    {UIFormConst::GuildBossAtkRank, {1}, "GUILDBDRANK", "UI_GuildBossCardAtkAwardPanel", "Orla"},
                    {UIFormConst::GuildTask, {}, "GUILDPLAYERINFO", "UI_GuildTaskPanel", "Orders: 3"}};

    for (const auto& one : cases) {
        Run(Format("local answer = game.{0} function game.{0}() game.{0} = answer cut() end", one.request));
        OpenWith(one.window, one.arguments);
        t.Run(5);
        EXPECT_THAT(On(one.shows), Contains(HasSubstr(one.text))) << one.shows;
        Close(one.window);
    }
}

TEST_F(GuildTroubleTest, MainWindowShowsChangesMadeBehindTheTown) {
    OpenGuild();
    Open(UIFormConst::GuildMap);
    Run("local info = game.GUILDINFO() info.guildInfo.baseinfo.name = 'Ravens' push('GUILDINFO', info)"
        "push('GUILDPLAYERLIST', { code = 0, playerList = { game.GUILDPLAYERLIST().playerList[2] } })");
    Close(UIFormConst::GuildMap);
    EXPECT_THAT(On("UI_GuildMainPagePanel"), AllOf(Contains("Ravens"), Contains("Finn"), Not(Contains("Orla"))));

    Close(UIFormConst::GuildMainPanel);
    Run("local answer = game.GUILDPLAYERLIST function game.GUILDPLAYERLIST() game.GUILDPLAYERLIST = answer cut() end");
    OpenGuild();
    Open(UIFormConst::GuildMap);
    t.Run(5);
    Close(UIFormConst::GuildMap);
    t.Run(1);
    EXPECT_THAT(On("UI_GuildMainPagePanel"), Contains("Orla")) << "the members should have been requested again";
}

TEST_F(GuildTroubleTest, NextBossLoadsItsOwnRanking) {
    GoToTheBoss();
    Run("local info = game.GUILDINFO() info.guildInfo.bossinfo = { bossid = 4, bossper = 17, bStatus = 1 } push('GUILDINFO', info)");
    EXPECT_EQ(Sent(GAME_MSG_ID::GUILDBDRANK), R"({"bossid":4})");
    EXPECT_THAT(On("UI_GuildBossInfoPanel"), Contains("17%"));
}

TEST_F(GuildTroubleTest, BossWindowsWorkWithoutTheMainWindow) {
    Open(UIFormConst::GuildBossInfo);
    t.Run(0.5);
    EXPECT_THAT(On("UI_GuildBossInfoPanel"), Contains("62%"));
    Player().mGuildBossData = {};
    Close(UIFormConst::GuildBossInfo);
    Open(UIFormConst::GuildBoss);
    t.Run(0.5);
    EXPECT_TRUE(IsVisible("UI_GuildBossCardItem", "mUnlockObj", 2));
}

TEST_F(GuildTroubleTest, BossCountdownRunsInTheTopWindow) {
    const auto goesOn = [&](const Ref<Text>& time) {
        const std::string before = time->text;
        t.Run(2);
        return time->text != before;
    };
    GoToTheBoss();
    Run("push('GUILDPLAYERINFO', game.GUILDPLAYERINFO())");
    EXPECT_TRUE(goesOn(t.Find<Text>("UI_GuildBossInfoPanel", "mBattleBossTime")));
    Close(UIFormConst::GuildBossInfo);
    EXPECT_TRUE(goesOn(t.Find<Text>("UI_GuildBossCardItem", "mTimer", 2)));
}

TEST_F(GuildTroubleTest, BossRankingReloadsAfterAFight) {
    GoToTheBoss();
    Press("UI_GuildBossInfoPanel", "mCloseBtn");
    Run("local ranks = game.GUILDBDRANK function game.GUILDBDRANK(msg) local new = ranks(msg) new.ranklist[1].name = 'Iris' return new end");
    Player().mGuildBossBattle = true;
    Open(UIFormConst::GuildBossInfo);
    t.Run(0.5);
    EXPECT_THAT(On("UI_GuildBossInfoPanel"), Contains("Iris"));
}

TEST_F(GuildTroubleTest, OpenWindowsShowUpdatesFromTheServer) {
    OpenGuild();
    Open(UIFormConst::GuildMemberManager);
    Run("local one = copy(game.GUILDPLAYERLIST().playerList[1], { name = 'Ophelia' }) push('GUILDPLAYERONE', { code = 0, playerInfo = one })");
    EXPECT_THAT(On("UI_GuildManagerMemeberPanel"), AllOf(Contains("Ophelia"), Not(Contains("Orla"))));
    Close(UIFormConst::GuildMemberManager);
    Open(UIFormConst::GuildMap);
    const Ref<Image> point = t.Find<Image>("UI_GuildMapPanel", "mBossRed");
    for (int waits : {0, 1}) {
        Run(Format(
            "push('GUILDPLAYERINFO', { code = 0, guildInfo = { bossinfo = { bossCount = 0, bossTime = 9, point = {0} } } })",
            waits));
        EXPECT_EQ(point->Enabled(), waits == 1);
    }
    Open(UIFormConst::GuildTask);
    Press("UI_GuildTab", "mBtn", 1);
    Run("push('GUILDINFO', { code = 0, guildInfo = { millinfo = { millLevel = 7, millGold = 5 } } })");
    EXPECT_EQ(t.Find<Text>("UI_GuildTaskPanel", "mCurLevel")->text, "Lv.7") << "progress by other members should be shown";
}

TEST_F(GuildTroubleTest, RemovalFromTheGuildClosesItsWindows) {
    using enum UIFormConst;
    for (UIFormConst above : {Null, GuildMap, GuildMemberManager, GoldFingerPanel}) {
        if (Player().mPlayerGuildInfo.mGuildGid == 0)
            NetGameManager::sendmsg(GAME_MSG_ID::GUILDJOIN, {{"guildgid", std::int64_t{301}}});
        t.Run(0.5);
        OpenGuild();
        if (above != Null) Open(above);
        Run("game.GUILDOUT()");
        EXPECT_EQ(UIManager::isUIActive(above), above == GoldFingerPanel) << static_cast<int>(above);
        if (above == GoldFingerPanel) Close(above);
        t.Run(0.5);
        EXPECT_FALSE(UIManager::isUIActive(GuildMainPanel)) << static_cast<int>(above);
    }
}

TEST_F(GuildTroubleTest, LeavingAndFoundingSurviveALostResponse) {
    const std::string lose = "local answer = game.{0} function game.{0}(msg) game.{0} = answer answer(msg) cut() end";
    OpenGuild();
    Run(Format(lose, "GUILDOUT"));
    Leave();
    t.Run(4);
    EXPECT_FALSE(UIManager::isUIActive(UIFormConst::GuildMainPanel));
    OpenGuild();
    EXPECT_THAT(On("UI_GuildInitPanel"), Contains("Silver Oak"));
    Run(Format(lose, "GUILDCREATE"));
    NetGameManager::sendmsg(GAME_MSG_ID::GUILDCREATE, {{"name", "Owls"}, {"head", 2}, {"notice", ""}});
    t.Run(5);
    EXPECT_THAT(On("UI_GuildMainPagePanel"), Contains("Owls"));
}

TEST_F(GuildTroubleTest, MillOrderIsRequestedAgainIfItEndsLater) {
    Open(UIFormConst::GuildTask);
    Run(R"(asked = 0
        local before = game.GUILDPLAYERINFO
        function game.GUILDPLAYERINFO(msg)
            asked = asked + 1
            local answer = before(msg)
            answer.guildInfo.millinfo.millList[1].time = asked == 1 and 2 or 0
            return answer
        end)");
    Player().m_TimerManager.SetTimer(70001, 0);
    t.Run(8);
    Run("assert(asked == 2, 'asked ' .. asked .. ' times')");
}

TEST_F(GuildTroubleTest, LateGuildNameIsShownInTheOpenWindow) {
    OpenGuild();
    Open(UIFormConst::GuildModify);
    Run("function game.GUILDREVISE() return { code = 0 } end");
    NetGameManager::sendmsg(GAME_MSG_ID::GUILDREVISE, {{"type", 1}, {"name", "Ravens"}});
    t.Run(0.5);
    Run("local info = game.GUILDINFO() info.guildInfo.baseinfo.name = 'Ravens' push('GUILDINFO', info)");
    EXPECT_THAT(On("UI_GuildModifyInfoPanel"), Contains(HasSubstr("Ravens")));
}

TEST_F(GuildTroubleTest, LongestNoticeFitsIntoMessage) {
    OpenGuild();
    Open(UIFormConst::GuildModify);
    auto notice = t.Find<InputField>("UI_GuildModifyInfoPanel", "mInputGuildNotice");
    notice->limit = 0;
    Press("UI_GuildModifyInfoPanel", "mOpenModNoticeBtn");
    std::string text;
    for (int i = 0; i < 3000; ++i) text += "🏮";
    notice->SetValue(text);
    Press("UI_GuildModifyInfoPanel", "mModifyNoticeBtn");
    EXPECT_THAT(Sent(GAME_MSG_ID::GUILDREVISE), HasSubstr("🏮🏮"));
}

TEST_F(GuildTroubleTest, BossRankingReloadsAfterARefusedFight) {
    GoToTheBoss();
    Run("function game.GUILDBOSSFIGHT() return refuse(52) end");
    Fight();
    t.Run(1);
    Close(UIFormConst::Formation);
    Press("UI_GuildBossInfoPanel", "mCloseBtn");
    Player().mGuildAtkRank.clear();
    Press("UI_GuildBossCardItem", "mUnlockBtn", 2);
    t.Run(1);
    EXPECT_THAT(On("UI_GuildBossInfoPanel"), Contains(HasSubstr("Orla")));
}

TEST_F(GuildTroubleTest, BossFightReturnsThroughThePreviousWindows) {
    DelayUpdates();
    GoToTheBoss();
    Fight();
    ASSERT_TRUE(t.Until([] { return BattleController::Active && BattleController::Active->OurArmyActorList.size() == 2; }, 30));
    BattleController::Active->SkipBattle();
    const auto close = [&] { return t.Find<Button>("UI_BattleResultPanel", "m_close"); };
    t.Until([&] { return close() && close()->node().ActiveInScene(); }, 30);
    t.Run(1);
    SaveScreenshot("GuildBossFought");
    t.Click(close());
    t.Until([] { return UIManager::isUIActive(UIFormConst::GuildBossInfo); }, 30);
    t.Run(1);
    EXPECT_THAT(On("UI_GuildBossInfoPanel"), Contains(HasSubstr("100%"))) << "the next boss should be shown";
    Press("UI_GuildBossInfoPanel", "mCloseBtn");
    EXPECT_TRUE(IsVisible("UI_GuildBossCardItem", "mUnlockObj", 3));
    Press("UI_GuildBossMainPanel", "mCloseBtn");
    Press("UI_GuildMapPanel", "mCloseBtn");
    t.Run(1);
    EXPECT_THAT(On("UI_GuildMainPagePanel"), Contains(HasSubstr("6/40")));
}

TEST_F(GuildTroubleTest, RecruitmentMessageCanBeSentToTheChat) {
    Player().mPlayerGuildInfo.mPlayerIdentity = 1;
    OpenGuild();
    Press("UI_GuildMainPagePanel", "mRecruitBtn");
    t.Type(t.Find("UI_GuildMainPagePanel", "mInputRecruit"), "Tea at five.");
    SaveScreenshot("GuildRecruit");
    Press("UI_GuildMainPagePanel", "mQuestRecruitBtn");
    EXPECT_EQ(Sent(GAME_MSG_ID::GUILDSENDRecruit), R"({"text":"Tea at five."})");
    EXPECT_FALSE(t.Find<Node>("UI_GuildMainPagePanel", "mRecruitObj")->Active());
}
