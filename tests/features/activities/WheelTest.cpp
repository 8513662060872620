/*
 * Spins the lucky wheel in its two forms, the camp wheels and the timed wheel, and checks the
 * pointer, the prize page, the coins and the limits. Scripts wrap or replace the function that
 * answers a spin, to choose the prize or to delay, spoil or drop the response. A spin runs from
 * the button through the request and the turning pointer to the page of prizes, and the tests wait
 * for that page with t.Until. While a pointer turns, a static IsMove flag of its class is set and
 * a mask blocks the screen, so both have to be cleared however the spin ends.
 */
#include "features/activities/wheel/WheelPointer.h"
#include "platform/base/Format.h"
#include "platform/ui/Layout.h"
#include "platform/ui/Toggle.h"
#include "support/CityTest.h"
#include "support/MissingTextures.h"
#include "ui/cells/UI_ItemCell.h"

using testing::HasSubstr;
using testing::IsEmpty;

namespace {
struct WheelTest : CityTest {
    // The button on the main screen leads to a choice of two wheels, and the argument is the field
    // of the button to press there. The waits give each window time to open.
    void OpenLucky(const char* wheel) {
        t.Click(Main("m_TurnTableBtn"));
        t.Run(1);
        SaveScreenshot("LuckyWheelChoice");
        Press("TurntChoosePanel", wheel);
        t.Run(1.5);
    }

    float Angle(const char* window, const char* pointer) {
        // Brings the angle into the range from -180 to 180 degrees, as a pointer that has made
        // several turns may have a much larger one.
        return std::remainder(t.Find<UI_TurnControl>(window, pointer)->node().Angles().z, 360.0F);
    }

    // The mask need not exist, so it is looked up before its state is read.
    bool Masked() { return t.Find("EventMask") && t.Find("EventMask")->node().Active(); }
    bool Awards(const char* window) { return t.Find<Node>(window, "m_GetAwardObj")->Active(); }
    // Item 4 is the coin of the common wheel. The player starts with 20, and a single spin costs
    // one.
    std::int64_t Coins() { return Player().GetItemCount(4); }

    std::vector<int> ShownPrizes() {  // the items on the page of prizes won with several spins
        std::vector<int> items;
        for (int i = 0; i < 10; ++i) {
            const auto cell = t.Find<UI_ItemCell>("UI_TurntablePanel", "m_AwardItemList[" + std::to_string(i) + "]");
            // Cells without a prize are scaled to zero and not deactivated, so the scale tells
            // which ones are in use.
            if (cell->node().LocalScale() != Vec3(0)) items.push_back(cell->m_itemTabId);
        }
        return items;
    }
};
}  // namespace

TEST_F(WheelTest, PointerStopsOnThePrizeWon) {
    OpenLucky("m_CommonBtn");
    Look("LuckyWheel");

    struct Case {
        int row;  // of the prize in the wheel's table
        float angle;  // of the pointer, in degrees
    };

    // Keeps the original handler once, before the loop. Saved inside it, each round would wrap the
    // function of the round before.
    Run("spin = game.TURNTABLE");
    // Eight prizes take 45 degrees each and the pointer stops in the middle of one: row 5 is at
    // -(4 * 45 + 22.5) = -202.5. Row 5 comes twice, so that the second spin starts where it has to
    // end.
    for (const Case& won : {Case{5, -202.5F}, {5, -202.5F}, {1, -22.5F}, {8, -337.5F}}) {
        const std::string script = R"(
            game.TURNTABLE = function(msg)
                local won = spin(msg)
                won.itemId = { {0} }
                return won
            end
        )";
        // Only the inner {0} is replaced, so for row 5 the script has { 5 }, a list with one
        // prize.
        Run(Format(script, won.row));
        Press("UI_TurntablePanel", "m_OneBtn");
        EXPECT_EQ(Sent(GAME_MSG_ID::TURNTABLE), R"({"type":1,"count":1})");
        t.Until([&] { return Awards("UI_TurntablePanel"); });
        // The difference is reduced once more because equal directions can have different numbers:
        // for -202.5 Angle gives 157.5, and 157.5 + 202.5 = 360 becomes 0.
        EXPECT_NEAR(std::remainder(Angle("UI_TurntablePanel", "m_ptzhizhenObj") - won.angle, 360.0F), 0, 0.1) << won.row;
        t.Run(1);
        EXPECT_FALSE(Masked());
        if (won.row == 8) SaveScreenshot("LuckyWheelWon");
        Press("UI_TurntablePanel", "m_AwardOkBtn");
    }
    // Four spins at one coin each leave 20 - 4 = 16.
    EXPECT_EQ(Coins(), 16);
}

