#include "data/records/ShopRecords.h"
#include "platform/base/Format.h"
#include "platform/ui/InputField.h"
#include "support/CityTest.h"

using testing::AllOf;
using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::IsSupersetOf;
using testing::Not;

namespace {
constexpr int kOpenToAll = 301;

struct GuildTest : CityTest {
    void OpenGuild() {
        t.Click(Main("m_GuildBtn"));
        t.Run(1);
    }

    void Join() {  // joins a guild with five members
        NetGameManager::sendmsg(GAME_MSG_ID::GUILDJOIN, {{"guildgid", std::int64_t{kOpenToAll}}});
        t.Run(0.5);
        OpenGuild();
    }

    void Found(const std::string& name) {
        OpenGuild();
        Press("UI_GuildInitTag", "mBtn", 1);
        t.Type(t.Find<Component>("UI_GuildInitPanel", "mBuildGuildName"), name);
        Press("UI_GuildInitPanel", "mBuildBtn");
        t.Run(1);
    }

    std::string Home(const char* field) { return t.Find<Text>("UI_GuildMainPagePanel", field)->text; }
    std::vector<std::string> TextsIn(const char* window) { return t.Texts(t.Find(window)->node()); }

    std::vector<std::string> Members() {
        std::vector<std::string> names;
        for (const auto& member : Player().mGuildPlayerList) names.push_back(member->mPlayerName);
        return names;
    }
};
}  // namespace

TEST_F(GuildTest, LeavingTheGuildRemovesOnlyThePlayer) {
    Join();
    Run(R"(
        promote(select(2, guild_of_player()))
        game.GUILDAGREE { gid = 2001 }
        game.GUILDOUT()
        game.GUILDJOIN { guildgid = 301 }
        push('GUILDPLAYERLIST', game.GUILDPLAYERLIST())
    )");
    EXPECT_THAT(Members(), ElementsAre("Orla", "Finn", "Tess", "Bram", "Wren", "Juno", "Iris"));
}

TEST_F(GuildTest, PlayerCanApplyToAGuildOrFindItById) {
    OpenGuild();
    EXPECT_THAT(t.Texts(), IsSupersetOf({"Dawn Watch", "Silver Oak", "Members: 5/40"}));
    Look("GuildJoin");
    Press("UI_GuildInfoShowItem", "mQuestBtn", 1);
    EXPECT_EQ(Sent(GAME_MSG_ID::GUILDJOIN), R"({"guildgid":302})");
    EXPECT_FALSE(t.Find<Button>("UI_GuildInfoShowItem", "mQuestBtn", 1)->interactable);
    EXPECT_TRUE(t.Find<Button>("UI_GuildInfoShowItem", "mQuestBtn", 0)->interactable);

    Press("UI_GuildInitTag", "mBtn", 2);
    auto field = t.Find<InputField>("UI_GuildInitPanel", "m_FindGuildInput");
    for (const char* wrong : {"", "0", "-3", "12x", "99999999999999999999"}) {
        field->SetValue(wrong);
        Press("UI_GuildInitPanel", "mFindGuildBtn");
        EXPECT_EQ(Sent(GAME_MSG_ID::GUILDFIND), "") << wrong;
        EXPECT_EQ(field->Value(), "");
    }
    t.Type(field, "999");
    Press("UI_GuildInitPanel", "mFindGuildBtn");
    EXPECT_THAT(t.Texts(), Contains("No guild has this ID"));
    field->SetValue("303");
    Press("UI_GuildInitPanel", "mFindGuildBtn");
    EXPECT_EQ(Sent(GAME_MSG_ID::GUILDFIND), R"({"guildgid":"303"})");
    EXPECT_THAT(t.Texts(), Contains("Night Ferry"));
    Look("GuildFound");
}

TEST_F(GuildTest, FurtherApplicationsDoNotDelayTheFirstOne) {
    for (std::int64_t guild : {302, 303, 302}) {
        NetGameManager::sendmsg(GAME_MSG_ID::GUILDJOIN, {{"guildgid", guild}});
        t.Run(19);
    }
    EXPECT_EQ(Player().mPlayerGuildInfo.mGuildGid, 0);
    t.Run(5);
    EXPECT_EQ(Player().mPlayerGuildInfo.mGuildGid, 302) << "the guild should accept the player after a minute";
}

TEST_F(GuildTest, JoiningAGuildOpensItsMainWindow) {
    OpenGuild();
    Press("UI_GuildInfoShowItem", "mQuestBtn", 0);
    t.Run(1);
    EXPECT_TRUE(UIManager::isUIActive(UIFormConst::GuildMainPanel));
    EXPECT_FALSE(UIManager::isUIActive(UIFormConst::GuildNonePanel));
    EXPECT_EQ(Home("mGuildName"), "Dawn Watch");
}

