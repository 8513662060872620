/*
 * Puts the guide for new players under strain: refused, lost, late or incomplete answers,
 * impatient taps, another screen size and specially made step tables. Many tests wait for the
 * guide, replace a Lua handler and then follow the guide to a certain step or to its end. Tests
 * with their own tables load them before WaitForGuide, so that the guide starts on them.
 * Afterwards m_guideId tells the outcome: -1 stands for a completed guide, while zero or more
 * means that it has to continue at the next start.
 */
#include "battle/BattleController.h"
#include "data/tables/TaskTables.h"
#include "features/guide/NewPlayer.h"
#include "net/NetGameManager.h"
#include "platform/base/Format.h"
#include "platform/ui/InputField.h"
#include "support/SampleTables.h"

using StepGuideTest = NewPlayer;
using testing::HasSubstr;

// ---- A bad server
struct ServerFault {
    const char* name;
    const char* lua;  // makes the servers behave like this
    const char* logged;  // part of the expected error in the log; empty: none
};

struct ServerFaultTest : NewPlayer, testing::WithParamInterface<ServerFault> {};

// The fault is put in place only after the guide has begun. The guide may give up, but it must not
// count as completed, keep the clock paused or leave the city locked.
TEST_P(ServerFaultTest, GuideEndsIfItsButtonNeverAppears) {
    WaitForGuide();
    Run(GetParam().lua);
    if (*GetParam().logged) t.ExpectError(GetParam().logged);
    FollowUntil([] { return !IsGuided(); });
    EXPECT_GE(Player().m_guideId, 0) << "the guide should continue at the next start";
    EXPECT_EQ(Clock::scale, 1);
    EXPECT_TRUE(UIManager::GetInstance()->isCanMove);
}

// A refusal still answers the request, a handler without a return value leaves it unanswered, and
// the last entry reports success with code 0 but leaves out the report of the fight.
static const ServerFault kServerFaults[] = {
    {"AFightIsRefused", "function game.INSTANCEFIGHT() return refuse() end", ""},
    {"ASummonIsRefused", "function game.CALLHERO() return refuse() end", ""},
    {"AFightResponseIsLost", "function game.INSTANCEFIGHT() end", ""},
    {"ASummonResponseIsLost", "function game.CALLHERO() end", ""},
    {"AFightHasNoReport", "function game.INSTANCEFIGHT() return { code = 0, idList = {}, numList = {} } end",
     "without its report"},
};
// The names become part of the test names, so they must be unique and consist of letters, digits
// and underscores.
INSTANTIATE_TEST_SUITE_P(Answers, ServerFaultTest, testing::ValuesIn(kServerFaults),
                         [](const auto& one) { return std::string(one.param.name); });

TEST_F(StepGuideTest, GuideRepeatsAFightOrSummonWithALostResponse) {
    WaitForGuide();
    // On its first call each handler puts the original back and cuts the connection without doing
    // the work. The first request therefore has no effect, and only a repeated one can succeed.
    Run(R"(
        for _, name in ipairs { 'INSTANCEFIGHT', 'CALLHERO' } do
            local handler = game[name]
            game[name] = function()
                game[name] = handler
                cut()
            end
        end
    )");
    FollowUntil([] { return !IsGuided(); });
    t.Run(1);
    EXPECT_EQ(Player().m_guideId, -1) << "the guide should have been completed";
    EXPECT_EQ(Player().m_Roles.size(), 3U);
}

TEST_F(StepGuideTest, GuideWaitsForALateSummonResponse) {
    WaitForGuide();
    FollowTo(9);
    Run(R"(
        handler = game.CALLHERO
        function game.CALLHERO(msg)
            wait(4)
            return handler(msg)
        end
    )");
    FollowTo(10);
    // Longer than the four seconds that the answer takes, so the guide has to last through the
    // whole wait.
    t.Run(6);
    EXPECT_TRUE(IsGuided());
    FollowTo(12);
    EXPECT_EQ(Player().m_Roles.size(), 3U);
}

TEST_F(StepGuideTest, GuideContinuesIfItsProgressCannotBeSaved) {
    WaitForGuide();
    // First the saving is refused, later it succeeds but the answer lacks the guideid, which logs
    // an error. In both cases the guide goes on while m_guideId stays at 0.
    Run("function game.GUIDESTEP() return refuse(1017) end");
    FollowTo(4);
    EXPECT_EQ(Player().m_guideId, 0);
    t.ExpectError("guideid");
    Run("function game.GUIDESTEP() return { code = 0 } end");
    FollowTo(18);
    EXPECT_EQ(Player().m_guideId, 0);
}

