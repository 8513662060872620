#include "app/Tour.h"

#include "platform/device/App.h"
#include "platform/files/Files.h"
#include "platform/motion/Tween.h"
#include "platform/ui/Canvas.h"
#include "platform/ui/Controls.h"
#include "support/MakeImage.h"
#include "support/Test.h"

namespace {
struct TourTest : PlayerTest {
    TourTest() {
        Ref<Node> screen = Node::Make("screen");
        screen->Add<Canvas>();
        window = MakeImage("window", screen, {0, 0}, {1200, 800});
        button = MakeImage("button", window, {490, 210}, {100, 60})->Add<Button>();
        button->onClick.Subscribe(button, [this] { ++clicks; });
    }

    void Play(const std::string& step) {
        const std::string steps = App::dataFolder + "/tour.json";
        ASSERT_TRUE(Files::Write(steps, "{ \"steps\": [" + step + "] }"));
        StartTour(steps, App::dataFolder);
        t.Until(App::Quitting, 40);
    }

    Ref<Node> window;
    Ref<Button> button;
    int clicks = 0;
};
}  // namespace

TEST_F(TourTest, PressesAButtonInAnOpeningWindow) {
    window->SetLocalScale(Vec3(0.5F));
    Tween::Scale(window, Vec3(1), 0.3).Ease(Ease::OutBack);
    Play(R"({ "press": "Button" })");
    EXPECT_EQ(clicks, 1);
    EXPECT_FALSE(TourFailed());
}

TEST_F(TourTest, PressesAgainWhenSomethingElseCaughtThePress) {
    Ref<Node> veil = MakeImage("veil", window, {0, 0}, {1200, 800});
    veil->SetActive(false);
    int frames = 0;  // with a finger on the screen
    t.BeforeFrame([&] { veil->SetActive(!Input::touches.empty() && ++frames < 6); });
    Play(R"({ "press": "Button" })");
    EXPECT_EQ(clicks, 1);
    EXPECT_FALSE(TourFailed());
}

TEST_F(TourTest, StepDoesNotTimeOutAfterASuspendedMachineWakes) {
    window->SetActive(false);
    int frames = 0;
    t.BeforeFrame([&] {
        if (++frames == 3) Clock::Advance(60);
        if (frames == 9) window->SetActive(true);
    });
    Play(R"({ "press": "Button" })");
    EXPECT_EQ(clicks, 1);
    EXPECT_FALSE(TourFailed());
}

TEST_F(TourTest, FailsWhenThereIsNothingToPress) {
    window->SetActive(false);
    Play(R"({ "press": "Button", "seconds": 1 })");
    EXPECT_EQ(clicks, 0);
    EXPECT_TRUE(TourFailed());
}
