/*
 * Plays through the gold purchase window, the new player's gift and the time gift, with Lua
 * scripts standing in for the server. A script replaces the function in the game table that
 * answers a request, or calls push to send a message unasked. After that a test clicks, lets time
 * pass with t.Run, and compares the windows, the client's Player() data and the request found by
 * Sent. A handler has to be replaced before the click whose answer it shapes, and results are read
 * after enough time for that answer to arrive.
 */
#include "features/main/UI_Main.h"
#include "support/CityTest.h"

namespace {
struct GiftTest : CityTest {
    // The index is zero-based and equals the "type" sent in the GOLDFINGER request.
    Ref<Button> Option(int i) { return t.Find<Button>("GoldFingerPanel", "m_GoldItemList[" + std::to_string(i) + "].m_Button"); }

    // Returns the label as shown, which is abbreviated: 56700 reads "56K", so the thousands are
    // cut off and not rounded.
    std::string Gold(int i) {
        return t.Find<Text>("GoldFingerPanel", "m_GoldItemList[" + std::to_string(i) + "].m_GoldNum")->text;
    }
};
}  // namespace

TEST_F(GiftTest, EachGoldOptionCanBeTakenOnce) {
    t.Click(Main("m_GoldFinger"));
    t.Run(1);
    Look("GoldFinger");
    const auto gold = Player().m_gold;
    const int diamonds = Player().m_diamond;
    EXPECT_TRUE(Main<Node>("m_GoldRedPoint")->Active());
    for (int option = 0; option < 3; ++option) {
        t.Click(Option(option));
        t.Run(1);
        EXPECT_EQ(Sent(GAME_MSG_ID::GOLDFINGER), R"({"type":)" + std::to_string(option) + "}");
        if (option == 0) Look("GoldFingerTaken");
        Press("MsgBox", "m_OneOkBtn");
        // The message box is closed first, and then the option just taken has to be disabled while
        // the loop goes on to the next one.
        EXPECT_FALSE(Option(option)->interactable);
    }
    // The factor 1.4 is the bonus of the test player: 56700 + 141750 + 340200 = 538650, and 538650
    // * 1.4 = 754110.
    EXPECT_EQ(Player().m_gold, gold + static_cast<int>(1.4 * (56700 + 141750 + 340200)));
    EXPECT_EQ(Player().m_diamond, diamonds - 70);
    EXPECT_FALSE(Main<Node>("m_GoldRedPoint")->Active());
}

TEST_F(GiftTest, DoubleTapOnGoldGivesItOnceWithoutError) {
    Run(R"(
        handler = game.GOLDFINGER
        game.GOLDFINGER = function(msg)
            wait(0.3)
            return handler(msg)
        end
    )");
    Open(UIFormConst::GoldFingerPanel);
    const auto gold = Player().m_gold;
    // No time passes between the taps, so the second one comes before the answer, which takes 0.3
    // s. The 0.8 s below would be enough even for two answers in a row, so a refusal of a second
    // request would be seen.
    for (int tap = 0; tap < 2; ++tap) t.Click(Option(0));
    t.Run(0.8);
    EXPECT_EQ(Player().m_gold, gold + static_cast<int>(1.4 * 56700));
    EXPECT_FALSE(HasText(Global::GetString(1017)));
}

TEST_F(GiftTest, OptionsCanBeTakenOneRightAfterAnotherEvenIfResponsesAreSlow) {
    Run(R"(
        local handler = game.GOLDFINGER
        game.GOLDFINGER = function(msg)
            wait(1.5)
            return handler(msg)
        end
    )");
    Open(UIFormConst::GoldFingerPanel);
    const auto gold = Player().m_gold;
    // The four clicks take 4 * 0.3 = 1.2 s and so end before the first answer at 1.5 s. The
    // repeated 0 has to be ignored while its request is pending, yet 1 and 2 must not be held up
    // by it.
    for (int option : {0, 1, 0, 2}) {
        t.Click(Option(option));
        t.Run(0.3);
    }
    t.Run(3);
    EXPECT_EQ(Player().m_gold, gold + static_cast<int>(1.4 * (56700 + 141750 + 340200)));
    EXPECT_FALSE(HasText(Global::GetString(1017)));
}

TEST_F(GiftTest, GoldGrowsWithTheVipLevel) {
    Player().m_vip = 77;
    Open(UIFormConst::GoldFingerPanel);
    EXPECT_EQ(Gold(0), "56K") << "an unknown VIP level should get no bonus";
    t.Click(Main("m_RechargeBtn"));
    t.Run(1);
    Run("set_player('vip', 4)");
    // 56700 * 1.8 = 102060, shown as "102K".
    EXPECT_EQ(Gold(0), "102K") << "should be updated even while the shop covers it";
    Close(UIFormConst::VIP);
    // The refusal has to show its own text without a reward box, and the option must become usable
    // again.
    Run("game.GOLDFINGER = function() return refuse(52) end");
    t.Click(Option(1));
    t.Run(0.3);
    EXPECT_TRUE(HasText("Not enough diamonds"));
    EXPECT_FALSE(UIManager::isUIActive(UIFormConst::MsgBox));
    EXPECT_TRUE(Option(1)->interactable);
    // The list has a single entry, which marks option 0 as taken. Option 2 has no entry, and the
    // countdown of 1 s runs out during the 2 s below.
    Run("push('GOLDFINGERINFO', { goldFingerTime = 1, goldFingerInfo = { 1 } })");
    EXPECT_FALSE(Option(0)->interactable);
    EXPECT_FALSE(Option(2)->interactable) << "an option without data should be disabled";
    t.Run(2);
    EXPECT_FALSE(t.Find<Text>("GoldFingerPanel", "m_goldFingerTime")->node().Active());
}

