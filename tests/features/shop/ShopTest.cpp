/*
 * Covers the marketplace and the shops that share one window: buying, refreshing, paging and the
 * limits on amounts. Both windows show the goods held in one place, the player's m_ShopListInfo,
 * so many tests check what happens when a response is late, repeated or meant for another shop.
 * Hooks on the server's handlers repeat, delay or keep back responses to bring about such cases. A
 * purchase usually runs from the buy button through a confirmation to the request, and ends with a
 * box that has to be closed.
 */
#include "data/tables/ItemTables.h"
#include "features/shop/MarketplaceWindow.h"
#include "support/CityTest.h"
#include "ui/boxes/ShopBuyItemTip.h"

using testing::Contains;
using testing::HasSubstr;
using testing::Not;

namespace {
struct ShopTest : CityTest {
    // One window serves several kinds of shop, so the kind has to be set before the window opens.
    // The run afterwards gives the goods time to arrive.
    void OpenShop(enumShopType kind) {
        Player().m_CurrentShopType = static_cast<int>(kind);
        Open(UIFormConst::HeroShopPanel);
        t.Run(2);
    }

    Ref<Button> BuyButton(int index) { return t.Find<Button>("UI_MarketItem", "m_BuyBtn", index); }
    void Confirm() { Press("MsgBox", "m_OkBtn"); }
};
}  // namespace

TEST_F(ShopTest, BoughtItemIsSoldOut) {
    Open(UIFormConst::MarketplacePanel);
    t.Run(2);
    Look("Marketplace");
    Press("UI_MarketItem", "m_BuyBtn", 0);
    EXPECT_EQ(Sent(GAME_MSG_ID::SHOPBUY), "") << "nothing should be bought without a confirmation";
    Confirm();
    EXPECT_THAT(Sent(GAME_MSG_ID::SHOPBUY), HasSubstr(R"("shopType":1,"index":0)"));
    // Closes the box that reports the purchase.
    Press("MsgBox", "m_OneOkBtn");
    EXPECT_FALSE(BuyButton(0)->interactable);
    EXPECT_TRUE(BuyButton(1)->interactable);
}

TEST_F(ShopTest, GoodsReturnToTheirPlacesAfterARefresh) {
    Open(UIFormConst::MarketplacePanel);
    t.Run(2);
    // Taken before the refresh, while the goods are at rest.
    const Vec3 position = t.Find<Node>("UI_MarketplacePanel", "m_Toptransform[9]")->LocalPos();
    // Turns the confirmations off, so that the refresh is sent at once.
    Press("UI_MarketplacePanel", "m_SkipBtn");
    Press("UI_MarketplacePanel", "m_RefreshBtn");
    EXPECT_EQ(Sent(GAME_MSG_ID::SHOPREFRESH), R"({"shopType":1,"isFree":1})");
    // If the window took the places of moving goods for their proper ones, they would end up
    // displaced.
    Run("push('SHOPINFO', game.SHOPINFO { shopType = 1 })");  // a second response during the animation
    // Long enough for the animation to end, as the positions are compared exactly.
    t.Run(4);
    EXPECT_EQ(t.Find<Node>("UI_MarketplacePanel", "m_Toptransform[9]")->LocalPos(), position);
}

TEST_F(ShopTest, SlotsStartAtTheirPlacesInTheTemplate) {
    // Builds a shop with a single slot, which is all that this test needs.
    const Ref<Node> shop = Template::Read("Shop", R"({ "UI_MarketplacePanel": { "m_Position": [{}] }, "children": [
        { "field": "m_Toptransform", "name": "Slot", "at": [70, 900] } ] })")
                               ->Make(UIManager::GetInstance()->m_transPopUp);
    const Ref<Node> slot = shop->Search("Slot");
    const Vec3 position = slot->LocalPos();
    // The slot is moved away before the window is initialized. It can only return if its place was
    // remembered when the template was made, not read at this point.
    slot->SetLocalPos(Vec3(0));
    shop->Get<UI_MarketplacePanel>()->OnInitedData({});
    EXPECT_EQ(slot->LocalPos(), position);
}

