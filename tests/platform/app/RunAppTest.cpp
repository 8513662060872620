#include "platform/app/RunApp.h"

#include <chrono>

#include "platform/device/App.h"
#include "platform/device/Screen.h"
#include "support/Test.h"

struct QuitsInTenFrames : Component {
    int left = 10;

    void Update() override {
        if (--left == 0) App::Quit();
    }
};

TEST_F(PlayerTest, TheProgramKeepsItsFrameRateUntilItQuits) {
    Screen::frameRate = 60;
    auto start = std::chrono::steady_clock::now();
    EXPECT_EQ(RunApp({.width = 800, .height = 600, .window = false}, [] { Node::Make("quitter")->Add<QuitsInTenFrames>(); }), 0);
    std::chrono::duration<double> passed = std::chrono::steady_clock::now() - start;
    EXPECT_GT(passed.count(), 9 / 60.0);
    EXPECT_EQ(Screen::viewHeight, 600);
}

TEST_F(PlayerTest, FailedStartIsLoggedAndReturnsAnError) {
    t.ExpectError("no package");
    EXPECT_EQ(RunApp({.window = false}, [] { throw std::runtime_error("no package"); }), 1);
}
