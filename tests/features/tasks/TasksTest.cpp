/*
 * Covers the daily tasks, the achievements, the main tasks and the advice on becoming stronger.
 * Progress is made on the server, either by its script or by ordinary requests, and reaches the
 * player's lists as messages. The windows sort these lists and show them in rows, and collecting a
 * reward sends a request whose response updates the task. The tests therefore compare the lists
 * with the visible rows, also when responses are late or lost, the day changes or the tables lack
 * an id. The rows move when the lists are sorted, so a task's row is looked up again before it is
 * used.
 */
#include "data/tables/TaskTables.h"
#include "features/tasks/AchievementWindow.h"
#include "features/tasks/DailyTaskWindow.h"
#include "platform/base/Format.h"
#include "platform/scene/Scenes.h"
#include "platform/ui/LoopList.h"
#include "platform/ui/Slider.h"
#include "support/CityTest.h"

using testing::Contains;
using testing::ElementsAre;

namespace {
struct TasksTest : CityTest {
    // Reports the action to the server's script `times` times, without playing it in the game.
    void PerformAction(const std::string& action, int times = 1) {
        Run("for i = 1, " + std::to_string(times) + " do did('" + action + "') end");
    }

    // Sends a request without going through a window, and leaves time for the response.
    void SendRequest(GAME_MSG_ID request, JsonDoc body) {
        NetGameManager::sendmsg(request, std::move(body));
        t.Run(0.3);
    }

    // State 0 is a reward waiting to be collected, 1 a task in progress and 2 a reward already
    // collected.
    static int Count(const auto& records, int state) {
        return static_cast<int>(std::ranges::count(records, state, [](const auto& task) { return task->m_state; }));
    }

    // Returns the index of the task's line, or -1 if it is not visible. Line 0 is the task of completing all others.
    template <class Row = UI_DailyTaskBase>
    static int Line(int tabId) {
        // Only rows that exist in the scene are searched. A task further down the list has to be
        // scrolled into view first, and the result holds only until the rows move.
        const auto lines = Scenes::All<Row>();
        auto found = std::ranges::find(lines, tabId, [](const auto& line) { return line->m_CurrentTabID; });
        return found == lines.end() ? -1 : static_cast<int>(found - lines.begin());
    }
};
}  // namespace

// ---- Daily tasks
TEST_F(TasksTest, CompletedDailyTaskPaysItsReward) {
    // Summoning one hero completes task 2 as a side effect, so the red point should appear without
    // the task window.
    NetGameManager::sendmsg(GAME_MSG_ID::CALLHERO, {{"callType", 1}, {"callNum", 1}});
    t.Run(2);
    EXPECT_TRUE(Main<Node>("m_DailyTaskRedPoint")->ActiveInScene());
    EXPECT_EQ(Count(Player().m_DailyTaskList, 0), 1);
    Close(UIFormConst::MsgBox);
    Open(UIFormConst::DailyTaskPanel);
    Look("DailyTasks");
    EXPECT_EQ(TextOf("UI_DailyTaskBase", "m_Number", Line(2)), "1/1");
    // Item 8 is the reward of task 2.
    const auto owned = Player().GetItemCount(8);
    Press("UI_DailyTaskBase", "m_ReceiveBtn", Line(2));
    EXPECT_EQ(Sent(GAME_MSG_ID::DAILYTASKRECEIVE), R"({"tabId":2})");
    t.Run(0.3);
    EXPECT_EQ(Player().GetItemCount(8), owned + 1);
    // String 173 is the label of the button once the reward has been collected.
    EXPECT_EQ(TextOf("UI_DailyTaskBase", "m_ReceiveBtnText", Line(2)), Global::GetString(173));
    // Task 12 counts the other tasks, and one of those eight is now done.
    EXPECT_EQ(TextOf("UI_DailyTaskBase", "m_Number", Line(12)), "1/8");
}