TEST_F(WheelTest, TenSpinsCanBeRepeatedFromTheResult) {
    OpenLucky("m_AdvancedBtn");
    // The first ten spins win plain summoning scrolls (item 8), the next ten soul stones (item 13).
    Run(R"(
        local spin = game.TURNTABLE
        local row = 10
        function game.TURNTABLE(msg)
            local won = spin(msg)
            for i = 1, 10 do won.itemId[i] = row end
            row = 16
            return won
        end
    )");
    // The variable row lives on in the script's function between the calls. The first request gets
    // row 10 ten times and then sets it to 16 for the next one.
    Press("UI_TurntablePanel", "m_TenBtn");
    t.Until([&] { return Awards("UI_TurntablePanel"); });
    t.Run(2);
    SaveScreenshot("LuckyWheelTen");
    // The round brackets matter: this is ten times the value 8, while braces would make a list of
    // the two numbers 10 and 8.
    EXPECT_EQ(ShownPrizes(), std::vector(10, 8));
    EXPECT_FALSE(Masked());
    // After ten spins the pointer rests at its starting position and not on one of the prizes.
    EXPECT_NEAR(Angle("UI_TurntablePanel", "m_gjzhizhenObj"), 0, 0.1);
    Press("UI_TurntablePanel", "m_AwardCountBtn");
    t.Until([&] { return Awards("UI_TurntablePanel"); });
    t.Run(2);
    EXPECT_EQ(ShownPrizes(), std::vector(10, 13));
    EXPECT_EQ(Player().GetItemCount(5), 0);
}

TEST_F(WheelTest, PrizeIsShownEvenIfTheWheelWasClosed) {
    struct Wheel {
        UIFormConst id;
        const char *window, *button, *request;
    };

    // The first element names its type so that the compiler can deduce the type of the list; the
    // others are plain braces.
    for (const Wheel& wheel : {Wheel{UIFormConst::TurntablePanel, "UI_TurntablePanel", "m_OneBtn", "TURNTABLE"},
                               {UIFormConst::CampTurntablePanel, "UI_CampTurntablePanel", "m_OneBtn", "CAMPTURNTABLE"},
                               {UIFormConst::NewTurntablePanel, "UI_NewTurntablePanel", "m_TenBtn", "NEWTURNTABLE"}}) {
        const std::string script = R"(
            spin = game.{0}
            game.{0} = function(msg)
                wait(2)
                return spin(msg)
            end
        )";
        Run(Format(script, wheel.request));
        Open(wheel.id);
        t.Run(1);
        Press(wheel.window, wheel.button);
        // Closes the wheel before the answer, which takes 2 s. The prize then has to appear in a
        // separate tip.
        Close(wheel.id);
        EXPECT_TRUE(t.Until([&] { return bool(t.Find("GetTips")); })) << wheel.window;
        // Puts the handler back before the next round overwrites the global spin with that of
        // another wheel.
        Run(Format("game.{0} = spin", wheel.request));
        Open(wheel.id);
        t.Run(1);
        // The prize was already shown by the tip, so the reopened window must not show it a second
        // time. The spin below proves that the window still works.
        EXPECT_FALSE(Awards(wheel.window));
        Press(wheel.window, wheel.button);
        EXPECT_TRUE(t.Until([&] { return Awards(wheel.window); })) << wheel.window;
        t.Run(2);
        Press(wheel.window, "m_AwardOkBtn");
        Close(wheel.id);
    }
}

