/*
 * Reads the image copies of a frame from the draw list and compares their sizes and passes with
 * the expected chain for each effect. Timed effects are run forward and judged by their fields,
 * and the last test measures brightness in the rendered picture. The tests share one camera node,
 * to which they add the effects they need. Since the list describes a frame already drawn, a
 * changed setting shows only after another step.
 */
#include <gmock/gmock.h>

#include "fx/BloomAndVegnet.h"
#include "fx/BlurGenerator.h"
#include "fx/LightWhite.h"
#include "fx/SingleFrameEffect.h"
#include "platform/render/Bloom.h"
#include "platform/render/Camera.h"
#include "platform/render/DrawList.h"
#include "platform/render/Renderer.h"
#include "support/RenderedFrame.h"
#include "support/Test.h"

using testing::ElementsAre;

namespace {
struct ImageEffectsTest : PlayerTest {
    struct Step {  // one image drawn into another
        // A size of 0 x 0 stands for the screen, which has no target texture. The value for a
        // plain copy differs from −1, which the blur's own steps carry.
        int width, height, pass;  // pass −2: a plain copy
        bool operator==(const Step&) const = default;
    };

    static constexpr int kPlain = -2;

    std::vector<Step> Steps() const {
        std::vector<Step> steps;
        for (const DrawItem& item : t.Frame())
            if (item.kind == DrawItem::Copy)
                steps.push_back({item.target ? item.target->width : 0, item.target ? item.target->height : 0,
                                 item.material ? item.pass : kPlain});
        return steps;
    }

    // With this size a quarter of the resolution is 320 x 180 and a half is 640 x 360, the numbers
    // expected below.
    ImageEffectsTest() { t.Screen(1280, 720); }
    Ref<Camera> camera = Node::Make("eye")->Add<Camera>();
    // Needs the camera, so it must be declared after it.
    Node& eye = camera->node();
};

// GoogleTest finds this function through the namespace of its argument, so it must stay in the
// same namespace as the fixture. Failed comparisons then print readable steps.
void PrintTo(const ImageEffectsTest::Step& step, std::ostream* to) {
    *to << step.width << "x" << step.height << " pass " << step.pass;
}
}  // namespace

TEST_F(ImageEffectsTest, BlurRunsAtAQuarterOfTheResolution) {
    Ref<BlurGenerator> blur = eye.Add<BlurGenerator>();
    t.Step();
    EXPECT_THAT(Steps(), ElementsAre()) << "the effect should only apply to render textures";
    camera->target = RenderTexture::Make(1280, 720);
    t.Step();
    const Step whole{1280, 720, kPlain};
    EXPECT_THAT(Steps(), ElementsAre(whole, whole)) << "the image should be copied out of the texture and back";
    blur->blurMat = Material::Make(Shader::Find("Hidden/Blur"));
    blur->useBlur = true;
    blur->times = 0;
    t.Step();
    // Even with times at 0 the image is shrunk and blurred in two quarter-size steps before it
    // returns to full size.
    EXPECT_THAT(Steps(), ElementsAre(whole, Step{320, 180, -1}, Step{320, 180, -1}, Step{1280, 720, -1}));
}

TEST_F(ImageEffectsTest, BloomRunsThePassesOfItsSettings) {
    Ref<BloomAndVegnet> bloom = eye.Add<BloomAndVegnet>();
    bloom->fastBloomShader = Shader::Find("Hidden/FastBloom");
    t.Step();
    // Pass 1 shrinks the image, 2 and 3 blur it, and pass 0 writes the result to the screen. The
    // Sgx type below replaces 2 and 3 with 4 and 5, while the higher resolution changes only the
    // size.
    EXPECT_THAT(Steps(), ElementsAre(Step{320, 180, 1}, Step{320, 180, 2}, Step{320, 180, 3}, Step{0, 0, 0}));
    bloom->resolution = BloomAndVegnet::Resolution::High;
    bloom->blurType = BloomAndVegnet::BlurType::Sgx;
    t.Step();
    EXPECT_THAT(Steps(), ElementsAre(Step{640, 360, 1}, Step{640, 360, 4}, Step{640, 360, 5}, Step{0, 0, 0}));
    bloom->fastBloomShader = {};
    t.Step();
    EXPECT_THAT(Steps(), ElementsAre(Step{0, 0, kPlain})) << "the image should be copied unchanged";
    // Without its shader the effect turns itself off, but the frame in which it notices still
    // needs the plain copy checked above.
    EXPECT_FALSE(bloom->Enabled());
}

TEST_F(ImageEffectsTest, MyClipAppliesToOneFrameOnly) {
    eye.Add<MyClip>();
    // The second round shows that the effect can be enabled again after it has ended.
    for (int i = 0; i < 2; ++i) {
        eye.Get<MyClip>()->SetEnabled(true);
        t.Step();
        EXPECT_EQ(Steps().size(), 1U);
        t.Step();
        EXPECT_THAT(Steps(), ElementsAre());
    }
}