TEST_F(TasksTest, AllDailyTasksCanBeCompleted) {
    // The fights take place on the server, but are not shown.
    Run(R"(local send_message = send
        send = function(id, response)
            local is_fight = response.battleInfo or response.fightInfo
            send_message(id, is_fight and refuse() or response)
        end)");
    // The zeros are empty places in a formation of six.
    const std::vector<std::int64_t> team = {9007, 9008, 0, 0, 0, 0};
    const std::vector<std::int64_t> tavernTeam = {9001, 9002, 9003, 9004, 9005};
    Run("gm.addinstance(10102)");
    for (int stage : {10102, 10103, 10104})
        SendRequest(GAME_MSG_ID::INSTANCEFIGHT, {{"formation", team}, {"instanceId", stage}, {"petTabId", 0}});
    SendRequest(GAME_MSG_ID::ARENAFIGHT, {{"gid", 500015}, {"formation", team}, {"petTabId", 0}});
    SendRequest(GAME_MSG_ID::CHALLENGEFIGHT, {{"mapId", 101}, {"formation", team}, {"petTabId", 0}});
    SendRequest(GAME_MSG_ID::CALLHERO, {{"callType", 1}, {"callNum", 1}});
    SendRequest(GAME_MSG_ID::FRIENDDISPOSEHEART, {});
    SendRequest(GAME_MSG_ID::GOLDFINGER, {{"type", 0}});
    SendRequest(GAME_MSG_ID::PUBTASKSTART, {{"pubId", 5001}, {"heroIdList", tavernTeam}});
    SendRequest(GAME_MSG_ID::COMPOSE_EQUIP, {{"tabId", 20501}, {"num", 1}});
    // This includes the task of completing all others, which advances only through them.
    for (const auto& task : Player().m_DailyTaskList) EXPECT_EQ(task->m_state, 0) << task->m_tabId;
}

TEST_F(TasksTest, EachDailyTaskOpensItsFeature) {
    Run("set_player('defFormation', { 9008 })");  // otherwise the arena opens the formation window first
    for (const DailyTaskData& task : TableWrapper<DailyTaskData>::Instance->GetDictionary()) {
        // Tasks with the function 0 lead to no window.
        if (task.FunctionId == 0) continue;
        const auto window = static_cast<UIFormConst>(task.FunctionId);
        Open(UIFormConst::DailyTaskPanel);
        const auto& tasks = Player().m_DailyTaskList;
        // Finds the task's place in the sorted list, which differs from its place in the table.
        auto listed = std::ranges::find(tasks, task.ID, [](const auto& other) { return other->m_tabId; });
        // The list makes rows only for the visible part, so the row has to be scrolled into view
        // before its button can be pressed.
        t.Find<LoopList>("UI_DailyTaskPanel", "mLoopListView")->MoveTo(static_cast<int>(listed - tasks.begin()));
        t.Step(2);
        Press("UI_DailyTaskBase", "m_GotoBtn", Line(task.ID));
        EXPECT_TRUE(t.Until([window] { return UIManager::isUIActive(window); })) << task.ID;
        t.Run(1);
        Close(window);
        t.Run(1);
        // Closing the feature should lead back to the daily tasks. The battle is the exception.
        EXPECT_EQ(UIManager::isUIActive(UIFormConst::DailyTaskPanel), window != UIFormConst::Battle) << task.ID;
        // Closed so that the next task starts from a freshly opened window.
        Close(UIFormConst::DailyTaskPanel);
    }
}

TEST_F(TasksTest, TaskCompletedInAnotherWindowIsListedFirst) {
    Open(UIFormConst::DailyTaskPanel);
    Open(UIFormConst::GoldFingerPanel);
    // The daily tasks lie below another window while task 5 is completed, so their list has to be
    // sorted again by the time they are visible.
    NetGameManager::sendmsg(GAME_MSG_ID::GOLDFINGER, {{"type", 0}});
    t.Run(1);
    Press("MsgBox", "m_OneOkBtn");  // closes the list of received gold
    Close(UIFormConst::GoldFingerPanel);
    t.Run(1);
    EXPECT_EQ(Count(Player().m_DailyTaskList, 0), 1);
    Ref<ListRow> first = t.Find<LoopList>("UI_DailyTaskPanel", "mLoopListView")->Row(0);
    EXPECT_EQ(first->node().Get<UI_DailyTaskBase>()->m_CurrentTabID, 5) << "a task with a reward to collect should be first";
}

