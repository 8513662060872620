#include "data/TimerManager.h"

#include <gmock/gmock.h>

#include "platform/base/Clock.h"

using testing::ElementsAre;
using testing::IsEmpty;

namespace {
using Told = std::pair<std::int64_t, std::int64_t>;
struct Window : Object {
    std::vector<Told> told;
    TimerCallback Show() {
        return {this, [this](std::int64_t left, std::int64_t id) { told.emplace_back(left, id); }};
    }
    std::vector<Told> Take() { return std::exchange(told, {}); }
};
struct TimerManagerTest : testing::Test {
    TimerManager timers;
    Owned<Window> window = MakeOwned<Window>();
    void Pass(float seconds, int frames = 1) {
        Clock::realDelta = seconds;
        for (int i = 0; i < frames; ++i) timers.tick();
    }
};
}  // namespace

TEST_F(TimerManagerTest, CallbackRunsEachSecondAndOnceAtTheEnd) {
    timers.SetTimer(5, window->Show());
    EXPECT_THAT(window->Take(), IsEmpty());  // not started yet
    timers.SetTimer(5, 2, window->Show());
    EXPECT_THAT(window->Take(), ElementsAre(Told(2, 5)));
    Pass(0.25F, 3);
    EXPECT_THAT(window->Take(), IsEmpty());
    Pass(0.25F);
    EXPECT_THAT(window->Take(), ElementsAre(Told(1, 5)));
    Pass(3);  // counts as one step, however long the frame
    Pass(1), Pass(1);
    EXPECT_THAT(window->Take(), ElementsAre(Told(0, 5)));
    timers.SetTimer(5, 7);
    EXPECT_THAT(window->Take(), ElementsAre(Told(7, 5)));  // the callback stays attached for the next countdown
}

TEST_F(TimerManagerTest, StepsAreAtLeastOneSecondApart) {
    timers.SetTimer(5, 100);
    Pass(1.75F), Pass(0.5F);
    EXPECT_EQ(timers.GetTime(5), 99);
    Pass(0.5F);
    EXPECT_EQ(timers.GetTime(5), 98);
}

TEST_F(TimerManagerTest, CountdownsRunWithoutCallbacksDuringABattle) {
    auto fight = MakeOwned<Object>();
    timers.SetTimer(5, 2, window->Show());
    int calls = 0;
    timers.SetEventTimer(6, 1, {&*window, [&] { ++calls; }});
    TimerManager::fight = fight;
    window->Take();
    Pass(1, 5);
    EXPECT_THAT(window->Take(), IsEmpty());
    fight = nullptr;
    Pass(1, 2);
    EXPECT_THAT(window->Take(), ElementsAre(Told(0, 5)));
    EXPECT_EQ(calls, 3);
}

TEST_F(TimerManagerTest, CallbackEndsOnlyWithItsOwnWindow) {
    auto next = MakeOwned<Window>();
    timers.SetTimer(5, 9, window->Show());
    timers.SetTimer(5, next->Show());
    timers.Detach(5, *window);  // the old window closes after the new one has opened
    next->Take();
    Pass(1);
    EXPECT_THAT(next->Take(), ElementsAre(Told(8, 5)));
    int calls = 0;
    timers.SetEventTimer(6, 1, {&*next, [&] { ++calls; }});
    next = {};
    Pass(1, 3);
    EXPECT_EQ(calls, 1);
    EXPECT_EQ(timers.GetTime(5), 5);
}

TEST_F(TimerManagerTest, CallbackCanStartOtherCountdowns) {
    timers.SetTimer(1, 5, {&*window, [&](std::int64_t left, std::int64_t) {
                               for (int i = 0; i < 50; ++i) timers.SetTimer(100 * left + i, 3);
                           }});
    Pass(1, 3);
    EXPECT_EQ(timers.GetTime(1), 2);
    EXPECT_EQ(timers.GetTime(549), 0);
}
