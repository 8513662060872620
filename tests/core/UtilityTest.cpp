#include "core/Utility.h"

#include "platform/render/Camera.h"
#include "platform/render/Particles.h"
#include "platform/scene/Scenes.h"
#include "platform/ui/Canvas.h"
#include "platform/ui/Layout.h"
#include "support/Test.h"

namespace {
using UtilityTest = PlayerTest;

TEST_F(UtilityTest, SharedCoroutineOutlivesItsScene) {
    int frames = 0;
    auto count = [](int* to) -> Routine {
        for (;; ++*to) co_await NextFrame();
    };
    Utility::StartCoroutine(count(&frames));
    Scenes::Remove(Scenes::Active());
    t.Step(3);
    EXPECT_EQ(frames, 3);
}

TEST_F(UtilityTest, Md5IsWrittenInLowerCaseHexDigits) {
    EXPECT_EQ(Utility::GetMD5String("abc"), "900150983cd24fb0d6963f7d28e17f72");
}

TEST_F(UtilityTest, UnixTimeIsRoundedHalfToEven) {
    EXPECT_EQ(Utility::DateTimeToUnixTime(2.5), 2);
    EXPECT_EQ(Utility::DateTimeToUnixTime(3.5), 4);
}

TEST_F(UtilityTest, ServerTimeIsConvertedToLocalTime) {
    setenv("TZ", "XYZ-8", 1);
    tzset();
    EXPECT_EQ(Utility::DateTimeFromUnixTime(1'000'000), 1'000'000 + 8 * 3600);
}

TEST_F(UtilityTest, ParticlesAreMirroredWithTheirActor) {
    auto make = [](bool stretched) {
        Ref<Particles> effect = Node::Make("effect")->Add<Particles>();
        effect->renderer = effect->node().Add<Renderer>();
        effect->renderer->stretched = stretched;
        return effect;
    };
    std::vector<Ref<Particles>> effects{make(true), make(false), {}};
    Utility::MirrorParticleSystem(effects, false);
    EXPECT_EQ(effects[1]->scaling, Particles::Local);
    Utility::MirrorParticleSystem(effects, true);
    EXPECT_EQ(effects[1]->scaling, Particles::Hierarchy);
    EXPECT_NEAR(effects[0]->node().Up().y, -1, 0.001);
    EXPECT_EQ(effects[0]->scaling, Particles::Local);
}

TEST_F(UtilityTest, ScenePositionIsConvertedToUIPosition) {
    Ref<Camera> scene = Node::Make("scene")->Add<Camera>();
    Ref<Camera> ui = Node::Make("ui")->Add<Camera>();
    ui->orthographic = true;
    Ref<Node> canvas = Node::Make("canvas");
    canvas->Add<Canvas>()->camera = ui;
    Ref<Layout> rect = Node::Make("rect", canvas)->GetOrAdd<Layout>();
    t.Step();
    Vec3 ahead = Utility::ScenePosToUIRectPos(scene, ui, rect, {0, 0, 10});
    Vec2 seen(ui->ToScreen(ahead)), wanted(scene->ToScreen({0, 0, 10}));
    EXPECT_NEAR(seen.x, wanted.x, 0.5);
    EXPECT_NEAR(seen.y, wanted.y, 0.5);
    EXPECT_EQ(Utility::ScenePosToUIRectPos({}, ui, rect, {0, 0, 10}), Vec3(0));
}
}  // namespace