TEST_F(TasksTest, ListsOpenScrolledToTheTop) {
    const auto check = [&](UIFormConst window, const char* className) {
        Open(window);
        Ref<LoopList> list = t.Find<LoopList>(className, "mLoopListView");
        EXPECT_TRUE(list->Row(0)) << className;
        // Row 0 no longer exists after this, which shows that the list is long enough to scroll
        // and that the next opening has something to undo.
        list->MoveTo(list->Count() - 1);
        EXPECT_FALSE(list->Row(0));
        Close(window);
    };
    for (int opening = 0; opening < 2; ++opening) {  // the second time, the lists are still scrolled to the end
        check(UIFormConst::DailyTaskPanel, "UI_DailyTaskPanel");
        check(UIFormConst::AchievementPanel, "UI_AchievementPanel");
    }
}

TEST_F(TasksTest, LateResponseUpdatesItsOwnTask) {
    PerformAction("forge");
    PerformAction("duel");
    Open(UIFormConst::DailyTaskPanel);
    // Both requests are on their way at the same time, so the second button is pressed before the
    // first response arrives.
    DelayRequests("DAILYTASKRECEIVE", 1);
    Press("UI_DailyTaskBase", "m_ReceiveBtn", Line(7));
    // Collected tasks move down the list, so each response has to be matched by the task's id.
    // Matching by line, or by the button pressed last, would mark the wrong task.
    Press("UI_DailyTaskBase", "m_ReceiveBtn", Line(4));
    t.Run(3);
    EXPECT_EQ(Count(Player().m_DailyTaskList, 2), 2);
    for (int task : {4, 7}) EXPECT_EQ(TextOf("UI_DailyTaskBase", "m_ReceiveBtnText", Line(task)), Global::GetString(173)) << task;
    EXPECT_EQ(TextOf("UI_DailyTaskBase", "m_Number", Line(4)), "1/1");
}

TEST_F(TasksTest, RewardIsShownAsCollectedDespiteALostResponse) {
    // The inner function silences `push`, runs the real handler and then restores both. So the
    // server pays the reward without telling the game, and later requests are answered as usual.
    const auto loseResponse = [&](const std::string& request) {  // the next request is granted, but nothing is sent
        Run(Format(R"(local handler = game.{0}
            local send_message = push
            function game.{0}(msg)
                push = function() end
                handler(msg)
                push = send_message
                game.{0} = handler
            end)",
                   request));
    };
    PerformAction("forge");
    Open(UIFormConst::DailyTaskPanel);
    loseResponse("DAILYTASKRECEIVE");
    // The first press is granted but its response is lost, so the label is still 1022, the one for
    // a reward to collect. The second press asks for a reward that the server has already paid,
    // and the game must then show it as collected, not as an error.
    for (int press : {1, 2}) {
        EXPECT_EQ(TextOf("UI_DailyTaskBase", "m_ReceiveBtnText", Line(7)), Global::GetString(1022)) << press;
        Press("UI_DailyTaskBase", "m_ReceiveBtn", Line(7));
        t.Run(0.5);
    }
    EXPECT_EQ(Count(Player().m_DailyTaskList, 2), 1);
    PerformAction("duel");
    // Cuts the connection, so the next request cannot be sent until it is restored.
    Run("cut()");
    Press("UI_DailyTaskBase", "m_ReceiveBtn", Line(4));  // sent after the reconnect
    EXPECT_TRUE(t.Until([&] { return Count(Player().m_DailyTaskList, 2) == 2; }));
    Close(UIFormConst::DailyTaskPanel);

    Open(UIFormConst::AchievementPanel);
    loseResponse("ACHIEVERECEIVE");
    // The same for achievements: after the lost response the first step is still listed, and the
    // second press must bring up the next one.
    for (int press : {1, 2}) {
        EXPECT_EQ(TextOf("UI_AchievementBase", "m_TitleName"), Global::GetString(8700101)) << press;
        Press("UI_AchievementBase", "m_ReceiveBtn");
        t.Run(0.5);
    }
    EXPECT_THAT(t.Texts(), Contains(Global::GetString(8700102)));
}