TEST_F(GuildTest, GuildJoinedBehindAnotherWindowOpensWhenItCloses) {
    for (UIFormConst above : {UIFormConst::VIP, UIFormConst::Bag, UIFormConst::HelpPanel}) {
        SCOPED_TRACE(static_cast<int>(above));
        OpenGuild();
        Open(above);
        Run("game.GUILDJOIN { guildgid = 301 }");
        EXPECT_TRUE(UIManager::isUIActive(above));
        Close(above);
        t.Run(1);
        EXPECT_TRUE(UIManager::isUIActive(UIFormConst::GuildMainPanel));
        Close(UIFormConst::GuildMainPanel);
        EXPECT_FALSE(UIManager::isUIActive(UIFormConst::GuildNonePanel));
        Run("game.GUILDOUT()");
    }
}

TEST_F(GuildTest, FoundingAGuildRequiresAMinimumSpend) {
    Player().rechargeRmb = 29;
    OpenGuild();
    Press("UI_GuildInitTag", "mBtn", 1);
    Press("UI_GuildInitPanel", "mBuildBtn");
    EXPECT_THAT(t.Texts(), Contains("Spend at least ¥30 in the shop before you create a guild"));
    Player().rechargeRmb = 30;
    Press("UI_GuildInitPanel", "mBuildBtn");
    EXPECT_THAT(t.Texts(), Contains(Global::GetString(5378)));
    Press("UI_GuildInitPanel", "mChangeIconBtn");
    SaveScreenshot("GuildFlags");
    Press("UI_GuildFlagItem", "m_FlagIcon", 6);
    t.Type(t.Find<Component>("UI_GuildInitPanel", "mBuildGuildName"), "Owls");
    Look("GuildFounding");
    Press("UI_GuildInitPanel", "mBuildBtn");
    EXPECT_EQ(Sent(GAME_MSG_ID::GUILDCREATE), R"({"name":"Owls","head":7,"notice":""})");
    t.Run(1);
    EXPECT_FALSE(UIManager::isUIActive(UIFormConst::GuildNonePanel));
    EXPECT_EQ(Home("mGuildName"), "Owls");
    EXPECT_THAT(Members(), ElementsAre("Iris"));
    EXPECT_TRUE(t.Find<Node>("UI_GuildMainPagePanel", "mChairObj1")->Active());
}

TEST_F(GuildTest, FounderIsLeaderEvenIfTheGuildDataArrivesLate) {
    Player().rechargeRmb = 30;
    DelayUpdates();
    Found("Owls");
    EXPECT_TRUE(t.Find<Node>("UI_GuildMainPagePanel", "mChairObj1")->Active());
}

TEST_F(GuildTest, GuildLogShowsLocalTime) {
    setenv("TZ", "XYZ-8", 1);
    tzset();
    Join();  // at 12:00 UTC
    Press("UI_GuildMainPagePanel", "mLogBtn");
    EXPECT_THAT(t.Texts(), Contains(HasSubstr("20:00\tIris")));
}

TEST_F(GuildTest, MemberCanSignInReadTheLogAndLeave) {
    Join();
    EXPECT_EQ(Home("mGuildName"), "Dawn Watch");
    EXPECT_THAT(Home("mGuildNum"), HasSubstr("6/40"));
    EXPECT_FALSE(t.Find<Node>("UI_GuildMainPagePanel", "mChairObj1")->Active());
    Look("GuildHome");

    Press("UI_GuildMainPagePanel", "mGiftBtn");
    EXPECT_FALSE(t.Find<Button>("UI_GuildMainPagePanel", "mGiftBtn")->interactable);
    EXPECT_THAT(Home("mSignInTime"), Not(IsEmpty()));
    t.Run(3);
    Press("UI_GuildMainPagePanel", "mLogBtn");
    EXPECT_THAT(t.Texts(), Contains(HasSubstr("Iris has joined the guild")));
    Close(UIFormConst::HelpPanel);

    Press("UI_GuildMainPagePanel", "mDismissBtn");
    Press("MsgBox", "m_OkBtn");
    t.Run(1);
    EXPECT_FALSE(UIManager::isUIActive(UIFormConst::GuildMainPanel));
    EXPECT_EQ(Player().mPlayerGuildInfo.mGuildGid, 0);
    Found("Owls");
    EXPECT_EQ(Home("mGuildName"), "Owls");
    EXPECT_LE(std::ranges::count(Player().mBaseGuildData.mGuildLog, '\r'), 1)
        << "the log should not contain entries of the last guild";
    EXPECT_THAT(t.Texts(), Not(Contains("Orla")));
}

