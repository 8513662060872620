/*
 * Tests the fusion window, where a furnace turns several items into a better one, and above all
 * the timing between presses, responses and the fire. The fixture selects a target, reads the
 * number and the material, and presses the furnace. The tests then delay, replace or withhold the
 * server's response and check that a press leads to one request at most and that the fire goes out
 * in the end.
 */
#include "features/items/FusionPanel.h"
#include "platform/render/Material.h"
#include "platform/ui/Controls.h"
#include "platform/ui/FindElement.h"
#include "support/CityTest.h"

namespace {
struct FusionTest : CityTest {
    FusionTest() { Open(UIFormConst::FusionEquip); }

    std::string Number() { return t.Find<InputField>("UI_FusionItemWin", "mFusionItemNum")->Value(); }
    // Shows the material for the chosen number and then that for a single item, such as "6/3" for
    // two swords that cost three each.
    std::string Material() { return t.Find<Text>("UI_FusionItemWin", "mMaterialNum")->text; }

    void Select(int item) {
        for (const auto& cell : t.Find<Node>("UI_FusionEquipmentPanel", "mLoopListView")->Below<UI_FusionItemCell>())
            if (cell->m_itemTabId == item) t.Click(cell->m_SelectedBtn);
        t.Run(0.3);
    }

    void PressFurnace() { t.Click(t.Find<Image>("UI_Stove", "m_button")); }
    // The node m_bg is hidden while the fire burns, hence the negation.
    bool IsBurning() { return !t.Find<Node>("UI_Stove", "m_bg")->ActiveInScene(); }
    // Reads the opening from a property of the furnace's material, which has to be back at 0 when
    // the fusion is over.
    float Opening() { return t.Find<RawImage>("UI_Stove", "m_stove")->material->Get<float>("_YCutout"); }
};
}  // namespace

TEST_F(FusionTest, FurnaceMakesSelectedItem) {
    SaveScreenshot("Fusion");
    Select(20501);  // a steel sword costs three iron swords; the player has nine
    EXPECT_EQ(Number(), "3");
    EXPECT_EQ(Material(), "9/3");
    Press("UI_FusionItemWin", "mReduceBtn");
    EXPECT_EQ(Material(), "6/3");
    const std::int64_t gold = Player().m_gold;
    auto button = t.Find<Image>("UI_Stove", "m_button");
    // Press and release are separate here, so that a screenshot can show the furnace while it is
    // held down.
    t.Press(button);
    t.Run(0.5);
    SaveScreenshot("FusionPressed");
    t.Release();
    t.Step();
    SaveScreenshot("FusionFire");
    t.Run(1);
    SaveScreenshot("FusionDone");
    // Two steel swords take six iron swords and 1500 gold. The three iron swords left allow one
    // more, so the number becomes 1.
    EXPECT_EQ(Sent(GAME_MSG_ID::COMPOSE_EQUIP), R"({"tabId":20501,"num":2})");
    EXPECT_EQ(Player().GetItemCount(20501), 5);
    EXPECT_EQ(Player().m_gold, gold - 1500);
    EXPECT_EQ(Number(), "1");
    t.Run(3);
    EXPECT_EQ(Opening(), 0);
}

TEST_F(FusionTest, CancelledOrRefusedFusionChangesNothing) {
    t.Press(t.Find<Image>("UI_Stove", "m_button"));
    t.Run(0.3);
    // The finger leaves the button before it is lifted, which cancels the press.
    t.Move(Vec2(30, 30));
    t.Release();
    t.Run(1);
    EXPECT_EQ(Sent(GAME_MSG_ID::COMPOSE_EQUIP), "");
    const Vec2 button = ScreenCenterOf(t.Find<Image>("UI_Stove", "m_button")->node()).value();
    t.Touch(1, ::Touch::Began, button);
    t.Run(0.3);
    t.Touch(1, ::Touch::Cancelled, button);  // a call comes in
    t.Run(1);
    EXPECT_EQ(Sent(GAME_MSG_ID::COMPOSE_EQUIP), "");

    Run("function game.COMPOSE_EQUIP() return refuse() end");
    PressFurnace();
    t.Run(1);
    EXPECT_FALSE(IsBurning());

    // A handler without a return value sends no response, so only the reconnect can put out the
    // fire.
    Run("function game.COMPOSE_EQUIP() end");  // a reconnect instead of a response
    PressFurnace();
    t.Step(3);
    EXPECT_TRUE(IsBurning());
    GameManager::m_reconnectEvent.Raise();
    EXPECT_FALSE(IsBurning());
}

TEST_F(FusionTest, LateResponseKeepsSelection) {
    Select(20501);
    // This response belongs to no request of the window. If it changed the selection, the number
    // and the next request would be for 20101.
    Run("push('COMPOSE_EQUIP', { code = 0, tabId = 20101, num = 1 })");  // an item of the same list
    EXPECT_EQ(Number(), "3");
    PressFurnace();
    t.Run(1);
    EXPECT_EQ(Sent(GAME_MSG_ID::COMPOSE_EQUIP), R"({"tabId":20501,"num":3})");
}