TEST_F(TasksTest, DailyTasksAreSortedAndRenewedEachDay) {
    Open(UIFormConst::DailyTaskPanel);
    // Task 5 has a reward to collect and comes first, then 1, 13 and 99 in progress by id, then 3,
    // whose reward has been collected. Task 12 stays last even with state 0. Task 99 is missing
    // from the table: it is kept in the list but gets no row.
    Run(R"(push('DAILYTASKLIST', { code = 0, timesec = 4, dailyTaskList = {
        { tabId = 13, actualNum = 9, state = 1 },
        { tabId = 3, actualNum = 3, state = 2 },
        { tabId = 12, actualNum = 1, state = 0 },
        { tabId = 5, actualNum = 1, state = 0 },
        { tabId = 1, actualNum = 0, state = 1 },
        { tabId = 99, actualNum = 0, state = 1 },
    } }))");
    std::vector<int> order;
    for (const auto& task : Player().m_DailyTaskList) order.push_back(task->m_tabId);
    EXPECT_THAT(order, ElementsAre(5, 1, 13, 99, 3, 12));
    EXPECT_EQ(Line(99), -1) << "an unknown task should not be shown";
    EXPECT_EQ(t.Find<Slider>("UI_DailyTaskBase", "Slider", Line(13))->Value(), 1);
    // `timesec` is the time left for these tasks. When it is up, the window asks for the new ones,
    // and the server's nine replace the six sent above.
    t.Run(3);
    EXPECT_EQ(Player().m_DailyTaskList.size(), 9U) << "the window should have requested the new tasks";

    // The error has to be announced before the message that causes it.
    t.ExpectError("the document has no \"state\"");
    Run("push('DAILYTASKLIST', { code = 0, timesec = 4, dailyTaskList = { { tabId = 1, actualNum = 0 } } })");
    // A list with an incomplete task is rejected as a whole, so the nine tasks are still there.
    EXPECT_EQ(Player().m_DailyTaskList.size(), 9U);
}

TEST_F(TasksTest, ProgressAfterMidnightCountsForTheNewDay) {
    // Task 1 has to be in the list, as the result of the search is used without a check.
    auto fights = [] {  // the progress of the first task
        auto task = std::ranges::find(Player().m_DailyTaskList, 1, [](const auto& listed) { return listed->m_tabId; });
        return (*task)->m_actualNum;
    };
    Run("did('victory', 2)");
    EXPECT_EQ(fights(), 2);
    // A whole day in seconds, so midnight is passed whatever the time is.
    Clock::Advance(86400);
    t.Run(2);
    EXPECT_EQ(fights(), 0);
    Run("did('victory')");
    Open(UIFormConst::DailyTaskPanel);
    // One victory was won today. A result of 3 would mean that the 2 of the day before were still
    // counted.
    EXPECT_EQ(fights(), 1);
}

// ---- Achievements
TEST_F(TasksTest, CollectedAchievementIsReplacedByItsNextStep) {
    // The player begins with an achievement whose reward is waiting, so no action is needed first.
    EXPECT_TRUE(Main<Node>("m_AchievementRedPoint")->ActiveInScene());
    Open(UIFormConst::AchievementPanel);
    Look("Feats");
    EXPECT_EQ(TextOf("UI_AchievementBase", "m_TitleName"), Global::GetString(8700101));
    const int diamonds = Player().m_diamond;
    Press("UI_AchievementBase", "m_ReceiveBtn");
    EXPECT_EQ(Sent(GAME_MSG_ID::ACHIEVERECEIVE), R"({"tabId":1})");
    t.Run(0.3);
    EXPECT_EQ(Player().m_diamond, diamonds + 20);
    // The first row still exists, but its title now belongs to the next step of the same group.
    EXPECT_EQ(TextOf("UI_AchievementBase", "m_TitleName"), Global::GetString(8700102)) << "the next step should replace it";
}

