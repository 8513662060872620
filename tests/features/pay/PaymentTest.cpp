/*
 * Presses buttons in the shop, VIP, recharge, goal and invest plan windows and checks the
 * requests, texts and player data that follow. The tests on PaymentTest use a city with a scripted
 * server: Lua passed to Run replaces handlers in `game`, pushes messages and calls paid() to
 * deliver a purchase. An order goes out as GET_PAYINFO, and its response leads to SDK.Pay, so
 * recorded Pay calls count the payments that were really started. Steps within a test build on
 * each other, and balances are read just before the step under test. The last test runs on
 * PlayedWorld instead and answers the payment dialog itself.
 */
#include "core/Global.h"
#include "platform/ui/LoopList.h"
#include "platform/ui/Slider.h"
#include "start/PlayedWorld.h"
#include "support/CityTest.h"

using testing::Contains;
using testing::HasSubstr;
using testing::IsSupersetOf;

namespace {
// With a single payment method on offer, pressing a buy button sends the order at once. With two,
// the choice window comes first. The stub is a member, so it is in place before a test body
// starts.
struct PaymentTest : CityTest {
    MethodStub ways{"SDK", "GetZFType", [](std::span<Value>) -> Value { return std::vector{ZF_Type::ZF_Google}; }};
};
}  // namespace

TEST_F(PaymentTest, BuyButtonBuysTheOfferShownInItsCell) {
    Open(UIFormConst::VIP);
    EXPECT_THAT(t.Texts(), IsSupersetOf({"Small monthly card", "Big monthly card", "A few diamonds"}));
    Look("Vip");
    Press("UI_VIPShopItem", "mBuyBtn", 2);
    EXPECT_THAT(Sent(GAME_MSG_ID::GET_PAYINFO), HasSubstr(R"("goodsid":"pack_1")"));
    EXPECT_EQ(SDK::current()->m_productID, "pack_1") << "the payment should be passed to the channel";

    // Replaces the offers while the shop is open, in a different order and number. Cell 0 must
    // then order pack_4; a button still bound to the earlier content of its cell would order
    // something else.
    Run(R"(
        local list = game.PAYLIST().paylist
        push('PAYLIST', { paylist = { list[6], list[5], list[4] } })
    )");
    Press("UI_VIPShopItem", "mBuyBtn", 0);
    EXPECT_THAT(Sent(GAME_MSG_ID::GET_PAYINFO), HasSubstr(R"("goodsid":"pack_4")"));
}

TEST_F(PaymentTest, PlayerChoosesBetweenSeveralPaymentMethods) {
    // Takes over from the fixture's stub for this test, so that two methods are offered.
    MethodStub two("SDK", "GetZFType",
                   [](std::span<Value>) -> Value { return std::vector{ZF_Type::ZF_Google, ZF_Type::ZF_Apple}; });
    Open(UIFormConst::VIP);
    Press("UI_VIPShopItem", "mBuyBtn", 2);
    // Sent gives an empty string when no such request went out.
    EXPECT_EQ(Sent(GAME_MSG_ID::GET_PAYINFO), "") << "nothing should be ordered before the choice";
    EXPECT_FALSE(t.Find<Node>("ChooseType", "m_b3")->Active()) << "there is no third method";
    SaveScreenshot("PaymentMethods");
    Press("ChooseType", "m_b2");
    // The second button stands for the second method, and the order carries paytype 1 along with
    // the offer pressed before the choice.
    EXPECT_THAT(Sent(GAME_MSG_ID::GET_PAYINFO), HasSubstr(R"("paytype":1,"goodsid":"pack_1")"));
}

TEST_F(PaymentTest, PaidMonthlyCardIsDeliveredAndListedLast) {
    Open(UIFormConst::VIP);
    const int before = Player().m_diamond;
    // Plays the server's side of a completed purchase without going through the shop or the SDK.
    Run("paid('card_11')");
    EXPECT_EQ(Player().m_diamond, before + 300);
    EXPECT_TRUE(Player().mHadFirstPay);
    // The bought card has left the front of the shop, so the big card moves up to cell 0.
    EXPECT_THAT(t.Find<Text>("UI_VIPShopItem", "m_ItemName", 0)->text, "Big monthly card");
    Ref<LoopList> list = t.Find<LoopList>("UI_VIPUpgradePanel", "m_VIPLoopListView");
    // Scrolls down before reading the rows, because the last one is taken from what Rows() returns
    // at that moment.
    list->MoveTo(5);
    t.Run(0.5);
    const auto rows = list->Rows();
    EXPECT_THAT(t.Texts(Ref<Node>(rows.back()->node())), Contains("Small monthly card"));
    EXPECT_FALSE(rows.back()->node().Search("mBuyBtn")->Get<Button>()->interactable);
}

