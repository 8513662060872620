/*
 * Checks the seven-day event: its tasks, points, reward boxes, offers and days, and the pages that
 * a template can add to its window. Most tests open the window, pick a day or tag with the
 * fixture's helpers and compare the shown texts, the data behind Info() and the last request.
 * Scripts push SEVENALLLIST to replace the tasks and SEVENINFO to change the state of the event.
 * The sample data puts the player on the third day with 20 points, and many expected values depend
 * on that.
 */
#include "features/activities/sevenday/SevenDayPages.h"
#include "features/activities/sevenday/SevenDayWindow.h"
#include "platform/ui/LoopList.h"
#include "support/CityTest.h"

using testing::Contains;

namespace {
struct SevenDayTest : CityTest {
    // Days count from 1 while the buttons are found by a zero-based index, so Day(3) presses
    // button 2. Tag() takes the zero-based place as it is.
    void Day(int day) { Press("UI_SevenActivityDayBtnItem", "mBtn", day - 1); }
    void Tag(int place) { Press("UI_SevenActivityTagBtnItem", "mBtn", place); }
    // Without an index Find gives the first match, so this reads the row at the top of the list
    // and shows how the rows are sorted.
    std::string First(const std::string& field) { return t.Find<Text>("UI_SevenActivitySaleItem", field)->text; }
    // Returns a reference to the live data, so values read after a push are the new ones.
    SevenActivityInfo& Info() { return Player().mSevenActivityInfo; }
};
}  // namespace

TEST_F(SevenDayTest, TaskPointsUnlockRewardBoxes) {
    t.Click(Main("m_sevenActivity"));
    t.Run(1);
    EXPECT_THAT(t.Texts(), Contains("Own five-star heroes (4/4)")) << "the window should open on the third day";
    EXPECT_THAT(t.Texts(), Contains("Points: 20"));
    Look("SevenDays");
    Press("UI_SevenActivitySaleItem", "mBuyBtn");
    // The expected id is read from the task list, as the row at the top comes from sorting and has
    // the index 6 in the unsorted list.
    EXPECT_EQ(Sent(GAME_MSG_ID::SEVENTASKRECEIVE), R"({"tabId":)" + std::to_string(Info().mSevenTaskList[6]->mID) + "}");
    EXPECT_THAT(t.Texts(), Contains("Points: 30"));
    EXPECT_EQ(First("mDesc"), "Raise the grade of heroes (3/5)") << "collected tasks should be last";

    Press("UI_SevenPointBoxItem", "mBoxBtn", 0);
    EXPECT_EQ(Sent(GAME_MSG_ID::SEVENBOXRECEIVE), R"({"index":0})");
    EXPECT_EQ(Info().mSevenBoxList[0]->mState, 1);
    // Sent gives the latest request of its kind. It still has index 0 after this click, which
    // proves that nothing was sent for the second box.
    Press("UI_SevenPointBoxItem", "mBoxBtn", 1);
    EXPECT_EQ(Sent(GAME_MSG_ID::SEVENBOXRECEIVE), R"({"index":0})") << "a click on a locked box should only show its content";
    EXPECT_TRUE(HasText("In this chest"));
    SaveScreenshot("SevenDaysChest");
}

TEST_F(SevenDayTest, SummonsCountForSevenDayTasksAndActivities) {
    Open(UIFormConst::SevenActivity);
    EXPECT_THAT(t.Texts(), Contains("Summon heroes (1/10)"));
    for (int call = 0; call < 2; ++call) {
        // Sent directly, without the summoning window. Two calls of ten on top of the one hero
        // counted before make 21, but the shown number stops at the goal, so the texts read 10/10
        // and 20/20.
        NetGameManager::sendmsg(GAME_MSG_ID::CALLHERO, {{"callType", 2}, {"callNum", 10}});
        t.Run(1);
    }
    EXPECT_THAT(t.Texts(), Contains("Summon heroes (10/10)"));
    Close(UIFormConst::SevenActivity);
    Open(UIFormConst::Activity, 1);
    EXPECT_THAT(t.Texts(), Contains("Summon heroes"));
    EXPECT_THAT(t.Texts(), Contains("20/20")) << "heroes summoned earlier should count, too";
    EXPECT_TRUE(std::ranges::any_of(Player().m_MailList, [](const auto& mail) { return mail->mailTitle == "Lantern feast"; }))
        << "the reward should come by mail";
}