TEST_F(TasksTest, AchievementsAreSortedByTheirState) {
    Open(UIFormConst::AchievementPanel);
    // The list should become 11 and 99 with rewards, 21 in progress, 1 collected, and 61 last
    // because it is optional. The rows leave out 99, so row 1 is achievement 21, row 2 is 1 and
    // row 3 is 61. The progress 7 of achievement 21 should appear as 0/1 while its state is 1.
    Run(R"(push('ACHIEVELIST', { code = 0, achieveList = {
        { groupId = 1, tabId = 1, actualNum = 5, state = 2 },
        { groupId = 2, tabId = 11, actualNum = 1, state = 0 },
        { groupId = 7, tabId = 61, actualNum = 0, state = 1 },
        { groupId = 3, tabId = 21, actualNum = 7, state = 1 },
        { groupId = 9, tabId = 99, actualNum = 0, state = 0 },
    } }))");
    std::vector<std::string> numbers;
    for (int row = 0; row < 4; ++row) numbers.push_back(TextOf("UI_AchievementBase", "m_Number", row));
    EXPECT_THAT(numbers, ElementsAre("1/1", "0/1", "5/5", "0/1"))
        << "joining a guild should count once, and unknown achievements should not be shown";
    std::vector<int> order;
    for (const auto& achievement : Player().m_AchievementList) order.push_back(achievement->m_tabId);
    EXPECT_THAT(order, ElementsAre(11, 99, 21, 1, 61));
    // Row 2 is achievement 1, which shows a mark in place of its button because it has been
    // collected.
    EXPECT_TRUE(IsVisible("UI_AchievementBase", "m_ReceivedBg", 2));
    EXPECT_FALSE(IsVisible("UI_AchievementBase", "m_ReceiveBtn", 2));
    // After a refusal the player should see a notice and be able to press the same button again.
    Run("game.ACHIEVERECEIVE = function() return refuse() end");
    Press("UI_AchievementBase", "m_ReceiveBtn");
    t.Run(0.3);
    EXPECT_TRUE(HasText(Global::GetString(1017)));
    EXPECT_TRUE(t.Find<Button>("UI_AchievementBase", "m_ReceiveBtn")->Usable());
    // The front of the list is the achievement in the first row. Its group is sent again with the
    // step 98, which the table lacks.
    const int first = Player().m_AchievementList.front()->m_groupId;
    Run("push('ACHIEVEONE', { achieveInfo = { groupId = " + std::to_string(first) +
        ", tabId = 98, actualNum = 0, state = 1 } })");
    EXPECT_FALSE(t.Find<LoopList>("UI_AchievementPanel", "mLoopListView")->Row(0))
        << "an achievement whose next step is unknown should not be shown";
}

TEST_F(TasksTest, SharingAHeroInTheChatIsAnAchievement) {
    Open(UIFormConst::AchievementPanel);
    EXPECT_EQ(Player().m_AchievementList.back()->m_tabId, 61) << "this optional achievement should be last";
    Close(UIFormConst::AchievementPanel);
    // Opens the box for sharing hero 9001.
    Open(UIFormConst::ChatShare, 9001);
    Press("ChatShare", "mWorldBtn");
    Close(UIFormConst::ChatShare);
    t.Run(2);
    Open(UIFormConst::AchievementPanel);
    // The achievement is near the end of the list, so its row has to be brought into view before
    // it can be found.
    t.Find<LoopList>("UI_AchievementPanel", "mLoopListView")->MoveTo(5);
    t.Step(2);
    const int line = Line<UI_AchievementBase>(61);
    const int diamonds = Player().m_diamond;
    EXPECT_EQ(TextOf("UI_AchievementBase", "m_TitleName", line), Global::GetString(8700161));
    Press("UI_AchievementBase", "m_ReceiveBtn", line);
    t.Run(0.5);
    EXPECT_EQ(Player().m_diamond, diamonds + 50);
}

TEST_F(TasksTest, UnknownTasksShowNoRedPoint) {
    constexpr int kKnown = 1, kUnknown = 99;
    // The known id comes first and shows that these messages do light the red points. The unknown
    // one must then turn them off, since there is no row in which its reward could be collected.
    for (int id : {kKnown, kUnknown}) {
        // One record serves both lists, with the group that only achievements need. State 0 stands
        // for a reward to collect.
        Run(Format(R"(local task = { groupId = 1, tabId = {0}, actualNum = 1, state = 0 }
            push('ACHIEVELIST', { code = 0, achieveList = { task } })
            push('DAILYTASKLIST', { code = 0, timesec = 99, dailyTaskList = { task } }))",
                   id));
        for (const char* point : {"m_AchievementRedPoint", "m_DailyTaskRedPoint"})
            EXPECT_EQ(Main<Node>(point)->ActiveInScene(), id == kKnown) << point;
    }
}