// The item is the first one on the second tab, but the request must carry its index in the
// complete list, which is 12.
TEST_F(ShopTest, SecondMonthlyTabSendsTheIndexInTheWholeList) {
    OpenShop(enumShopType::monthly);
    Look("MonthlyShop");
    t.Click(t.Find<Component>("UI_HeroShopPanel", "m_Tog2"));
    t.Run(3);
    EXPECT_THAT(t.Texts(), Contains("1/1"));
    Press("UI_MarketItem", "m_BuyBtn", 0);
    Confirm();
    EXPECT_THAT(Sent(GAME_MSG_ID::SHOPBUY), HasSubstr(R"("index":12,"tabId":700504)"));
}

TEST_F(ShopTest, PurchaseAmountIsLimitedByTheCoins) {
    OpenShop(enumShopType::champion);
    Look("ChampionShop");
    Press("UI_MarketItem", "m_BuyBtn", 1);
    ASSERT_TRUE(UIManager::isUIActive(UIFormConst::ItemDealNoItem));
    // The player has 100 coins, and the 9 is cut to 2. So one item costs between 34 and 50 coins:
    // two are affordable, three are not.
    t.Type(t.Find<Component>("ItemDealNoItem", "mInputItemNum"), "9");
    t.Run(0.3);
    SaveScreenshot("HowMany");
    Press("ItemDealNoItem", "m_DealBtn");
    EXPECT_THAT(Sent(GAME_MSG_ID::SHOPBUY), HasSubstr(R"("num":2)")) << "the player's 100 coins should be enough for two";
}

TEST_F(ShopTest, DuplicatePurchaseResponseCountsOnce) {
    // Sends each purchase response a second time.
    Run("after('SHOPBUY', function(msg, response) push('SHOPBUY', response) end)");
    OpenShop(enumShopType::hero);
    Press("UI_HeroShopPanel", "m_NextPagButton");
    Press("UI_MarketItem", "m_BuyBtn", 1);  // two are available
    Confirm();
    Press("MsgBox", "m_OneOkBtn");
    // The duplicate must not open a second box. It must not use up the stock either: one of two
    // was bought, so one is left and the button stays enabled.
    EXPECT_FALSE(UIManager::isUIActive(UIFormConst::MsgBox));
    EXPECT_TRUE(BuyButton(1)->interactable);
}

TEST_F(ShopTest, DuplicateResponseDoesNotCountDuringTheNextPurchase) {
    // Keeps the first response in a global variable, so that it can be sent again later; `first or
    // response` leaves it unchanged from then on.
    Run("after('SHOPBUY', function(msg, response) first = first or response end)");
    OpenShop(enumShopType::hero);
    Press("UI_HeroShopPanel", "m_NextPagButton");
    Press("UI_MarketItem", "m_BuyBtn", 1);  // two are available
    Confirm();
    Press("MsgBox", "m_OneOkBtn");
    // The next purchase has to be still waiting for its response when the old one arrives.
    DelayResponses("SHOPBUY", 1);
    Press("UI_MarketItem", "m_BuyBtn", 0);
    Confirm();
    Run("push('SHOPBUY', first)");
    t.Run(2);
    // Item 0 is sold out by its own response. Had the old response been taken for it, item 1 would
    // have lost its second piece and be disabled as well.
    EXPECT_FALSE(BuyButton(0)->interactable);
    EXPECT_TRUE(BuyButton(1)->interactable);
}

TEST_F(ShopTest, PurchasesRequestedByAPatchAreShown) {
    OpenShop(enumShopType::hero);
    Press("UI_HeroShopPanel", "m_NextPagButton");
    for (const bool canBuyMore : {true, false}) {  // two are available
        // The request does not come from the window's button, so the window knows of the purchase
        // only from the response. It still has to count it: the first leaves one piece, the second
        // none.
        NetGameManager::sendmsg(GAME_MSG_ID::SHOPBUY, {{"shopType", 2}, {"index", 8}, {"tabId", 109}});
        t.Run(0.5);
        Press("MsgBox", "m_OneOkBtn");
        EXPECT_EQ(BuyButton(1)->interactable, canBuyMore);
    }
}

