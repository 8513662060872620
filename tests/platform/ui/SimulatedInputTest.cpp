/*
 * Checks typing, clicking and dragging with the simulated player on real controls. The scrolling
 * test clicks a button inside a list, drags it and then scrolls it out of view, since a press on a
 * row can mean either a click or a scroll.
 */
#include <gtest/gtest-spi.h>

#include "platform/ui/Canvas.h"
#include "platform/ui/Controls.h"
#include "support/MakeImage.h"
#include "support/Test.h"

namespace {
// Checks the simulated touches and typing of support/Test.h, on which the tests of all windows rely.
struct SimulatedInputTest : PlayerTest {
    SimulatedInputTest() { canvas->Add<Canvas>(); }
    Ref<Node> canvas = Node::Make("canvas");
};
}  // namespace

TEST_F(SimulatedInputTest, TypesIntoAField) {
    Ref<InputField> field = MakeImage("field", canvas, {0, 0}, {300, 60})->Add<InputField>();
    t.Type(field, "abc");
    EXPECT_EQ(field->Value(), "abc");
}

TEST_F(SimulatedInputTest, DraggingAButtonScrollsItsListWithoutAClick) {
    Ref<Node> list = MakeImage("list", canvas, {0, 0}, {400, 400});
    Ref<Node> content = MakeImage("content", list, {0, 0}, {400, 1000});
    Ref<Button> button = MakeImage("row", content, {0, 420}, {400, 100})->Add<Button>();
    Ref<ScrollView> view = list->Add<ScrollView>();
    // Shows the top of the content, where the button is.
    view->SetPosition({0, 1});
    int clicks = 0;
    button->onClick.Subscribe(button, [&] { ++clicks; });
    t.Click(button);
    EXPECT_EQ(clicks, 1);
    Vec2 at = Vec2(button->node().Pos());
    t.Press(at);
    // Two moves make up a drag of 150 units. The content is 600 units higher than the view, so
    // even if the first move only started the drag, the other 50 would lower the position from 1
    // to about 0.917, below the limit of 0.95.
    t.Move(at + Vec2(0, 100));
    t.Move(at + Vec2(0, 150));
    t.Release();
    // The press has become a drag, so its release must not count as a click.
    EXPECT_EQ(clicks, 1);
    EXPECT_LT(view->Position().y, 0.95F);

    view->SetPosition({0, 0.5F});  // scrolls the button out of the list
    // The macro passes only if the click reports exactly one failure and that contains this text.
    EXPECT_NONFATAL_FAILURE(t.Click(button), "outside of canvas/list");
}