TEST_F(WheelTest, CoinCountIsCorrectDespiteLostMessages) {
    OpenLucky("m_CommonBtn");
    const auto purse = [&] { return t.Find<Text>("UI_TurntablePanel", "m_CostNum")->text; };
    // Without TURNTABLEINFO the client has only the response to the spin to learn the new count
    // from, 20 - 1 = 19.
    Run(R"(
        spin = game.TURNTABLE
        function game.TURNTABLEINFO() end
    )");
    Press("UI_TurntablePanel", "m_OneBtn");
    t.Until([&] { return Awards("UI_TurntablePanel"); });
    EXPECT_EQ(purse(), "19") << "should be updated without a TURNTABLEINFO message";
    t.Run(1);
    Press("UI_TurntablePanel", "m_AwardOkBtn");
    // Calls the real handler but returns nothing: the server takes the coin and the client gets no
    // response. TURNTABLEINFO is still silent, too, so the 18 has to come from elsewhere.
    Run("function game.TURNTABLE(msg) spin(msg) end");
    Press("UI_TurntablePanel", "m_OneBtn");
    t.Run(5);
    EXPECT_EQ(purse(), "18") << "should be updated without a response to the spin";
}

TEST_F(WheelTest, WheelIgnoresIncompleteOrUnrelatedResponses) {
    OpenLucky("m_CommonBtn");
    t.ExpectError("the document has no");
    // The response reports success but has no itemId, so there is no prize to stop on and no page
    // may open.
    Run(R"(
        spin = game.TURNTABLE
        game.TURNTABLE = function() return { code = 0, type = 1, count = 1 } end
    )");
    Press("UI_TurntablePanel", "m_OneBtn");
    t.Run(5);
    EXPECT_FALSE(Awards("UI_TurntablePanel"));
    Run(R"(
        game.TURNTABLE = function(msg)
            wait(1)
            return spin(msg)
        end
    )");
    Press("UI_TurntablePanel", "m_OneBtn");
    // Switches to the other wheel within the second before the answer. The late answer has type 1
    // and no longer fits the shown wheel, so it must not open the page of prizes.
    Press("UI_TurntablePanel", "m_advancedBtn");
    t.Run(4);
    EXPECT_FALSE(Awards("UI_TurntablePanel"));
    Press("UI_TurntablePanel", "m_OneBtn");
    // Type 2 is the advanced wheel. That the request goes out at all shows that the ignored answer
    // doesn't block further spins.
    EXPECT_EQ(Sent(GAME_MSG_ID::TURNTABLE), R"({"type":2,"count":1})");
    EXPECT_TRUE(t.Until([&] { return Awards("UI_TurntablePanel"); }));
}

TEST_F(WheelTest, ClosingATurningWheelUnblocksTheScreen) {
    OpenLucky("m_CommonBtn");
    t.Click(t.Find<Button>("UI_TurntablePanel", "m_OneBtn"));
    // Waits for the pointer to move, because only then is there a turn to interrupt.
    t.Until([&] { return UI_TurnControl::IsMove; });
    EXPECT_TRUE(Masked());
    Close(UIFormConst::TurntablePanel);
    EXPECT_FALSE(Masked());
    EXPECT_FALSE(UI_TurnControl::IsMove);
    OpenLucky("m_CommonBtn");
    // Gives an interrupted turn time to finish, in case it had survived the closing of the window.
    t.Run(3);
    EXPECT_FALSE(Awards("UI_TurntablePanel"));
}

