/*
 * Plays through the tavern's tasks in its window: starting, speeding up, finishing, locking and
 * deleting them, and choosing their heroes. The tests press the window's buttons and then compare
 * three things: the request that was sent, the player's data and the nodes on the screen. Lua
 * snippets passed to Run play the server's part; they push messages, call its handlers or replace
 * them. Responses take time, so a test lets the game run between a press and the check of its
 * effect.
 */
#include "platform/base/Format.h"
#include "platform/ui/LoopList.h"
#include "support/CityTest.h"

using testing::Contains;
using testing::HasSubstr;
using testing::IsEmpty;

namespace {
// The window is opened by the constructor, so the tests begin with the list of tasks on the
// screen.
struct TavernTest : CityTest {
    TavernTest() { Open(UIFormConst::DrunkeryPanel); }
    bool IsTaskOpen() { return t.Find<Node>("UI_DrunkeryPanel", "m_TaskInfo")->Active(); }

    // Sends a task that has changed. `type`: why the server sends it; 2: it was started, 3: it was locked.
    void SendTask(std::int64_t id, int type, const std::string& otherFields) {
        // The caller supplies `state` and `condition` in `otherFields`, since these are what the
        // tests vary; the remaining fields are fixed.
        Run(Format(R"(push('PUBONEINFO', {
                          code = 0, type = {0}, pubId = {1}, tabId = 1, seconds = 60, desc = 0, islock = 0,
                          itemId = 2, itemNum = 1, heroList = {}, {2} }))",
                   type, id, otherFields));
    }

    std::string Line(const char* field, int line) { return t.Find<Text>("UI_DrunkeryItemLine", field, line)->text; }
};
}  // namespace

TEST_F(TavernTest, TaskCanBeStartedSpedUpAndFinished) {
    Look("Tavern");
    Press("UI_DrunkeryItemLine", "m_StartBtn", 0);
    Press("UI_DrunkeryPanel", "m_FastFormationBtn");
    SaveScreenshot("TavernTask");
    // A task needs one hero for each of its conditions, so this is also the number of heroes that
    // should be unavailable once it has started.
    const std::size_t heroes = Player().m_PubAllInfo[0]->m_condition.size();
    // Copies the handle instead of referring to the list's element, because the responses below
    // may change the list while the task's item and amount are still needed.
    const auto task = Player().m_PubAllInfo[0];
    const std::int64_t id = task->m_pubId;
    const std::int64_t owned = Player().GetItemCount(task->m_itemId);
    Press("UI_DrunkeryPanel", "m_StartTask");
    t.Run(1);
    EXPECT_THAT(Sent(GAME_MSG_ID::PUBTASKSTART), HasSubstr("\"pubId\":" + std::to_string(id)));
    EXPECT_EQ(Player().m_PubTaskAllFormationHero.size(), heroes) << "the heroes of the task should be unavailable";
    EXPECT_FALSE(t.Find<Node>("UI_DrunkeryPanel", "m_TaskInfo")->Active()) << "the details should close automatically";

    // Speeding up asks for a confirmation of its own, before the one for finishing.
    Press("UI_DrunkeryItemLine", "m_SpeedUpBtn", 0);
    Press("MsgBox", "m_OkBtn");
    t.Run(1);
    Press("UI_DrunkeryItemLine", "m_FinishBtn", 0);
    Press("MsgBox", "m_OkBtn");  // this task has seven stars, so it needs a confirmation
    t.Run(1);
    EXPECT_EQ(Player().GetItemCount(task->m_itemId), owned + task->m_itemNum) << "the reward should be paid";
    EXPECT_THAT(Sent(GAME_MSG_ID::PUBTASKEND), HasSubstr(R"("costType":1)"));
    EXPECT_THAT(Player().m_PubTaskAllFormationHero, IsEmpty());
}

TEST_F(TavernTest, FinishedTaskOffersItsRewardAutomatically) {
    // Sets the duration to zero for one to seven stars, so that the task is over as soon as it
    // starts, without a speed-up. This has to happen before the start.
    Run("for star = 1, 7 do tables.Pub[star].Time = 0 end");
    Press("UI_DrunkeryItemLine", "m_StartBtn", 0);
    Press("UI_DrunkeryPanel", "m_FastFormationBtn");
    Press("UI_DrunkeryPanel", "m_StartTask");
    t.Run(3);
    EXPECT_TRUE(t.Find<Button>("UI_DrunkeryItemLine", "m_FinishBtn", 0)->node().Active());
    // The reward has not been collected, so the main screen should still point to it after the
    // window closes.
    Close(UIFormConst::DrunkeryPanel);
    EXPECT_TRUE(Main<Component>("m_PubTaskRedPoint")->node().Active());
}

