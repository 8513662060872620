// Activities that sell goods for money, diamonds or items.
#include "features/activities/ActivitiesTest.h"

using testing::Contains;
using testing::HasSubstr;
using testing::Not;

namespace {
// Starts in the open activities window and adds the steps of a purchase. Buy only clicks the
// button of a row, and Confirm accepts the question that follows. Rows count from 0, while the
// task ids in the requests count from 1.
struct ActivityGoodsTest : ActivitiesTest {
    // Replaces the platform's answer for as long as the fixture lives, so there is exactly one way
    // to pay in every test here.
    MethodStub ways{"SDK", "GetZFType", [](std::span<Value>) -> Value { return std::vector{ZF_Type::ZF_Google}; }};
    void Buy(int row) { Press("UI_WonderfulActivitySaleItem", "mBuyBtn", row); }

    void Confirm() {
        Press("MsgBox", "m_OkBtn");
        // Gives the request and its response time to pass. Tests with a slow server rely on this
        // being shorter than their delay.
        t.Run(0.5);
    }

    std::string Asked() { return Sent(GAME_MSG_ID::ACTIVITYREC); }
    std::string Left(int row) { return t.Find<Text>("UI_WonderfulActivitySaleItem", "mMaxBuyNum", row)->text; }
    Ref<Button> BuyButton(const std::string& ofClass, int row) { return t.Find<Button>(ofClass, "mBuyBtn", row); }
};
}  // namespace

TEST_F(ActivityGoodsTest, PackCountsAsBoughtOnlyAfterPayment) {
    Choose("Trader's cart");
    Look("ActivityPacks");
    Buy(1);
    Confirm();
    // A pack takes two requests: the server first accepts the offer, and then the client asks for
    // the payment data of its goods.
    EXPECT_EQ(Asked(), R"({"tabId":104,"taskId":2,"buynum":1})");
    EXPECT_THAT(Sent(GAME_MSG_ID::GET_PAYINFO), HasSubstr(R"("goodsid":"offer_3")"));
    EXPECT_EQ(Left(1), "2/2") << "the amount should not change before the payment";
    // Each payment message counts one purchase, so the limit of 2 is used up after the second.
    for (const char* left : {"1/2", "0/2"}) {
        Run("paid('offer_3')");
        EXPECT_EQ(Left(1), left);
    }
    // Only the button of the offer that is sold out is blocked, not that of its neighbour.
    EXPECT_FALSE(BuyButton("UI_WonderfulActivitySaleItem", 1)->interactable);
    EXPECT_TRUE(BuyButton("UI_WonderfulActivitySaleItem", 0)->interactable);
}

TEST_F(ActivityGoodsTest, ConfirmedOfferIsBoughtEvenIfItsRowHasChanged) {
    Choose("Diamond market");
    Look("ActivityDiamonds");
    Buy(0);
    // While the question is still open, the list arrives with only the second offer, which now
    // stands in the clicked row. A purchase that went by row would buy taskId 2.
    Run(R"(
        local list = game.ACTIVITYLIST()
        local one = list.actList[5]
        one.taskInfo = { one.taskInfo[2] }
        push('ACTIVITYLIST', list)
    )");
    EXPECT_EQ(Left(0), "2/2") << "the second offer should have moved up";
    const int diamonds = Player().m_diamond;
    Confirm();
    EXPECT_EQ(Asked(), R"({"tabId":105,"taskId":1,"buynum":1})");
    EXPECT_EQ(Player().m_diamond, diamonds - 80);
    Press("MsgBox", "m_OneOkBtn");
    // The first offer is back in row 0, with one of its five used.
    EXPECT_EQ(Left(0), "4/5");
}

TEST_F(ActivityGoodsTest, OfferAboveThePlayersVipLevelCannotBeBought) {
    Choose("Diamond market");
    EXPECT_TRUE(HasText("VIP 4"));
    Buy(2);
    EXPECT_TRUE(HasText(Global::GetString(57)));
    // The refusal comes before the question, so there is nothing that could be confirmed.
    EXPECT_FALSE(UIManager::isUIActive(UIFormConst::MsgBox));
}

