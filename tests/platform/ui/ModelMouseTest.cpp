#include "platform/render/Camera.h"
#include "platform/scene/Box.h"
#include "platform/ui/Canvas.h"
#include "platform/ui/Graphic.h"
#include "platform/ui/Layout.h"
#include "support/Test.h"

namespace {
struct Model : Component {
    std::string heard;
    void OnNotice(Notice notice, const Args&) override {
        if (notice == Notice::MouseDown) heard += "down ";
        if (notice == Notice::MouseUpAsButton) heard += "button ";
        if (notice == Notice::MouseUp) heard += "up ";
        if (notice == Notice::MouseEnter) heard += "enter ";
        if (notice == Notice::MouseExit) heard += "exit ";
    }
};
}  // namespace

TEST_F(PlayerTest, AModelIsPressedThroughItsBoxUnlessSomethingCoversIt) {
    Ref<Camera> camera = Node::Make("camera")->Add<Camera>();
    Ref<Node> node = Node::Make("model");
    node->SetPos({2, 0, 10});
    node->Add<Box>()->size = {2, 2, 2};
    Ref<Model> model = node->Add<Model>();
    Vec2 at = Vec2(camera->ToScreen(node->Pos())), beside = Vec2(camera->ToScreen({5, 0, 10}));
    t.Press(at), t.Release();
    EXPECT_EQ(model->heard, "enter down button up ");
    model->heard.clear();
    t.Press(at), t.Move(beside), t.Release();
    EXPECT_EQ(model->heard, "down exit up ");
    model->heard.clear();
    Ref<Node> cover = Node::Make("cover", Node::Make("canvas")->Add<Canvas>()->node());
    cover->GetOrAdd<Layout>()->size = {4000, 4000};
    cover->Add<Graphic>();
    t.Press(at), t.Release();
    EXPECT_EQ(model->heard, "");
}
