// The teams that fight for the guild in the war.
#include "features/guild/GuildWarTest.h"
#include "platform/base/Format.h"

using testing::ElementsAre;

using GuildArmyTest = GuildWarTest;

TEST_F(GuildArmyTest, ArmyIsSavedWithItsOrderAndHiddenTeams) {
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

TEST_F(GuildArmyTest, ArmySizeAndHiddenTeamsAreLimited) {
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

TEST_F(GuildArmyTest, TeamRemovedFromTheArmyIsNoLongerHidden) {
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

TEST_F(GuildArmyTest, FoundersTeamJoinsTheArmyAndStaysHidden) {
    Run(R"(
        game.GUILDOUT()
        game.GUILDCREATE { name = 'Owls', head = 2, notice = '' }
        push('GUILDINFO', game.GUILDINFO())
    )");
    SignUp();
    EXPECT_THAT(Fighting(), ElementsAre("Iris"));
    Open(UIFormConst::GuildBattleSettingFormationPanel);
    Press(kTeam, "mHideBtn", 0);
    Press(kArmy, "mSaveFormationBtn");
    t.Run(0.5);
    SignUp();
    EXPECT_THAT(Fighting(), ElementsAre("Iris hidden"));
}

TEST_F(GuildArmyTest, NewGuildAsksForTheFoundersTeam) {
    SignUp();
    EXPECT_FALSE(Player().mGuildWarRed);
    Run(R"(
        game.GUILDOUT()
        game.GUILDCREATE { name = 'Owls', head = 2, notice = '' }
        push('GUILDINFO', game.GUILDINFO())
    )");
    EXPECT_TRUE(Player().mGuildWarRed);
    SendRequest(GAME_MSG_ID::GUILDWARINFO, {{"type", 0}});
    EXPECT_EQ(Player().mThehallbaseinfo.m_point, 1) << "the team should not count as signed up for the new guild";
}

TEST_F(GuildArmyTest, TeamsCannotLeaveTheArmyDuringTheWar) {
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