TEST_F(PaymentTest, EachVipLevelListsItsPrivileges) {
    Open(UIFormConst::VIP, 99);
    EXPECT_THAT(t.Texts(), Contains(HasSubstr("Room for more heroes: <color=#FF2D2DFF>40</color>")));
    Look("VipLevels");
    // One step back reaches level 1, where the button for the previous page disappears. The loop
    // below therefore starts counting at 1.
    Press("UI_VIPUpgradePanel", "m_PrevLevelButton");
    EXPECT_THAT(t.Texts(), Contains(HasSubstr("<color=#FF2D2DFF>20</color>")));
    EXPECT_FALSE(t.Find<Node>("UI_VIPUpgradePanel", "m_PrevLevelButton")->Active()) << "there should be no page before level 1";
    auto next = t.Find<Node>("UI_VIPUpgradePanel", "m_NextLevelButton");
    // Turns pages until the next button is hidden. The assertion ends the test if that never
    // happens; otherwise the loop would not stop.
    for (int level = 1; next->ActiveInScene(); ++level) {
        ASSERT_LE(level, GameConfigData::VIPMAXLEVEL) << "there should be no page after the last level";
        for (int line : {0, 1, 2}) EXPECT_TRUE(t.Find<LoopList>("UI_VIPUpgradePanel", "m_InfoLoopListView")->Row(line)) << level;
        t.Click(next);
    }
    EXPECT_TRUE(t.Find<Node>("UI_VIPUpgradePanel", "m_VIPPrivilegeObj")->Active());
}

TEST_F(PaymentTest, HighestVipLevelShowsNoNextLevel) {
    // The experience and level are set before the window opens, so it is built for a player who is
    // already at the top. The bar must then be full, which is a slider value of 1.
    Run("set_player('vipExp', 2000000) set_player('vip', " + std::to_string(GameConfigData::VIPMAXLEVEL) + ")");
    Open(UIFormConst::VIP);
    EXPECT_FALSE(t.Find<Node>("UI_VIPUpgradePanel", "m_NextVipInfoObj")->Active());
    EXPECT_FLOAT_EQ(t.Find<Slider>("UI_VIPUpgradePanel", "Slider")->Value(), 1);
}

TEST_F(PaymentTest, FirstPurchaseOfferOpensTheShop) {
    Open(UIFormConst::FirstChargePanel);
    Look("FirstCharge");
    Press("UI_FirstChargePanel", "m_PayBtn");
    EXPECT_TRUE(UIManager::isUIActive(UIFormConst::VIP));
    // The offer has to close itself when it leads to the shop.
    EXPECT_FALSE(UIManager::isUIActive(UIFormConst::FirstChargePanel));
}

TEST_F(PaymentTest, PaymentsUnlockTheDailyRechargeRewards) {
    Open(UIFormConst::DailyRecharge);
    EXPECT_THAT(t.Texts(), IsSupersetOf({"Spend ¥1", "Spend ¥10", "Spend ¥50", "Spend on three days", "2/3"}));
    Press("UI_DailyRechargePanel", "m_GoBtn");
    EXPECT_TRUE(UIManager::isUIActive(UIFormConst::VIP));
    // Two of three days are already counted, so this payment completes the third and also makes
    // the first step's reward available.
    Run("paid('pack_3')");
    Close(UIFormConst::VIP);
    t.Run(1);
    Look("DailyRecharge");
    // Read after the payment, so that only the 50 diamonds of the reward are measured and not what
    // the pack delivered.
    const int diamonds = Player().m_diamond;
    Press("UI_DailyRechargePanel", "m_GetBtn");
    EXPECT_EQ(Player().m_diamond, diamonds + 50);
    EXPECT_EQ(Sent(GAME_MSG_ID::DAILYPAYRECEIVE), R"({"index":0})");
    EXPECT_TRUE(t.Find<Node>("UI_DailyRechargePanel", "m_HaveBtn")->Active());
    const auto heroTokens = Player().GetItemCount(31);
    Press("UI_DailyRechargePanel", "mBigAwardItem");
    EXPECT_EQ(Sent(GAME_MSG_ID::DAILYPAYRECEIVEBIG), "{}");
    EXPECT_EQ(Player().GetItemCount(31), heroTokens + 5);
}