TEST_F(SevenDayTest, ConfirmedOfferIsBoughtEvenIfItsRowHasChanged) {
    Open(UIFormConst::SevenActivity);
    Tag(2);
    EXPECT_EQ(First("mOldPrice"), "Was: 400");
    Look("SevenDaysOffers");
    const int diamonds = Player().m_diamond;
    t.Click(t.Find<Button>("UI_SevenActivitySaleItem", "mBuyBtn"));
    t.Run(0.5);
    // While the confirmation is open, the list is cut down to its 26th task (Lua counts from 1),
    // so the clicked row now belongs to another offer. The price of 200 has to be that of the
    // offer the player was asked about.
    Run(R"(
        local list = game.SEVENALLLIST()
        list.result.tasklist = { list.result.tasklist[26] }
        push('SEVENALLLIST', list)
    )");
    Press("MsgBox", "m_OkBtn");
    EXPECT_EQ(Player().m_diamond, diamonds - 200) << "the confirmed offer should be bought, although its row has changed";
}

TEST_F(SevenDayTest, MissedRewardsCostDiamondsAndFutureOnesAreLocked) {
    Open(UIFormConst::SevenActivity);
    // Today is day 3, so day 2 is over: its finished task can still be collected, but for 40
    // diamonds. On day 3 the button just says "Collect", and on day 5 it is disabled.
    Day(2);
    Tag(1);
    EXPECT_EQ(First("mDesc"), "Come to the city on day 2 (1/1)");
    EXPECT_EQ(First("mDiamondPrice"), "40");
    EXPECT_TRUE(t.Find<Text>("UI_SevenActivitySaleItem", "mDiamondPrice")->node().Active());
    Day(3);
    EXPECT_EQ(First("mButtonText"), "Collect");
    Day(5);
    EXPECT_FALSE(t.Find<Button>("UI_SevenActivitySaleItem", "mBuyBtn")->interactable);
    Day(4);
    Tag(0);
    EXPECT_FALSE(t.Find<Node>("UI_SevenActivitySaleItem", "mGotoBtn")->Active())
        << "tasks of a future day should have no button to their feature";
    Day(3);
    Press("UI_SevenActivitySaleItem", "mGotoBtn", 1);
    EXPECT_TRUE(UIManager::isUIActive(UIFormConst::Hero));
}

TEST_F(SevenDayTest, SwitchingDaysScrollsToTheTop) {
    // Makes 20 copies of one task and spreads them over two days: i = 1 gives 1 % 2 + 1 = day 2, i
    // = 2 gives day 1, so each day has ten rows.
    Run(R"(
        local many = {}
        for i = 1, 20 do
            many[i] = copy(game.SEVENALLLIST().result.tasklist[1], { ID = i, Day = i % 2 + 1 })
        end
        push('SEVENALLLIST', { code = 0, result = { tasklist = many } })
    )");
    Open(UIFormConst::SevenActivity);
    Day(1);
    auto list = t.Find<LoopList>("UI_SevenActivityPanel", "mLoopListView");
    // Row 9 is the last of the ten. Row(0) gives nothing while the first row is scrolled out of
    // view, which the checks below use to tell the position.
    list->MoveTo(9);
    Run("push('SEVENINFO', {})");
    EXPECT_FALSE(list->Row(0)) << "an update should not scroll the list";
    Day(2);
    EXPECT_TRUE(list->Row(0));
}

TEST_F(SevenDayTest, WindowClosesWhenTheEventEndsEvenBehindATip) {
    Open(UIFormConst::SevenActivity);
    Press("UI_SevenActivitySaleItem", "mItems[0]");
    ASSERT_TRUE(UIManager::isUIActive(UIFormConst::DetailsTips));
    // The event ends after 2 s while the item tip covers the window. The main screen hides its
    // button at once, but the window closes only after the tip has been closed.
    Run("push('SEVENINFO', { info = { remaintime = 2 } })");
    t.Run(2);
    EXPECT_FALSE(Main<Node>("m_sevenActivity")->Active());
    Close(UIFormConst::DetailsTips);
    t.Run(2);
    EXPECT_FALSE(UIManager::isUIActive(UIFormConst::SevenActivity));
    Open(UIFormConst::SevenActivity);
    t.Run(1);
    EXPECT_FALSE(UIManager::isUIActive(UIFormConst::SevenActivity)) << "the window should not open after the last day";
}