TEST_F(StepGuideTest, RefusedNameKeepsTheNameWindowOpen) {
    WaitForGuide();
    // Here handler is global, because a later call of Run puts it back. A local would be gone by
    // then.
    Run(R"(
        handler = game.CHANGE_NAME
        function game.CHANGE_NAME() return refuse(1077) end
    )");
    FollowTo(19);
    // Clicked by hand from here on, as FollowOnce would confirm the name window by itself.
    t.Click(t.Find<Node>("UI_GuidPanel", "m_InfoNextBtn"));
    t.Run(1);
    Press("UI_RandomPlayerName", "m_OkBtn");
    EXPECT_TRUE(UIManager::isUIActive(UIFormConst::RandomPlayerNamePanel));
    GameManager::Manager()->TriggerReconnect();
    EXPECT_TRUE(UIManager::isUIActive(UIFormConst::RandomPlayerNamePanel)) << "the window should wait for the response";
    Run("game.CHANGE_NAME = handler");
    EXPECT_TRUE(CheckScreenSizes(t, "NewName").empty());
    // An empty name must be stopped with a hint, and the window has to stay usable for the valid
    // name after it.
    t.Find<InputField>("UI_RandomPlayerName", "m_PlayerNameInput")->SetValue("");
    Press("UI_RandomPlayerName", "m_OkBtn");
    EXPECT_TRUE(HasText("Please enter something first"));
    t.Type(t.Find<InputField>("UI_RandomPlayerName", "m_PlayerNameInput"), "Ada the 2nd");
    Press("UI_RandomPlayerName", "m_OkBtn");
    t.Run(1);
    EXPECT_FALSE(UIManager::isUIActive(UIFormConst::RandomPlayerNamePanel));
    EXPECT_EQ(Player().m_name, "Ada the 2nd");
    EXPECT_EQ(UI_GuidPanel::mInstance->ShownStep(), 3);
}

TEST_F(StepGuideTest, NameIsAcceptedEvenIfItsResponseIsLost) {
    WaitForGuide();
    // The server takes the name but cuts the connection before it answers, and it refuses the same
    // name when asked again. After the new login it first reports the old name and pushes the new
    // one half a second later. The window has to close although no request was ever answered with
    // success.
    Run(R"(
        local handler = game.CHANGE_NAME
        function game.CHANGE_NAME(msg)
            if player.name == msg.name then return refuse(1077) end
            handler(msg)
            cut()
        end

        local base = game.BASEINFO
        function game.BASEINFO()  -- the new name arrives only after the response to the login
            meanwhile(function()
                wait(0.5)
                push('BASEINFO', base())
            end)
            return copy(base(), { name = 'Newcomer' })
        end
    )");
    FollowTo(19);
    t.Click(t.Find<Node>("UI_GuidPanel", "m_InfoNextBtn"));
    t.Run(1);
    Press("UI_RandomPlayerName", "m_OkBtn");
    EXPECT_TRUE(t.Until([] { return !UIManager::isUIActive(UIFormConst::RandomPlayerNamePanel); }));
    EXPECT_EQ(UI_GuidPanel::mInstance->ShownStep(), 3);
}

TEST_F(StepGuideTest, ImpatientTapsDoNotEndTheGuide) {
    WaitForGuide();
    FollowTo(18);
    Run(R"(
        local handler = game.INSTANCEFIGHT
        function game.INSTANCEFIGHT(msg)
            wait(3)
            return handler(msg)
        end
        meanwhile(function()  -- each message removes the waiting overlay
            while true do
                wait(0.3)
                push('UPDATE_PLAYER_INFO', {})
            end
        end)
    )");
    t.Click(t.Find<Node>("UI_GuidPanel", "mFinger"));
    // Ten taps, 0.2 seconds apart, take about two seconds and so fall into the three seconds in
    // which the fight is still unanswered.
    for (int tap = 0; tap < 10; ++tap) {
        t.Run(0.2);
        t.Press({600, 500});
        t.Release();
    }
    EXPECT_TRUE(IsGuided());
}

