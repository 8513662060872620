#include "battle/BattleController.h"
#include "features/formation/FormationWindow.h"
#include "features/guild/RefreshGuild.h"
#include "support/CityTest.h"

using testing::Contains;
using testing::HasSubstr;

namespace {
// Joins a guild whose third boss has 62% of its health left.
struct GuildBossTest : CityTest {
    GuildBossTest() {
        NetGameManager::sendmsg(GAME_MSG_ID::GUILDJOIN, {{"guildgid", std::int64_t{301}}});
        t.Run(0.5);
    }

    void OpenGuild() {
        t.Click(Main("m_GuildBtn"));
        t.Run(1);
    }

    void GoToTheBoss() {
        OpenGuild();
        Press("UI_GuildMainPagePanel", "mNextPageBtn");
        Press("UI_GuildMapPanel", "mBossBtn");
        Press("UI_GuildBossCardItem", "mUnlockBtn", 2);
    }

    std::vector<std::string> TextsIn(const char* window) { return t.Texts(t.Find(window)->node()); }
};
}  // namespace

TEST_F(GuildBossTest, MemberCanFightTheGuildBoss) {
    OpenGuild();
    Open(UIFormConst::GuildBoss);
    Look("GuildBosses");
    Press("UI_GuildBossCardItem", "mPassBtn", 0);
    EXPECT_THAT(t.Texts(), Contains("Orla"));
    Look("GuildBossBeaten");
    Press("UI_GuildBossCardAtkAwardPanel", "mCloseBtn");
    Press("UI_GuildBossCardItem", "mUnlockBtn", 2);
    EXPECT_EQ(TextOf("UI_GuildBossInfoPanel", "mPrecentValDesc"), "62%");
    Look("GuildBoss");
    Press("UI_GuildBossInfoPanel", "mAwardBtn");
    SaveScreenshot("GuildBossRewards");
    Press("UI_GuildBossInfoPanel", "mCloseRankBtn");
    Press("UI_GuildBossInfoPanel", "mBattleBtn");
    EXPECT_TRUE(UIManager::isUIActive(UIFormConst::Formation));
    NetGameManager::sendmsg(GAME_MSG_ID::GUILDBOSSFIGHT,
                            {{"formation", std::vector<std::int64_t>{9007, 9008, 0, 0, 0, 0}}, {"petTabId", 0}});
    ASSERT_TRUE(t.Until([] { return BattleController::Active && BattleController::Active->OurArmyActorList.size() == 2; }, 30));
    EXPECT_EQ(Player().mPlayerGuildBossInfo.mBossCount, 1);
    EXPECT_GT(Player().mGuildBossFightEndDamageVal, 0);
}

TEST_F(GuildBossTest, FurtherBossFightsCostDiamondsUpToADailyLimit) {
    OpenGuild();
    Open(UIFormConst::GuildBossInfo);
    GameConfigData::GuildBossBattleDiamond = {10, 20, 40};
    for (const auto& [fights, price, open] : {std::tuple(0, "", true), {2, "40", true}, {3, "", false}}) {
        Player().mPlayerGuildBossInfo.mBossCount = fights;
        UIManager::RefreshUIForms(UIFormConst::GuildBossInfo, {RefreshGuildBoss::Boss});
        auto shown = t.Find<Text>("UI_GuildBossInfoPanel", "mDiamondNumDesc");
        EXPECT_EQ(shown->Enabled() ? shown->text : "", price);
        EXPECT_EQ(t.Find<Button>("UI_GuildBossInfoPanel", "mBattleBtn")->interactable, open);
    }
}

TEST_F(GuildBossTest, NextBossLoadsItsOwnRanking) {
    GoToTheBoss();
    Run(R"(
        local info = game.GUILDINFO()
        info.guildInfo.bossinfo = { bossid = 4, bossper = 17, bStatus = 1 }
        push('GUILDINFO', info)
    )");
    EXPECT_EQ(Sent(GAME_MSG_ID::GUILDBDRANK), R"({"bossid":4})");
    EXPECT_THAT(TextsIn("UI_GuildBossInfoPanel"), Contains("17%"));
}

TEST_F(GuildBossTest, BossWindowsWorkWithoutTheMainWindow) {
    Open(UIFormConst::GuildBossInfo);
    t.Run(0.5);
    EXPECT_THAT(TextsIn("UI_GuildBossInfoPanel"), Contains("62%"));
    Player().mGuildBossData = {};
    Close(UIFormConst::GuildBossInfo);
    Open(UIFormConst::GuildBoss);
    t.Run(0.5);
    EXPECT_TRUE(IsVisible("UI_GuildBossCardItem", "mUnlockObj", 2));
}

TEST_F(GuildBossTest, BossCountdownRunsInTheTopWindow) {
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

TEST_F(GuildBossTest, BossRankingReloadsAfterAFight) {
    GoToTheBoss();
    Press("UI_GuildBossInfoPanel", "mCloseBtn");
    Run(R"(
        local handler = game.GUILDBDRANK
        function game.GUILDBDRANK(msg)
            local new = handler(msg)
            new.ranklist[1].name = 'Iris'
            return new
        end
    )");
    Player().mGuildBossBattle = true;
    Open(UIFormConst::GuildBossInfo);
    t.Run(0.5);
    EXPECT_THAT(TextsIn("UI_GuildBossInfoPanel"), Contains("Iris"));
}

TEST_F(GuildBossTest, BossFightReturnsThroughThePreviousWindows) {
    DelayUpdates();
    GoToTheBoss();
    Press("UI_GuildBossInfoPanel", "mBattleBtn");
    t.Run(1);
    t.Find<UI_FormationPanel>("UI_FormationPanel")->CurFormationList = {9007, 9008, 0, 0, 0, 0};
    Press("UI_BattleFormationWin", "m_BattleBtn");
    ASSERT_TRUE(t.Until([] { return BattleController::Active && BattleController::Active->OurArmyActorList.size() == 2; }, 30));
    BattleController::Active->SkipBattle();
    const auto close = [&] { return t.Find<Button>("UI_BattleResultPanel", "m_close"); };
    t.Until([&] { return close() && close()->node().ActiveInScene(); }, 30);
    t.Run(1);
    SaveScreenshot("GuildBossFought");
    t.Click(close());
    t.Until([] { return UIManager::isUIActive(UIFormConst::GuildBossInfo); }, 30);
    t.Run(1);
    EXPECT_THAT(TextsIn("UI_GuildBossInfoPanel"), Contains(HasSubstr("100%"))) << "the next boss should be shown";
    Press("UI_GuildBossInfoPanel", "mCloseBtn");
    EXPECT_TRUE(IsVisible("UI_GuildBossCardItem", "mUnlockObj", 3));
    Press("UI_GuildBossMainPanel", "mCloseBtn");
    Press("UI_GuildMapPanel", "mCloseBtn");
    t.Run(1);
    EXPECT_THAT(TextsIn("UI_GuildMainPagePanel"), Contains(HasSubstr("6/40")));
}
