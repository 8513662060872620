/*
 * Plays through the hunt for bosses in the friends window: searching, fighting or sweeping a boss,
 * and the ranking by points. The fixture saves a team and opens the window, and its helpers lead
 * from a tab to a found boss or from the window of a boss into a fight. The tests change the state
 * or the handlers of the simulated server in Lua, or push messages that the client did not
 * request. They then compare the visible windows with the player's data, where the player's own
 * boss and that of a friend must not be mixed up.
 */
#include "battle/BattleController.h"
#include "core/PlayerPrefsKeys.h"
#include "data/Formations.h"
#include "platform/base/Format.h"
#include "platform/ui/Slider.h"
#include "platform/ui/Toggle.h"
#include "support/CityTest.h"

using testing::Contains;
using testing::HasSubstr;

namespace {
struct BossHuntTest : CityTest {
    BossHuntTest() {
        // Saved before a fight is opened, so that the formation window starts with this team. The
        // 0 is an empty place and appears unchanged in the request.
        SaveTeam(PlayerPrefsKeys::friendBossDefTeam, {9007, 9008, 0, 9004, 9005, 9006});
        Open(UIFormConst::FriendPanel);
    }

    void Tab(const char* field) {
        t.Click(t.Find<Node>("UI_FriendPanel", field));
        t.Run(0.5);
    }

    // Leaves the player with a boss of their own. The reward box has to be closed at the end, as
    // it opens above the window that the tests use next.
    void FindBoss() {
        Tab("mHelpBattleTog");
        Press("UI_FriendHelpBattleWin", "m_SearchBtn");
        t.Run(1);
        Press("MsgBox", "m_OneOkBtn");
        t.Run(0.5);
    }

    // Works for a fight and for a sweep, depending on the button. The window ItemDealNoItem does
    // not appear in each case, so it is confirmed only if it is open; the formation follows after
    // it.
    void StartFight(const char* button) {
        Press("UI_ChallengeWin", button);
        if (UIManager::isUIActive(UIFormConst::ItemDealNoItem)) Press("ItemDealNoItem", "m_DealBtn");
        t.Run(0.5);
        Press("UI_BattleFormationWin", "m_BattleBtn");
    }
};
}  // namespace

TEST_F(BossHuntTest, SearchFindsABossThatFriendsHelpToFight) {
    Tab("mHelpBattleTog");
    EXPECT_EQ(Sent(GAME_MSG_ID::FRIENDCOMBATINFO), "{}");
    Look("BossSearch");
    Press("UI_FriendHelpBattleWin", "m_SearchBtn");
    t.Run(1);
    EXPECT_EQ(Sent(GAME_MSG_ID::FRIENDFINDBOSS), "{}");
    EXPECT_TRUE(UIManager::isUIActive(UIFormConst::MsgBox)) << "the reward of the search should be shown";
    Press("MsgBox", "m_OneOkBtn");
    t.Run(5);
    EXPECT_EQ(TextOf("UI_FriendHelpBattleWin", "mSecondsValue"), "100%");
    Look("BossFound");
    Press("UI_FriendHelpBattleWin", "m_FriendfightBtn");
    SaveScreenshot("BossFighters");
    EXPECT_EQ(TextOf("UI_FriendFightBase", "m_myName"), "Willow");
    EXPECT_EQ(t.Find<Slider>("UI_FriendFightBase", "mSlider")->Value(), 1);
}

