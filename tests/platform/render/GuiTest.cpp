#include "platform/render/Gui.h"

#include "platform/device/Screen.h"
#include "platform/render/DrawList.h"
#include "platform/render/Fonts.h"
#include "platform/scene/Frame.h"
#include "support/Test.h"

namespace {
struct DebugWindow : Component {
    Rect place{100, 50, 300, 200};
    int presses = 0;
    bool on = false;

    void OnGui() override {
        place = Gui::Window(1, place, "Debug", [this] {
            if (Gui::Button({10, 40, 100, 30}, "Press")) ++presses;
            on = Gui::Toggle({10, 80, 100, 30}, on, "Switch");
            Gui::DragArea({0, 0, 300, 30});
        });
    }
};

struct DebugText : Component {
    void OnGui() override { Gui::Label({0, 0, 500, 100}, "a<color=#FF0000>b<size=40>c</size></color>", {{0, 1, 0, 0.5F}, 20}); }
};
}  // namespace

TEST_F(PlayerTest, DebugWindowReactsToClicksAndDragging) {
    Ref<DebugWindow> window = Node::Make("debug")->Add<DebugWindow>();
    auto at = [](float x, float y) { return Vec2(x, static_cast<float>(Screen::viewHeight) - y); };
    auto press = [&](Vec2 from, Vec2 to) {
        t.Press(from);
        t.Step();
        t.Move(to);
        t.Step();
        t.Release();
        t.Step();
    };
    t.Step();
    ASSERT_FALSE(Frame::drawList.empty());
    press(at(150, 100), at(155, 105));
    EXPECT_EQ(window->presses, 1);
    press(at(150, 100), at(350, 100));
    EXPECT_EQ(window->presses, 1) << "a press that is released beside the button should not count";
    press(at(130, 140), at(130, 140));
    EXPECT_TRUE(window->on);
    press(at(200, 60), at(250, 160));
    EXPECT_EQ(window->place, (Rect{150, 150, 300, 200}));
    press(at(200, 200), at(200, 200));
    EXPECT_EQ(window->presses, 2) << "the button should have moved with its window";
}

TEST_F(PlayerTest, DebugLabelAppliesColorAndSizeTags) {
    Node::Make("debug")->Add<DebugText>();
    t.Step();
    ASSERT_EQ(Frame::drawList.size(), 1U);
    std::span<const Vertex> points = Frame::drawList.Points(Frame::drawList[0]);
    ASSERT_EQ(points.size(), 12U);  // three runs of text with four vertices each
    EXPECT_EQ(points[0].color, (Color{0, 1, 0, 0.5F}));
    EXPECT_EQ(points[4].color, (Color{1, 0, 0, 0.5F}));
    auto baseline = [](const Vertex& top, float size) { return top.at.y - size * Fonts::Ascent(); };
    EXPECT_NEAR(baseline(points[5], 20), baseline(points[9], 40), 0.01);
}