TEST_F(SevenDayTest, BoxKeepsItsServerIndexWhenOthersAreInvalid) {
    // Both errors are expected, one for the unknown item of the second box and one for the amount
    // 'many' of the fourth. They have to be announced before the push that causes them.
    t.ExpectError("invalid item id: nonsense");
    t.ExpectError("doesn't hold a double string");
    // Boxes 0 and 2 remain. Their points are 5 and 15, hence the maximum of 15. The keys are
    // quoted to make them strings, as item ids are the names in an object and not positions in a
    // list.
    Run(R"(push('SEVENINFO', { info = { getitemflag = { 1 }, boxpoint = { 5, 10, 15, 12 }, boxdrop = {
        { ['2'] = 1 }, { nonsense = 1 }, { ['2'] = 1 }, { ['2'] = 'many' } } } }))");
    ASSERT_EQ(Info().mSevenBoxList.size(), 2u) << "boxes without a known item should be left out";
    EXPECT_EQ(Info().mSevenBoxList[1]->mState, 0);
    EXPECT_EQ(Info().mPointMax, 15);
    Open(UIFormConst::SevenActivity);
    // The second box shown is the third one of the server, so the request must carry index 2 and
    // not its place 1 in the shortened list.
    Press("UI_SevenPointBoxItem", "mBoxBtn", 1);
    EXPECT_EQ(Sent(GAME_MSG_ID::SEVENBOXRECEIVE), R"({"index":2})");
}

TEST_F(SevenDayTest, ProgressAndRedPointDependOnTheTaskType) {
    struct Case {
        int type;
        std::vector<int> values;  // their meaning depends on the type
        int progress;
        const char* shown;
        bool redOnItsDay;  // there is a red point on the task's day
        bool redLater;  // there is a red point on the next day
    };

    // Type 1 compares the progress with its value and shows a single step: 12 of 10 gives 1/1, but
    // 9 gives 0/1. Type 2 shows the count, capped at its value, so 7 of 5 gives 5/5. Type 3 has
    // its goal in the second value, and types 4, 10 and 11 show no count.
    const Case cases[] = {
        {1, {10}, 12, "Do(1/1)", true, true}, {1, {10}, 9, "Do(0/1)", true, true},
        {2, {5}, 7, "Do(5/5)", true, true},   {3, {9, 5}, 2, "Do(2/5)", true, true},
        {4, {9}, 2, "Do", true, true},        {8, {50}, 1, "Do(1/1)", true, false},
        {8, {}, 1, "Do(1/1)", true, true},    {10, {0, 300, 150}, 0, "Do", false, false},
        {11, {1}, 0, "Do", false, false},
    };
    for (const Case& one : cases) {
        SevenData task;
        task.mName = "Do";
        task.mTaskType = one.type;
        task.mTaskValue = one.values;
        task.mActualNum = one.progress;
        // With the task on day 2, the arguments 2, 3 and 1 of RedPoint below stand for its own
        // day, the day after and the day before.
        task.mDay = 2;
        EXPECT_EQ(task.GetNumDesc(), one.shown) << one.type;
        EXPECT_EQ(task.RedPoint(2), one.redOnItsDay) << one.type;
        EXPECT_EQ(task.RedPoint(3), one.redLater) << one.type;
        // Before its day a task has no red point, except for type 8 without values, which has one
        // on each of the three days tried.
        EXPECT_EQ(task.RedPoint(1), one.type == 8 && one.values.empty()) << one.type;
    }
}