TEST_F(StepGuideTest, SlowServerDoesNotEndTheGuide) {
    WaitForGuide();
    // Slows down four kinds of request by two seconds each. The guide has to wait for them rather
    // than give up.
    Run(R"(
        for _, name in ipairs { "GUIDESTEP", "INSTANCEFIGHT", "CHANGE_NAME", "CALLHERO" } do
            local handler = game[name]
            game[name] = function(msg)
                wait(2)
                return handler(msg)
            end
        end
    )");
    FollowTo(12);
    EXPECT_EQ(Player().m_Roles.size(), 3U);
}

TEST_F(StepGuideTest, GuideCanEndDuringAPendingRequest) {
    SampleTables tables;
    // A single step without a successor, so that one click completes the guide.
    tables.Load<GuidStepData>("GuidStep", R"({
        "_id": 1, "ID": 1, "Rank": 1, "NextStepID": -1, "MemoryPoint": 1,
        "TipsPannelDelay01": -1, "TipsPannelDelay02": -1, "TipsPannelDelay03": -1
    })");
    WaitForGuide();
    // Sent right before the click, so that its answer is still outstanding when the guide ends.
    NetGameManager::sendmsg(GAME_MSG_ID::CALLHEROINFO);
    UI_GuidPanel::mInstance->Click0();
    t.Run(1);
    EXPECT_EQ(Player().m_guideId, -1);
}

// ---- The guide never blocks the player
TEST_F(StepGuideTest, CityCanBeDraggedAfterTheGuideGaveUp) {
    WaitForGuide();
    FollowTo(2);
    // Takes away the button while the guide is at step 2, so that it cannot be followed any
    // further and gives up.
    Main("m_Battle")->SetActive(false);
    FollowUntil([] { return !IsGuided(); });
    // Opening and closing a window must not bring back a lock on the city that the guide left
    // behind.
    Open(UIFormConst::Bag);
    Close(UIFormConst::Bag);
    EXPECT_TRUE(UIManager::GetInstance()->isCanMove);
}

TEST_F(StepGuideTest, SpotlightWithoutATargetDoesNotBlockThePlayer) {
    SampleTables tables;
    tables.Load<GuidStepData>("GuidStep", R"({
        "_id": 1, "ID": 1, "Rank": 1, "MemoryPoint": 1, "TipAreaX": 1,
        "TipsPannelDelay01": -1, "TipsPannelDelay02": -1, "TipsPannelDelay03": -1
    })");
    WaitForGuide();
    // The guide has to be there before each of the five presses, so it must last through four of
    // them. After the fifth it has to let the player go.
    for (int press = 0; press < 5; ++press) {
        EXPECT_TRUE(IsGuided());
        t.Click(t.Find<Node>("UI_GuidPanel", "m_InfoNextBtn"));
        t.Run(0.5);
    }
    t.Step();
    EXPECT_FALSE(IsGuided());
}

TEST_F(StepGuideTest, GuideAdvancesIfTheButtonIsPressedEarly) {
    SampleTables tables;
    // The first step shows its text only after nine seconds.
    tables.Load<GuidStepData>("GuidStep", R"(
        {
            "_id": 1, "ID": 1, "Rank": 1, "MemoryPoint": 1, "NextStepID": 2,
            "MarkPosX": 863, "MarkPosY": -443, "MarkRelateBtn": "m_Battle",
            "TipsPannel01": "1", "TipsPannelDelay01": 9000, "TipsPannelText01": 8700403,
            "TipsPannelDelay02": -1, "TipsPannelDelay03": -1
        },
        {
            "_id": 2, "ID": 2, "Rank": 2, "NextStepID": -1,
            "TipsPannelDelay01": -1, "TipsPannelDelay02": -1, "TipsPannelDelay03": -1
        }
    )");
    WaitForGuide();
    // The test makes sense only while the text is still outstanding. FollowOnce runs for 0.6
    // seconds, far less than the nine of the delay, so step 2 can only come from the press.
    ASSERT_FALSE(UI_GuidPanel::mInstance->IsComplete());
    FollowOnce();
    EXPECT_EQ(UI_GuidPanel::mInstance->ShownStep(), 2);
}

TEST_F(StepGuideTest, FingerAdaptsToANewScreenSize) {
    WaitForGuide();
    FollowTo(2);
    t.Screen(2340, 1080);
    t.Run(1);
    // A single click has to lead on to step 4, so the finger must already lie on the button at its
    // new place.
    FollowOnce();
    EXPECT_EQ(UI_GuidPanel::mInstance->ShownStep(), 4);
}