TEST_F(PaymentTest, DoubleTapCollectsTheBigRewardWithoutDescribingIt) {
    Run("paid('pack_1')");  // on the third day
    Open(UIFormConst::DailyRecharge);
    const auto heroTokens = Player().GetItemCount(31);
    // The second tap meets a reward that is already collected. It must neither collect again nor
    // fall back to opening the item's description.
    for (int tap = 0; tap < 2; ++tap) {
        t.Click(t.Find("UI_DailyRechargePanel", "mBigAwardItem"));
        t.Run(0.2);  // the response arrives between the taps
    }
    EXPECT_EQ(Player().GetItemCount(31), heroTokens + 5);
    EXPECT_FALSE(UIManager::isUIActive(UIFormConst::DetailsTips));
}

TEST_F(PaymentTest, PaymentsBeforeTheBigRewardIsCollectedCountTowardsTheNextOne) {
    // Starting from two counted days, these payments make four. Before collecting, the display
    // stops at 3/3; collecting uses up three days, and 4 - 3 = 1 leaves 1/3.
    Run("paid('pack_1') for _, f in ipairs(each_day) do f() end paid('pack_1')");  // on the third and fourth day
    Open(UIFormConst::DailyRecharge);
    EXPECT_THAT(t.Texts(), Contains("3/3"));
    Press("UI_DailyRechargePanel", "mBigAwardItem");
    EXPECT_THAT(t.Texts(), Contains("1/3"));
}

TEST_F(PaymentTest, IncompleteDailyRechargeInfoKeepsKnownValues) {
    // The step 'Half' has only a name and must be dropped, while 'Whole' has all its fields and
    // stays. `cur` brings nothing but payNum, so the big reward's three days must survive the
    // message.
    Run(R"(
        local steps = { { name = 'Half' }, { name = 'Whole', pni = '', pn = 3, il = {} } }
        push('DAILYPAYINFO', { code = 0, result = { cur = { payNum = 7 }, dlist = steps } })
    )");
    EXPECT_EQ(Player().mDailyRechargeInfo.mCurPayNum, 7);
    EXPECT_EQ(Player().mDailyRechargeInfo.mBigDay, 3);
    // An assertion rather than an expectation, because the next line reads element 0 and must not
    // run on an empty list.
    ASSERT_EQ(Player().mDailyRechargeInfo.mTabs.size(), 1u);
    EXPECT_EQ(Player().mDailyRechargeInfo.mTabs[0].Name, "Whole");
}

TEST_F(PaymentTest, PaymentGoalRewardCanBeCollectedOnce) {
    Run("paid('pack_2')");
    EXPECT_TRUE(Main<Node>("m_UnlimitChargeRed")->Active());
    Open(UIFormConst::UnlimitChargePanel);
    Look("UnlimitCharge");
    const int diamonds = Player().m_diamond;
    Press("UI_UnlimitChargeItem", "m_ReceiveBtn", 0);
    EXPECT_EQ(Player().m_diamond, diamonds + 100);
    EXPECT_EQ(Sent(GAME_MSG_ID::UNLIMITCHARGEAWARD), R"({"tabId":1})");
    EXPECT_EQ(t.Find<Text>("UI_UnlimitChargeItem", "m_ReceiveBtnText", 0)->text, "Collected");
    EXPECT_FALSE(t.Find<Button>("UI_UnlimitChargeItem", "m_ReceiveBtn", 0)->interactable);
    EXPECT_FALSE(Main<Node>("m_UnlimitChargeRed")->Active())
        << "there should be no red point after the only reward was collected";
    // The second goal has not been reached, so its button leads to the shop instead of sending a
    // request.
    Press("UI_UnlimitChargeItem", "m_ReceiveBtn", 1);
    EXPECT_TRUE(UIManager::isUIActive(UIFormConst::VIP)) << "the shop should open if no reward is available";
}

TEST_F(PaymentTest, InvestPlanPaysRewardsOnlyAfterPurchase) {
    Open(UIFormConst::InvestPlan);
    Look("InvestPlan");
    Press("UI_InvestPlanTaskItem", "mAvaliableBtn", 0);
    EXPECT_EQ(Sent(GAME_MSG_ID::INVESTPLANRECEIVE), "") << "nothing should be sent for a plan that the player has not bought";
    Press("UI_InvestPlanPanel", "mBuyBtn");
    EXPECT_THAT(Sent(GAME_MSG_ID::GET_PAYINFO), HasSubstr(R"("goodsid":"plan_1")"));
    // An order alone does not make the plan bought: the buy button stays until the payment is
    // delivered by paid().
    EXPECT_TRUE(t.Find<Button>("UI_InvestPlanPanel", "mBuyBtn")->node().Active());
    Run("paid('plan_1')");
    const int diamonds = Player().m_diamond;
    Press("UI_InvestPlanTaskItem", "mAvaliableBtn", 0);
    EXPECT_EQ(Sent(GAME_MSG_ID::INVESTPLANRECEIVE), R"({"taskId":1})");
    EXPECT_EQ(Player().m_diamond, diamonds + 200);
    EXPECT_THAT(t.Texts(), Contains("Collected"));
    // Plan 0 was shown when the window opened, so visiting plans 1 and 2 completes the round and
    // clears the red point.
    for (int plan = 1; plan < 3; ++plan) Press("UI_InvestPlanBtnItem", "mBtn", plan);
    EXPECT_FALSE(Player().mInvestPlanInfo.mRedPoint) << "there should be no red point after all plans were opened";
}