TEST_F(SevenDayTest, EventStaysUsableAfterInvalidOrLostResponses) {
    Open(UIFormConst::SevenActivity);
    const std::size_t tasks = Info().mSevenTaskList.size();
    t.ExpectError("the document has no");
    // Lua's index 7 is mSevenTaskList[6] in C++, a task with all its fields. The other entry has
    // only an id and a name, so it is reported and skipped without spoiling the rest.
    Run(R"(
        local complete = game.SEVENALLLIST().result.tasklist[7]
        push('SEVENALLLIST', { code = 0, result = { tasklist = { { ID = 1, Name = 'Half' }, complete } } })
    )");
    EXPECT_EQ(Info().mSevenTaskList.size(), 1u) << "an incomplete task should be left out";
    // A message with an error code must leave the list as it was, which is why the size is still
    // 1.
    Run("push('SEVENALLLIST', { code = 1017 })");
    EXPECT_EQ(Info().mSevenTaskList.size(), 1u);
    Run("push('SEVENALLLIST', game.SEVENALLLIST())");
    EXPECT_EQ(Info().mSevenTaskList.size(), tasks);

    // The handler is kept in a global, because a local would be gone when the next script needs
    // it. Returning nil sends no response, so the points stay at 20.
    Run(R"(
        handler = game.SEVENTASKRECEIVE
        function game.SEVENTASKRECEIVE() return nil end
    )");
    Press("UI_SevenActivitySaleItem", "mBuyBtn");
    EXPECT_THAT(t.Texts(), Contains("Points: 20"));
    Run(R"(
        function game.SEVENTASKRECEIVE(msg)
            wait(2)
            return handler(msg)
        end
    )");
    // This press also shows that the button still works after the lost response. The answer comes
    // after 2 s, within the 3 s that follow.
    Press("UI_SevenActivitySaleItem", "mBuyBtn");
    t.Run(3);
    EXPECT_THAT(t.Texts(), Contains("Points: 30"))
        << "the points should count, although one response was lost and the next one late";
}

TEST_F(SevenDayTest, TemplateCanAddActivityPagesToTheWindow) {
    Open(UIFormConst::SevenActivity);
    auto window = t.Find<UI_SevenActivityPanel>("UI_SevenActivityPanel");
    auto pages = Template::Read("Pages", R"({ "size": [1500, 800], "children": [
        { "size": [1500, 800], "UI_SevenActivityBtnWin": {} },
        { "size": [1500, 800], "Image": {}, "UI_SevenActivitySaleWin": {} }
    ] })");
    // The pages become children of the open window's node and so receive its events, such as the
    // tag raised below.
    pages->Make(window->node());
    t.Run(0.1);
    window->OnClickTag.Raise(0);
    EXPECT_TRUE(t.Find<Node>("UI_SevenActivityBtnWin", "mWinObj")->Active());
    EXPECT_FALSE(t.Find<Node>("UI_SevenActivityBtnWin", "mNoActivityObj")->Active());

    auto buttons = t.Find<UI_SevenActivityBtnWin>("UI_SevenActivityBtnWin");
    int chosen = 0;
    // The lambda writes to a local variable through a reference, so chosen has to live as long as
    // the window can call it.
    window->CallSelectedFunc.Subscribe(window, [&](int id) { chosen = id; });
    // Both calls get the same id, but only the big card's flag may end up as 1.
    buttons->ClickBigCardBtn(GameConfigData::mMonthCard);
    buttons->ClickSmallCardBtn(GameConfigData::mMonthCard);
    EXPECT_EQ(chosen, GameConfigData::mMonthCard);
    EXPECT_EQ(Player().mRedBigMonthCard, 1);
    EXPECT_EQ(Player().mRedMonthCard, 0) << "should only change with its own id";
    for (const auto& activity : Player().mLimitActivities)
        if (activity->mTabId == 105) buttons->ClickActivityBtn(activity);
    EXPECT_EQ(chosen, 105);

    // Shows the offers of the activity chosen last, which is why the request below has the tabId
    // 105.
    window->UpdateTag(7);
    t.Run(0.2);
    Press("UI_WonderfulActivitySaleItem", "mBuyBtn");
    Press("MsgBox", "m_OkBtn");
    EXPECT_EQ(Sent(GAME_MSG_ID::ACTIVITYREC), R"({"tabId":105,"taskId":1,"buynum":1})");
    Press("MsgBox", "m_OneOkBtn");
    // Taken before the window closes, so that the node can still be asked for its state
    // afterwards.
    Ref<Node> list = t.Find<Node>("UI_SevenActivityBtnWin", "mWinObj");
    Close(UIFormConst::SevenActivity);
    EXPECT_FALSE(list->Active());
}
