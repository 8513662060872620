/*
 * Plays through the bag window as a player would and checks what the window then shows, what it
 * sends and what the player owns. The fixture opens the window for each test, and its helpers
 * click, let some time pass and read the visible cells and texts. Lua scripts given to Run act on
 * the server's side: they change its items, replace its handlers or push messages to the client.
 * Sales and compositions lead from the bag to the dialog ItemDealTips, so the tests press the
 * buttons in that order.
 */
#include "platform/ui/Controls.h"
#include "support/CityTest.h"
#include "ui/cells/UI_BagCellItem.h"

using testing::Contains;
using testing::Not;

namespace {
struct BagWindowTest : CityTest {
    BagWindowTest() { Open(UIFormConst::Bag); }

    // The values are indexes into mTagBtns, so their order has to match that of the toggles.
    enum Tab { Equip, Props, Chips, Artifacts };

    void ShowTab(Tab tab) { Click("mTagBtns", tab); }
    // Qualities count from one and toggles from zero: FilterBy(2) clicks mToggleBtns[1].
    void FilterBy(int quality) { Click("mToggleBtns", quality - 1); }

    void Click(const std::string& toggles, int index) {
        t.Click(t.Find<Toggle>("UI_BagPanel", toggles + "[" + std::to_string(index) + "]"));
        // The pause also keeps two successive calls from counting as a double tap.
        t.Run(0.3);
    }

    // Returns the ids of the items in the list.
    std::vector<int> Shown() {
        std::vector<int> ids;
        // Reads the ids from the cells and not from the player's data, so that the tests see what
        // is really displayed.
        for (const auto& cell : t.Find<LoopList>("UI_BagPanel", "mLoopListView")->node().Below<UI_BagCellItem>())
            ids.push_back(cell->m_itemTabId);
        return ids;
    }

    // Does nothing if the list has no cell for the item. The old selection then stays, so a test
    // has to show the right tab first.
    void Select(int item) {
        for (const auto& cell : t.Find<LoopList>("UI_BagPanel", "mLoopListView")->node().Below<UI_BagCellItem>())
            if (cell->m_itemTabId == item) t.Click(cell->m_SelectedBtn);
        t.Run(0.3);
    }

    std::string Selected() { return t.Find<Text>("UI_BagPanel", "mItemName")->text; }
    std::string Button() { return t.Find<Text>("UI_BagPanel", "mItemBtnDesc")->text; }
    // The type needs its leading colons because the method Button() hides the name inside this
    // fixture.
    bool HasButton() { return t.Find<::Button>("UI_BagPanel", "mItemBtn")->node().ActiveInScene(); }
    void PressButton() { Press("UI_BagPanel", "mItemBtn"); }
    std::int64_t Count(int item) { return Player().GetItemCount(item); }
};
}  // namespace

TEST_F(BagWindowTest, EachTabShowsItsItemsAndSelectsTheFirst) {
    SaveScreenshot("BagEquip");
    EXPECT_EQ(Shown().front(), 20301);  // the best item is first
    EXPECT_THAT(Selected(), testing::HasSubstr("Sunfire"));
    // The pattern finds spaces before a capital letter at the start of a text or directly after a
    // tag that ends in ">".
    EXPECT_THAT(t.Texts(), Not(Contains(testing::ContainsRegex("(^|>) +[A-Z]")))) << "attributes should not be indented";
    FilterBy(2);
    EXPECT_THAT(Shown(), testing::ElementsAre(20101, 20102, 20103, 20104));
    // Clicks without a pause, which FilterBy would add. The second tap must not undo the choice of
    // the first.
    for (int i = 0; i < 2; ++i) t.Click(t.Find<Toggle>("UI_BagPanel", "mToggleBtns[0]"));  // a double tap chooses it, too
    t.Run(0.3);
    EXPECT_THAT(Shown(), testing::ElementsAre(20001, 20002));
    // This toggle is already chosen, so the click lifts the filter and the whole list returns,
    // with 20301 at its top.
    FilterBy(1);
    EXPECT_EQ(Shown().front(), 20301);
    ShowTab(Props);
    SaveScreenshot("BagProps");
    EXPECT_FALSE(t.Find<Node>("UI_BagPanel", "m_ItemFilterObj")->ActiveInScene());
    ShowTab(Chips);
    SaveScreenshot("BagFragments");
    ShowTab(Artifacts);
    SaveScreenshot("BagArtifacts");
    // Deletes the artifacts one message at a time until the open tab is empty. Without an item to
    // select, the details have to disappear.
    Run(R"(for id in pairs(items) do
            local is_artifact = id > 30000 and id < 40000
            if is_artifact then push('DEL_ITEM', { tabId = id }) end
        end)");
    SaveScreenshot("BagNothing");
    EXPECT_FALSE(t.Find<Node>("UI_BagPanel", "mItemSelectedObj")->ActiveInScene());
}