TEST_F(WheelTest, OnlyOneSpinRequestIsPendingAtATime) {
    OpenLucky("m_CommonBtn");
    // Counts the requests on the server's side and returns nothing, so each request stays without
    // a response.
    Run(R"(
        asked = 0
        game.TURNTABLE = function()
            asked = asked + 1
            player.name = tostring(asked)
        end
    )");
    // Carries the script's counter over to C++: set_player writes it to the player's name, which
    // the client then receives and the test can read.
    auto asked = [&] {
        Run("set_player('name', tostring(asked))");
        return Player().m_name;
    };
    auto press = [&] {
        t.Click(t.Find<Button>("UI_TurntablePanel", "m_OneBtn"));
        t.Run(0.2);
    };
    // Three presses within 0.6 s, all of them before the client gives up waiting, so the counter
    // may only reach 1.
    for (int i = 0; i < 3; ++i) press();
    EXPECT_EQ(asked(), "1") << "no further request should be sent while one is pending";
    t.Run(4);
    press();
    EXPECT_EQ(asked(), "2") << "should be possible again after a lost response";
    Run(R"(
        game.TURNTABLE = function()
            asked = asked + 1
            return refuse()
        end
    )");
    // Waits again, since the second request was never answered either. The next press is the third
    // request and gets a refusal, and the last press is the fourth, hence "4".
    t.Run(4);
    press();
    t.Run(0.5);
    press();
    EXPECT_EQ(asked(), "4") << "should be possible again after a refusal";
    // The replaced handlers take no coins, and the client must not subtract any by itself.
    EXPECT_EQ(Coins(), 20);
}

TEST_F(WheelTest, PrizesCanBeRefreshedForDiamonds) {
    OpenLucky("m_CommonBtn");
    Press("UI_TurntablePanel", "m_RefreshBtn");
    // The first refresh is free. The icon with the price has to appear after it.
    EXPECT_EQ(Sent(GAME_MSG_ID::TURNTABLEREFRESH), R"({"type":1})");
    t.Run(1);
    EXPECT_FALSE(Masked());
    EXPECT_TRUE(t.Find<Image>("UI_TurntablePanel", "m_RefreshCostIcon")->node().Active())
        << "the next refresh should cost diamonds";
    // Set on the client only, to an amount below the price, so that the second refresh has to fail
    // and leave the prizes as they are.
    Player().m_diamond = 5;
    const auto rows = Player().mTurntableinfo.turnInfoList->tableIdList;
    Press("UI_TurntablePanel", "m_RefreshBtn");
    EXPECT_EQ(Player().mTurntableinfo.turnInfoList->tableIdList, rows) << "the player cannot pay for another refresh";
}

TEST_F(WheelTest, CoinsCanBeBought) {
    OpenLucky("m_CommonBtn");
    Press("UI_TurntablePanel", "m_AddBtn");
    // The dialog starts with one coin and this makes it two, so the request has count 2 and the
    // player has 20 + 2 = 22.
    Press("ItemDealNoItem", "m_AddBtn");
    Press("ItemDealNoItem", "m_DealBtn");
    EXPECT_EQ(Sent(GAME_MSG_ID::TURNTABLEBUYCOIN), R"({"type":1,"count":2})");
    EXPECT_EQ(t.Find<Text>("UI_TurntablePanel", "m_CostNum")->text, "22");
}

TEST_F(WheelTest, PrizesOfAllPlayersAreListed) {
    OpenLucky("m_CommonBtn");
    Press("UI_TurntablePanel", "m_RecordBtn");
    const std::string records = t.Find<Text>("UI_TurntablePanel", "m_Record")->text;
    // An entry normally ends with the number won, as in "x3". The entry for gold has none, so its
    // line ends right after the name.
    EXPECT_THAT(records, HasSubstr("Juniper   won   Soul stonex3"));
    EXPECT_THAT(records, HasSubstr("Moss   won   Gold\n"));
    SaveScreenshot("LuckyWheelRecords");
    // Sends 15 entries, enough to make the text higher than 680, so that there is something to
    // scroll.
    Run(R"(
        local list = {}
        for i = 1, 14 do list[i] = { name = 'Moss', itemId = 9, itemNum = 1 } end
        list[15] = { name = 'Last', itemId = 9, itemNum = 1 }
        push('TURNTABLERECORDALL', { type = 1, recordlist = list })
    )");
    SaveScreenshot("LuckyWheelManyRecords");
    EXPECT_GT(t.Find<Text>("UI_TurntablePanel", "m_Record")->layout().Height(), 680)
        << "the text should be long enough to scroll";
}

