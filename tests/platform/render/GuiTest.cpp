#include "platform/render/Gui.h"

#include "platform/device/Screen.h"
#include "platform/render/DrawList.h"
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
}  // namespace

TEST_F(PlayerTest, ADeveloperPressesSwitchesAndDragsInAGuiWindow) {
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
    ASSERT_FALSE(Frame::items.empty());
    press(at(150, 100), at(155, 105));
    EXPECT_EQ(window->presses, 1);
    press(at(150, 100), at(350, 100));
    EXPECT_EQ(window->presses, 1) << "released beside it";
    press(at(130, 140), at(130, 140));
    EXPECT_TRUE(window->on);
    press(at(200, 60), at(250, 160));
    EXPECT_EQ(window->place, (Rect{150, 150, 300, 200}));
    press(at(200, 200), at(200, 200));
    EXPECT_EQ(window->presses, 2) << "the button moved with its window";
}
