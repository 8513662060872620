/*
 * Checks how Coroutine<T> runs a routine on a host component and keeps the first value of type T
 * that it yields. Load writes a letter at each stage, so the log shows how far it got; Step moves
 * the clock and runs the frames that resume it.
 */
#include "core/Coroutine.h"

#include <gtest/gtest.h>

#include "platform/scene/Frame.h"
#include "platform/scene/Node.h"
#include "platform/scene/Scenes.h"

namespace {
struct CoroutineTest : testing::Test {
    CoroutineTest() {
        // With the clock frozen, time passes in Step alone.
        Clock::Freeze(0);
        host = Node::Make("host")->Add<Component>();
    }

    ~CoroutineTest() override { Scenes::Clear(); }

    static void Step(int frames = 1) {
        for (; frames > 0; --frames) {
            Clock::Advance(0.1);
            Frame::Run();
        }
    }

    Ref<Component> host;
    std::string log;
};

Routine Load(std::string& log, bool fail = false) {
    log += "a";
    co_await NextFrame();
    log += "b";
    co_yield 7;  // ignored, as it is not a string
    log += "c";
    if (fail) throw std::runtime_error("broken");
    co_yield std::string("hero");
    log += "never";
}

Routine Read(std::string& log, Coroutine<std::string>& load) {
    // Waits for the inner routine first, since its result is there only once it is done.
    co_await load.coroutine;
    log += load.Result();
}
}  // namespace

TEST_F(CoroutineTest, EndsAtTheFirstValueOfItsType) {
    Coroutine<std::string> load(*host, Load(log));
    // The routine runs up to its first wait while the object is constructed, before any frame.
    EXPECT_EQ(log, "a");
    host->StartRoutine(Read(log, load));
    Step(2);
    EXPECT_FALSE(log.ends_with("never"));
    Step(3);
    EXPECT_EQ(log, "abchero");
    EXPECT_TRUE(load.Done());
}

TEST_F(CoroutineTest, ReadingTheResultRethrowsItsException) {
    Coroutine<std::string> load(*host, Load(log, true));
    Step(5);
    EXPECT_TRUE(load.Done());
    // The failure is kept and the coroutine counts as done; the exception comes out when the
    // result is read.
    EXPECT_THROW(load.Result(), std::runtime_error);
}

TEST_F(CoroutineTest, CoroutineOfValueEndsAtTheFirstYield) {
    Coroutine<Value> load(*host, Load(log));
    Step(5);
    // A Value can hold any type, so the 7 that a string coroutine skips is already the result
    // here.
    EXPECT_EQ(load.Result().As<int>(), 7);
    EXPECT_EQ(log, "ab");
}

TEST_F(CoroutineTest, RunsUntilItsHostIsDestroyed) {
    { Coroutine<std::string>(*host, Load(log)); }
    Step();
    // The temporary object is gone, but the host keeps the routine running. Destroying the host
    // stops it before "c".
    EXPECT_EQ(log, "ab");
    host->node().Destroy();
    Step(5);
    EXPECT_EQ(log, "ab");
}
