// The guild war with a bad server or connection.
#include "features/guild/GuildWarTest.h"
#include "features/guild/RefreshGuild.h"
#include "platform/base/Format.h"

using GuildWarTroubleTest = GuildWarTest;

TEST_F(GuildWarTroubleTest, EnemySearchEndsAfterARefusedOrLostResponse) {
    Enter();
    for (const auto& [trouble, seconds] :
         {std::pair("return refuse(327)", 1.0), {"", 20.0}, {"cut()", 5.0}, {"wait(5) return refuse(327)", 6.0}}) {
        SCOPED_TRACE(trouble);
        const std::string script = R"(
            local handler = game.GUILDWARMATCH
            function game.GUILDWARMATCH()
                game.GUILDWARMATCH = handler
                {0}
            end
        )";
        Run(Format(script, trouble));
        Press(kRace, "m_MatchBtn");
        t.Run(seconds);
        EXPECT_EQ(Player().mBattlehallBaseInfo.m_pointRace.m_enemyInfo.guildid, 0);
        Run(R"(
            local race = { tili = 7, tilitime = 0, matchtime = 0, fighttime = 0 }
            push('GUILDWARINFO', { code = 0, type = 1, fightInfo = { type = 1, pointRace = race } })
        )");
        EXPECT_EQ(TextOf(kRace, "m_Tili"), "7/40") << "new data should be shown again";
        t.Click(t.Find<Button>(kRace, "m_AtkTeamPreviewBtn"));  // no overlay blocks it
        t.Run(0.5);
        Press("UI_GuildBattleFormationPanel", "m_CloseBtn");
    }
    Press(kRace, "m_MatchBtn");
    t.Run(3);
    EXPECT_GT(Player().mBattlehallBaseInfo.m_pointRace.m_enemyInfo.guildid, 0);
}

TEST_F(GuildWarTroubleTest, WindowsReloadDataLostWithTheConnection) {
    Enter();
    Run("game.GUILDWARMATCH(); game.GUILDWARFIGHT()");
    Close(UIFormConst::GuildBattlePanel);
    Player().mTeamList.clear();
    Run(R"(
        for _, name in ipairs { 'GUILDWARINFO', 'GUILDWARRANK', 'GUILDWARRECORDONE' } do
            local handler = game[name]
            game[name] = function()
                game[name] = handler
                cut()
            end
        end
    )");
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

TEST_F(GuildWarTroubleTest, OpenWindowsReloadTheirDataAfterAReconnect) {
    Enter();
    Run("game.GUILDWARMATCH(); game.GUILDWARFIGHT()");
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

TEST_F(GuildWarTroubleTest, RefusedRequestsChangeNothing) {
    SignUp();
    const auto before = Fighting();
    Run(R"(
        function game.GUILDWARARMY() return refuse(339) end
        function game.GUILDWARSIGNUP() return refuse(5498) end
        function game.GUILDWARJOIN() return refuse(327) end
    )");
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

TEST_F(GuildWarTroubleTest, TeamsAndBattlesWithMissingHeroesAreShown) {
    Run(R"(
        local team = {
            gid = 1, name = "Ada", level = 9, headId = 0, power = 7, index = 1, jointime = 0, hide = 0,
            heroTabId = { 1001, 1002 }, heroLevel = { 30 }, petTabId = 0,
        }
        push("GUILDWARINFO", { code = 0, type = 0, teamList = { team } })
    )");
    EXPECT_EQ(TextOf(kWar, "m_MyGuildNum"), "1/1");
    EXPECT_FALSE(IsVisible("UI_GuildBattleMemberItem", "mHedIcon")) << "a missing head icon should be hidden";
    SaveScreenshot("GuildWarMissing");
    Open(UIFormConst::GuildBattleRecordDetailPanel, RefreshBattleRecordDetail::GuildBattleRecord, std::int64_t{5},
         std::int64_t{6});
    Run(R"(
        local side = { win = 1, guildid = 5, icon = 99, name = "<size=99>Owls", sname = "Dawn" }
        local battle = {
            win = 1,
            atkHeadId = 1001, atkName = "Bo", atkLevel = 3, atkPetId = 0,
            atkHeroId = { 1001, 1002, 1003 }, atkHeroLv = { 5 }, atkDeath = {},
            defHeadId = 0, defName = "", defLevel = 0, defPetId = 0,
            defHeroId = {}, defHeroLv = { 1 }, defDeath = { 1 },
        }
        push("GUILDWARRECORDONE", { code = 0, atkinfo = side, definfo = side, battleList = { battle } })
    )");
    EXPECT_EQ(TextOf("UI_GuildBattleRecordDetailItem", "m_AtkName"), "Bo");
    EXPECT_EQ(TextOf("UI_GuildBattleRecordDetailPanel", "m_AtkGuildName"), "Owls");
}