TEST_F(ActivityGoodsTest, SeveralItemsCanBeBoughtAtOnceUpToTheLimit) {
    ChooseList(ActivityType::Month);
    Look("ActivityShop");
    Run("set_player('gold', 80000)");
    Press("UI_WonderfulActivityShopItem", "mBuyBtn", 6);
    EXPECT_TRUE(HasText("Not enough: Gold"));
    Run("set_player('gold', 200000)");
    Press("UI_WonderfulActivityShopItem", "mBuyBtn", 0);
    // The amount starts at 1, so nine more clicks would make 10. The limit of the offer stops it
    // at 5.
    for (int i = 0; i < 9; ++i) Press("ShopBuyItemTip", "m_AddBtn");
    Press("ShopBuyItemTip", "m_DealBtn");
    EXPECT_EQ(Asked(), R"({"tabId":301,"taskId":1,"buynum":5})");
    Press("MsgBox", "m_OneOkBtn");
    EXPECT_FALSE(BuyButton("UI_WonderfulActivityShopItem", 0)->interactable) << "the offer should be sold out";
    // Only the copy sent to the client gets an item id that does not exist.
    Run(R"(
        local offers = game.ACTIVITYLIST()
        find(offers.actList, 'tabId', 301).taskInfo[2].itemIDList = { 123456 }
        push('ACTIVITYLIST', offers)
    )");
    EXPECT_EQ(t.Find<Text>("UI_WonderfulActivityShopItem", "m_Price", 1)->text, "250")
        << "an offer with an unknown item should be left out";
}

TEST_F(ActivityGoodsTest, CoinCollectorShowsTheRemainingCoins) {
    ChooseList(ActivityType::Month);
    Choose("Coin collector");
    EXPECT_EQ(t.Find<Text>("UI_WonderfulActivityShopWin", "mItemNum")->text, "20");
    Press("UI_WonderfulActivityShopItem", "mBuyBtn", 0);
    Press("ShopBuyItemTip", "m_DealBtn");
    t.Run(0.5);
    // One purchase costs 5 coins: 20 - 5 = 15.
    EXPECT_EQ(t.Find<Text>("UI_WonderfulActivityShopWin", "mItemNum")->text, "15");
    Press("MsgBox", "m_OneOkBtn");
    Look("ActivityCoins");
    Choose("Monthly fair");
    // Both shops share one window, so the coin display of the previous shop has to be hidden
    // again.
    EXPECT_FALSE(t.Find<Node>("UI_WonderfulActivityShopWin", "mItemObj")->Active());
}

// ---- Month cards
TEST_F(ActivityGoodsTest, ActiveMonthCardCannotBeBoughtAgain) {
    // Any first purchase replaces the newcomer's card with the big one, which is the card this
    // test needs.
    Run("paid('pack_1')");
    ChooseList(ActivityType::Wonderful);
    Press("UI_MonthCardBigBtn", "mBtn");
    Look("ActivityCard");
    EXPECT_THAT(OnPage(), Contains("¥14.99"));
    Press("UI_WonderfulActivityMonthCardWin", "mBtn");
    // The card is not bought on the page: its button leads to the VIP window. Without that window
    // the steps below would make no sense, so the test stops here.
    ASSERT_TRUE(UIManager::isUIActive(UIFormConst::VIP));
    // The payment arrives while the VIP window is in front, so the page has to catch up after it
    // closes.
    Run("paid('card_12')");
    Close(UIFormConst::VIP);
    t.Run(0.5);
    EXPECT_THAT(OnPage(), Contains("Days left: 30"));
    EXPECT_FALSE(t.Find<Button>("UI_WonderfulActivityMonthCardWin", "mBtn")->interactable);
    Press("UI_NewMonthCardBtn", "mBtn");
    // The two cards are independent: an active one does not block the other.
    EXPECT_TRUE(t.Find<Button>("UI_WonderfulActivityMonthCardWin", "mBtn")->interactable);
    Run("paid('card_13')");
    EXPECT_THAT(OnPage(), Contains("Days left: 30"));
}

TEST_F(ActivityGoodsTest, FirstPurchaseOfferDisappearsAfterAPurchase) {
    Press("UI_FirstPayActivityBtn", "mBtn");
    EXPECT_THAT(OnPage(), Contains("First purchase"));
    Look("ActivityFirstPay");
    Run("paid('pack_1')");
    // The selected page has vanished, so the window has to choose another one by itself.
    EXPECT_THAT(OnPage(), Contains("4/10")) << "the first activity of the list should replace it";
    EXPECT_FALSE(HasText("First purchase"));
}

TEST_F(ActivityGoodsTest, BigMonthCardIsOfferedAfterTheFirstPurchase) {
    ChooseList(ActivityType::Wonderful);
    EXPECT_THAT(OnPage(), Contains("¥1.99")) << "should first offer the newcomer's card";
    Run("paid('pack_1')");
    EXPECT_THAT(OnPage(), Contains("¥14.99"));
}

