/*
 * Tests the displays for developers that lie over the game: the debug information, the draggable
 * frame rate window and the key that saves a screenshot. They are judged by what is drawn in a
 * frame or written to a file. Several switches here are static, such as the clock's scale,
 * IsShowFps and capturePng, so the tests set them back for those that run later.
 */
#include <regex>

#include "features/devtools/CaptureScreenshot.h"
#include "features/devtools/DebugInfo.h"
#include "features/devtools/NcDrawFpsRect.h"
#include "platform/device/Screen.h"
#include "platform/files/Files.h"
#include "platform/render/DrawList.h"
#include "platform/render/Renderer.h"
#include "platform/ui/Text.h"
#include "support/MethodStub.h"
#include "support/WidgetTest.h"

using testing::Contains;
using testing::Not;

struct DebugInfoTest : WidgetTest {};

TEST_F(DebugInfoTest, PatchCanEnableTheDebugInfo) {  // patches run between both steps of the launch
    RunToEnd(GlobalUI::Active->Preload());
    // The stub must be in place before Preload1, because that step decides whether the debug
    // information is created.
    MethodStub open("GameManager", "OpenDebug", [](std::span<Value>) -> Value { return true; });
    RunToEnd(GlobalUI::Active->Preload1());
    ASSERT_TRUE(DebugInfo::Active);
    Clock::scale = 0;  // also while a fight is paused
    // The display has to go on measuring by real time although the game's clock stands still. A
    // little more than a second gives it a complete measurement.
    t.Run(1.2);
    Clock::scale = 1;
    EXPECT_THAT(t.Texts(DebugInfo::Active->node()), testing::IsSupersetOf({"30.0", "1920", "1080"}));
    SaveScreenshot("DebugInfo");

    Ref<Renderer> model = Node::Make("model")->Add<Renderer>();
    // Six indices make 2 triangles over 4 vertices, which are the two numbers expected below.
    model->mesh = Mesh::Make();
    model->mesh->vertices.resize(4);
    model->mesh->triangles = {0, 1, 2, 0, 2, 3};
    DebugInfo::Active->RenderStat();
    EXPECT_THAT(t.Texts(DebugInfo::Active->node()), testing::IsSupersetOf({"2", "4"}));
    DebugInfo::Active->SetVisible(false);
    EXPECT_THAT(t.Texts(), Not(Contains("30.0")));
}

TEST_F(DebugInfoTest, DebugInfoIsOffByDefault) {
    Preload();
    EXPECT_FALSE(DebugInfo::Active);
}

namespace {
struct FpsTest : PlayerTest {
    // Searches the drawn frame and returns what follows the five characters of the label, or an
    // empty text when the window is not drawn. The colour is written only if the caller passes a
    // place for it.
    std::string Rate(Color* color = nullptr) const {
        for (const DrawItem& item : t.Frame())
            if (item.text.starts_with("FPS: ")) {
                if (color) *color = item.color;
                return item.text.substr(5);
            }
        return "";
    }

    // Relies on the window's background being the first thing drawn.
    Rect Window() const { return t.Frame()[0].rect; }
    Ref<Node> node = Node::Make("frames");
};
}  // namespace

TEST_F(FpsTest, FrameRateWindowCanBeDragged) {
    t.Screen(1280, 720);
    node->Add<NcDrawFpsRect>();
    t.Step();
    Color color;
    // Nothing has been measured after a single step, so the rate is not a number. Its spelling
    // depends on the platform's formatting.
    EXPECT_TRUE(Rate(&color).find("nan") != std::string::npos || Rate().find("NaN") != std::string::npos) << Rate();
    EXPECT_EQ(color, (Color{1, 0, 0, 1}));
    EXPECT_EQ(Window(), (Rect{245, 570, 150, 150}));
    for (const DrawItem& item : t.Frame())
        EXPECT_LE(item.lines ? item.lines->lines.size() : 0, 1U) << item.text << " should have only one line";
    t.Run(1.1);
    EXPECT_EQ(Rate(&color), "30.0");
    EXPECT_GT(color.g, 0.9F);
    // The first drag moves the window from 245, 570 by 40 and -20 to 285, 550. The second starts
    // outside and must leave it there, so both passes expect the same place.
    for (Vec2 from : {Vec2(300, 650), Vec2(800, 300)}) {  // inside and outside of the window
        t.Press(from);
        t.Step();
        t.Move(from + Vec2(40, -20));
        t.Step(2);
        t.Release();
        t.Step(2);
        EXPECT_EQ(Window(), (Rect{285, 550, 150, 150}));
    }
    NcDrawFpsRect::IsShowFps = false;
    t.Step();
    EXPECT_EQ(Rate(), "");
    NcDrawFpsRect::IsShowFps = true;
}

TEST_F(PlayerTest, UpKeySavesAScreenshot) {
    Ref<CaptureScreenshot> camera = Node::Make("camera")->Add<CaptureScreenshot>();
    camera->SavePath = "shots";
    camera->SuperSize = 2;
    // The fake picture contains the factor it was asked for, so the file's content proves that
    // SuperSize was passed on.
    Screen::capturePng = [](int factor) { return "picture x" + std::to_string(factor); };
    t.Step();
    // The name comes from the date and time, with hyphens for the colons, which Windows does not
    // allow in file names.
    const std::string file = App::dataFolder + "/shots/" + std::regex_replace(Clock::DateText(), std::regex(":"), "-") + ".png";
    t.Key(Keys::Up);
    t.Step(2);
    EXPECT_EQ(Files::Read(file), "picture x2") << file;
    Screen::capturePng = {};
}