TEST_F(ShopTest, QuickPurchasesOfTwoItemsAreBothShown) {
    // Delays the responses by a second, so that the second item is bought before the first
    // purchase is answered.
    DelayResponses("SHOPBUY", 1);
    Open(UIFormConst::MarketplacePanel);
    t.Run(2);
    Press("UI_MarketplacePanel", "m_SkipBtn");  // buys without confirmation
    for (int item : {0, 1}) {
        t.Click(BuyButton(item));
        // The overlay covers the window while a response is awaited and would catch the next
        // click.
        RemoveWaitingOverlay();
        t.Run(0.3);
    }
    t.Run(2);
    EXPECT_FALSE(BuyButton(0)->interactable);
    EXPECT_FALSE(BuyButton(1)->interactable);
}

TEST_F(ShopTest, PurchaseAmountIsLimitedByTheStock) {
    // Provides so many coins that only the stock can limit the amount.
    Run("add_item(35, 5000)");
    OpenShop(enumShopType::champion);
    Press("UI_MarketItem", "m_BuyBtn", 7);
    t.Type(t.Find<Component>("ItemDealNoItem", "mInputItemNum"), "9");
    Press("ItemDealNoItem", "m_DealBtn");
    EXPECT_THAT(Sent(GAME_MSG_ID::SHOPBUY), HasSubstr(R"("tabId":404,"num":1})")) << "only one artifact should be available";
}

TEST_F(ShopTest, UnaffordableAndSoldOutItemsCannotBeBought) {
    OpenShop(enumShopType::champion);
    // Without additional coins the item is too expensive, and the message names item 35, the
    // currency of this shop.
    Press("UI_MarketItem", "m_BuyBtn", 7);
    EXPECT_TRUE(HasText("Not enough: " + Global::GetString(TableWrapper<ItemData>::Instance->GetData(35)->Name)));
    // Changes only the data, so the press must be checked against the data and not against what
    // the cell shows.
    Player().m_ShopListInfo.m_SellList[0]->m_sellOut = 5;  // its cell does not show this yet
    Press("UI_MarketItem", "m_BuyBtn", 1);
    EXPECT_FALSE(UIManager::isUIActive(UIFormConst::ItemDealNoItem));
}

TEST_F(ShopTest, PageCountFollowsTheNumberOfGoods) {
    OpenShop(enumShopType::hero);
    EXPECT_THAT(t.Texts(), Contains("1/2"));
    Press("UI_HeroShopPanel", "m_NextPagButton");
    EXPECT_THAT(t.Texts(), Contains("2/2"));
    // Type 2 is the shop that is open, so its two pages are replaced by an empty list.
    Run("push('SHOPINFO', { code = 0, shopType = 2, refTime = 0, refCostId = 13, refCostNum = 20, sellList = {} })");
    t.Run(0.5);
    EXPECT_THAT(t.Texts(), Contains("0/0")) << "the old goods should have been removed";
}

TEST_F(ShopTest, MissingGoodsAreRequestedAgainAfterAReconnect) {
    // Keeps the original handler in shop_info and puts an empty one in its place.
    Run("shop_info = game.SHOPINFO function game.SHOPINFO() end");  // no response
    OpenShop(enumShopType::lucky);
    EXPECT_FALSE(t.Find<Node>("UI_HeroShopPanel", "m_NextPagButton")->Active())
        << "there should be no button for pages before the goods arrive";
    // Nothing is known about the price of a refresh yet, so the press must not send a request.
    Press("UI_HeroShopPanel", "m_RefreshBtn");
    EXPECT_EQ(Sent(GAME_MSG_ID::SHOPREFRESH), "");
    // The handler has to be back before the reconnect, which makes the window ask again.
    Run("game.SHOPINFO = shop_info");
    GameManager::Manager()->TriggerReconnect();
    t.Run(2);
    EXPECT_TRUE(BuyButton(1)->node().ActiveInScene());
}

TEST_F(ShopTest, ShopReloadsItsGoodsWhenAnotherShopCloses) {
    OpenShop(enumShopType::hero);
    Open(UIFormConst::MarketplacePanel);
    t.Run(2);
    // The marketplace has overwritten the goods of the shop below it, because both use the same
    // list.
    ASSERT_EQ(Player().m_ShopListInfo.m_shopType, static_cast<int>(enumShopType::ordinary));
    Close(UIFormConst::MarketplacePanel);
    t.Run(3);
    EXPECT_EQ(Player().m_ShopListInfo.m_shopType, static_cast<int>(enumShopType::hero));
    Press("UI_HeroShopPanel", "m_NextPagButton");
    EXPECT_THAT(t.Texts(), Contains("2/2"));
}

