#include "support/PainterTest.h"

#include <numeric>
#include <random>

#include "platform/assets/Memory.h"
#include "platform/device/Screen.h"
#include "platform/render/HoldFrame.h"
#include "platform/render/Renderer.h"
#include "platform/ui/Controls.h"

TEST_F(PainterTest, UnchangedFrameIsNotDrawnAgain) {
    EXPECT_TRUE(NeedsRedraw());  // an empty screen is drawn once, too
    EXPECT_FALSE(NeedsRedraw());
    canvas->Add<Canvas>();
    Ref<Text> text = node->Add<Text>();
    text->text = "1:00";
    EXPECT_TRUE(NeedsRedraw());
    EXPECT_FALSE(NeedsRedraw());
    text->text = "0:59";
    EXPECT_TRUE(NeedsRedraw());
    painter.Invalidate();
    EXPECT_TRUE(NeedsRedraw());
    EXPECT_FALSE(NeedsRedraw());
}

TEST_F(PainterTest, StillPictureHoldsTheScreenOnlyForAMoment) {
    canvas->Add<Canvas>();
    Ref<Text> text = node->Add<Text>();
    EXPECT_TRUE(NeedsRedraw());
    {
        const HoldFrame hold;
        text->text = "half of it";
        EXPECT_FALSE(NeedsRedraw());
    }
    EXPECT_TRUE(NeedsRedraw());
    const HoldFrame forgotten;
    text->text = "all of it";
    int frames = 0;
    while (!NeedsRedraw() && frames < 100) ++frames;
    EXPECT_LE(frames, 10);
}

TEST_F(PainterTest, NewFilledAndReplacedTexturesAreDrawn) {
    canvas->Add<Canvas>();
    Ref<RawImage> image = node->Add<RawImage>();
    auto make = [] {
        auto texture = MakeOwned<Texture>();
        texture->width = texture->height = 1;
        return texture;
    };
    Owned<Texture> texture = make();
    image->texture = texture;
    EXPECT_TRUE(NeedsRedraw());
    texture->pixels = {0xffffffff};
    EXPECT_TRUE(NeedsRedraw());
    for (int i = 0; i < 20; ++i) {  // a new texture often gets the address of the last one
        texture = {};
        Object::FreeEnded();
        texture = make();
        texture->pixels = {0xff0000ff};
        image->texture = texture;
        ASSERT_TRUE(NeedsRedraw());
        ASSERT_FALSE(NeedsRedraw());
    }
}

TEST_F(PainterTest, DrawnTextureIsFreedOnceItIsNoLongerShown) {
    canvas->Add<Canvas>();
    Ref<Texture> texture = Memory::Make<Texture>();
    texture->width = texture->height = 1;
    texture->pixels = {0xffffffff};
    const std::weak_ptr<Object*> seen = texture->self;
    node->Add<RawImage>()->texture = std::exchange(texture, {});
    EXPECT_TRUE(NeedsRedraw());
    node->Destroy();
    Memory::FreeUnused();
    t.Step();
    EXPECT_TRUE(seen.expired());
}

// For speed without a graphics card, the painter has a separate code path for each of these kinds.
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
        return RenderedFrame().At(node->Pos() + Vec3(50, 30, 0));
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
    expect({0.25F, 0.5F, 0.125F, 1}, "a translucent colour");
    image->texture = solid;
    image->color = {};
    expect(orange, "a picture");
    image->color = half;
    expect({0.25F, 0.25F, 0, 1}, "a coloured picture");
    image->texture = thin;
    image->color = {};
    expect({0.5F, 0.25F, 0, 1}, "a translucent picture");
}

static Owned<Mesh> ClosedCube() {
    auto mesh = MakeOwned<Mesh>();
    mesh->CopyFrom(Mesh::Cube());
    mesh->colors.assign(mesh->vertices.size(), {});
    mesh->parts = {{0, mesh->triangles.size(), {}, true}};
    for (auto corner = mesh->triangles.begin(); corner != mesh->triangles.end(); corner += 3) {  // makes them all face outwards
        const auto at = [&](int i) { return mesh->vertices[static_cast<std::size_t>(corner[i])]; };
        if (glm::dot(glm::cross(at(2) - at(0), at(1) - at(0)), at(0)) < 0) std::swap(corner[1], corner[2]);
    }
    return mesh;
}