TEST_F(TavernTest, HeroCanBeSelectedAndRemovedManually) {
    Press("UI_DrunkeryItemLine", "m_StartBtn", 0);
    // The node of a slot is active only while the slot holds a hero, so the click on an empty slot
    // goes to its parent.
    t.Click(t.Find<Node>("UI_DrunkeryPanel", "m_NeedHeroList[0]")->Parent());
    t.Run(0.5);
    ASSERT_TRUE(t.Find<Node>("UI_DrunkeryPanel", "m_HeroListObj")->Active());
    SaveScreenshot("TavernHeroes");
    Ref<LoopList> heroes = t.Find<LoopList>("UI_DrunkeryPanel", "m_HeroLoopListView");
    // Keeps the row's node, so that the second click surely hits the same hero as the first.
    const Ref<Node> first(heroes->Row(0)->node());
    t.Click(first);
    t.Run(0.5);
    EXPECT_TRUE(t.Find<Node>("UI_DrunkeryPanel", "m_NeedHeroList[0]")->Active());
    t.Click(first);
    t.Run(0.5);
    EXPECT_FALSE(t.Find<Node>("UI_DrunkeryPanel", "m_NeedHeroList[1]")->Active()) << "the same hero should not be selected twice";
    // One tap on the hero in a slot removes it again.
    t.Click(t.Find<Node>("UI_DrunkeryPanel", "m_NeedHeroList[0]")->Search("m_SelectedBtn"));
    t.Run(0.5);
    EXPECT_FALSE(t.Find<Node>("UI_DrunkeryPanel", "m_NeedHeroList[0]")->Active());
}

TEST_F(TavernTest, DoubleTapOpensTheHeroListAndItsFilter) {
    // No time passes between the two clicks, which makes them a double tap. With a run in between
    // they would be two single taps.
    auto tapTwice = [this](const Ref<Node>& button) {
        for (int tap = 0; tap < 2; ++tap) t.Click(button);
        t.Run(0.5);
    };
    auto isShown = [this](const char* field) { return t.Find<Node>("UI_DrunkeryPanel", field)->ActiveInScene(); };
    Press("UI_DrunkeryItemLine", "m_StartBtn", 0);
    Press("UI_DrunkeryPanel", "m_FastFormationBtn");
    // A single tap on this button removes the hero, as the test above shows, so the double tap
    // must open the list without also carrying out the removal.
    tapTwice(t.Find<Node>("UI_DrunkeryPanel", "m_NeedHeroList[0]")->Search("m_SelectedBtn"));
    EXPECT_TRUE(isShown("m_HeroListObj"));
    EXPECT_TRUE(isShown("m_NeedHeroList[0]")) << "the tapped hero should not be removed";
    tapTwice(t.Find<Node>("UI_DrunkeryPanel", "m_ChooseBtn"));
    EXPECT_TRUE(isShown("m_ChooseObj"));
}

TEST_F(TavernTest, OnlyAvailableMatchingHeroesCanStartATask) {
    struct Attempt {
        std::int64_t task;
        const char* heroes;
        // Counts the heroes of both tasks together, so it carries over from one attempt to the
        // next.
        std::size_t heroesOnTasks;  // after the attempt
    };

    const auto& tasks = Player().m_PubAllInfo;
    // The ids are copied before the loop, because `tasks` refers to the player's own list, which
    // the pushes in the loop update.
    const std::int64_t first = tasks.at(tasks.size() - 1)->m_pubId;
    const std::int64_t second = tasks.at(tasks.size() - 2)->m_pubId;
    // 99 is refused, so 9001 stays free and can start the first task with 9002, which makes 2. The
    // second task then refuses 9001, which is busy, and 9004, which does not match. It accepts
    // 9003 and 9007, so 2 + 2 = 4. The refused attempts must not reserve 9003.
    for (const Attempt& attempt :
         {Attempt{first, "9001, 99", 0}, Attempt{first, "9001, 9002", 2}, Attempt{second, "9003, 9001", 2},
          Attempt{second, "9003, 9004", 2}, Attempt{second, "9003, 9007", 4}}) {
        // Calls the server's handler directly, so that its own checks are tested and not those of
        // the window. The handler's result is dropped; the pushed list brings the player's data up
        // to date.
        Run(Format(R"(game.PUBTASKSTART { pubId = {0}, heroIdList = { {1} } }
                      push('PUBALLINFO', game.PUBALLINFO()))",
                   attempt.task, attempt.heroes));
        EXPECT_EQ(Player().m_PubTaskAllFormationHero.size(), attempt.heroesOnTasks) << attempt.heroes;
    }
}