TEST_F(FusionTest, MissingGoldShowsMessage) {
    Player().m_gold = 10;
    t.Click(t.Find<Component>("UI_FusionEquipmentPanel")->node().Below<Toggle>().at(1));
    PressFurnace();
    t.Run(1);
    EXPECT_EQ(Sent(GAME_MSG_ID::COMPOSE_EQUIP), "");
    EXPECT_TRUE(HasText(Global::GetString(51)));

    // The window has to check the gold at each press, not only when it opens, or this second
    // attempt would be refused as well.
    Run("set_player('gold', 2000000)");  // arrives while the window is open
    t.Step(3);
    PressFurnace();
    t.Step(3);
    EXPECT_NE(Sent(GAME_MSG_ID::COMPOSE_EQUIP), "");
}

// Reading the response fails after the fire has been lit. The furnace has to recover anyway, or it
// would burn on without an end.
TEST_F(FusionTest, IncompleteResponseStopsFurnace) {
    t.ExpectError("the document has no \"num\"");
    Run("function game.COMPOSE_EQUIP() return { code = 0 } end");
    PressFurnace();
    t.Step();
    EXPECT_TRUE(IsBurning());
    t.Run(4);
    EXPECT_FALSE(IsBurning());
    Press("SysDialog", "m_OneOkBtn");  // says that the response could not be read
}

TEST_F(FusionTest, LateResponseOfAnotherTabIsNotShown) {
    t.Click(t.Find<Component>("UI_FusionEquipmentPanel")->node().Below<Toggle>().at(1));
    t.Run(0.3);
    const std::string chosen = t.Find<Text>("UI_FusionItemWin", "mTargetName")->text;
    Run("push('COMPOSE_EQUIP', { code = 0, tabId = 20501, num = 1 })");  // an item of the first tab
    EXPECT_EQ(t.Find<Text>("UI_FusionItemWin", "mTargetName")->text, chosen);
}

TEST_F(FusionTest, DoubleTapFusesOnce) {
    Select(20501);  // three are possible
    // Lowers the number from three to one. The material for two more swords remains after the
    // first fusion, so a second one would show up in the count and not fail for lack of swords.
    for (int i = 0; i < 2; ++i) Press("UI_FusionItemWin", "mReduceBtn");
    const std::int64_t oldCount = Player().GetItemCount(20501);
    for (int i = 0; i < 2; ++i) {
        PressFurnace();
        t.Step(5);
    }
    t.Run(1);
    EXPECT_EQ(Player().GetItemCount(20501), oldCount + 1);
}

TEST_F(FusionTest, FurnaceBurnsUntilEachResponse) {
    Select(20501);  // three are possible
    for (int i = 0; i < 2; ++i) Press("UI_FusionItemWin", "mReduceBtn");
    PressFurnace();
    t.Run(0.5);
    // Set only after the first press, so that just the second request is late. It is sent after
    // 0.5 seconds and answered after about 3.5. The first check comes at 3, when the first fusion
    // is over, and the second at 7.
    DelayRequests("COMPOSE_EQUIP", 3);
    PressFurnace();
    t.Run(2.5);
    EXPECT_TRUE(IsBurning()) << "the end of the first fusion should not put out the fire of the second";
    t.Run(4);
    EXPECT_FALSE(IsBurning());
}

TEST_F(FusionTest, SecondPressIsIgnoredUntilResponse) {
    // The new amounts arrive at once. They remove the waiting overlay and reduce the number to what is still possible.
    DelayResponses("COMPOSE_EQUIP", 2);
    Select(20501);  // three are possible
    // Two swords use six of the nine iron swords. A third would still be possible, so an accepted
    // second press would raise the count by three instead of two.
    Press("UI_FusionItemWin", "mReduceBtn");
    const std::int64_t oldCount = Player().GetItemCount(20501);
    for (int i = 0; i < 2; ++i) {
        PressFurnace();
        t.Run(0.5);
    }
    t.Run(4);
    EXPECT_EQ(Player().GetItemCount(20501), oldCount + 2);
    EXPECT_FALSE(IsBurning());
}

TEST_F(FusionTest, ResultIsShownAfterWindowHasClosed) {
    DelayRequests("COMPOSE_EQUIP", 2);
    // Records the calls that show the received items, since the fusion window is closed by the
    // time the response arrives.
    CallRecorder tips("GetTips", "ShowGetTips");
    PressFurnace();
    RemoveWaitingOverlay();
    t.Run(0.5);
    Press("UI_FusionEquipmentPanel", "mCloseBtn");
    t.Run(3);
    EXPECT_EQ(tips.calls.size(), 1U);
    Open(UIFormConst::FusionEquip);
    // A reopened window must not take over the fire of the fusion that ran when it was closed.
    EXPECT_FALSE(IsBurning());
}