TEST_F(WheelTest, ChangesBehindAnotherWindowAreShownWhenItCloses) {
    OpenLucky("m_CommonBtn");
    // The bag covers the wheel while its data changes. The three added coins give 20 + 3 = 23, and
    // with refresh at 0 there is no free refresh left.
    Open(UIFormConst::Bag);
    Run(R"(
        add_item(4, 3)
        local info = game.TURNTABLEINFO({ type = 1 })
        info.turntableinfo.refresh = 0
        push('TURNTABLEINFO', info)
    )");
    Close(UIFormConst::Bag);
    EXPECT_EQ(t.Find<Text>("UI_TurntablePanel", "m_CostNum")->text, "23");
    EXPECT_TRUE(t.Find<Image>("UI_TurntablePanel", "m_RefreshCostIcon")->node().Active())
        << "the refresh should no longer be free";
}

TEST_F(WheelTest, UnknownAndMisplacedPrizesAreHidden) {
    OpenLucky("m_CommonBtn");
    // The places 1, 3, 4 and 6 hold the row of the same number and stay visible, although
    // countList has just two entries. Place 2 gets row 5 and a count of 0, and place 5 a row that
    // the table doesn't have, so both are hidden.
    Run(R"(
        local info = game.TURNTABLEINFO({ type = 1 })
        info.turntableinfo.tableIdList = { 1, 5, 3, 4, 9999, 6 }
        info.turntableinfo.countList = { 99, 0 }
        push('TURNTABLEINFO', info)
    )");
    std::vector<bool> shown;
    for (int i = 0; i < 6; ++i)
        shown.push_back(t.Find<Node>("UI_TurntablePanel", "itemList[" + std::to_string(i) + "]")->Active());
    EXPECT_THAT(shown, testing::ElementsAre(true, false, true, true, false, true));
}

TEST_F(WheelTest, EachCampHasItsWheel) {
    t.Click(Main("m_CampTurnBtn"));
    t.Run(1.5);
    EXPECT_TRUE(HasText("Used today:") && HasText("0/20"));
    EXPECT_TRUE(Player().mCampTurntableInfo.CheckNeedShowRedPoint()) << "there should be a red point while turns are left";
    Look("CampWheel");
    // The last one chosen has index 2, so the spin below is sent for type 3, as the server counts
    // the camps from 1.
    for (const char* camp : {"m_ToggleBtnList[1]", "m_ToggleBtnList[3]", "m_ToggleBtnList[2]"}) {
        t.Click(t.Find<Node>("UI_CampTurntablePanel", camp));
        t.Run(0.5);
        EXPECT_THAT(FindMissingTextures(), IsEmpty()) << camp;
    }
    Press("UI_CampTurntablePanel", "m_OneBtn");
    EXPECT_EQ(Sent(GAME_MSG_ID::CAMPTURNTABLE), R"({"type":3,"count":1})");
    EXPECT_TRUE(UI_CampTurnControl::IsMove && UI_CampTurnControl::mInstance);
    // Each kind of wheel has its own static flag, so one that turns must not make another look
    // busy.
    EXPECT_FALSE(UI_TurnControl::IsMove || UI_NewTurnControl::IsMove) << "the other wheels should not turn";
    t.Until([&] { return Awards("UI_CampTurntablePanel"); });
    t.Run(0.5);
    EXPECT_FALSE(UI_CampTurnControl::IsMove);
    EXPECT_TRUE(HasText("1/20"));
    Press("UI_CampTurntablePanel", "m_AwardOkBtn");
    EXPECT_FALSE(t.Find<Toggle>("UI_CampTurntablePanel", "m_ToggleBtnList[4]")->interactable)
        << "this wheel should not be open yet";
    // Opens the fifth camp, infos[5] in Lua and m_ToggleBtnList[4] in C++. The wheel has to become
    // selectable in the open window.
    Run(R"(
        camps = game.CAMPTURNTABLEINFO()
        camps.turntableinfo.infos[5].isopen = 1
        push('CAMPTURNTABLEINFO', camps)
    )");
    t.Click(t.Find<Node>("UI_CampTurntablePanel", "m_ToggleBtnList[4]"));
    t.Run(0.5);
    EXPECT_TRUE(HasText("0/20"));
    // Calls the handler directly, without the client. Camp 3 gets only 19 spins because it has had
    // one already, and 1 + 19 = 20 is the daily limit.
    Run(R"(
        for camp, spins in ipairs { 20, 20, 19, 20 } do game.CAMPTURNTABLE { type = camp, count = spins } end
        push('CAMPTURNTABLEINFO', game.CAMPTURNTABLEINFO())
    )");
    EXPECT_FALSE(Player().mCampTurntableInfo.CheckNeedShowRedPoint()) << "there should be no red point without turns";
    Run(R"(
        add_item(303009, 40)
        game.CAMPTURNTABLE { type = 1, count = 20 }
    )");
    t.Click(t.Find<Node>("UI_CampTurntablePanel", "m_ToggleBtnList[0]"));
    t.Run(0.5);
    Press("UI_CampTurntablePanel", "m_OneBtn");
    EXPECT_TRUE(HasText("No spins left today"));
}