// ---- The next step
// Returns a row of the table of steps. The rank is ten times the id. The tests begin at step 5.
static std::string Row(int id, int next, const std::string& more = "") {
    // The text in more follows the last field directly, so it has to begin with a comma, as in
    // ,"IsCanJump":1. The empty default leaves the row valid.
    const std::string row = R"({
        "_id": {0}, "ID": {0}, "Rank": {1}, "NextStepID": {2}, "MemoryPoint": {0},
        "TipsPannelDelay01": -1, "TipsPannelDelay02": -1, "TipsPannelDelay03": -1
        {3}
    })";
    return Format(row, id, 10 * id, next, more);
}

struct NextStep {
    const char* name;
    const char* row;  // further fields of the step, which is 1 or 8
    int step;  // the step that the guide would show next
    int expected;  // the step that it shows instead; 0 if the guide ends
};

struct NextStepTest : NewPlayer, testing::WithParamInterface<NextStep> {};

TEST_P(NextStepTest, GuideSkipsStepsThatAreAlreadyDone) {
    const NextStep& testCase = GetParam();
    SampleTables tables;
    std::string rows = Row(5, -1);
    // Rows 1 and 8 are both there in each case and lead to 9, but only the step under test gets
    // the further fields.
    for (int id : {1, 8}) rows += "," + Row(id, 9, id == testCase.step ? testCase.row : "");
    // 41 - id turns 20 into 21 and 21 into 20. Their dependency is done, so both are skipped and
    // the search would go round forever if the guide did not end it.
    for (int id : {20, 21}) rows += "," + Row(id, 41 - id, R"(,"DependentStep":1)");  // each leads to the other
    tables.Load<GuidStepData>("GuidStep", rows + "," + Row(9, 77));
    WaitForGuide();
    // Step 5 has rank 50, which makes step 1 with rank 10 a passed one and step 8 with rank 80 a
    // new one.
    UI_GuidPanel::mInstance->LastStep = 5;
    UI_GuidPanel::mInstance->JumpToStep(testCase.step);
    t.Step();
    EXPECT_EQ(IsGuided() ? UI_GuidPanel::mInstance->ShownStep() : 0, testCase.expected);
    t.Run(1);
    // The completion must be reported if the guide ends here, and must not be if a step is shown.
    EXPECT_EQ(Sent(GAME_MSG_ID::GUIDESTEP) == R"({"guideid":-1})", testCase.expected == 0);
}

// A dependency counts as done below the rank 50 of the last step, so 49 is done and 50 is open. A
// step whose dependency is done is skipped, whether passed or new. IsCanJump skips a passed step
// even with an open dependency, but has no effect on a new one. A skipped step leads to its
// successor 9, and a cycle or a missing row ends the guide.
static const NextStep kNextSteps[] = {
    {"Passed", "", 1, 1},
    {"PassedAndSkippable", R"(,"IsCanJump":1)", 1, 9},
    {"PassedWithDependencyDone", R"(,"DependentStep":49)", 1, 9},
    {"PassedWithDependencyOpen", R"(,"DependentStep":50)", 1, 1},
    {"PassedWithDependencyOpenButSkippable", R"(,"DependentStep":50,"IsCanJump":1)", 1, 9},
    {"New", R"(,"IsCanJump":1)", 8, 8},
    {"NewWithDependencyDone", R"(,"DependentStep":49)", 8, 9},
    {"NewWithDependencyOpen", R"(,"DependentStep":50)", 8, 8},
    {"InACycle", "", 20, 0},
    {"MissingRow", "", 77, 0},
};
INSTANTIATE_TEST_SUITE_P(Rules, NextStepTest, testing::ValuesIn(kNextSteps),
                         [](const auto& one) { return std::string(one.param.name); });

TEST_F(StepGuideTest, StepsThatNeedMoreHeroesAreSkipped) {
    WaitForGuide();  // the player has two heroes now
    // Pairs of the requested step and the one that is shown. Two heroes are enough for step 17,
    // while 56 and 57 both give way to 58.
    for (auto [step, shown] : {std::pair(17, 17), std::pair(56, 58), std::pair(57, 58)}) {
        UI_GuidPanel::mInstance->ContinueGuide(step);
        EXPECT_EQ(UI_GuidPanel::mInstance->ShownStep(), shown);
    }
}