TEST_F(BossHuntTest, FightingTheOwnBossReducesItsHealth) {
    FindBoss();
    Press("UI_FriendHelpBattleWin", "m_ChallengeBtn");
    SaveScreenshot("BossChallenge");
    // Read before the fight, because a single fight must cost exactly one point.
    const int stamina = Player().m_FriendListInfo.m_TIli;
    StartFight("m_BossFightBtn");
    // The gid is the player's own. A fight that is really played has clear and count 0, unlike a
    // sweep.
    EXPECT_EQ(Sent(GAME_MSG_ID::FRIENDBOSSFIGHT),
              R"({"gid":1001,"heroIdList":[9007,9008,0,9004,9005,9006],"clear":0,"count":0,"petTabId":0})");
    // The battle runs its full course before the result appears, hence the long limit.
    ASSERT_TRUE(t.Until([&] { return IsVisible("UI_FriendBossUI", "m_Damage"); }, 300));
    t.Run(1);
    EXPECT_EQ(BattleController::FightType, FightType::FRIENDBOSS);
    EXPECT_EQ(TextOf("UI_FriendBossUI", "m_Damage"), std::to_string(Player().m_FightResult.FriendBossFightinfo.damage));
    SaveScreenshot("BossFightResult");
    Press("UI_ArenaAward", "m_SelectitemBtn0");
    t.Run(3);
    Press("UI_BattleResultPanel", "m_CloseAwardObj");
    t.Run(1);
    SaveScreenshot("BossFightPoints");
    Press("UI_BattleResultPanel", "m_close");
    ASSERT_TRUE(t.Until([] { return !BattleController::Active && UIManager::isUIActive(UIFormConst::FriendPanel); }, 30));
    t.Run(1);
    EXPECT_FALSE(IsVisible("UI_ChallengeWin", "mTili")) << "the window of the boss should have closed";
    EXPECT_EQ(Player().m_FriendListInfo.m_TIli, stamina - 1);
    // The damage depends on the course of the battle, so the test only asks that some health is
    // missing.
    EXPECT_NE(TextOf("UI_FriendHelpBattleWin", "mSecondsValue"), "100%");
}

TEST_F(BossHuntTest, FriendsBossCanBeSweptUntilItIsDefeated) {
    Press("UI_MyFriendItem", "m_HaveBossBtn", 0);
    t.Run(0.5);
    EXPECT_EQ(Sent(GAME_MSG_ID::FRIENDGETBOSS), R"({"fgid":4001})");
    EXPECT_EQ(TextOf("UI_ChallengeWin", "mSecondsValue1"), "100%");
    const int stamina = Player().m_FriendListInfo.m_TIli;
    StartFight("m_MopupBtn");
    t.Run(1);
    EXPECT_THAT(Sent(GAME_MSG_ID::FRIENDBOSSFIGHT), HasSubstr(R"("gid":4001)"));
    // One sweep spends all the stamina at once: the count is the stamina the player had before it.
    EXPECT_THAT(Sent(GAME_MSG_ID::FRIENDBOSSFIGHT), HasSubstr("\"clear\":1,\"count\":" + std::to_string(stamina)));
    EXPECT_FALSE(UIManager::isUIActive(UIFormConst::Formation));
    EXPECT_FALSE(IsVisible("UI_ChallengeWin", "mTili"));
    SaveScreenshot("BossSpoils");
    EXPECT_EQ(TextOf("UI_MopupAwardWin", "mdamage"),
              Global::GetString(1126) + std::to_string(Player().m_FightResult.FriendBossFightinfo.damage));
    Press("UI_MopupAwardWin", "mOkBtn");
    // A second result arrives without a request. Its item count of 33 serves as a marker to tell
    // its rewards from those of the sweep before.
    Run(R"(
        local fight = {
            win = 0, damage = 7, integral = 1,
            itemIdList = { 3, 4, 5 }, itemNumList = { 1, 2, 33 }, rewardIndex = 0, reward = {},
        }
        push('FRIENDBOSSFIGHT', { code = 0, clear = 1, fightInfo = fight })
    )");
    EXPECT_THAT(t.Texts(), Contains("33")) << "the rewards of this sweep should be shown";
    Press("UI_MopupAwardWin", "mOkBtn");
    EXPECT_FALSE(Player().GetFriendData(4001)->m_haveBoss);
    EXPECT_FALSE(IsVisible("UI_MyFriendItem", "m_HaveBossBtn", 0));
}

TEST_F(BossHuntTest, FriendsBossDefeatedByOthersIsNoLongerOffered) {
    Press("UI_MyFriendItem", "m_HaveBossBtn", 0);
    t.Run(0.5);
    ASSERT_TRUE(IsVisible("UI_ChallengeWin", "mTili"));
    // Changes the server's record first and then pushes it, so that the message and any later
    // query agree.
    Run(R"(
        friend(4001).haveBoss = false
        push('FRIENDUPDATE', friend(4001))
    )");
    EXPECT_FALSE(IsVisible("UI_ChallengeWin", "mTili"));
}