TEST_F(ShopTest, LateGoodsOfAnotherShopAreNotShown) {
    OpenShop(enumShopType::champion);
    // Type 2 is the hero shop, while the champion shop is open.
    Run("push('SHOPINFO', game.SHOPINFO { shopType = 2 })");
    EXPECT_THAT(t.Texts(), Not(Contains("1/2")));
    EXPECT_EQ(Player().m_ShopListInfo.m_shopType, static_cast<int>(enumShopType::champion))
        << "the goods of the open shop should have been requested again";
    Close(UIFormConst::HeroShopPanel);
    Open(UIFormConst::MarketplacePanel);
    t.Run(2);
    // The same for the marketplace, which is a different window and needs a check of its own.
    Run("push('SHOPINFO', game.SHOPINFO { shopType = 2 })");
    Press("UI_MarketplacePanel", "m_RefreshBtn");
    EXPECT_TRUE(UIManager::isUIActive(UIFormConst::MsgBox)) << "the marketplace should have requested its own goods again";
}

TEST_F(ShopTest, ShopRequestsNewGoodsWhenItsTimeIsUp) {
    // The first response leaves 5 seconds until the refresh. After 2 seconds it is not free yet;
    // after 2 + 6 = 8 the window must have asked again and received 0.
    Run(R"(local seconds = 5
        after('SHOPINFO', function(msg, response)
            response.refTime = seconds
            seconds = 0 -- from the second response on, the refresh is free
        end))");
    Open(UIFormConst::MarketplacePanel);
    t.Run(2);
    EXPECT_FALSE(t.Find<Node>("UI_MarketplacePanel", "m_Refresh")->Active());
    t.Run(6);
    EXPECT_TRUE(t.Find<Node>("UI_MarketplacePanel", "m_Refresh")->Active()) << "the next refresh should be free";
}

TEST_F(ShopTest, OpenShopIsRestockedOnANewDay) {
    OpenShop(enumShopType::hero);
    Press("UI_MarketItem", "m_BuyBtn", 0);
    Confirm();
    Press("MsgBox", "m_OneOkBtn");
    EXPECT_FALSE(BuyButton(0)->interactable);
    // Twelve hours take the clock past the start of the next day, and the open window should
    // notice this by itself.
    Clock::Advance(12 * 3600);
    t.Run(5);
    EXPECT_TRUE(BuyButton(0)->interactable);
}

TEST_F(ShopTest, PurchaseBoxLimitsTheAmountByMoneyAndStock) {
    // A stock of -1 means that there is no limit.
    constexpr std::int64_t kNoLimit = -1;

    struct Case {
        int gold;
        std::int64_t stock;
        const char* maxItems;
    };

    // A package holds 5 items and costs 300 gold. 1000 gold pay for 3 packages, so 15 items; a
    // stock of 2 packages lowers that to 10; 100 gold do not pay for any, so 0.
    for (const Case& c : {Case{1000, kNoLimit, "15"}, {1000, 2, "10"}, {100, kNoLimit, "0"}}) {
        Player().m_gold = c.gold;
        ShopBuyItemTip::SetDealTip("Buy", "Buy", 1, 300, 1, 8, 5, c.stock, {});
        t.Run(0.5);
        const auto items = [&] { return TextOf("ShopBuyItemTip", "mItemNum"); };
        EXPECT_EQ(items(), "5") << "a package contains five";
        // Four presses would lead from 1 package to 5, or 25 items, which is beyond the limit in
        // each of the cases.
        for (int i = 0; i < 4; ++i) Press("ShopBuyItemTip", "m_AddBtn");
        EXPECT_EQ(items(), c.maxItems) << c.gold << " gold, " << c.stock << " in stock";
        // More presses than needed, to show that the amount does not drop below one package.
        for (int i = 0; i < 4; ++i) Press("ShopBuyItemTip", "m_ReduceBtn");
        EXPECT_EQ(items(), "5");
        Close(UIFormConst::ShopBuyItemTip);
    }
}
