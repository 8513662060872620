/*
 * Feeds a TimerManager chosen frame lengths through the shared Clock::realDelta and checks which
 * pairs of time left and timer id reach the callbacks. A Window owns its callback and records
 * those pairs. TakeCalls empties the record, so each expectation covers just what came since the
 * last look.
 */
#include "data/TimerManager.h"

#include <gmock/gmock.h>

#include "platform/base/Clock.h"

using testing::ElementsAre;
using testing::IsEmpty;

namespace {
using Call = std::pair<std::int64_t, std::int64_t>;

struct Window : Object {
    std::vector<Call> calls;

    TimerCallback Show() {
        return {this, [this](std::int64_t left, std::int64_t id) { calls.emplace_back(left, id); }};
    }

    std::vector<Call> TakeCalls() { return std::exchange(calls, {}); }
};

struct TimerManagerTest : testing::Test {
    TimerManager timers;
    Owned<Window> window = MakeOwned<Window>();

    void RunFrames(float seconds, int frames = 1) {
        Clock::realDelta = seconds;
        for (int i = 0; i < frames; ++i) timers.tick();
    }
};
}  // namespace

TEST_F(TimerManagerTest, CallbackRunsEachSecondAndOnceAtTheEnd) {
    timers.SetTimer(5, window->Show());
    EXPECT_THAT(window->TakeCalls(), IsEmpty());  // not started yet
    timers.SetTimer(5, 2, window->Show());
    EXPECT_THAT(window->TakeCalls(), ElementsAre(Call(2, 5)));
    // Three frames of 0.25 add up to 0.75 seconds, so no step is due. The fourth makes it exactly
    // 1.
    RunFrames(0.25F, 3);
    EXPECT_THAT(window->TakeCalls(), IsEmpty());
    RunFrames(0.25F);
    EXPECT_THAT(window->TakeCalls(), ElementsAre(Call(1, 5)));
    // One second was left, so this frame reaches 0, and the next two must not report the end
    // again.
    RunFrames(3);  // counts as one step, however long the frame
    RunFrames(1);
    RunFrames(1);
    EXPECT_THAT(window->TakeCalls(), ElementsAre(Call(0, 5)));
    timers.SetTimer(5, 7);
    EXPECT_THAT(window->TakeCalls(), ElementsAre(Call(7, 5)));  // the callback stays attached for the next countdown
}

TEST_F(TimerManagerTest, StepsAreAtLeastOneSecondApart) {
    timers.SetTimer(5, 100);
    RunFrames(1.75F);
    // The 0.75 seconds left over from the long frame are dropped. If they were kept, 0.75 + 0.5
    // would already give a second step.
    RunFrames(0.5F);
    EXPECT_EQ(timers.GetTime(5), 99);
    RunFrames(0.5F);
    EXPECT_EQ(timers.GetTime(5), 98);
}

TEST_F(TimerManagerTest, CountdownsRunWithoutCallbacksDuringABattle) {
    auto fight = MakeOwned<Object>();
    timers.SetTimer(5, 2, window->Show());
    int calls = 0;
    // An event timer calls once when it is set, so the total of 3 is that call, none during the
    // battle and two after it.
    timers.SetEventTimer(6, 1, {&*window, [&] { ++calls; }});
    TimerManager::battle = fight;
    window->TakeCalls();
    RunFrames(1, 5);
    EXPECT_THAT(window->TakeCalls(), IsEmpty());
    // Destroying the object is what ends the battle. The countdown of 2 ran out meanwhile, so its
    // final call with 0 is delivered late, and only once.
    fight = nullptr;
    RunFrames(1, 2);
    EXPECT_THAT(window->TakeCalls(), ElementsAre(Call(0, 5)));
    EXPECT_EQ(calls, 3);
}

TEST_F(TimerManagerTest, CallbackEndsOnlyWithItsOwnWindow) {
    auto next = MakeOwned<Window>();
    timers.SetTimer(5, 9, window->Show());
    timers.SetTimer(5, next->Show());
    timers.Detach(5, *window);  // the old window closes after the new one has opened
    next->TakeCalls();
    RunFrames(1);
    EXPECT_THAT(next->TakeCalls(), ElementsAre(Call(8, 5)));
    int calls = 0;
    timers.SetEventTimer(6, 1, {&*next, [&] { ++calls; }});
    next = {};
    RunFrames(1, 3);
    EXPECT_EQ(calls, 1);
    // One frame took the 9 to 8, and the three frames without any window still took it down to 5.
    EXPECT_EQ(timers.GetTime(5), 5);
}

TEST_F(TimerManagerTest, CallbackCanStartOtherCountdowns) {
    // The callback adds 50 countdowns while the manager is in the middle of its own work. The
    // first call comes from SetTimer with 5 left and creates ids 500 to 549, which reach 0 after
    // three frames.
    timers.SetTimer(1, 5, {&*window, [&](std::int64_t left, std::int64_t) {
                               for (int i = 0; i < 50; ++i) timers.SetTimer(100 * left + i, 3);
                           }});
    RunFrames(1, 3);
    EXPECT_EQ(timers.GetTime(1), 2);
    EXPECT_EQ(timers.GetTime(549), 0);
}
