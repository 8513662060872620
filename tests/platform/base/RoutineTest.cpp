/*
 * Exercises coroutines that wait for frames, seconds or one another, and shows when they start,
 * resume and end. Workers append to a log shared with the test, so one string shows the order of
 * steps and the moment a coroutine is torn down. Time is frozen and moves only in Step, which
 * makes the frame of each resumption predictable.
 */
#include "platform/base/Routine.h"

#include <gtest/gtest.h>

#include "platform/scene/Frame.h"
#include "platform/scene/Scenes.h"

namespace {
struct RoutineTest : testing::Test {
    RoutineTest() { Clock::Freeze(0); }
    ~RoutineTest() override { Scenes::Clear(); }

    // Advances the clock before it runs the frame, so waits see the new time; one step is 0.1
    // seconds.
    static void Step(int frames = 1) {
        for (; frames > 0; --frames) {
            Clock::Advance(0.1);
            Frame::Run();
        }
    }

    std::string log;
};

struct Worker : Component {
    std::string* log = nullptr;

    Routine Work(std::string name) {
        // Its destructor writes '~' whether the body ends normally or the suspended coroutine is
        // destroyed, so the log shows both kinds of end.
        struct Mark {
            std::string& log;

            ~Mark() { log += '~'; }
        } mark{*log};

        *log += name + "1";
        co_await NextFrame();
        *log += name + "2";
        // The wait begins at 0.1 seconds, in the first frame, and is over at 0.35, so the frames
        // at 0.2 and 0.3 pass without effect and the one at 0.4 resumes.
        co_await Seconds(0.25);
        *log += name + "3";
    }

    Routine Outer(Ref<Worker> other) {
        co_await other->Work("in");
        *log += "out";
    }

    Routine StopSelf() {
        // The coroutine stops itself while its body is running. It cannot be torn down at that
        // point, so it goes on to the next co_await and ends there.
        StopRoutines();
        *log += "a";
        co_await NextFrame();
        *log += "b";
    }
};

Routine Failing(std::string* log) {
    *log += "f";
    co_await NextFrame();
    // Thrown after a wait, so the error arises in a later frame and has to travel through co_await
    // into the caller.
    throw std::runtime_error("broken");
}

Routine Catching(std::string* log) {
    try {
        co_await Failing(log);
    } catch (const std::exception& e) {
        *log += e.what();
    }
}

Ref<Worker> MakeWorker(std::string& log) {
    Ref<Worker> worker = Node::Make("worker")->Add<Worker>();
    worker->log = &log;
    return worker;
}
}  // namespace

TEST_F(RoutineTest, RunsToItsFirstWaitAtOnce) {
    Ref<Worker> worker = MakeWorker(log);
    RoutineRef run = worker->StartRoutine(worker->Work("a"));
    EXPECT_EQ(log, "a1");
    Step();
    EXPECT_EQ(log, "a1a2");
    Step(2);
    EXPECT_EQ(log, "a1a2");
    EXPECT_FALSE(run.Done());
    Step();
    EXPECT_EQ(log, "a1a2a3~");
    EXPECT_TRUE(run.Done());
}

TEST_F(RoutineTest, EndsWithItsObjectAndResumesItsCaller) {
    Ref<Worker> host = MakeWorker(log), other = MakeWorker(log);
    host->StartRoutine(host->Outer(other));
    EXPECT_EQ(log, "in1");
    // Work belongs to the other worker and dies with it, while the awaiting Outer belongs to the
    // host and must go on instead of waiting for ever.
    other->node().Destroy();
    Step(2);
    EXPECT_EQ(log, "in1~out");
}

TEST_F(RoutineTest, EndsWhenAParentOfItsNodeIsHidden) {
    Ref<Worker> worker = MakeWorker(log);
    Ref<Node> parent = Node::Make("parent");
    worker->node().SetParent(parent);
    worker->StartRoutine(worker->Work("a"));
    parent->SetActive(false);
    EXPECT_EQ(log, "a1~");
    // Showing the parent again does not revive a routine that ended when it was hidden.
    parent->SetActive(true);
    Step(5);
    EXPECT_EQ(log, "a1~");
}

TEST_F(RoutineTest, StoppedRoutineRunsOnToItsNextWait) {
    Ref<Worker> worker = MakeWorker(log);
    worker->StartRoutine(worker->StopSelf());
    Step(2);
    EXPECT_EQ(log, "a");
}

TEST_F(RoutineTest, ExceptionReachesTheAwaitingRoutine) {
    Routines::Start(Catching(&log));
    Step(2);
    EXPECT_EQ(log, "fbroken");
}

TEST_F(RoutineTest, WrapperForwardsWaitsAndValuesOfAnInnerRoutine) {
    auto inner = []() -> Routine {
        co_await Seconds(0.25);
        co_yield 5;
        co_await EndOfFrame();
    };
    // Drives a routine by hand: each Advance runs it to its next wait or value, which is then
    // passed on by co_await. Two nested wrappers prove that forwarded items survive a second
    // forwarding.
    auto wrap = [](Routine r, std::string* log) -> Routine {
        while (r.Advance()) {
            Value last = r.Current();
            *log += last.Holds<int>() ? "v" : "w";
            co_await last;
        }
        *log += "e";
    };
    std::string inside;
    Routines::Start(wrap(wrap(inner(), &inside), &log));
    Step(2);
    EXPECT_EQ(log, "w");
    Step(1);
    EXPECT_EQ(log, "wv");
    // In the fourth frame the inner routine reaches EndOfFrame, which logs "w", and it finishes
    // within the same frame, which adds "e".
    Step(1);
    EXPECT_EQ(log, "wvwe");
}