// ---- Main tasks
TEST_F(TasksTest, MainTaskTipOpensTheTaskAndPaysItsReward) {
    SaveScreenshot("MainTaskTip");
    EXPECT_EQ(TextOf("UI_MainTaskPreTips", "m_ContentTitleText"), "Fight 3 times in the arena");
    EXPECT_EQ(TextOf("UI_MainTaskPreTips", "m_ContentProgressText"), "0 of 3");
    Press("UI_MainTaskPreTips", "m_JumpBtn");
    EXPECT_TRUE(t.Until([] { return UIManager::isUIActive(UIFormConst::CrystalArena); }));
    t.Run(1);
    // Without a team for the defence, the arena opens the formation window as well, so both have
    // to be closed.
    for (UIFormConst window : {UIFormConst::Formation, UIFormConst::CrystalArena}) Close(window);
    t.Run(1);
    // The tower is climbed while the arena is still the current task. This floor should count once
    // the tower's turn comes.
    PerformAction("floor");
    PerformAction("duel", 3);
    EXPECT_TRUE(IsVisible("UI_MainTaskPreTips", "m_ItemRedPointObj"));
    const int diamonds = Player().m_diamond;
    // The button that led to the arena now collects the reward, because the task is complete.
    Press("UI_MainTaskPreTips", "m_JumpBtn");
    EXPECT_EQ(Sent(GAME_MSG_ID::REQ_RECEIVEMAINTASKPREAWARD), "{}");
    t.Run(0.5);
    EXPECT_EQ(Player().m_diamond, diamonds + 140);
    EXPECT_EQ(TextOf("UI_MainTaskPreTips", "m_ContentTitleText"), "Climb 3 floors of the tower");
    EXPECT_EQ(TextOf("UI_MainTaskPreTips", "m_ContentProgressText"), "1 of 3")
        << "progress made before the task was shown should count";
    // The arena is the seventh of the eight deeds listed in the next test: 7 / 8 is 87.5%, shown
    // as 87%.
    EXPECT_EQ(TextOf("UI_MainTaskPreTips", "m_TotalProgressText"), "87%");
}

TEST_F(TasksTest, CompletingTheMainTasksUnlocksTheBigReward) {
    Run("gm.addinstance(10102)");
    Press("UI_MainTaskPreTips", "m_TipsBtn");
    t.Run(0.5);
    Look("MainTaskLocked");
    // While the small tasks are unfinished, the lock only explains itself with a notice.
    Press("UI_MainTaskPostPanel", "m_LockBtn");
    EXPECT_TRUE(HasText(Global::GetString(1221054)));
    // Performs the deeds in the order of the tasks and collects each reward at once, because the
    // next task becomes current only then. 'stage' occurs twice because two tasks ask for it. Five
    // times should be enough for any of them.
    Run(R"(for _, deed in ipairs { 'stage', 'train', 'summon', 'stage', 'wear', 'forge', 'duel', 'floor' } do
            did(deed, 5)
            game.REQ_RECEIVEMAINTASKPREAWARD()
        end)");
    t.Run(3);
    EXPECT_TRUE(IsVisible("UI_MainTaskPostPanel", "m_JumpBtn"));
    // Makes the server report stage 10201 as reached instead of playing up to it. The original
    // handler still fills in the rest of the answer, and `did` makes the server look at the
    // progress again.
    Run(R"(local handler = game.INSTANCEINFO
        function game.INSTANCEINFO()
            local info = handler()
            info.instance.instanceId = 10201
            return info
        end
        did('stage'))");
    // The button for collecting takes the place of the one that leads to the stages.
    EXPECT_TRUE(IsVisible("UI_MainTaskPostPanel", "m_AchieveBtn"));
    Look("MainTaskAward");
    Press("UI_MainTaskPostPanel", "m_AchieveBtn");
    t.Run(0.5);
    EXPECT_EQ(Sent(GAME_MSG_ID::REQ_RECEIVEMAINTASKPOSTAWARD), "{}");
    // The next big reward becomes current as soon as the first has been collected.
    EXPECT_EQ(Player().m_CurMainTaskPostInfo.m_tabId, 2);
    Close(UIFormConst::MainTaskAward);
    t.Run(0.5);
    SaveScreenshot("MainTaskTipDone");
    EXPECT_FALSE(IsVisible("UI_MainTaskPreTips", "m_JumpBtn"));
    Run("push('REQ_MAINTASKPOSTINFO', { code = 0, tabId = 4, state = 1, isShowRedPoint = true, isAllFinished = true })");
    EXPECT_FALSE(IsVisible("UI_MainTaskPreTips", "m_TipsBtn")) << "there should be no tip when all tasks are done";
}