TEST_F(WheelTest, TheTimedWheelCountsItsSpins) {
    t.Click(Main("m_NewTurnBtn"));
    t.Run(1);
    Look("TimedWheel");
    Press("UI_NewTurntablePanel", "m_TenBtn");
    t.Until([&] { return Awards("UI_NewTurntablePanel"); });
    t.Run(1.5);
    // The first text shows the spins available now and the second those used, each with the limit
    // of 10.
    EXPECT_EQ(t.Find<Text>("UI_NewTurntablePanel", "useCount")->text, "1/10");
    EXPECT_EQ(t.Find<Text>("UI_NewTurntablePanel", "mUseCount")->text, "4/10");
    Press("UI_NewTurntablePanel", "m_AwardOkBtn");
    // Two reasons to refuse a spin, told apart by their texts: 3 spins are available but all 10 of
    // the day are used, or 4 are used but none is available.
    for (auto [left, used, why] : {std::tuple(3, 10, "No spins left today"), {0, 4, "You have no spins yet"}}) {
        Run(Format("push('NEWTURNTABLEINFO', { code = 0, turntableinfo = { addCount = {0}, useCount = {1}, seconds = 100 } })",
                   left, used));
        t.Click(t.Find<Button>("UI_NewTurntablePanel", "m_TenBtn"));
        t.Run(0.3);
        EXPECT_TRUE(HasText(why)) << left;
    }
    Close(UIFormConst::NewTurntablePanel);
    // The last message left no available spins, so the red point on the main screen has to be off.
    EXPECT_FALSE(Main<Node>("m_NewTurnRed")->Active());
}

TEST_F(WheelTest, CountdownEndReloadsTheWheelWithoutASpin) {
    Open(UIFormConst::NewTurntablePanel);
    // The message says 1 and the countdown ends after a second. The "2/10" below can therefore
    // only come from a new answer of the server.
    Run("push('NEWTURNTABLEINFO', { code = 0, turntableinfo = { addCount = 1, useCount = 0, seconds = 1 } })");
    t.Run(3);
    EXPECT_EQ(t.Find<Text>("UI_NewTurntablePanel", "useCount")->text, "2/10") << "the new number should have been requested";
    Run("push('NEWTURNTABLEINFO', { code = 0, turntableinfo = { addCount = 1, useCount = 0, seconds = -5 } })");
    t.Run(2);
    // An empty string means that no such request was sent. Neither the end of a countdown nor a
    // negative time may start a spin.
    EXPECT_EQ(Sent(GAME_MSG_ID::NEWTURNTABLE), "");
}

TEST_F(WheelTest, WheelCanBeSpunAfterAReconnect) {
    OpenLucky("m_CommonBtn");
    // Closes the connection instead of answering, so the spin is lost together with it. The
    // original handler is put back only after the 5 s in which the client can reconnect.
    Run(R"(
        spin = game.TURNTABLE
        game.TURNTABLE = function() return cut() end
    )");
    t.Click(t.Find<Button>("UI_TurntablePanel", "m_OneBtn"));
    t.Run(5);
    Run("game.TURNTABLE = spin");
    Press("UI_TurntablePanel", "m_OneBtn");
    t.Until([&] { return Awards("UI_TurntablePanel"); });
}
