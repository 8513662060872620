/*
 * Builds a small instructions panel from a template without starting the city, then checks its
 * drawing order and how it closes.
 */
#include "features/main/UI_InstructionsPanel.h"

#include "platform/assets/Template.h"
#include "platform/ui/Canvas.h"
#include "support/Test.h"

TEST_F(PlayerTest, InstructionsStayOnTopUntilATapOutside) {
    Owned<Template> panel = Template::Read("Instructions.prefab", R"({ "UI_InstructionsPanel": {}, "children": [
        { "name": "DynamicInfosCanvas", "off": true, "children": [
          { "name": "Mask", "Image": {}, "children": [
            { "name": "Background", "size": [400, 300], "children": [
              { "name": "TitleDesc", "Text": "" },
              { "name": "RectScroll", "children": [ { "name": "ViewPort", "children": [ { "name": "Content", "Text": "" } ] } ] } ] } ] } ] } ] })");
    Ref<Node> canvas = Node::Make("canvas");
    canvas->Add<Canvas>();
    Ref<Node> instructions = panel->Make(canvas);
    // A node added later to the same parent would normally be drawn in front, so the panel has to
    // raise itself above it when it is shown.
    Ref<Node> newer = Node::Make("newer", canvas);
    t.Step();
    UI_InstructionsPanel::mInstance->SetInstructions("How", "So");
    t.Step();
    EXPECT_GT(instructions->Order(), newer->Order());
    EXPECT_EQ(t.Texts(), (std::vector<std::string>{"How", "So"}));
    // The click goes to the mask around the 400 by 300 background, and both texts must disappear.
    t.Click(instructions->Child("DynamicInfosCanvas/Mask"));
    t.Step();
    EXPECT_EQ(t.Texts(), std::vector<std::string>{});
}