TEST_F(GuildTest, LeaderCanAcceptPromoteAndRemoveMembers) {
    Found("Owls");
    Press("UI_GuildMainPagePanel", "mDismissBtn");
    EXPECT_THAT(t.Texts(), Contains(Global::GetString(5387)));
    Press("UI_GuildMainPagePanel", "mMemberBtn");
    Press("UI_GuildQuestListItem", "mAgreeBtn");
    Press("UI_GuildQuestListItem", "mAgreeBtn");
    Close(UIFormConst::GuildMemberList);
    EXPECT_THAT(Members(), ElementsAre("Iris", "Juno", "Mira"));

    Press("UI_GuildMainPagePanel", "mMemberManagerBtn");
    Look("GuildMembers");
    EXPECT_THAT(t.Texts(), testing::IsSupersetOf({"Leader", "Member"}));
    Press("UI_GuildManagerMemberItem", "mBtn", 1);
    EXPECT_EQ(Sent(GAME_MSG_ID::InquirePlayer), R"({"gid":2001,"fcttype":0,"type":76})");
    t.Run(1);
    EXPECT_THAT(t.Texts(), IsSupersetOf({"Make an officer", "Send away"}));
    Press("PlayerFormationTip", "mSetMemberBtn");
    EXPECT_EQ(Sent(GAME_MSG_ID::GUILDMANAGER), R"({"type":1,"gid":2001})");
    EXPECT_EQ(Player().mGuildPlayerList[1]->mPlayerType, 2);

    Press("UI_GuildManagerMemberItem", "mBtn", 1);
    t.Run(1);
    EXPECT_THAT(t.Texts(), Contains("Make a member"));
    Press("PlayerFormationTip", "mSetMemberBtn");
    EXPECT_EQ(Sent(GAME_MSG_ID::GUILDMANAGER), R"({"type":2,"gid":2001})");
    Press("UI_GuildManagerMemberItem", "mBtn", 2);
    t.Run(1);
    Press("PlayerFormationTip", "mLetItGoBtn");
    EXPECT_THAT(Members(), ElementsAre("Iris", "Juno"));
    NetGameManager::sendmsg(GAME_MSG_ID::GUILDEXPEL, {{"gid", 2002}});
    t.Run(0.5);
    EXPECT_TRUE(HasText(Global::GetString(1017))) << "the leader should not be told that only the leader can do this";
    Press("UI_GuildManagerMemberItem", "mBtn", 1);
    t.Run(1);
    Press("PlayerFormationTip", "mSetChairBtn");
    EXPECT_EQ(Player().mPlayerGuildInfo.mPlayerIdentity, 3);
}

TEST_F(GuildTest, RedPointDisappearsWithTheLastApplicant) {
    Player().rechargeRmb = 30;
    Found("Owls");
    const Ref<Image> point = t.Find<Image>("UI_GuildMainPagePanel", "mQuestListRed");
    ASSERT_TRUE(point->Enabled());
    Press("UI_GuildMainPagePanel", "mMemberBtn");
    for (int applicant = 0; applicant < 2; ++applicant) Press("UI_GuildQuestListItem", "mNoBtn");
    EXPECT_FALSE(point->Enabled());
}

TEST_F(GuildTest, LeaderCanChangeNameFlagAndNotice) {
    Found("Owls");
    Press("UI_GuildMainPagePanel", "mModifyBtn");
    Look("GuildChange");
    Press("UI_GuildModifyInfoPanel", "mModifyNameBtn");
    SaveScreenshot("GuildRename");
    t.Type(t.Find<Component>("UI_GuildModifyInfoPanel", "mInputGuildName"), "Ravens");
    Press("UI_GuildModifyInfoPanel", "mQuestModNameBtn");
    EXPECT_EQ(Sent(GAME_MSG_ID::GUILDREVISE), R"({"type":1,"name":"Ravens"})");
    EXPECT_EQ(t.Find<Text>("UI_GuildModifyInfoPanel", "mCurNameDesc")->text, "Ravens");

    Press("UI_GuildModifyInfoPanel", "mOpenModNoticeBtn");
    t.Type(t.Find<Component>("UI_GuildModifyInfoPanel", "mInputGuildNotice"), "Hello");
    Press("UI_GuildModifyInfoPanel", "mModifyNoticeBtn");
    EXPECT_EQ(Player().mBaseGuildData.mNoticeInfo, "Hello");

    auto flag = t.Find<Image>("UI_GuildModifyInfoPanel", "mGuildFlagIcon");
    const std::string old = flag->sprite->name;
    Run("function game.GUILDREVISE() return refuse(52) end");
    Press("UI_GuildModifyInfoPanel", "mChangeIconBtn");
    SaveScreenshot("GuildNewFlag");
    Press("UI_GuildFlagItem", "m_FlagIcon", 4);
    EXPECT_EQ(Sent(GAME_MSG_ID::GUILDREVISE), R"({"type":2,"head":5})");
    EXPECT_EQ(flag->sprite->name, old);

    Press("UI_GuildModifyInfoPanel", "mDismissBtn");
    Press("MsgBox", "m_OkBtn");
    t.Run(1);
    EXPECT_FALSE(UIManager::isUIActive(UIFormConst::GuildMainPanel));
    OpenGuild();
    EXPECT_TRUE(UIManager::isUIActive(UIFormConst::GuildNonePanel));
}

