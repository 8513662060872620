/*
 * Tests the activities window and the messages that fill it, against a game server scripted in
 * Lua. A test usually changes the server's data with Run, pushes ACTIVITYLIST or ACTIVITYONE to
 * the client, and then reads the texts and nodes on the screen or the player's own lists. Changes
 * that are to be seen through such a message need the push after them. The last tests look mainly
 * at how the client stores valid and broken messages.
 */
#include "features/activities/ActivitiesTest.h"
#include "features/activities/LimitedActivities.h"

#include "platform/ui/LoopList.h"
#include "platform/ui/Slider.h"

using testing::Contains;
using testing::IsEmpty;
using testing::IsSupersetOf;

// ---- The window
TEST_F(ActivitiesTest, UnfinishedTasksAreListedFirst) {
    EXPECT_EQ(Column("UI_WonderfulActivityTaskItem", "mSliderNum", 5),
              (std::vector<std::string>{"4/10", "6/20", "2/15", "10/10", "1/1"}));
    // Row 1 is the task with 6/20, and 6 / 20 = 0.3.
    EXPECT_FLOAT_EQ(t.Find<Slider>("UI_WonderfulActivityTaskItem", "mSlider", 1)->Value(), 0.3F);
    EXPECT_TRUE(HasText("Done (1/3)"));
    Look("ActivityTasks");
    // Without a goal there is no ratio of progress to goal to show, so the slider is expected to
    // be full.
    Run(R"(
        find_offer(101, 1).needCount = 0
        push('ACTIVITYLIST', game.ACTIVITYLIST())
    )");
    EXPECT_FLOAT_EQ(t.Find<Slider>("UI_WonderfulActivityTaskItem", "mSlider", 0)->Value(), 1)
        << "a task without a goal should be complete";
}

TEST_F(ActivitiesTest, RedPointDisappearsOnceAllActivitiesWereOpened) {
    EXPECT_EQ(Player().mLimitActivities.front()->mClicked, 1) << "the first activity should open automatically";
    // The red point must still be there before each of the five clicks and go out only with the
    // last one. The first activity needs no click, because opening the window has already marked
    // it.
    for (const char* name : {"Before it is gone", "Growing up", "Trader's cart", "Diamond market", "Week of fusion"}) {
        EXPECT_TRUE(t.Find<Node>("UI_WonderfulActivityPanel", "LimitRedp")->Active());
        Choose(name);
    }
    EXPECT_FALSE(t.Find<Node>("UI_WonderfulActivityPanel", "LimitRedp")->Active());
    EXPECT_TRUE(t.Find<Node>("UI_WonderfulActivityPanel", "MonthRedp")->Active());
    Look("ActivityFusions");
}

TEST_F(ActivitiesTest, ExpiredActivityDisappearsWithItsPage) {
    // One activity goes to the open list and one to a list that is not shown, so both a visible
    // and a hidden countdown run out in this test.
    Run(R"(
        add_activity { id = 98, list = 0, kind = 3, name = 'Short call', lasts = 60, offers = {} }
        add_activity { id = 99, list = 1, kind = 0, name = 'Short feast', text = 'Hurry!', lasts = 60, offers = {} }
        push('ACTIVITYLIST', game.ACTIVITYLIST())
    )");
    Choose("Short feast");
    t.Run(20);
    EXPECT_THAT(OnPage(), IsSupersetOf({"Hurry!"}));
    const std::string left = t.Find<Text>("UI_WonderfulActivityTaskWin", "mEndTime")->text;
    // 60 seconds less the 20 run above, and less the time the earlier steps took, leaves between
    // 30 and 39.
    EXPECT_THAT(left, testing::MatchesRegex("00:00:3[0-9]"));
    EXPECT_TRUE(HasText(left));
    // 20 + 45 seconds is past the lifetime of 60.
    t.Run(45);
    EXPECT_FALSE(HasText("Short feast"));
    // No other activity takes the place of the expired one until the player chooses it.
    EXPECT_THAT(OnPage(), IsEmpty());
    Choose("Lantern feast");
    EXPECT_THAT(OnPage(), Contains("4/10"));
}

TEST_F(ActivitiesTest, SwitchingToAnEmptyListHidesThePreviousPage) {
    // These two are the whole month list, so the list is empty when it is opened.
    Run("for _, id in ipairs { 301, 302 } do end_activity(id) end");
    ChooseList(ActivityType::Month);
    EXPECT_THAT(OnPage(), IsEmpty());
    Look("ActivitiesNone");
    Run(R"(
        add_activity { id = 303, list = 2, kind = 0, name = 'At last', offers = {} }
        push('ACTIVITYLIST', game.ACTIVITYLIST())
    )");
    EXPECT_TRUE(HasText("At last")) << "a new activity should appear in the open list";
    ChooseList(ActivityType::Wonderful);
    EXPECT_EQ(Hub()->mSelectedActivityTabId, GameConfigData::mNewMonthCard);
    Choose("Heralds' call");
    EXPECT_FALSE(t.Find<Node>("UI_WonderfulActivityCallItem", "mItems[1]", 0)->Active());
    EXPECT_TRUE(t.Find<Node>("UI_WonderfulActivityCallItem", "mItems[2]", 0)->Active()) << "rewards should fill the last cells";
    Look("ActivityCalls");
}