TEST_F(ActivityGoodsTest, InvalidOfferShowsNoCurrencyIconAndZeroLeft) {
    Choose("Diamond market");
    // The first offer gets a currency that does not exist and more purchases than its limit
    // allows. 5 - 9 would be -4, but the row must show 0. The second offer stays valid and proves
    // that icons are shown at all.
    Run(R"(
        find_offer(105, 1).costId = 999999
        find_offer(105, 1).taskReality = 9
        push('ACTIVITYLIST', game.ACTIVITYLIST())
    )");
    EXPECT_FALSE(t.Find<Node>("UI_WonderfulActivitySaleItem", "mDiamondIcon", 0)->Active());
    EXPECT_TRUE(t.Find<Node>("UI_WonderfulActivitySaleItem", "mDiamondIcon", 1)->Active());
    EXPECT_EQ(Left(0), "0/5");
}

// ---- A bad server
TEST_F(ActivityGoodsTest, RefusedPurchaseCanBeRetried) {
    Choose("Diamond market");
    // The handler is kept in a global Lua variable, because a local one would be gone when a later
    // Run wants to restore it.
    Run(R"(
        handler = game.ACTIVITYREC
        game.ACTIVITYREC = function() return { code = 520, codeParam = '8100003' } end
    )");
    Buy(0);
    Confirm();
    EXPECT_TRUE(HasText("Not enough: Diamonds"));
    // A refusal must neither use up the offer nor block its button, since the same row is bought
    // again below.
    EXPECT_EQ(Left(0), "5/5");
    Run("game.ACTIVITYREC = handler");
    Buy(0);
    Confirm();
    EXPECT_EQ(Left(0), "4/5");
}

TEST_F(ActivityGoodsTest, LatePurchaseResponseKeepsTheCurrentPage) {
    Choose("Diamond market");
    // The answer takes 3 seconds but Confirm waits only half a second, so the purchase is still
    // pending when the player moves on.
    Run(R"(
        handler = game.ACTIVITYREC
        game.ACTIVITYREC = function(msg)
            wait(3)
            return handler(msg)
        end
    )");
    Buy(0);
    Confirm();
    // Refreshes the page while the purchase is pending, before another activity is selected.
    UIManager::RefreshUIForms(UIFormConst::Activity, {RefreshActivity::Page});
    Hub()->Select(101);
    t.Run(4);
    EXPECT_EQ(Hub()->mSelectedActivityTabId, 101);
    EXPECT_THAT(OnPage(), Contains("4/10"));
    EXPECT_TRUE(UIManager::isUIActive(UIFormConst::MsgBox)) << "the received goods should still be shown";
}

TEST_F(ActivityGoodsTest, PurchaseWithALostResponseCountsAfterAReconnect) {
    Choose("Diamond market");
    // The server carries out the purchase and then cuts the connection before the answer can
    // leave. The client can learn of it only from the list it gets after the reconnect.
    Run(R"(
        handler = game.ACTIVITYREC
        game.ACTIVITYREC = function(msg)
            handler(msg)
            cut()
        end
    )");
    Buy(0);
    Confirm();
    // Leaves enough time to notice the loss and to connect again.
    t.Run(15);
    EXPECT_EQ(Left(0), "4/5");
    Run("game.ACTIVITYREC = handler");
    Buy(0);
    Confirm();
    // Exactly two purchases were counted, so the lost one was not sent again after the reconnect.
    EXPECT_EQ(Left(0), "3/5");
}

TEST_F(ActivityGoodsTest, IncompleteResponseStillShowsTheReceivedItems) {
    // There are two items but just one amount. The item without an amount is left out, and the
    // other is still shown.
    Run("push('ACTIVITYREC', { code = 0, type = 2, tabId = 1, taskId = 1, itemId = { 3, 9 }, itemNum = { 5 } })");
    EXPECT_TRUE(UIManager::isUIActive(UIFormConst::MsgBox)) << "the item with an amount should be shown";
    Press("MsgBox", "m_OneOkBtn");
    Run("push('ACTIVITYREC', { code = 0, type = 1, tabId = 104, taskId = 77 })");
    EXPECT_EQ(Sent(GAME_MSG_ID::GET_PAYINFO), "") << "an unknown offer should not start a payment";
}

TEST_F(ActivityGoodsTest, CoinCountUpdatesWhileTheShopIsOpen) {
    ChooseList(ActivityType::Month);
    Choose("Coin collector");
    // The coins come from elsewhere and not from a purchase, so the open shop has to follow
    // changes of the player's items.
    Run("add_item(4, 10)");
    EXPECT_EQ(t.Find<Text>("UI_WonderfulActivityShopWin", "mItemNum")->text, std::to_string(Player().GetItemCount(4)));
}
