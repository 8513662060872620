#include "platform/input/Input.h"

#include "support/Test.h"

static std::string Phases() {
    std::string phases;
    for (const Touch& touch : Input::touches) phases += "BMSEC"[touch.phase];
    return phases;
}

// During a long frame, several taps may arrive at once. Readers of the touches still have to see each phase.
TEST_F(PlayerTest, TapsWithinOneFrameAreReportedOneByOne) {
    for (int tap = 0; tap < 2; ++tap) {
        Input::FeedTouch(0, Touch::Began, {1, 1});
        Input::FeedTouch(0, Touch::Moved, {5, 1});
        Input::FeedTouch(0, Touch::Ended, {5, 1});
        Input::FeedTouch(0, Touch::Moved, {9, 9});  // the mouse moves on without a pressed button
    }
    std::string seen;
    for (int i = 0; i < 6; ++i) {
        t.Step();
        seen += Phases() + ",";
    }
    EXPECT_EQ(seen, "B,E,B,E,,,");
}

TEST_F(PlayerTest, NewPressCancelsOneThatWasNeverReleased) {
    t.Touch(0, Touch::Began, {1, 1});
    t.Touch(0, Touch::Began, {2, 2});
    EXPECT_EQ(Phases(), "C");
    t.Step();
    EXPECT_EQ(Phases(), "B");
    t.Touch(0, Touch::Ended, {2, 2});
    t.Touch(0, Touch::Ended, {2, 2});
    EXPECT_EQ(Phases(), "");
}

TEST_F(PlayerTest, AKeyIsDownForOneFrameAndHeldUntilItIsReleased) {
    Input::FeedKey(Keys::Escape, true);
    Input::FeedText("ab");
    t.Step();
    EXPECT_TRUE(Input::Down(Keys::Escape) && Input::Held(Keys::Escape));
    EXPECT_EQ(Input::typed, "ab");
    Input::FeedKey(Keys::Escape, true);  // automatic repetition by the keyboard
    t.Step();
    EXPECT_FALSE(Input::Down(Keys::Escape));
    EXPECT_EQ(Input::typed, "");
    Input::FeedKey(Keys::Escape, false);
    t.Step();
    EXPECT_TRUE(Input::Up(Keys::Escape) && !Input::Held(Keys::Escape));
}
