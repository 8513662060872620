/*
 * Plays through the guild's skill, mill order and donation windows and checks what they show, what
 * they send and what ends up in the player's data. The fixture has already joined guild 301 and
 * opened its main window, so a test opens just the window it needs. The snippets given to Run
 * replace or wrap the server's handlers and its clock, while client countdowns are ended by hand
 * through m_TimerManager. One test needs no window and checks the formatting of skill values
 * directly.
 */
#include "data/tables/GuildTables.h"
#include "features/guild/skills/SkillValues.h"
#include "platform/ui/Slider.h"
#include "support/CityTest.h"

using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::Not;

namespace {
// Joins a guild and opens its main window.
struct GuildTownTest : CityTest {
    // The half second lets the answer to the join request arrive before the main window is opened,
    // which would otherwise open for a player without a guild.
    GuildTownTest() {
        NetGameManager::sendmsg(GAME_MSG_ID::GUILDJOIN, {{"guildgid", std::int64_t{301}}});
        t.Run(0.5);
        Open(UIFormConst::GuildMainPanel);
    }
};
}  // namespace

TEST_F(GuildTownTest, SkillCanBeUpgradedAndReset) {
    Open(UIFormConst::GuildSkill);
    Look("GuildSkills");
    EXPECT_EQ(TextOf("UI_GuildSkillItem", "mSkillLevelDesc"), "4/30");
    // No skill has been pressed yet, so this upgrades the one selected when the window opens.
    // Items are counted from 0, but the index in the message starts at 1.
    Press("UI_GuildSkillPanel", "mLevelUpBtn");
    EXPECT_EQ(Sent(GAME_MSG_ID::GUILDSKILLUP), R"({"type":1,"index":1})");
    t.Run(1);
    EXPECT_EQ(TextOf("UI_GuildSkillItem", "mSkillLevelDesc"), "5/30");
    EXPECT_TRUE(t.Find<Image>("UI_GuildSkillItem", "mTrigle", 1)->node().Active()) << "the line should reach the next skill";
    // Item 2 is the third skill. It still lacks its required level, so the panel has to name the
    // condition.
    Press("UI_GuildSkillItem", "mBtn", 2);
    EXPECT_THAT(TextOf("UI_GuildSkillPanel", "mLevelLessDesc"), HasSubstr("must reach"));

    Press("UI_GuildSkillItem", "mBtn", 0);
    // This is the price at level 5. After the reset to level 0 it is compared again and has to
    // differ.
    const std::string price = TextOf("UI_GuildSkillPanel", "mNeedGoldNum");
    // The gold changes while the window stays open, so the price must turn red without any further
    // press. gold_before is a global because a later Run call reads it to restore the gold.
    Run(R"(
        gold_before = player.gold
        set_player('gold', 1)  -- as if it had been spent in another window
    )");
    EXPECT_THAT(TextOf("UI_GuildSkillPanel", "mNeedGoldNum"), HasSubstr("<color=#FF2D2DFF>"));
    Run("set_player('gold', gold_before)");
    Press("UI_GuildSkillPanel", "mRefreshBtn");
    SaveScreenshot("GuildSkillReset");
    EXPECT_EQ(TextOf("UI_GuildSkillPanel", "mResetNeedDiamond"), "0");
    Press("UI_GuildSkillPanel", "mQuesetResetBtn");
    t.Run(1);
    EXPECT_EQ(TextOf("UI_GuildSkillItem", "mSkillLevelDesc"), "0/30");
    EXPECT_NE(TextOf("UI_GuildSkillPanel", "mNeedGoldNum"), price);
    t.Run(3);
    Press("UI_GuildSkillPanel", "mRefreshBtn");
    EXPECT_THAT(t.Texts(), Contains(Global::GetString(5401)));
}

// The request is answered first and the new level follows later. Another skill is selected in
// between, so an update that refreshed the selected skill alone would leave item 0 at 4/30.
TEST_F(GuildTownTest, SkillsUpdateWhenTheirLevelsArriveLate) {
    Open(UIFormConst::GuildSkill);
    DelayUpdates();
    t.Click(t.Find<Button>("UI_GuildSkillPanel", "mLevelUpBtn"));
    t.Until([] { return !GameManager::GameNet()->iswaiting(); });
    t.Click(t.Find<Button>("UI_GuildSkillItem", "mBtn", 1));
    t.Run(1.5);
    EXPECT_EQ(TextOf("UI_GuildSkillItem", "mSkillLevelDesc"), "5/30");
    EXPECT_TRUE(t.Find<Image>("UI_GuildSkillItem", "mTrigle", 1)->node().Active());
    Press("UI_GuildSkillPanel", "mRefreshBtn");
    Press("UI_GuildSkillPanel", "mQuesetResetBtn");
    EXPECT_EQ(TextOf("UI_GuildSkillItem", "mSkillLevelDesc"), "0/30") << "skills that are not selected should be reset, too";
}

TEST_F(GuildTownTest, SkillValuesAreShownAsNumbersOrPercentages) {
    GuildSkillData skill;
    // The value is number + growth * (level - 1): 20 + 5 * 2 gives +30, and 1 + 0.06 gives +1.06.
    // Level 0 has to give +0, not 5 - 1 = 4. Type 5 is shown as a percentage, so 0.125 becomes
    // +12.5%, and 0.05 becomes +5% without a decimal.
    for (const auto& [type, number, growth, level, text] : {std::tuple(1, 20.F, 5.F, 3, "+30"),
                                                            {1, 1.F, 0.06F, 2, "+1.06"},
                                                            {1, 5.F, 1.F, 0, "+0"},
                                                            {5, 0.125F, 0.F, 1, "+12.5%"},
                                                            {5, 0.05F, 0.F, 1, "+5%"}}) {
        skill.AttrType = {{type, 1, number}};
        skill.GrowAttrType = {{type, growth}};
        EXPECT_EQ(SkillValue(skill, 0, level), text);
    }
}