TEST_F(ActivitiesTest, SwitchingListsScrollsToTheTop) {
    // The extra rows make the list long enough for its first row to scroll out of view.
    Run(R"(
        for i = 1, 20 do
            add_activity { id = 800 + i, list = 1, kind = 0, name = 'More ' .. i, offers = {} }
        end
        push('ACTIVITYLIST', game.ACTIVITYLIST())
    )");
    auto list = t.Find<LoopList>("UI_WonderfulActivityPanel", "mLoopListView");
    list->MoveTo(20);
    // A row out of view has no object. Without this check the test could pass on a list that had
    // never scrolled.
    ASSERT_FALSE(list->Row(0));
    // Going to another list and back ends on the same long list, so a position that was kept would
    // show here.
    for (ActivityType type : {ActivityType::Month, ActivityType::Limit}) ChooseList(type);
    EXPECT_TRUE(list->Row(0));
    // Row 6 comes after the six activities the list starts with, so it is one of those added above
    // without a picture.
    EXPECT_FALSE(t.Find<Node>("UI_WonderfulActivityBtnItem", "mBtnIcon", 6)->Active()) << "a missing picture should be hidden";
}

TEST_F(ActivitiesTest, ChangesBehindAnotherWindowAreShownWhenItCloses) {
    // The hero window covers the activities while the message arrives, so the change can only
    // appear after it closes.
    Open(UIFormConst::Hero);
    Run(R"(
        end_activity(101)
        add_activity { id = 99, list = 1, kind = 0, name = 'Big feast', offers = {} }
        push('ACTIVITYLIST', game.ACTIVITYLIST())
    )");
    Close(UIFormConst::Hero);
    t.Run(0.5);
    EXPECT_TRUE(HasText("Big feast"));
    EXPECT_FALSE(HasText("Lantern feast"));
    EXPECT_THAT(OnPage(), IsEmpty());
}

TEST_F(ActivitiesTest, LevelGiftButtonIsShownUntilTheGiftIsBought) {
    Close(UIFormConst::Activity);
    EXPECT_TRUE(Main<Node>("m_LevelGiftBtn")->Active());
    SaveScreenshot("LevelGift");
    Run("deliver_pack('offer_1')");
    EXPECT_FALSE(Main<Node>("m_LevelGiftBtn")->Active());
}

TEST_F(ActivitiesTest, NewLevelGiftShowsItsCountdownInTheCity) {
    Close(UIFormConst::Activity);
    // The gift already on offer has to go first. Otherwise the button could be visible because of
    // it and not because of the new gift.
    Run("end_activity(103)");
    t.Run(2);
    Run(R"(
        add_activity {
            id = 130, list = 1, kind = 1, picture = 'Activity/gift', name = 'Level 40!', lasts = 3600, offers = { offer('', {}) }
        }
        push('ACTIVITYONE', { code = 0, actInfo = find(game.ACTIVITYLIST().actList, 'tabId', 130) })
    )");
    EXPECT_TRUE(Main<Node>("m_LevelGiftBtn")->Active());
    // The gift lasts 3600 seconds, so the countdown drops below one hour at once.
    EXPECT_THAT(Main<Text>("m_LevelGiftTime")->text, testing::StartsWith("00:59:"));
    t.Run(60);
    Run(R"(
        add_activity {
            id = 131, list = 1, kind = 1, picture = 'Activity/gift', name = 'Level 41!', lasts = 60, offers = { offer('', {}) }
        }
        push('ACTIVITYONE', { code = 0, actInfo = find(game.ACTIVITYLIST().actList, 'tabId', 131) })
    )");
    // The first gift has 3600 - 60 seconds left, a little under 00:59:00. If the button had
    // switched to the newer gift, it would show less than a minute.
    EXPECT_THAT(Main<Text>("m_LevelGiftTime")->text, testing::StartsWith("00:58:"))
        << "the first gift should still be shown, with less time left";
}