TEST_F(GiftTest, NewPlayerGetsAGiftBeforeTheGuide) {
    Run("new_player()");
    // The recorder has to exist before Start() runs, or a guide shown too early would go
    // unnoticed.
    CallRecorder guides("UI_Main", "ShowGuidePanel");
    UI_Main::mInstance->Start();
    t.Run(1);
    ASSERT_TRUE(UIManager::isUIActive(UIFormConst::NewPlayerGiftPanel));
    Look("NewPlayerGift");
    const int diamonds = Player().m_diamond;
    EXPECT_TRUE(guides.calls.empty());
    Press("UI_NewPlayerGiftPanel", "m_ReceiveGiftBtn");
    EXPECT_FALSE(UIManager::isUIActive(UIFormConst::NewPlayerGiftPanel));
    EXPECT_EQ(Player().m_diamond, diamonds + 300);
    EXPECT_EQ(Player().mNewPlayerGiftData.mNewPlayerGiftFlag, 1);
    // Exactly one call: the guide starts when the gift is received, and does not start twice.
    EXPECT_EQ(guides.calls.size(), 1u);
}

TEST_F(GiftTest, RefusedNewPlayerGiftStaysAvailable) {
    // Three item ids come with two numbers, so the id 9 has no partner and is dropped from
    // GiftItemIds.
    Run(R"(
        new_player()
        push('NEWPLAYERGIFTINFO', { newplayergiftflag = 0, itemIdList = { 2, 1, 9 }, itemNumList = { 5, 6 } })
        game.RECEIVENEWPLAYERGIFT = function() return refuse() end
    )");
    EXPECT_EQ(Player().mNewPlayerGiftData.GiftItemIds, (std::vector{2, 1}));
    Open(UIFormConst::NewPlayerGiftPanel);
    Press("UI_NewPlayerGiftPanel", "m_ReceiveGiftBtn");
    EXPECT_FALSE(UIManager::isUIActive(UIFormConst::NewPlayerGiftPanel));
    EXPECT_EQ(Player().mNewPlayerGiftData.mNewPlayerGiftFlag, 0);
}

TEST_F(GiftTest, GiftWindowClosesOnceTheItemTipAboveItCloses) {
    Run(R"(
        handler = game.RECEIVENEWPLAYERGIFT
        game.RECEIVENEWPLAYERGIFT = function(msg)
            wait(2)
            return handler(msg)
        end
        new_player()
    )");
    Open(UIFormConst::NewPlayerGiftPanel);
    t.Click(t.Find<Button>("UI_NewPlayerGiftPanel", "m_ReceiveGiftBtn"));
    t.Run(0.2);
    // The answer takes 2 s, so this opens the item tip while the request is still pending. The
    // answer then arrives with the tip on top, and the gift window can close only after the tip
    // has gone.
    Press("UI_NewPlayerGiftPanel", "m_AwardItemArr[0]");
    t.Run(3);
    ASSERT_TRUE(UIManager::isUIActive(UIFormConst::DetailsTips));
    Close(UIFormConst::DetailsTips);
    t.Run(1);
    EXPECT_FALSE(UIManager::isUIActive(UIFormConst::NewPlayerGiftPanel));
}

TEST_F(GiftTest, TimeGiftIsCollectedAfterItsCountdown) {
    Run("push('TIMEGIFTINFO', { timeGifeInfo = { timeGiftId = 7, timeGiftTime = 3, itemId = 9, itemNum = 2 } })");
    EXPECT_TRUE(Main<Node>("m_GiftTime")->Active());
    t.Run(3);
    EXPECT_FALSE(Main<Node>("m_GiftTime")->Active());
    t.Click(Main<Node>("m_TimeGift"));
    t.Run(0.5);
    EXPECT_EQ(Sent(GAME_MSG_ID::GETTIMEGIFT), R"({"timeGiftId":7})");
    // An id of 0 means that there is no further gift, which hides the button and its red point.
    Run("push('TIMEGIFTINFO', { timeGifeInfo = { timeGiftId = 0, timeGiftTime = 0, itemId = 0, itemNum = 0 } })");
    EXPECT_FALSE(Main<Node>("m_TimeGift")->Active());
    EXPECT_FALSE(Main<Node>("mMainRedPoint")->Active());
}

TEST_F(GiftTest, TimeGiftIsNotRefusedRightAfterItsCountdown) {
    // The growing delays start the countdown at different points within a step. A client that
    // reached zero a fraction of a second early would have its request refused.
    for (double later : {0.1, 0.4, 0.7}) {  // all countdowns step at the same moment, whenever they have begun
        t.Run(later);
        Run("for _, begin in ipairs(each_day) do begin() end");
        ASSERT_GT(Player().m_ItemGifeInfo.m_timeGiftTime, 0);
        ASSERT_TRUE(t.Until([] { return Player().m_ItemGifeInfo.m_timeGiftTime == 0; }, 25));
        t.Click(Main<Node>("m_TimeGift"));
        t.Run(0.3);
        EXPECT_FALSE(HasText(Global::GetString(1017))) << later;
    }
}
