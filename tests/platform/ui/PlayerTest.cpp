#include "platform/ui/Pointer.h"
#include "support/Test.h"

namespace {
struct Panel : Component {
    FIELDS(Panel, Component, button, more)
    Ref<PointerEvents> button;
    std::vector<Ref<Node>> more;
};
[[maybe_unused]] const ClassInfo& g_panel = Registered<Panel>::info;
}  // namespace

TEST_F(PlayerTest, FindsAnElementByItsFieldAndClicksIt) {
    Ref<Panel> panel = Node::Make("panel")->Add<Panel>();
    panel->button = Node::Make("button", panel->node())->Add<PointerEvents>();
    panel->more = {{}, panel->button->node()};
    int clicks = 0;
    panel->button->on[Pointer::Click].Subscribe(panel, [&] { ++clicks; });
    t.Click(t.Find<PointerEvents>("Panel", "button"));
    t.Click(t.Find<Node>("Panel", "more[1]"));
    EXPECT_EQ(clicks, 2);
    EXPECT_FALSE(t.Find("Panel", "button", 1));
}
TEST_F(PlayerTest, AnErrorThatWasExpectedIsNoFailure) {
    t.Expect("too late");
    Log::Error("it came too late");
}