// The health of a friend's boss comes with the response, that of the player's own boss from the player's state. A value of 0 does
// not tell which of the two is meant.
TEST_F(BossHuntTest, EachBossShowsItsOwnHealth) {
    // Sends the state of the player's own boss. The fightList is empty but has to be there, since
    // a message without it is rejected as a whole.
    auto sendBoss = [this](int tabId, int health, int maxHealth) {
        const std::string script = R"(
            push('FRIENDCOMBATINFO', {
                bossTabId = {0}, bossCurBlood = {1}, bossMaxBlood = {2},
                combatTime = 0, combatIntegral = 0, fightList = {},
            })
        )";
        Run(Format(script, tabId, health, maxHealth));
    };
    Tab("mHelpBattleTog");
    sendBoss(2, 5, 1000);
    // 5 of 1000 is 0.5%, which must not be rounded down to 0%.
    EXPECT_EQ(TextOf("UI_FriendHelpBattleWin", "mSecondsValue"), "1%") << "a living boss should never show 0%";
    Run("push('FRIENDGETBOSS', { code = 0, bossInfo = { gid = 4001, tabId = 3, percent = 0 } })");
    EXPECT_EQ(TextOf("UI_ChallengeWin", "mSecondsValue1"), "0%");
    // The player's own boss is updated while the window shows that of a friend. The new 290 of
    // 1000 must wait until the own boss is opened, where it appears as 29%.
    sendBoss(2, 290, 1000);
    EXPECT_EQ(Player().m_FightResult.bossTabId, 3) << "the friend's boss should stay selected";
    Press("UI_ChallengeWin", "mCloseBtn");
    Press("UI_FriendHelpBattleWin", "m_ChallengeBtn");
    EXPECT_EQ(TextOf("UI_ChallengeWin", "mSecondsValue1"), "29%");
    // Opening the own boss switches both the boss and the gid, which decides whose boss a fight is
    // sent for.
    EXPECT_EQ(Player().m_FightResult.bossTabId, 2);
    EXPECT_EQ(Player().m_FightResult.FriendBossGid, Player().m_gid);
    // Now the shown boss is the updated one, so the open window changes at once: 120 of 1000 is
    // 12%.
    sendBoss(2, 120, 1000);
    EXPECT_EQ(TextOf("UI_ChallengeWin", "mSecondsValue1"), "12%") << "a friend's attack should be shown";
    // A bossTabId of 0 stands for no boss at all, so the window has nothing left to show.
    sendBoss(0, 0, 0);
    EXPECT_FALSE(IsVisible("UI_ChallengeWin", "mSecondsValue1")) << "a defeated boss should not be shown";
}

TEST_F(BossHuntTest, SearchCanBeRepeatedAfterItsCountdown) {
    Tab("mHelpBattleTog");
    // The servers do not report the end of the search.
    Run(R"(
        game.FRIENDCOMBATINFO = function() end
        game.FRIENDFINDBOSS = function() return { code = 0 } end
        push('FRIENDCOMBATINFO', { combatTime = 5, combatIntegral = 0, bossTabId = 0 })
    )");
    EXPECT_FALSE(t.Find<Button>("UI_FriendHelpBattleWin", "m_SearchBtn")->Usable());
    EXPECT_TRUE(IsVisible("UI_FriendHelpBattleWin", "m_CombatTime"));
    // As the request for the state gets no answer, the client has to count down the 5 seconds and
    // free the button on its own.
    t.Run(5);
    EXPECT_FALSE(IsVisible("UI_FriendHelpBattleWin", "m_CombatTime"));
    Press("UI_FriendHelpBattleWin", "m_SearchBtn");
    t.Run(1);
    EXPECT_EQ(Sent(GAME_MSG_ID::FRIENDFINDBOSS), "{}");
}

TEST_F(BossHuntTest, PointRankingAndRewardsAreShown) {
    Tab("mHelpBattleTog");
    Press("UI_FriendPanel", "mPointRankBtn");
    t.Run(0.5);
    EXPECT_EQ(Sent(GAME_MSG_ID::FRIENDINTEGRAL), "{}");
    EXPECT_EQ(TextOf("UI_PointRankItem", "m_PlayerName"), "Marlow");
    SaveScreenshot("BossPoints");
    Press("UI_PointRankWin", "mCloseBtn");
    Press("UI_FriendPanel", "mPointAwardBtn");
    SaveScreenshot("BossPrizes");
    EXPECT_THAT(t.Texts(), Contains("4-10"));
    // Calls the handler directly and pushes its result, as if the answer to the ranking came after
    // the page with the rewards was opened.
    Run("push('FRIENDINTEGRAL', game.FRIENDINTEGRAL())");
    EXPECT_FALSE(IsVisible("UI_PointRankWin", "m_myPointInfo")) << "a late response should not be shown on another page";
}

