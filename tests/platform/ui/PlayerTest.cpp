/*
 * Tests the test support itself: finding elements by the component and field that refer to them,
 * clicking them, and the messages of clicks that cannot succeed. MakePanel builds a panel whose
 * button counts its clicks, and MakeScreen gives it a canvas of a known size. Failures that are
 * expected are caught by GoogleTest's fake reporter, so they can be compared without failing the
 * test.
 */
#include <gtest/gtest-spi.h>

#include "platform/scene/Scenes.h"
#include "platform/ui/Button.h"
#include "platform/ui/Canvas.h"
#include "platform/ui/EventSystem.h"
#include "platform/ui/Image.h"
#include "platform/ui/Layout.h"
#include "support/Test.h"

namespace {
struct Panel : Component {
    // The names listed here are those by which Find reaches the fields, including "more[1]" for an
    // element of the vector.
    FIELDS(Panel, Component, button, more)
    Ref<Button> button;
    std::vector<Ref<Node>> more;
    int clicks = 0;
    void Count() { ++clicks; }
};

[[maybe_unused]] const ClassInfo& g_panel = Registered<Panel>::info;

Ref<Panel> MakePanel(Ref<Node> parent) {
    Ref<Panel> panel = Node::Make("panel", parent)->Add<Panel>();
    Ref<Node> button = Node::Make("button", panel->node());
    button->GetOrAdd<Layout>()->size = {100, 50};
    button->Add<Image>();
    panel->button = button->Add<Button>();
    panel->button->onClick.Subscribe(panel, &Panel::Count);
    // The first element is empty, so "more[1]" finds the button only if the index is respected.
    panel->more = {{}, button};
    return panel;
}

Ref<Node> MakeScreen() {
    Ref<Node> canvas = Node::Make("canvas");
    canvas->Add<Canvas>();
    canvas->GetOrAdd<Layout>()->size = {1920, 1080};
    canvas->SetPos({960, 540, 0});
    return canvas;
}
}  // namespace

TEST_F(PlayerTest, FindsAnElementByItsFieldAndClicksIt) {
    Ref<Panel> panel = MakePanel(MakeScreen());
    t.Click(t.Find<Button>("Panel", "button"));
    t.Click(t.Find<Node>("Panel", "more[1]"));
    EXPECT_EQ(panel->clicks, 2);
    EXPECT_FALSE(t.Find("Panel", "button", 1));
}

TEST_F(PlayerTest, FailedClickNamesWhatBlocksTheButton) {
    Ref<Panel> panel = MakePanel(MakeScreen());
    Ref<Button> button = panel->button;
    auto& player = t;
    // Returns the message of the first failure that a click reports, or an empty text if it
    // succeeds. In that case the searches below find nothing and the test fails.
    auto click = [&] {
        testing::TestPartResultArray failures;
        {
            // The catcher redirects failures only until the end of this block. Later checks are
            // reported as usual again.
            testing::ScopedFakeTestPartResultReporter catcher(
                testing::ScopedFakeTestPartResultReporter::INTERCEPT_ONLY_CURRENT_THREAD, &failures);
            player.Click(button);
        }
        return failures.size() ? std::string(failures.GetTestPartResult(0).message()) : "";
    };
    // Each obstacle is removed before the next one is set up, so that every message has a single
    // cause.
    button->interactable = false;
    EXPECT_NE(click().find("canvas/panel/button is disabled"), std::string::npos);
    button->interactable = true;
    panel->SetActive(false);
    EXPECT_NE(click().find("canvas/panel is inactive"), std::string::npos);
    panel->SetActive(true);
    // The mask is added to the canvas after the panel, so it is drawn over it, and its 500 units
    // cover the button of 100 by 50.
    Ref<Node> mask = Node::Make("mask", Scenes::Find("canvas"));
    mask->GetOrAdd<Layout>()->size = {500, 500};
    mask->Add<Image>();
    EXPECT_NE(click().find("canvas/mask lies over it"), std::string::npos);
    mask->Destroy();
    button->layout().at = {5000, 0};
    EXPECT_NE(click().find("off the screen"), std::string::npos);
    EXPECT_EQ(panel->clicks, 0);
}

TEST_F(PlayerTest, AnErrorThatWasExpectedIsNoFailure) {
    // The expectation has to come before the error. A part of the message is enough.
    t.ExpectError("too late");
    Log::Error("it came too late");
}