TEST_F(TasksTest, BigRewardShowsNoEmptyImagesWhileLoading) {
    // Puts the player's data back to a state without a big reward, as before the first response.
    Run("push('REQ_MAINTASKPOSTINFO', { code = 0, tabId = 0, state = 0, isShowRedPoint = false, isAllFinished = false })");
    // The window opens before its data arrives, so it has to hide its images and not show them
    // empty.
    DelayRequests("REQ_MAINTASKPOSTINFO", 1);
    Open(UIFormConst::MainTaskAward);
    for (const char* image : {"m_HeroIcon", "m_FeaturesFg[0]", "m_AwardItemArr[0]"})
        EXPECT_FALSE(IsVisible("UI_MainTaskPostPanel", image)) << image;
    // The delayed request has been answered by now, and the same images should appear.
    t.Run(2);
    for (const char* image : {"m_HeroIcon", "m_FeaturesFg[0]", "m_AwardItemArr[0]"})
        EXPECT_TRUE(IsVisible("UI_MainTaskPostPanel", image)) << image;
}

// ---- Advice
TEST_F(TasksTest, EachRecommendationOpensItsFeature) {
    for (const BeStrongerData& advice : TableWrapper<BeStrongerData>::Instance->GetDictionary()) {
        Open(UIFormConst::StrongerPanel);
        const bool isOnSecondTab = advice.Type == 2;
        // The second tab starts with id 6, so the row is the id minus the first id of its tab. For
        // example, id 8 is in row 2 of the second tab.
        const int firstOfTab = isOnSecondTab ? 6 : 1;  // id
        if (isOnSecondTab) Press("UI_StrongerBtnItem", "mBtn", 1);
        Ref<LoopList> list = t.Find<LoopList>("UI_StrongerPanel", "mRightLoopListView");
        t.Click(list->Row(advice.ID - firstOfTab)->node().Child("ItemBtn"));
        // Advice above the player's level should not lead anywhere; it keeps the window open and
        // names the level needed.
        const bool open = Player().m_level >= advice.LevelLlimit;
        int window = advice.JumpId;
        if (!open) window = static_cast<int>(UIFormConst::StrongerPanel);  // stays open
        else if (window == static_cast<int>(UIFormConst::GuildSkill))
            window = static_cast<int>(UIFormConst::GuildNonePanel);  // the player has no guild
        EXPECT_TRUE(t.Until([&] { return UIManager::isUIActive(window); })) << advice.ID;
        t.Run(1);
        // The window with the advice should close exactly when the feature opens.
        EXPECT_EQ(UIManager::isUIActive(UIFormConst::StrongerPanel), !open) << advice.ID;
        EXPECT_TRUE(open || HasText("Opens at level " + std::to_string(advice.LevelLlimit)));
        // Closes the feature, or the advice itself if that stayed open, so that the next round
        // begins with neither.
        UIManager::CloseUIForms(window);
        t.Run(0.5);
    }
}

TEST_F(TasksTest, RecommendationsAreSplitIntoTabs) {
    Open(UIFormConst::StrongerPanel);
    Look("Stronger");
    // The strings are numbered like the advice: 8700251 belongs to id 1 on the first tab, 8700256
    // to id 6, the first one on the second.
    EXPECT_THAT(t.Texts(), Contains(Global::GetString(8700251)));
    Press("UI_StrongerBtnItem", "mBtn", 1);
    Look("StrongerFights");
    EXPECT_THAT(t.Texts(), Contains(Global::GetString(8700256)));
    // The mark has to move with the selection and not stay on the first tab as well.
    EXPECT_FALSE(t.Find<Image>("UI_StrongerBtnItem", "mSelectedIcon", 0)->Enabled());
    EXPECT_TRUE(t.Find<Image>("UI_StrongerBtnItem", "mSelectedIcon", 1)->Enabled());
}