// The new amount and the response to the sale can reach the client in either order. Both rounds
// must end with the same count, so a sale is neither missed nor subtracted twice.
TEST_F(BagWindowTest, SaleUpdatesCountBeforeOrAfterResponse) {
    for (const char* order : {"before", "after"}) {
        if (order == std::string("after")) DelayUpdates();
        // Read again in each round, since the first one has already sold two.
        const std::int64_t oldCount = Count(20101);
        Select(20101);
        EXPECT_EQ(Button(), "Sell");
        PressButton();
        SaveScreenshot("Sell");
        EXPECT_TRUE(UIManager::GetInstance()->m_transFixed->ActiveInScene())
            << "the bar with the player's gold should be visible";
        // The backspaces delete the number that is already in the field, so that only the 2
        // remains.
        t.Type(t.Find<InputField>("ItemDealTips", "mInputItemNum"), "\b\b2");
        Press("ItemDealTips", "m_DealBtn");
        EXPECT_EQ(Sent(GAME_MSG_ID::SELL_ITEM), R"({"tabId":20101,"num":2})") << order;
        EXPECT_EQ(Count(20101), oldCount - 2) << order;
        EXPECT_THAT(t.Texts(t.Find<Component>("UI_BagPanel")->node()), Contains(std::to_string(oldCount - 2))) << order;
        EXPECT_THAT(Selected(), testing::HasSubstr("Iron sword"));
        Press("MsgBox", "m_OneOkBtn");  // closes the list of received gold
    }
}

TEST_F(BagWindowTest, NewItemListKeepsSelection) {
    Select(20102);
    const std::string selected = Selected();
    // The client receives a complete list in which only the amount differs, and has to find the
    // selected item again in it.
    Run("items[20102] = 77 push('INIT_ALL_ITEMLIST', game.INIT_ALL_ITEMLIST())");
    EXPECT_THAT(t.Texts(t.Find<Component>("UI_BagPanel")->node()), Contains("77"));
    EXPECT_EQ(Selected(), selected);
}

// An amount of zero means removal in both messages, the one for a single item and the one with the
// complete list.
TEST_F(BagWindowTest, ItemsWithCountZeroAreRemoved) {
    // Stops the test if an item is missing from the start, since its absence later would prove
    // nothing.
    ASSERT_THAT(Shown(), testing::IsSupersetOf({20102, 20103}));
    Run("push('Add_ONEITEM', { tabId = 20102, num = 0 })");
    EXPECT_THAT(Shown(), Not(Contains(20102)));
    Run("items[20103] = 0 push('INIT_ALL_ITEMLIST', game.INIT_ALL_ITEMLIST())");
    EXPECT_THAT(Shown(), Not(Contains(20103)));
}

TEST_F(BagWindowTest, ConfirmationUsesItemOfItsDialog) {
    ShowTab(Props);
    Select(3302);
    EXPECT_EQ(Button(), "Use");
    PressButton();
    Run("push('DEL_ITEM', { tabId = 17 })");  // resets the list, which selects the first item
    EXPECT_THAT(Selected(), Not(testing::HasSubstr("Jar")));
    Press("MsgBox", "m_OkBtn");
    EXPECT_EQ(Sent(GAME_MSG_ID::USEITEM), R"({"itemId":3302,"itemNum":1})");
}

// Sells the whole stack, as the number in the dialog is left as it is, and moves to another tab
// before the response comes.
TEST_F(BagWindowTest, LateSaleResponseKeepsSelectionOfOtherTab) {
    DelayRequests("SELL_ITEM", 1);
    Select(20101);
    PressButton();
    t.Click(t.Find("ItemDealTips", "m_DealBtn"));
    // The overlay of the pending request would otherwise keep the next clicks from the bag. About
    // 0.9 seconds pass here, in ShowTab and in Select, which is less than the delay of 1, so the
    // response arrives during the longer wait below.
    RemoveWaitingOverlay();
    t.Run(0.3);
    ShowTab(Props);
    Select(3302);
    t.Run(2);
    EXPECT_EQ(Count(20101), 0);
    EXPECT_THAT(Selected(), testing::HasSubstr("Jar"));
}