TEST_F(ActivitiesTest, SwitchingActivitiesScrollsTheTasksToTheTop) {
    Run(R"(
        local many = {}
        for i = 1, 20 do many[i] = offer('Task ' .. i, {}) end
        for i = 1, 2 do add_activity { id = 98 + i, list = 1, kind = 0, name = 'Many ' .. i, offers = many } end
        push('ACTIVITYLIST', game.ACTIVITYLIST())
    )");
    Choose("Many 1");
    // Both activities use the same list object, so this reference also shows the rows of the
    // second one later on.
    auto list = t.Find<LoopList>("UI_WonderfulActivityTaskWin", "mLoopListView");
    list->MoveTo(19);
    // The same data arrives again while the list is scrolled down. Only a change of the activity
    // may reset the position, not a refresh.
    Run("push('ACTIVITYLIST', game.ACTIVITYLIST())");
    EXPECT_FALSE(list->Row(0)) << "an update should not scroll the list";
    Choose("Many 2");
    EXPECT_TRUE(list->Row(0));
}

TEST_F(ActivitiesTest, MoreGoldButtonOpensTheGoldWindow) {
    t.Click(Hub()->node().Child("More gold"));
    t.Run(1);
    EXPECT_TRUE(UIManager::isUIActive(UIFormConst::GoldFingerPanel));
}

TEST_F(ActivitiesTest, TemplateCanUseThePanelForLimitedActivities) {
    // The template holds just the fields that the panel's code needs, with plain nodes for the
    // four views on the right.
    const auto panelTemplate = Template::Read("Limited", R"({ "UI_ActivityLimitPanel": {}, "children": [
        { "field": "m_LeftLoopListView", "LoopList": {} },
        { "field": "m_RightItemLoopListView", "LoopList": {} },
        { "field": "m_BuyActivityObj" },
        { "field": "m_SubstitutionObj" },
        { "field": "m_TaskActivityObj" },
        { "field": "m_ItemBuyObj" }
    ] })");
    panelTemplate->Make(Hub()->node());
    t.Step();
    // Gives one digit for each view, in the order listed, so a single comparison shows that
    // exactly one of them is active.
    const auto shown = [this] {
        std::string views;
        for (const char* view : {"m_BuyActivityObj", "m_SubstitutionObj", "m_TaskActivityObj", "m_ItemBuyObj"})
            views += t.Find<Node>("UI_ActivityLimitPanel", view)->Active() ? '1' : '0';
        return views;
    };
    EXPECT_EQ(shown(), "1000");
    int chosen = 0;
    const Ref<UI_ActivityLimitPanel> panel = UI_ActivityLimitPanel::mInstance;
    panel->OnGetSelectedActivity.Subscribe(panel, [&](int id) { chosen = id; });
    panel->SelectActivityGuild(105);
    // The argument counts the views from 0, so 2 shows the third one.
    panel->RefreshRightUIShow(2);
    EXPECT_EQ(chosen, 105);
    EXPECT_EQ(shown(), "0010");
}

// ---- The messages
TEST_F(ActivitiesTest, UpdatedActivityKeepsItsPlaceAndCountdown) {
    // The first message changes a known activity, 101. The second reuses the same table under the
    // unused id 120, so it adds an activity at the end of the list.
    Run(R"(
        local one = game.ACTIVITYLIST().actList[1]
        one.name = 'Feast of lamps'
        one.surplusTime = 5
        push('ACTIVITYONE', { code = 0, actInfo = one })
        one.tabId = 120
        one.name = 'New'
        one.surplusTime = 500
        push('ACTIVITYONE', { code = 0, actInfo = one })
    )");
    EXPECT_EQ(Player().mLimitActivities.front()->mName, "Feast of lamps");
    // The message said 5 seconds, but the countdown that was already running wins. Only the new
    // activity takes its time from the message.
    EXPECT_GT(Player().m_TimerManager.GetTime(101), 1000) << "an update should not restart the countdown";
    EXPECT_GT(Player().m_TimerManager.GetTime(120), 400);
    EXPECT_EQ(Player().mLimitActivities.back()->mName, "New");
}

TEST_F(ActivitiesTest, IncompleteActivityListKeepsThePreviousOne) {
    const auto before = Player().mLimitActivities.size();
    // The error must be announced before the message that causes it. One entry without its time
    // rejects the whole list, not just that entry.
    t.ExpectError("surplusTime");
    Run(R"(
        local list = game.ACTIVITYLIST()
        list.actList[3].surplusTime = nil
        push('ACTIVITYLIST', list)
    )");
    EXPECT_EQ(Player().mLimitActivities.size(), before);
    // The server builds its answer anew, so the missing time from above is back and only the two
    // new changes count.
    Run(R"(
        local list = game.ACTIVITYLIST()
        list.actList[1].actType = 7
        list.actList[2].showType = 4
        push('ACTIVITYLIST', list)
    )");
    // Only the activity with the unknown list is dropped. The one with the unknown kind stays and
    // keeps its button, but its page is empty.
    EXPECT_EQ(Player().mLimitActivities.size(), before - 1);
    EXPECT_FALSE(HasText("Lantern feast")) << "an activity of an unknown list should not be shown";
    Choose("Before it is gone");
    EXPECT_THAT(OnPage(), IsEmpty()) << "an unknown kind of activity should have no page";
}