TEST_F(PaymentTest, InvestPlanButtonIsDisabledDuringAPurchase) {
    // The response takes 3 seconds, so the button can be checked while the request is still open.
    // After 6 seconds it must be usable again.
    Run(R"(
        function game.BUYINVESTPLAN()
            wait(3)
            return { code = 0, planId = 1 }
        end
    )");
    Open(UIFormConst::InvestPlan);
    Press("UI_InvestPlanPanel", "mBuyBtn");
    EXPECT_FALSE(t.Find<Button>("UI_InvestPlanPanel", "mBuyBtn")->interactable);
    t.Run(6);
    EXPECT_TRUE(t.Find<Button>("UI_InvestPlanPanel", "mBuyBtn")->interactable);
}

TEST_F(PaymentTest, InvestPlanRequestedTwiceIsPaidForOnce) {
    CallRecorder payments("SDK", "Pay");
    // The response takes 6 seconds but the button comes back after 5, so two requests overlap. The
    // first response arrives at about 6 seconds and the second at about 11, both within the 15
    // seconds that the test runs. Only one may start a payment.
    Run(R"(
        handler = game.BUYINVESTPLAN
        function game.BUYINVESTPLAN(msg)
            wait(6)
            return handler(msg)
        end
    )");
    Open(UIFormConst::InvestPlan);
    Press("UI_InvestPlanPanel", "mBuyBtn");
    t.Run(5);  // the button is enabled again
    Press("UI_InvestPlanPanel", "mBuyBtn");
    t.Run(10);
    EXPECT_EQ(payments.calls.size(), 1U);
}

TEST_F(PaymentTest, OnlyTheResponseEnablesTheBuyButtonEarly) {
    Run("function game.BUYINVESTPLAN() end");  // the response is lost
    Open(UIFormConst::InvestPlan);
    const auto isEnabled = [&] { return t.Find<Button>("UI_InvestPlanPanel", "mBuyBtn")->interactable; };
    Press("UI_InvestPlanPanel", "mBuyBtn");
    Run("push('INVESTPLANLIST', { planList = { game.ALLINVESTPLAN().result.planList[2] } })");
    EXPECT_FALSE(isEnabled()) << "a message about progress should not enable the button";
    // Without a response, the button comes back by itself after 5 seconds.
    t.Run(5);
    EXPECT_TRUE(isEnabled());
    // A refusal is a response too, so the button must be back after 1 second, well before the 5
    // seconds are over.
    Run("function game.BUYINVESTPLAN() return { code = 1015 } end");
    Press("UI_InvestPlanPanel", "mBuyBtn");
    t.Run(1);
    EXPECT_TRUE(isEnabled());
}

TEST_F(PaymentTest, InvestPlansThatArriveAfterOpeningAreShown) {
    // An empty result leaves the window without plans. The full list pushed later must fill the
    // open window, with the first plan selected.
    Run("push('ALLINVESTPLAN', { code = 0, result = {} })");
    Open(UIFormConst::InvestPlan);
    EXPECT_FALSE(t.Find<Node>("UI_InvestPlanPanel", "mBuyBtn")->Active()) << "there should be no button without plans";
    Run("push('ALLINVESTPLAN', game.ALLINVESTPLAN())");
    Press("UI_InvestPlanPanel", "mBuyBtn");
    EXPECT_EQ(Sent(GAME_MSG_ID::BUYINVESTPLAN), R"({"planId":1})");
}

TEST_F(PaymentTest, SelectionMovesWhenDailyRechargeStepsDisappear) {
    Open(UIFormConst::DailyRecharge);
    Press("UI_DailyRechargeBtnItem", "mBtn", 2);
    // The third step is selected when the list shrinks to one. The selection must move to cell 0,
    // since its old index no longer exists.
    Run(R"(
        local day = game.DAILYPAYINFO()
        day.result.dlist = { day.result.dlist[1] }
        push('DAILYPAYINFO', day)
    )");
    EXPECT_TRUE(t.Find<Node>("UI_DailyRechargePanel", "m_GoBtn")->Active());
    EXPECT_TRUE(t.Find<Node>("UI_DailyRechargeBtnItem", "mSelectedIcon", 0)->Active());
}