TEST_F(BossHuntTest, MissedBossStateIsReloadedAfterARefusal) {
    Tab("mHelpBattleTog");
    // Silences push while the real handler runs, so the server has a boss that the client does not
    // know of. The coroutine returns here even if the handler pauses, and then push and the
    // handler are restored. The next search therefore gets a real answer.
    Run(R"(
        local handler = game.FRIENDFINDBOSS
        game.FRIENDFINDBOSS = function(msg)  -- finds a boss, but does not tell the client
            local original_push = push
            push = function() end
            coroutine.wrap(handler)(msg)
            push = original_push
            game.FRIENDFINDBOSS = handler
        end
    )");
    Press("UI_FriendHelpBattleWin", "m_SearchBtn");
    t.Run(1);
    EXPECT_FALSE(IsVisible("UI_FriendHelpBattleWin", "m_ChallengeBtn"));
    // The client still offers the search, as it has missed the boss. The refusal makes it load the
    // state again, and the button for the challenge appears.
    Press("UI_FriendHelpBattleWin", "m_SearchBtn");
    t.Run(1);
    EXPECT_TRUE(HasText(Global::GetString(1017))) << "the search should be refused while there is a boss";
    EXPECT_TRUE(IsVisible("UI_FriendHelpBattleWin", "m_ChallengeBtn"));
    Tab("mMyFriendsTog");
    // Changed without a push, so the button of the friend is still shown. Pressing it is what
    // reveals the outdated state.
    Run("friend(4001).haveBoss = false");
    Press("UI_MyFriendItem", "m_HaveBossBtn", 0);
    t.Run(0.5);
    EXPECT_FALSE(IsVisible("UI_MyFriendItem", "m_HaveBossBtn", 0));
}

TEST_F(BossHuntTest, WindowStaysUsableAfterInvalidOrLostResponses) {
    Run(R"(
        game.FRIENDGETBOSS = function() return refuse() end
        game.FRIENDINTEGRAL = function() return refuse() end
    )");
    Press("UI_MyFriendItem", "m_HaveBossBtn", 0);
    t.Run(0.5);
    EXPECT_TRUE(HasText(Global::GetString(1017)));
    EXPECT_FALSE(IsVisible("UI_ChallengeWin", "mTili"));
    FindBoss();
    Press("UI_FriendPanel", "mPointRankBtn");
    t.Run(0.5);
    EXPECT_FALSE(IsVisible("UI_PointRankWin", "m_myPointInfo"));
    const auto health = Player().m_FriendFightInfo.m_bossCurBlood;
    // Announced before the push that causes it. The message carries a new health of 1, but since
    // it is incomplete none of it may be stored.
    t.ExpectError("the document has no \"fightList\"");
    Run("push('FRIENDCOMBATINFO', { combatTime = 0, combatIntegral = 0, bossTabId = 1, bossCurBlood = 1, bossMaxBlood = 2 })");
    EXPECT_EQ(Player().m_FriendFightInfo.m_bossCurBlood, health);

    Press("UI_FriendHelpBattleWin", "m_ChallengeBtn");
    // With no stamina a sweep ends in a text, and the offer to buy must not open.
    Player().m_FriendListInfo.m_TIli = 0;
    Press("UI_ChallengeWin", "m_MopupBtn");
    EXPECT_TRUE(HasText(Global::GetString(1127)));
    EXPECT_FALSE(UIManager::isUIActive(UIFormConst::ItemDealNoItem));
    Press("UI_ChallengeWin", "mCloseBtn");
    Run("cut()");
    // The ranking is still refused by the handler above, so the test waits for the friends page as
    // the sign that the window was loaded again.
    Press("UI_FriendPanel", "mPointRankBtn");  // sent after the reconnect
    EXPECT_TRUE(t.Until([&] { return IsVisible("UI_MyFriendInfos", "m_friendPoint"); }))
        << "the window should have been reloaded";
}