TEST_F(ImageEffectsTest, LightningFlashesThreeTimes) {
    Ref<LightWhite> light = eye.Add<LightWhite>();
    Ref<Vignetting_simple> vignette = eye.Add<Vignetting_simple>();
    light->setVignet(vignette);
    light->setOne();
    t.Run(1.9);
    EXPECT_EQ(light->_brightness, 1);
    EXPECT_TRUE(vignette->Enabled());
    int flashes = 0;
    float brightest = 0;
    // Ends only when the effect clears isTotalStart itself. The previous brightness is stored
    // after each round, so a flash counts once, on its way up: 2.3 to 2.7 counts, 2.7 to 2.9 does
    // not.
    for (float before = 1; light->isTotalStart; before = light->_brightness) {
        t.Step();
        flashes += before <= 2.5F && light->_brightness > 2.5F;
        brightest = std::max(brightest, light->_brightness);
        EXPECT_EQ(vignette->Enabled(), light->_brightness == 1);
    }
    EXPECT_EQ(flashes, 3);
    // Brightness is sampled once a frame, so the exact peak can fall between two samples.
    EXPECT_NEAR(brightest, 3, 0.3);
    EXPECT_TRUE(vignette->Enabled());
    EXPECT_EQ(light->_brightness, 1);
}

TEST_F(ImageEffectsTest, VignetteDarkensTheImageForAMoment) {
    Ref<Vignetting_simple> vignette = eye.Add<Vignetting_simple>();
    t.Step();
    EXPECT_THAT(Steps(), ElementsAre(Step{0, 0, 0}));
    vignette->setStateShade();
    t.Run(1.4);
    EXPECT_GT(vignette->_maxDis, 2);
    EXPECT_GT(vignette->_maxBlack, 0.6F);
    t.Run(0.3);
    // About 1.7 seconds after the start both values must be back exactly at their resting values,
    // and the last frame is a plain copy again.
    EXPECT_EQ(vignette->_maxDis, 0.6F);
    EXPECT_EQ(vignette->_maxBlack, 0.2F);
    EXPECT_THAT(Steps(), ElementsAre(Step{0, 0, kPlain}));
}

TEST_F(ImageEffectsTest, ImageEffectsAreVisibleOnScreen) {
    Ref<Renderer> window = Node::Make("a bright window in a grey wall")->Add<Renderer>();
    window->node().SetPos({0, 0, 10});
    window->materials = {Material::Make(Shader::Find("Unlit/Transparent"))};
    camera->background = {0.25F, 0.25F, 0.25F, 1};
    camera->orthographic = true;
    camera->orthoSize = 2;

    struct Light {  // brightness in the centre of the window, beside it and in a corner
        float middle, beside, corner;
    };

    // Steps before reading the picture, so each call shows the settings made just before it.
    auto seen = [&] {
        t.Step();
        const RenderedFrame image;
        return Light{image.At({640, 360}).r, image.At({640 + 94, 360}).r, image.At({5, 5}).r};
    };
    const Light plain = seen();
    // Equal values prove that the pixel 94 to the right of the centre shows bare background, not
    // the window. Extra light measured there later must come from an effect.
    EXPECT_EQ(plain.beside, plain.corner);

    Ref<Bloom> plainBloom = eye.Add<Bloom>();
    Light changed = seen();
    EXPECT_GT(changed.beside, plain.beside + 0.03F) << "the window's light should spread beyond its edge";
    EXPECT_EQ(changed.corner, plain.corner);
    // Each effect is switched off before the next is added, so that every comparison with the
    // plain picture concerns a single effect.
    plainBloom->SetEnabled(false);

    Ref<BloomAndVegnet> bloom = eye.Add<BloomAndVegnet>();
    bloom->fastBloomShader = Shader::Find("Hidden/FastBloom");
    bloom->blurSize = 4;
    changed = seen();
    EXPECT_GT(changed.beside, plain.beside + 0.03F) << "the window's light should spread beyond its edge";
    EXPECT_LT(changed.corner, plain.corner - 0.02F);
    bloom->SetEnabled(false);

    Ref<Vignetting_simple> vignette = eye.Add<Vignetting_simple>();
    changed = seen();
    EXPECT_LT(changed.corner, plain.corner - 0.05F);
    EXPECT_NEAR(changed.middle, plain.middle, 0.01F);
    vignette->SetEnabled(false);

    Ref<LightWhite> lightning = eye.Add<LightWhite>();
    // The fields are set directly because setOne is followed by almost two seconds at normal
    // brightness.
    lightning->isTotalStart = true;
    lightning->_brightness = 2;
    changed = seen();
    EXPECT_GT(changed.beside, plain.beside * 2);
    EXPECT_GT(changed.corner, plain.corner * 2);
}
