/*
 * Covers the world boss: buying tickets, following the boss's health and sweeping it with several
 * tickets at once. The tests start from the boss window and go on through the windows that it
 * opens, such as the challenge, the amount box and the formation. Pushed messages and a replaced
 * fight function control what the server reports, and the results are read from the requests, the
 * player's items and the texts shown.
 */
#include "data/tables/StageTables.h"
#include "platform/base/Format.h"
#include "support/CityTest.h"

using testing::Contains;
using testing::HasSubstr;

namespace {
struct WorldBossTest : CityTest {
    WorldBossTest() { Open(UIFormConst::WorldBossPanel); }
};
}  // namespace

TEST_F(WorldBossTest, TicketsCanBeBoughtUpToTheLimit) {
    Look("WorldBoss");
    Press("UI_WorldBossType", "m_AwardBtn", 1);
    EXPECT_THAT(t.Texts(), Contains("Challenge 1"));
    SaveScreenshot("WorldBossAwards");
    Close(UIFormConst::UI_WorldBossAwardPanel);
    Press("UI_WorldBossPanel", "m_AddBtn");
    // The typed 99 exceeds the limit, so the request should ask for 20.
    t.Type(t.Find<Component>("ItemDealNoItem", "mInputItemNum"), "99");
    Press("ItemDealNoItem", "m_DealBtn");
    EXPECT_EQ(Sent(GAME_MSG_ID::SENIORMAPBUY), R"({"count":20})");
    Press("MsgBox", "m_OneOkBtn");
    EXPECT_EQ(TextOf("UI_WorldBossPanel", "m_CostNum"), "30");
    Press("UI_WorldBossPanel", "m_AddBtn");
    Press("ItemDealNoItem", "m_DealBtn");
    EXPECT_TRUE(HasText(Format(Global::GetString(1232), 20))) << "should say that no more than 20 can be bought";
    // The last request is still the one from the first purchase.
    EXPECT_EQ(Sent(GAME_MSG_ID::SENIORMAPBUY), R"({"count":20})");
}

TEST_F(WorldBossTest, HealthUpdatesWhileTheWindowIsOpen) {
    Press("UI_WorldBossType", "m_ChallengeBtn", 0);
    auto expectBoss = [this](const std::string& health, bool canFight) {
        EXPECT_EQ(TextOf("UI_IslandChallengePanel", "m_BossSliderValue"), health);
        EXPECT_EQ(t.Find<Button>("UI_IslandChallengePanel", "m_BossFightBtn")->interactable, canFight);
    };
    expectBoss("80%", true);
    // A message about this boss alone must reach the open window: no health is left, so the fight
    // button is disabled.
    Run("push('SENIORMAPONE', { bossInfo = { type = 1, tabId = 101, hpper = 0, death = {} } })");
    expectBoss("0%", false);
    // The server's own record still says 80%, so the complete list restores the health and the
    // button.
    Run("push('SENIORMAPINFO', game.SENIORMAPINFO())");
    expectBoss("80%", true);
}

TEST_F(WorldBossTest, SweepPaysARewardForEachTicket) {
    Run("fight_on = function() return {}, false, 50 end");  // the boss survives each fight with half of its health
    Press("UI_WorldBossType", "m_ChallengeBtn", 0);
    Press("UI_IslandChallengePanel", "m_MopupBtn");
    t.Type(t.Find<Component>("ItemDealNoItem", "mInputItemNum"), "3");
    Press("ItemDealNoItem", "m_DealBtn");
    // Puts a hero into the formation before the battle button is pressed.
    t.Click(t.Find<Node>("UI_FormationHeroListItem", "mHeroHead"));
    t.Run(0.5);
    const auto tickets = Player().GetItemCount(38);
    Press("UI_BattleFormationWin", "m_BattleBtn");
    t.Run(1);
    // Three fights use up three tickets, even though the boss survives them.
    EXPECT_EQ(Player().GetItemCount(38), tickets - 3);
    const auto boss = TableWrapper<WorldBossData>::Instance->GetData(101);
    // The search is limited to this window, so that an equal number elsewhere on the screen cannot
    // satisfy the check.
    const Ref<Node> window(t.Find<Component>("UI_MopupAwardPanelPanel")->node());
    // Three tickets pay three times the boss's reward, written in the same short form as other
    // currencies.
    for (const WorldBossData::RewardItem& reward : boss->Reward)
        EXPECT_THAT(t.Texts(window), Contains(Global::SetCurrencyShow(3 * reward.RewardNum))) << reward.RewardId;
    SaveScreenshot("WorldBossSweep");
}
