/*
 * Checks how mouse and touch input reaches a model in the scene that is hit through its Box rather
 * than through an element of the user interface. Model writes each mouse notice it gets as a word
 * into heard, so one string shows both which notices came and in what order. The simulated pointer
 * presses at the screen point where the camera shows the model's centre. Cover lays an element of
 * the user interface over that point to test that it keeps the input from the model.
 */
#include "platform/render/Camera.h"
#include "platform/scene/Box.h"
#include "platform/ui/Canvas.h"
#include "platform/ui/Graphic.h"
#include "platform/ui/Layout.h"
#include "platform/ui/Pointer.h"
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

struct ModelMouseTest : PlayerTest {
    // The camera is a member with an initialiser, so it exists before this body runs and can
    // already project the model's position.
    ModelMouseTest() {
        Ref<Node> node = Node::Make("model");
        node->SetPos({2, 0, 10});
        node->Add<Box>()->size = {2, 2, 2};
        model = node->Add<Model>();
        at = Vec2(camera->ToScreen(node->Pos()));
    }

    static Ref<Node> Cover() {
        Ref<Node> cover = Node::Make("cover", Node::Make("canvas")->Add<Canvas>()->node());
        cover->GetOrAdd<Layout>()->size = {4000, 4000};
        cover->Add<Graphic>();
        return cover;
    }

    Ref<Camera> camera = Node::Make("camera")->Add<Camera>();
    Ref<Model> model;
    Vec2 at{0};  // the model's centre on the screen
};
}  // namespace

TEST_F(ModelMouseTest, ModelIsClickedThroughItsBoxUnlessCovered) {
    // The box reaches from x = 1 to x = 3, so x = 5 lies clearly outside.
    Vec2 beside = Vec2(camera->ToScreen({5, 0, 10}));
    t.Press(at);
    t.Release();
    EXPECT_EQ(model->heard, "enter down button up ");
    model->heard.clear();
    t.Press(at);
    t.Move(beside);
    t.Release();
    // No "enter" comes here, as the pointer had stayed on the model since the first click.
    // Releasing beside the model still sends "up" to the pressed model, but not "button".
    EXPECT_EQ(model->heard, "down exit up ");
    model->heard.clear();
    Cover();
    t.Press(at);
    t.Release();
    EXPECT_EQ(model->heard, "");
}

TEST_F(ModelMouseTest, FirstTouchActsAsTheMouse) {
    t.Touch(3, Touch::Began, at);
    // The second finger touches the same point, yet none of its events may appear in heard.
    // Lifting the first finger ends with "exit", unlike releasing a mouse button, since no pointer
    // is left on the model.
    t.Touch(4, Touch::Began, at);
    t.Touch(4, Touch::Ended, at);
    t.Touch(3, Touch::Ended, at);
    EXPECT_EQ(model->heard, "enter down button up exit ");
}

TEST_F(ModelMouseTest, PressThatHidesAnElementDoesNotReachTheModel) {
    Ref<Node> cover = Cover();
    // The element disappears while its own press is being handled. The model behind it must not
    // receive that same press.
    cover->Add<PointerEvents>()->on[Pointer::Down].Subscribe(cover, [cover] { cover->SetActive(false); });
    t.Press(at);
    EXPECT_FALSE(cover->Active());
    EXPECT_EQ(model->heard, "");
    t.Release();
    // With the cover gone the pointer is over the model, but it was not pressed there, so neither
    // "button" nor "up" follows.
    EXPECT_EQ(model->heard, "enter ");
}