TEST_F(GuildTownTest, MillOrderCanBeUpgradedAndStarted) {
    Open(UIFormConst::GuildTask);
    Look("GuildMillOrders");
    Press("UI_GuildTaskItem", "mUpTaskBtn", 0);
    Press("MsgBox", "m_OkBtn");
    EXPECT_EQ(Sent(GAME_MSG_ID::GUILDUPMILLTASK), R"({"taskGid":70001})");
    EXPECT_EQ(Player().mPlayerGuildMillInfo.mTasks[0]->mTaskTabId, 2);
    Press("UI_GuildTaskItem", "mGetTaskBtn", 0);
    EXPECT_FALSE(t.Find<Button>("UI_GuildTaskItem", "mGetTaskBtn", 0)->node().Active());
    // This test has not started item 2, so its progress shows that an order already running is
    // displayed, too.
    EXPECT_GT(t.Find<Slider>("UI_GuildTaskItem", "mSlider", 2)->Value(), 0);

    // Wraps the real handler to count the requests and to report that the first order has no time
    // left. A client that asked again after each such answer would push the count above 1 within
    // the five seconds.
    Run(R"(
        asked = 0
        local handler = game.GUILDPLAYERINFO
        function game.GUILDPLAYERINFO(msg)
            asked = asked + 1
            local answer = handler(msg)
            answer.guildInfo.millinfo.millList[1].time = 0
            return answer
        end
    )");
    Player().m_TimerManager.SetTimer(70001, 0);
    t.Run(5);
    Run("assert(asked == 1, 'asked ' .. asked .. ' times')");
}

TEST_F(GuildTownTest, MillOrderIsRequestedAgainIfItEndsLater) {
    Open(UIFormConst::GuildTask);
    // The first answer still leaves two seconds, so the client has to wait and ask once more. The
    // second answer says 0 and must end the requests; eight seconds leave room for a wrong third
    // one to show up.
    Run(R"(
        asked = 0
        local handler = game.GUILDPLAYERINFO
        function game.GUILDPLAYERINFO(msg)
            asked = asked + 1
            local answer = handler(msg)
            local order = answer.guildInfo.millinfo.millList[1]
            if asked == 1 then order.time = 2 else order.time = 0 end
            return answer
        end
    )");
    Player().m_TimerManager.SetTimer(70001, 0);
    t.Run(8);
    Run("assert(asked == 2, 'asked ' .. asked .. ' times')");
}

TEST_F(GuildTownTest, FinishedMillOrdersShowTheirRewardsOnce) {
    Open(UIFormConst::GuildTask);
    Press("UI_GuildTaskItem", "mGetTaskBtn", 0);
    // Counted before the orders end, so that the later difference is exactly what they brought in.
    const auto coins = Player().GetItemCount(16);
    // Moves the server's clock 4000 seconds ahead, so the orders are finished there, too, when the
    // client's countdown is ended below. The old function is kept in a local because the new one
    // calls it.
    Run(R"(
        local before = now
        function now() return before() + 4000 end
    )");
    Player().m_TimerManager.SetTimer(70003, 0);
    t.Run(1);
    EXPECT_TRUE(t.Find<Node>("UI_GuildTaskPanel", "mAwardObj")->Active());
    EXPECT_THAT(t.Texts(), Contains(std::to_string(Player().GetItemCount(16) - coins)))
        << "should show everything earned by the orders";
    // The order started above and the one already running are both gone, although the timer of
    // just one was ended.
    EXPECT_EQ(TextOf("UI_GuildTaskPanel", "mTaskNumDesc"), "Orders: 1");
    SaveScreenshot("GuildMillEarned");
    Press("UI_GuildTaskPanel", "mAwardCloseBtn");
    Press("UI_GuildTaskPanel", "mGetNewTaskBtn");
    EXPECT_EQ(TextOf("UI_GuildTaskPanel", "mTaskNumDesc"), "Orders: 4");
    // Fetching new orders must not bring the rewards up a second time.
    EXPECT_FALSE(t.Find<Node>("UI_GuildTaskPanel", "mAwardObj")->Active());
}

TEST_F(GuildTownTest, DonatedGoldRaisesTheMillLevel) {
    Open(UIFormConst::GuildTask);
    Press("UI_GuildTab", "mBtn", 1);
    EXPECT_EQ(TextOf("UI_GuildTaskPanel", "mCurLevel"), "Lv.2");
    Look("GuildMill");
    for (int i = 0; i < 14; ++i) Press("UI_GuildTaskPanel", "mGiveTen");
    // The level has to follow the donations while the window stays open.
    EXPECT_EQ(TextOf("UI_GuildTaskPanel", "mCurLevel"), "Lv.3");
    Press("UI_GuildTab", "mBtn", 2);
    EXPECT_THAT(t.Texts(), Contains("Iris"));
    Look("GuildGivers");
    // Leaves too little gold for even the smaller donation, so the press must bring up text 51.
    Player().m_gold = 999;
    Press("UI_GuildTab", "mBtn", 1);
    Press("UI_GuildTaskPanel", "mGiveOne");
    EXPECT_THAT(t.Texts(), Contains(Global::GetString(51)));
}