TEST_F(GuildTest, TownBuildingsRequireAGuildLevel) {
    Join();
    Press("UI_GuildMainPagePanel", "mNextPageBtn");
    Look("GuildTown");
    GameConfigData::GuildMillOpenLevel = 6;
    GameConfigData::gwlevel = 7;
    Press("UI_GuildMapPanel", "mMillBtn");
    EXPECT_THAT(t.Texts(), Contains(Format(Global::GetString(5412), 6)));
    Press("UI_GuildMapPanel", "mGuildWarBtn");
    EXPECT_THAT(t.Texts(), Contains(Format(Global::GetString(5412), 7)));
    Press("UI_GuildMapPanel", "mShopBtn");
    EXPECT_TRUE(UIManager::isUIActive(UIFormConst::HeroShopPanel));
    EXPECT_EQ(Player().m_CurrentShopType, static_cast<int>(enumShopType::guild));
}

TEST_F(GuildTest, MainWindowShowsChangesMadeBehindTheTown) {
    Join();
    Open(UIFormConst::GuildMap);
    Run(R"(
        local info = game.GUILDINFO()
        info.guildInfo.baseinfo.name = 'Ravens'
        push('GUILDINFO', info)
        push('GUILDPLAYERLIST', { code = 0, playerList = { game.GUILDPLAYERLIST().playerList[2] } })
    )");
    Close(UIFormConst::GuildMap);
    EXPECT_THAT(TextsIn("UI_GuildMainPagePanel"), AllOf(Contains("Ravens"), Contains("Finn"), Not(Contains("Orla"))));
}

TEST_F(GuildTest, OpenWindowsShowUpdatesFromTheServer) {
    Join();
    Open(UIFormConst::GuildMemberManager);
    Run(R"(
        local one = copy(game.GUILDPLAYERLIST().playerList[1], { name = 'Ophelia' })
        push('GUILDPLAYERONE', { code = 0, playerInfo = one })
    )");
    EXPECT_THAT(TextsIn("UI_GuildManagerMemeberPanel"), AllOf(Contains("Ophelia"), Not(Contains("Orla"))));
    Close(UIFormConst::GuildMemberManager);
    Open(UIFormConst::GuildMap);
    const Ref<Image> point = t.Find<Image>("UI_GuildMapPanel", "mBossRed");
    for (int waits : {0, 1}) {
        const std::string script = R"(
            local boss = { bossCount = 0, bossTime = 9, point = {0} }
            push('GUILDPLAYERINFO', { code = 0, guildInfo = { bossinfo = boss } })
        )";
        Run(Format(script, waits));
        EXPECT_EQ(point->Enabled(), waits == 1);
    }
    Open(UIFormConst::GuildTask);
    Press("UI_GuildTab", "mBtn", 1);
    Run("push('GUILDINFO', { code = 0, guildInfo = { millinfo = { millLevel = 7, millGold = 5 } } })");
    EXPECT_EQ(t.Find<Text>("UI_GuildTaskPanel", "mCurLevel")->text, "Lv.7") << "progress by other members should be shown";
}

TEST_F(GuildTest, RemovalFromTheGuildClosesItsWindows) {
    using enum UIFormConst;
    for (UIFormConst above : {Null, GuildMap, GuildMemberManager, GoldFingerPanel}) {
        Join();
        if (above != Null) Open(above);
        Run("game.GUILDOUT()");
        EXPECT_EQ(UIManager::isUIActive(above), above == GoldFingerPanel) << static_cast<int>(above);
        if (above == GoldFingerPanel) Close(above);
        t.Run(0.5);
        EXPECT_FALSE(UIManager::isUIActive(GuildMainPanel)) << static_cast<int>(above);
    }
}

TEST_F(GuildTest, LongestNoticeFitsIntoMessage) {
    Join();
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

TEST_F(GuildTest, RecruitmentMessageCanBeSentToTheChat) {
    Found("Owls");
    Press("UI_GuildMainPagePanel", "mRecruitBtn");
    t.Type(t.Find("UI_GuildMainPagePanel", "mInputRecruit"), "Tea at five.");
    SaveScreenshot("GuildRecruit");
    Press("UI_GuildMainPagePanel", "mQuestRecruitBtn");
    EXPECT_EQ(Sent(GAME_MSG_ID::GUILDSENDRecruit), R"({"text":"Tea at five."})");
    EXPECT_FALSE(t.Find<Node>("UI_GuildMainPagePanel", "mRecruitObj")->Active());
}
