/*
 * Builds a node from a small JSON template for each of three scene controllers and checks which
 * shader and texture its renderer ends up with after half a second.
 */
#include "battle/BattleController.h"
#include "platform/assets/Template.h"
#include "platform/render/Renderer.h"
#include "support/WidgetTest.h"

TEST_F(WidgetTest, BackgroundControllersSetTheSceneImages) {
    BattleController::MapId = 1;
    auto before = MakeOwned<Texture>();
    before->name = "as it was";

    struct {
        // The material starts with "Unlit/Transparent" and the texture "as it was", so the first
        // and third cases must replace both, while the foreground controller must leave the
        // texture alone.
        const char *component, *shader, *picture;
    } cases[] = {{R"({"BackgroundController": {"Background": "."}})", "Unlit/Texture", "meadow_hd"},
                 {R"({"ForegroundController": {"Foreground": "."}})", "Unlit/Transparent", "as it was"},
                 {R"({"LoginBgController": {"Background": "."}})", "Unlit/Texture", "login"}};

    for (const auto& [component, shader, picture] : cases) {
        SCOPED_TRACE(component);
        Owned<Template> place = Template::Read("place", component);
        // The renderer is added after the template has been made, so the controller can't find it
        // until a later frame.
        Ref<Renderer> renderer = place->Make()->Add<Renderer>();
        renderer->materials = {Material::Make(Shader::Find("Unlit/Transparent"))};
        renderer->materials[0]->mainTexture = before;
        t.Run(0.5);
        EXPECT_EQ(renderer->materials[0]->shader->name, shader);
        EXPECT_EQ(renderer->materials[0]->mainTexture->name, picture);
    }
}