TEST_F(TavernTest, LockedTaskLowersTheRefreshPrice) {
    const std::string before = t.Find<Text>("UI_DrunkeryPanel", "m_RefreshNeedNum")->text;
    EXPECT_EQ(before, "140");
    // One locked task takes 20 off the price: 140 - 20 = 120.
    Press("UI_DrunkeryItemLine", "m_LockBtn", 1);
    EXPECT_EQ(t.Find<Text>("UI_DrunkeryPanel", "m_RefreshNeedNum")->text, "120");
    EXPECT_TRUE(t.Find<Node>("UI_DrunkeryItemLine", "m_lock", 1)->Active());
    EXPECT_FALSE(t.Find<Node>("UI_DrunkeryItemLine", "m_lock", 0)->Active()) << "only this line should have changed";
}

TEST_F(TavernTest, ConfirmationDeletesTheTaskItWasOpenedFor) {
    // Read before the list changes, since index 0 may hold another task by the time the question
    // is answered.
    const auto id = Player().m_PubAllInfo[0]->m_pubId;
    Press("UI_DrunkeryItemLine", "m_PubTaskDelBtn", 0);
    Run("game.PUBADD { addType = 2 }");  // the list changes while the question is open
    Press("MsgBox", "m_OkBtn");
    EXPECT_EQ(Sent(GAME_MSG_ID::PUBTASKDEL), "{\"pubId\":" + std::to_string(id) + "}");
}

TEST_F(TavernTest, TaskEndWithoutARewardOpensNoRewardBox) {
    // Item 0 with the amount 0 stands for no reward.
    Run("push('PUBTASKEND', { code = 0, pubId = 1, itemId = 0, itemNum = 0 })");
    EXPECT_FALSE(UIManager::isUIActive(UIFormConst::MsgBox));
}

TEST_F(TavernTest, StartedTaskClosesOnlyItsOwnDetails) {
    const std::int64_t open = Player().m_PubAllInfo[0]->m_pubId;
    const std::int64_t other = Player().m_PubAllInfo[1]->m_pubId;
    Press("UI_DrunkeryItemLine", "m_StartBtn", 0);
    Press("UI_DrunkeryPanel", "m_FastFormationBtn");
    // The message differs from the open task only by its id, so the window has to compare ids
    // before it closes the details or clears the chosen heroes.
    SendTask(other, 2, "state = 1, condition = {}");
    EXPECT_TRUE(IsTaskOpen()) << "a late response for another task should not close this one";
    EXPECT_TRUE(t.Find<Node>("UI_DrunkeryPanel", "m_NeedHeroList[0]")->Active());
    // Type 3 does not announce a start, but state 1 says that the task is running, and that must
    // be enough to close its details.
    SendTask(open, 3, "state = 1, condition = {}");
    EXPECT_FALSE(IsTaskOpen()) << "the details should close when the task begins";
}

TEST_F(TavernTest, ConditionsBeyondTheHeroSlotsAreIgnored) {
    const auto id = Player().m_PubAllInfo[0]->m_pubId;
    const std::string any = "{ class = 3, type = 1 }, ";
    // Six equal conditions are more than the window has slots for. Opening the details and filling
    // them with heroes must both cope with that.
    SendTask(id, 3, "state = 0, condition = { " + any + any + any + any + any + any + "}");
    Press("UI_DrunkeryItemLine", "m_StartBtn", 0);
    Press("UI_DrunkeryPanel", "m_FastFormationBtn");
    EXPECT_TRUE(t.Find<Node>("UI_DrunkeryPanel", "m_NeedHeroList[3]")->Active());
}

TEST_F(TavernTest, TasksAreRefreshedAfterAReconnect) {
    Press("UI_DrunkeryItemLine", "m_StartBtn", 0);
    // From now on the server has no tasks, so the details that are open belong to a task that is
    // gone. Only a new request after the reconnect can reveal this.
    Run("game.PUBALLINFO = function() return { code = 0, time = 60, pubTaskList = {} } end");
    GameManager::Manager()->TriggerReconnect();
    t.Run(1);
    EXPECT_FALSE(IsTaskOpen());
    EXPECT_THAT(t.Texts(), Contains(Global::GetString(1100))) << "there should be a notice without tasks";
}