TEST_F(PaymentTest, PaymentGoalsAreRequestedAgainAfterAReconnect) {
    // The replacement returns nothing, so the window opens without goals. `handler` is global
    // because a later Run puts it back; a local would end with this snippet.
    Run(R"(
        handler = game.UNLIMITCHARGEINFO
        function game.UNLIMITCHARGEINFO() end
    )");
    Open(UIFormConst::UnlimitChargePanel);
    EXPECT_FALSE(t.Find<Component>("UI_UnlimitChargeItem", "m_ReceiveBtn", 0));
    Run("game.UNLIMITCHARGEINFO = handler");
    GameManager::Manager()->TriggerReconnect();
    t.Run(1);
    EXPECT_TRUE(t.Find<Component>("UI_UnlimitChargeItem", "m_ReceiveBtn", 0));
}

TEST_F(PaymentTest, FailedOrderTakesNoMoneyAndCanBeRetried) {
    Open(UIFormConst::VIP);
    CallRecorder payments("SDK", "Pay");
    // Three orders follow: one refused with code 3, one that loses the connection, and one handled
    // normally. Only the last may reach SDK.Pay, and the earlier ones must not block it.
    Run(R"(
        handler = game.GET_PAYINFO
        function game.GET_PAYINFO() return { code = 3 } end
    )");
    Press("UI_VIPShopItem", "mBuyBtn", 2);
    EXPECT_TRUE(HasText(Global::TextOf(1015)));
    Run("function game.GET_PAYINFO() cut() end");
    Press("UI_VIPShopItem", "mBuyBtn", 2);
    EXPECT_TRUE(payments.calls.empty());
    Run("game.GET_PAYINFO = handler");
    t.Run(8);  // the connection is back
    Press("UI_VIPShopItem", "mBuyBtn", 2);
    t.Run(1);
    EXPECT_EQ(payments.calls.size(), 1U);
}

TEST_F(PaymentTest, DuplicateOrderResponseIsPaidOnce) {
    Open(UIFormConst::VIP);
    CallRecorder payments("SDK", "Pay");
    // Each order is answered twice, once by a pushed message and once by the return value.
    Run(R"(
        handler = game.GET_PAYINFO
        function game.GET_PAYINFO(msg)
            push('GET_PAYINFO', handler(msg))
            return handler(msg)
        end
    )");
    // The count must rise by exactly one with each press: the duplicate is ignored, but a second
    // order for the same offer still counts as new.
    for (std::size_t press = 1; press <= 2; ++press) {
        Press("UI_VIPShopItem", "mBuyBtn", 2);
        t.Run(1);
        EXPECT_EQ(payments.calls.size(), press);
    }
    // Sent without the shop's button, so the protection against duplicates must not depend on a
    // press.
    NetGameManager::sendmsg(GAME_MSG_ID::GET_PAYINFO, {{"paytype", 2}, {"goodsid", "pack_2"}});
    t.Run(1);
    EXPECT_EQ(payments.calls.size(), 3U) << "a patch should be able to place an order itself";
}

// ---- The complete payment, with the simulated phone
using PlayedPaymentTest = PlayedWorld;

// The first payment is cancelled and the next two are confirmed. Cancelling must not use up the
// bonus, so the confirmed ones give 2 x 60 = 120 and then 60 diamonds, 180 in total.
TEST_F(PlayedPaymentTest, ConfirmedPaymentIsDeliveredWithFirstTimeBonus) {
    Start();
    EnterCity();
    // A reference, so the checks at the end see the current data, while the diamonds and letters
    // below are copied as starting values.
    const PlayerData& player = *GameManager::PlayerData();
    const int before = player.m_diamond;
    const std::size_t letters = player.m_MailList.size();
    for (const char* answer : {"m_CancelBtn", "m_OkBtn", "m_OkBtn"}) {
        UIManager::ShowUIForms(UIFormConst::VIP);
        Wait("UI_VIPShopItem", "mBuyBtn");
        t.Run(1);
        Click("UI_VIPShopItem", "mBuyBtn", 2);  // 60 diamonds, twice as many the first time
        Wait("SysDialog", answer);
        Click("SysDialog", answer);
        t.Run(1);
    }
    EXPECT_EQ(player.m_diamond, before + 120 + 60);
    EXPECT_EQ(player.m_MailList.size(), letters + 1);
}