// The painter draws only the parts of the screen that have changed.
TEST_F(PainterTest, PartialRedrawLooksLikeAFullOne) {
    const Owned<Mesh> body = ClosedCube();
    canvas->Add<Canvas>();
    Ref<Camera> eye = Node::Make("eye")->Add<Camera>();
    eye->background = {0.2F, 0.3F, 0.4F, 1};
    std::vector<Ref<Node>> nodes;
    for (int i = 0; i < 30; ++i) {
        Ref<Node> one = nodes.emplace_back(Node::Make("one", i % 5 ? canvas : Ref<Node>()));
        if (i % 5 == 0) one->Add<Renderer>()->mesh = body;
        else if (i % 5 == 1) one->Add<Text>()->text = "gyp";
        else one->Add<Image>()->color = {0.3F, 0.1F * static_cast<float>(i % 10), 0.9F, 0.7F};
    }
    std::mt19937 random(5);
    auto below = [&](int end) { return std::uniform_int_distribution(0, end - 1)(random); };
    auto shake = [&](const Ref<Node>& one) {
        const bool model = !one->Parent();
        one->SetLocalPos(model ? Vec3(below(9) - 4, below(5) - 2, 8 + below(4)) : Vec3(below(1600) - 800, below(900) - 450, 0));
        one->SetAngles({0, 0, below(3) * 20});
        one->SetActive(below(6) > 0);
        if (Ref<Text> text = one->Get<Text>()) text->text = std::string(static_cast<std::size_t>(below(9)), 'j');
    };
    auto pixels = [](GlPainter& from) {
        SdlOwned<SDL_Surface> picture = from.ReadImage();
        return std::string(static_cast<const char*>(picture->pixels), static_cast<std::size_t>(picture->pitch * picture->h));
    };
    for (const Ref<Node>& one : nodes) shake(one);
    GlPainter fresh(false);
    for (int round = 0; round < 30; ++round) {
        for (int i = below(4); i >= 0; --i) shake(nodes[static_cast<std::size_t>(below(30))]);
        NeedsRedraw();
        fresh.Invalidate();
        fresh.DrawIfChanged(Frame::drawList);
        const std::string seen = pixels(painter), wanted = pixels(fresh);
        auto differ = [](char a, char b) { return std::abs(static_cast<unsigned char>(a) - static_cast<unsigned char>(b)) > 2; };
        ASSERT_EQ(std::inner_product(seen.begin(), seen.end(), wanted.begin(), 0, std::plus(), differ), 0) << round;
    }
}

TEST_F(PainterTest, SmoothEdgesFollowThePlayersSetting) {
    Ref<Camera> eye = Node::Make("eye")->Add<Camera>();
    eye->background = {0, 0, 0, 1};
    const Owned<Mesh> body = ClosedCube();
    Ref<Node> node = Node::Make("body");
    node->Add<Renderer>()->mesh = body;
    node->SetPos({0, 0, 5});
    node->SetAngles({0, 0, 20});
    auto halfTones = [&] {  // between the bright body in the centre and the dark background beside it
        NeedsRedraw();
        const SdlOwned<SDL_Surface> seen = painter.ReadImage();
        const auto* row = static_cast<const Uint8*>(seen->pixels) + seen->h / 2 * seen->pitch;
        const auto greenAt = [&](int x) { return int{row[x * 4 + 1]}; };
        const int bright = greenAt(seen->w / 2);
        EXPECT_GT(bright, 50);
        int between = 0;
        for (int x = seen->w / 2; x < seen->w; ++x) between += greenAt(x) > 10 && greenAt(x) < bright - 10;
        return between;
    };
    EXPECT_GT(halfTones(), 0);
    Screen::antiAliasing = false;
    node->SetPos({0, 0, 4.9F});
    EXPECT_EQ(halfTones(), 0);
    Screen::antiAliasing = true;
}