TEST_F(BagWindowTest, ButtonOpensGoldWindow) {
    EXPECT_THAT(CheckScreenSizes(t, "Bag"), testing::IsEmpty());
    t.Click(t.Find<Component>("UI_BagPanel")->node().Child("More gold"));
    t.Run(1);
    EXPECT_TRUE(UIManager::isUIActive(UIFormConst::GoldFingerPanel));
}

TEST_F(BagWindowTest, FragmentsBecomeHeroesAndArtifacts) {
    ShowTab(Chips);
    Select(41003);  // the player has 12 of 30 fragments
    EXPECT_FALSE(HasButton());
    Select(40021);  // 35 of 30
    const std::size_t heroes = Player().m_Roles.size();
    PressButton();
    EXPECT_EQ(Sent(GAME_MSG_ID::FRAGMENTTOHERO), R"({"tabId":40021,"num":1})");
    EXPECT_EQ(Player().m_Roles.size(), heroes + 1);
    Press("MsgBox", "m_OneOkBtn");
    Select(40900);  // 45 of 20
    PressButton();
    // 45 fragments at 20 each allow two artifacts. One is composed in the end, which leaves 45 -
    // 20 = 25 fragments.
    EXPECT_EQ(t.Find<InputField>("ItemDealTips", "mInputItemNum")->Value(), "2");
    SaveScreenshot("Compose");
    Press("ItemDealTips", "m_ReduceBtn");
    Press("ItemDealTips", "m_ReduceBtn");  // the number stays at one
    // Adds up the amounts instead of counting entries, because a new artifact can also raise m_num
    // of one that the player has.
    const auto artifactCount = [this] {
        std::int64_t count = 0;
        for (const auto& artifact : Player().m_BagItems[BagItemType::Artifact]) count += artifact->m_num;
        return count;
    };
    const std::int64_t oldArtifacts = artifactCount();
    Press("ItemDealTips", "m_DealBtn");
    EXPECT_EQ(Sent(GAME_MSG_ID::COMPOSE_ARTIFACT), R"({"tabId":40900,"num":1})");
    EXPECT_EQ(Count(40900), 25);
    EXPECT_EQ(artifactCount(), oldArtifacts + 1);
}

TEST_F(BagWindowTest, RefusalShowsMessageAndChangesNothing) {
    // The refusal's parameter is filled into the message: '12' becomes "Opens at level 12".
    Run("function game.USEITEM() return { code = 5211, codeParam = '12' } end");
    ShowTab(Props);
    Select(3302);
    PressButton();
    Press("MsgBox", "m_OkBtn");
    EXPECT_TRUE(HasText("Opens at level 12"));
    EXPECT_EQ(Count(3302), 3);
}

TEST_F(BagWindowTest, ItemsReceivedWhileHiddenAreShown) {
    Select(20101);
    const std::int64_t oldCount = Count(20101);
    // Another window is open while the items arrive, so the bag has to show the new amount when
    // that window closes.
    Open(UIFormConst::FusionEquip);
    Run("add_item(20101, 60)");
    Close(UIFormConst::FusionEquip);
    EXPECT_THAT(t.Texts(t.Find<Component>("UI_BagPanel")->node()), Contains(std::to_string(oldCount + 60)));
    EXPECT_THAT(Selected(), testing::HasSubstr("Iron sword"));
}

TEST_F(BagWindowTest, SaleIsLimitedToRemainingItems) {
    Select(20101);
    PressButton();
    // Sets the amount to exactly three, whatever it was: with nine swords, the script adds -6. The
    // open dialog must lower its number to match, and once no sword is left, its button must send
    // nothing.
    Run("add_item(20101, 3 - items[20101])");
    EXPECT_EQ(t.Find<InputField>("ItemDealTips", "mInputItemNum")->Value(), "3");
    Run("add_item(20101, -3)");
    Press("ItemDealTips", "m_DealBtn");
    EXPECT_EQ(Sent(GAME_MSG_ID::SELL_ITEM), "");
}

TEST_F(BagWindowTest, TypedNumberReplacesOldOne) {
    Select(20101);
    PressButton();
    const Ref<Component> number = t.Find("ItemDealTips", "mInputItemNum");
    t.Click(number);
    t.Step(3);
    // No backspaces here, unlike in the sale above: after a click into the field, the first typed
    // character has to replace the old number.
    t.Type(number, "2");
    t.Step(3);
    Press("ItemDealTips", "m_DealBtn");
    EXPECT_THAT(Sent(GAME_MSG_ID::SELL_ITEM), testing::HasSubstr(R"("num":2)"));
}
