/*
 * Checks the dialogs that ask for a number: which numbers they accept, which price they show and
 * which number they pass on. Each test opens a dialog through its static function, types into it
 * through the fixture and presses its button. The callbacks append to one shared list, which is
 * compared at the end, so it also reveals a callback that is missing or comes twice.
 */
#include "platform/ui/InputField.h"
#include "support/CityTest.h"
#include "ui/boxes/ItemBuyBox.h"
#include "ui/boxes/ItemDealNoItem.h"
#include "ui/boxes/ItemDealTips.h"

namespace {
struct DealDialogsTest : CityTest {
    // Returns what the field has made of the text after applying its limits: with at most three
    // allowed, "7" comes back as "3".
    std::string Type(const std::string& text) {
        Ref<InputField> field = t.Find<InputField>(window, "mInputItemNum");
        field->SetValue(text);
        return field->Value();
    }

    std::string Price() { return t.Find<Text>(window, "m_TotalPrice")->text; }

    // Type and Price search in the dialog of this name, so a test of another dialog has to change
    // it first.
    const char* window = "ItemDealNoItem";
    std::vector<std::int64_t> confirmed;  // the numbers with which the dialogs have called back
};
}  // namespace

TEST_F(DealDialogsTest, EachUseHasOwnLimits) {
    // Limits the boss tokens spent at once: of 30 tokens, a typed 25 becomes 10, while a player
    // with three tokens can spend only three.
    GameConfigData::bossclearmax = 10;
    using enum ItemDealNoItem::Use;

    struct Case {
        ItemDealNoItem::Use use;
        int start, price, maxCount, owned;  // arguments of the dialog
        const char* initialCount;
        const char* typed;
        const char* count;  // after typing
        // Purchases show the owned amount and the cost, such as "900/150" for three at 50. The
        // uses that spend something show only the owned amount.
        const char* total;
    };

    // Money can limit the number before maxCount does: 250 buys two boss tickets at 100, although
    // three are allowed. Empty or negative input becomes 1.
    const Case cases[] = {
        {BuyChallenges, 1, 50, 3, 900, "1", "7", "3", "900/150"}, {BuyTurns, 0, 50, 2, 120, "1", "", "1", "120/50"},
        {SpendStamina, 8, 0, 8, 8, "8", "20", "8", "8"},          {SpendBossTokens, 10, 0, 30, 30, "10", "25", "10", "30"},
        {SpendBossTokens, 3, 0, 3, 3, "3", "9", "3", "3"},        {BuyBossTickets, 1, 100, 3, 250, "1", "9", "2", "250/200"},
        {BuyBossTickets, 1, 0, 3, 250, "1", "9", "1", "250/0"},   {BuyInShop, 1, 20, 4, 95, "1", "-2", "1", "95/20"},
        {BuyTurns, 0, 0, 1, 250, "1", "9", "1", "250/0"},
    };
    for (const Case& c : cases) {
        ItemDealNoItem::SetMaxBuyTimesDealTip("How many?", "Buy", c.start, c.price, 2, c.maxCount, c.owned, c.use, 3,
                                              {UIManager::GetInstance(), [this](int number) { confirmed.push_back(number); }});
        t.Run(0.5);
        EXPECT_EQ(t.Find<InputField>(window, "mInputItemNum")->Value(), c.initialCount) << static_cast<int>(c.use);
        EXPECT_EQ(Type(c.typed), c.count) << static_cast<int>(c.use);
        EXPECT_EQ(Price(), c.total) << static_cast<int>(c.use);
        if (c.use == BuyBossTickets) SaveScreenshot("HowMany");
        Press(window, "m_DealBtn");
    }
    EXPECT_THAT(confirmed, testing::ElementsAre(3, 1, 8, 10, 3, 2, 1, 1));  // without a price, boss tickets are not for sale
}

TEST_F(DealDialogsTest, DiamondsBoughtMeanwhileAreShown) {
    Run("set_player('diamond', 5)");
    ItemBuyBox::ShowTip("Arena tickets", "Buy", 3, 5, 100, 2, {});
    t.Run(0.5);
    Press("ItemBuyBox", "m_DiamondAddBtn");
    // The diamonds arrive while the VIP window is open. The box has to replace the 5 once that
    // window closes.
    Run("set_player('diamond', 205)");
    Close(UIFormConst::VIP);
    EXPECT_EQ(t.Find<Text>("ItemBuyBox", "m_CostCount")->text, "205");
    SaveScreenshot("BuyBox");
}

// Both calls use the same dialog, so nothing of the ticket purchase may remain for the sale.
TEST_F(DealDialogsTest, SaleAfterTicketPurchaseFollowsSaleRules) {
    window = "ItemDealTips";
    Player().m_diamond = 95;
    GameConfigData::CrystalTicketPrice = 20;
    const ItemDealTips::DealCallBack done{UIManager::GetInstance(),
                                          [this](int, std::int64_t number) { confirmed.push_back(number); }};
    ItemDealTips::ShowBuyCrystalTicketTip("Tickets", "Buy", 3, 0, 2, true, done);
    t.Run(0.5);
    // 95 diamonds pay for four tickets at 20, which cost 80.
    EXPECT_EQ(Type("9"), "4");
    EXPECT_EQ(Price(), "95/80");
    SaveScreenshot("Tickets");
    Press(window, "m_DealBtn");
    ItemDealTips::ShowTip("Iron sword", "Sell", 20101, 9, 1, true, false, done);
    t.Run(0.5);
    // The stack of nine is the limit now. With the limit of the tickets, the 20 would become 4.
    EXPECT_EQ(Type("20"), "9");
    EXPECT_EQ(Price(), "900");
    Press(window, "m_DealBtn");
    EXPECT_THAT(confirmed, testing::ElementsAre(4, 9));
}
