#include "support/PainterTest.h"

#include "platform/ui/Controls.h"

TEST_F(PainterTest, APictureThatStandsStillIsDrawnOnce) {
    EXPECT_TRUE(Draws());  // also an empty screen
    EXPECT_FALSE(Draws());
    canvas->Add<Canvas>();
    Ref<Text> text = node->Add<Text>();
    text->text = "1:00";
    EXPECT_TRUE(Draws());
    EXPECT_FALSE(Draws());
    text->text = "0:59";
    EXPECT_TRUE(Draws());
    painter.Forget();
    EXPECT_TRUE(Draws());
    EXPECT_FALSE(Draws());
}

TEST_F(PainterTest, ATextureIsSeenToComeToFillAndToBeReplaced) {
    canvas->Add<Canvas>();
    Ref<RawImage> image = node->Add<RawImage>();
    auto make = [] {
        auto texture = MakeOwned<Texture>();
        texture->width = texture->height = 1;
        return texture;
    };
    Owned<Texture> texture = make();
    image->texture = texture;
    EXPECT_TRUE(Draws());
    texture->pixels = {0xffffffff};
    EXPECT_TRUE(Draws());
    for (int i = 0; i < 20; ++i) {  // the memory of one that has ended is likely to be the next one's
        texture = {};
        Object::FreeEnded();
        texture = make();
        texture->pixels = {0xff0000ff};
        image->texture = texture;
        ASSERT_TRUE(Draws());
        ASSERT_FALSE(Draws());
    }
}

// Each of them is drawn in a way of its own, as without a graphics card there is no time for more.
TEST_F(PainterTest, PicturesOfEachKindKeepTheirColours) {
    canvas->Add<Canvas>();
    node->GetOrAdd<Layout>()->size = {400, 400};
    constexpr int kSide = 300;
    auto filled = [](std::uint32_t pixel) {
        auto texture = MakeOwned<Texture>();
        texture->width = texture->height = kSide;
        texture->pixels.assign(kSide * kSide, pixel);
        return texture;
    };
    const Owned<Texture> solid = filled(0xff0080ff), thin = filled(0x800080ff);
    const Color orange = Color::Parse("#FF8000"), half{0.5F, 1, 0.25F, 0.5F};
    auto seen = [&] {
        t.Step();
        return Painted().At(node->Pos() + Vec3(50, 30, 0));
    };
    auto expect = [&](Color color, const char* which) {
        const Color found = seen();
        EXPECT_NEAR(found.r, color.r, 0.01F) << which;
        EXPECT_NEAR(found.g, color.g, 0.01F) << which;
        EXPECT_NEAR(found.b, color.b, 0.01F) << which;
    };
    Ref<RawImage> image = node->Add<RawImage>();
    image->color = orange;
    expect(orange, "only a colour");
    image->color = half;
    expect({0.25F, 0.5F, 0.125F, 1}, "a colour to look through");
    image->texture = solid;
    image->color = {};
    expect(orange, "a picture");
    image->color = half;
    expect({0.25F, 0.25F, 0, 1}, "a coloured picture");
    image->texture = thin;
    image->color = {};
    expect({0.5F, 0.25F, 0, 1}, "a picture to look through");
}
