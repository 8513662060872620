/*
 * Checks tweens and sequences by moving a node through frames of 0.05 seconds and comparing its
 * position and a log of callbacks with the expected time. It covers delays, loops, restarts and
 * targets that are hidden, destroyed or absent, and ends with the values of the easing curves. The
 * clock stands still except in Run.
 */
#include "platform/motion/Tween.h"

#include <gtest/gtest.h>

#include "platform/scene/Frame.h"
#include "platform/scene/Scenes.h"

namespace {
struct TweenTest : testing::Test {
    TweenTest() { Clock::Freeze(0); }
    ~TweenTest() override { Scenes::Clear(); }

    static void Run(double seconds) {
        for (int i = 0; i < static_cast<int>(seconds * 20 + 0.5); ++i) {
            Clock::Advance(0.05);
            Frame::Run();
        }
    }

    Ref<Node> node = Node::Make("n");
    std::string log;
};
}  // namespace

TEST_F(TweenTest, ReadsItsStartValueAfterTheDelay) {
    TweenRef t = Tween::LocalX(node, 10, 1).Ease(Ease::Linear).Delay(0.5).OnEnd([this] { log += "end"; });
    // Set after the tween was created but before its delay ends, so the tween must start from 2.
    // After one second, half of its duration is over: 2 + (10 - 2) * 0.5 = 6.
    node->SetLocalX(2);
    Run(1);
    EXPECT_NEAR(node->LocalPos().x, 6, 1e-3);
    Run(0.55);
    EXPECT_EQ(node->LocalPos().x, 10);
    EXPECT_EQ(log, "end");
    EXPECT_TRUE(t.Done());
    t.Restart();  // has no effect on a finished tween
    Run(1);
    EXPECT_EQ(log, "end");
}

TEST_F(TweenTest, SwingsBackAndForthForEver) {
    int steps = 0;
    // A count of -1 repeats without end. At 1.5 seconds the node is halfway back at 2; at 2.25 it
    // is a quarter up again at 1, with two passes completed.
    Tween::LocalY(node, 4, 1).Ease(Ease::Linear).Loops(-1, Loop::BackAndForth).OnStep([&] { ++steps; });
    Run(1.5);
    EXPECT_NEAR(node->LocalPos().y, 2, 0.01);
    Run(0.75);
    EXPECT_NEAR(node->LocalPos().y, 1, 0.01);
    EXPECT_EQ(steps, 2);
}

TEST_F(TweenTest, SequenceRunsInOrderAndCanRestartItself) {
    Sequence s(node);
    int rounds = 0;
    // Both moves share the first half second, then "a" is logged, and "b" follows after the wait,
    // so one round takes a second.
    s.Then(Tween::LocalX(node, 1, 0.5)).With(Tween::LocalY(node, 5, 0.5)).Call([&] { log += "a"; }).Wait(0.5).Call([&] {
        log += "b";
    });
    // Keep makes the finished sequence restartable, unlike the plain tween above. The counter
    // allows one restart, which gives two rounds in the log.
    s.Keep().OnEnd([&] {
        log += "|";
        if (++rounds < 2) s.Restart();
    });
    Run(0.7);
    EXPECT_EQ(node->LocalPos(), Vec3(1, 5, 0));
    EXPECT_EQ(log, "a");
    Run(2);
    EXPECT_EQ(log, "ab|ab|");
}

TEST_F(TweenTest, SequenceThatOnlyWaitsReachesItsEnd) {
    // The temporary object is gone after this statement, yet the sequence runs on and calls its
    // end.
    Sequence(node).Wait(0.5).OnEnd([&] { log += "end"; });
    Run(0.4);
    EXPECT_EQ(log, "");
    Run(0.2);
    EXPECT_EQ(log, "end");
}

TEST_F(TweenTest, RunsOnAHiddenTargetButNotOnADestroyedOne) {
    Tween::LocalX(node, 1, 0.5).OnEnd([&] { log += "hidden"; });
    node->SetActive(false);
    Run(0.6);
    EXPECT_EQ(log, "hidden");
    Tween::LocalX(node, 5, 0.5).OnEnd([&] { log += "never"; });
    // Destroyed before the second tween has run a frame, so its OnEnd must not be called.
    node->Destroy();
    Run(1);
    EXPECT_EQ(log, "hidden");
}

TEST_F(TweenTest, DestroyedTargetEndsOnlyItsPartOfASequence) {
    Ref<Node> other = Node::Make("other");
    Sequence s(node);
    s.Then(Tween::LocalX(other, 5, 1).OnEnd([&] { log += "never"; })).With(Tween::LocalX(node, 5, 1));
    Run(0.5);
    // Ends only the tween of this node, without its OnEnd; the parallel one still brings the first
    // node to 5.
    other->Destroy();
    Run(1);
    EXPECT_EQ(node->LocalPos().x, 5);
    EXPECT_EQ(log, "");
}

TEST_F(TweenTest, NothingHappensWithoutATarget) {
    Ref<Node> none;
    // Each kind of tween has to accept an empty target and be finished at once, so callers need no
    // check of their own.
    for (const TweenRef& tween : {Tween::LocalX(none, 1, 0.5), Tween::RotateZ(none, 90, 0.5), Tween::Rotate(none, Vec3(90), 0.5),
                                  Tween::Spin(none, Vec3(90), 0.5), Tween::Path(none, {Vec3(1)}, 0.5), Tween::ShakePos(none, 0.5),
                                  Tween::ShakeScale(none, 0.5), Tween::PunchScale(none, Vec3(1), 0.5)})
        EXPECT_TRUE(tween.Done());
    Run(1);
}

TEST_F(TweenTest, ShakenNodeReturnsToItsPosition) {
    node->SetLocalPos({3, 4, 5});
    TweenRef t = Tween::ShakePos(node, 0.5, 10);
    Run(0.2);
    EXPECT_NE(node->LocalPos(), Vec3(3, 4, 5));
    // Passes the end at 0.5 seconds, after which the position must be exactly the old one, with no
    // remainder of the shaking.
    Run(0.4);
    EXPECT_EQ(node->LocalPos(), Vec3(3, 4, 5));
}

TEST(Eases, StartAtZeroAndEndAtOne) {
    // Goes through the enum by number and relies on InOutBounce as its last value; a curve added
    // behind it would not be tested.
    for (int e = 0; e <= static_cast<int>(Ease::InOutBounce); ++e) {
        EXPECT_NEAR(Eased(static_cast<Ease>(e), 0), 0, 1e-5) << e;
        EXPECT_NEAR(Eased(static_cast<Ease>(e), 1), 1, 1e-5) << e;
    }
    // This curve overshoots its goal before it settles, so values above 1 are intended.
    EXPECT_GT(Eased(Ease::OutBack, 0.8F), 1);
    // The curve is 1 - (1 - x)^2, which gives 1 - 0.25 = 0.75 at the middle.
    EXPECT_NEAR(Eased(Ease::OutQuad, 0.5F), 0.75, 1e-5);
    EXPECT_NEAR(Eased(Ease::OutBounce, 0.5F), 0.765625, 1e-5);
    // InBounce mirrors OutBounce: 1 - OutBounce(0.95) = 1 - 0.98453 = 0.01547.
    EXPECT_NEAR(Eased(Ease::InBounce, 0.05F), 0.01547, 1e-5);
}
