/*
 * Builds a small scene of a camera, a ball and a lake with reflective water, then checks the
 * texture the water draws and the state it leaves behind. The fixture runs one frame in its
 * constructor, so a reflection texture is there before a test body starts. After changing the
 * water or its material, a test must step again before it looks at the new draw list or keywords.
 * The plane helpers are called directly with known points instead.
 */
#include "fx/DFWater.h"

#include <gmock/gmock.h>

#include "platform/render/DrawList.h"
#include "platform/render/Renderer.h"
#include "platform/scene/Scenes.h"
#include "support/RenderedFrame.h"
#include "support/Test.h"

using testing::Contains;
using testing::Not;

namespace {
struct DFWaterTest : PlayerTest {
    DFWaterTest() {
        eye->node().SetPos({0, 3, -10});
        eye->node().SetAngles({10, 0, 0});
        eye->main = true;
        ball->SetPos({1, 2, 4});
        ball->Add<Renderer>();
        surface->materials = {Material::Make(Shader::Find("Water/Simple"))};
        t.Step();
    }

    Ref<Texture> Reflection() const { return surface->materials[0]->Get<Ref<Texture>>("_RefTex"); }

    // A model item with a target was drawn into a texture, not straight to the screen. The result
    // is null when there is none, so check it before reading its fields.
    const DrawItem* Mirrored(const Ref<Node>& node) const {
        for (const DrawItem& item : t.Frame())
            if (item.kind == DrawItem::Model && item.node == node && item.target) return &item;
        return nullptr;
    }

    Ref<Camera> eye = Node::Make("eye")->Add<Camera>();
    Ref<Node> ball = Node::Make("ball");
    // Members are initialised in the order they are declared, so the lake must stand before the
    // surface and the water that are added to it.
    Ref<Node> lake = Node::Make("lake");
    Ref<Renderer> surface = lake->Add<Renderer>();
    Ref<DFWater> water = lake->Add<DFWater>();
};
}  // namespace

TEST_F(DFWaterTest, ReflectionShowsObjectsUpsideDown) {
    ASSERT_TRUE(Mirrored(ball));
    EXPECT_EQ(Mirrored(ball)->target, Reflection());
    EXPECT_EQ(Reflection()->width, 256);
    const Vec3 below = eye->ToScreen({1, -2, 4});  // the position of the ball's mirror image
    // Scales texture pixels to screen pixels, so 128 of 256 becomes half the screen's width or
    // height.
    const Vec2 middle = Mirrored(ball)->rect.Center() / 256.0F * Vec2(eye->Pixels().width, eye->Pixels().height);
    EXPECT_NEAR(middle.x, below.x, 12);
    EXPECT_NEAR(middle.y, below.y, 12);
    EXPECT_THAT(Shader::GlobalKeywords(), Contains("WATER_REFLECTIVE"));
    EXPECT_THAT(Shader::GlobalKeywords(), Not(Contains("WATER_SIMPLE")));
}

TEST_F(DFWaterTest, ReflectionIsVisibleOnTheSurface) {
    Ref<Material> red = Material::Make(Shader::Find("Unlit/Transparent"));
    red->Set("_Color", Color{1, 0, 0, 1});
    ball->Get<Renderer>()->materials = {red};
    Owned<Mesh> flat = MakeOwned<Mesh>();
    flat->vertices = {{-20, 0, -20}, {-20, 0, 20}, {20, 0, 20}, {20, 0, -20}};
    flat->triangles = {0, 1, 2, 0, 2, 3};
    surface->mesh = flat;
    t.Step();
    const RenderedFrame seen;
    const Color mirrored = seen.At(eye->ToScreen({1, -2, 4}));
    const Color beside = seen.At(eye->ToScreen({4, -2, 4}));
    EXPECT_GT(mirrored.r, mirrored.b + 0.2F);
    EXPECT_LT(beside.r, 0.4F);
}

TEST_F(DFWaterTest, ReflectionMatrixMirrorsPointsAtThePlane) {
    // The normal becomes (1, 2, 2) / 3, so the point lies at 11/3 along it, 5/3 beyond the plane
    // at 2. Its image must lie 5/3 on the other side. The cross product then rules out a sideways
    // shift, which the distance alone would miss.
    const Vec3 normal = glm::normalize(Vec3(1, 2, 2)), point(3, -1, 5);
    Mat4 mirror(0);
    DFWater::CalculateReflectionMatrix(mirror, Vec4(normal, -2));  // two units from the origin
    const Vec3 seen(mirror * Vec4(point, 1));
    EXPECT_NEAR(glm::dot(normal, seen) - 2, 2 - glm::dot(normal, point), 0.001);
    EXPECT_NEAR(glm::length(glm::cross(seen - point, normal)), 0, 0.001);
}

TEST_F(DFWaterTest, NothingBelowTheSurfaceIsMirrored) {
    const Vec4 plane = water->CameraSpacePlane(eye, {0, 0, 0}, {0, 1, 0}, 1);
    auto above = [&](Vec3 world) { return glm::dot(plane, eye->View() * Vec4(world, 1)) > 0; };
    EXPECT_TRUE(above({5, 0.1F, 7}));
    EXPECT_FALSE(above({5, 0.05F, 7})) << "the clipping plane should lie slightly above the surface";
}

TEST_F(DFWaterTest, ReflectionsAreNotNested) {
    Ref<Node> pond = Node::Make("pond");
    pond->SetPos({0, 1, 3});
    pond->Add<Renderer>()->materials = {Material::Make(Shader::Find("Water/Simple"))};
    pond->Add<DFWater>();
    t.Step();
    EXPECT_TRUE(Mirrored(pond));
    int balls = 0;
    for (const DrawItem& item : t.Frame()) balls += item.node == ball;
    // One draw on screen plus one for each of the two waters gives 3. A reflection drawn within a
    // reflection would raise the count.
    EXPECT_EQ(balls, 3) << "the ball should be drawn itself and in both reflections";
}

TEST_F(DFWaterTest, SimpleWaterHasNoReflection) {
    for (auto makePlain :
         {+[](DFWaterTest& test) { test.water->m_WaterMode = DFWater::WaterMode::Simple; },
          +[](DFWaterTest& test) { test.surface->materials = {Material::Make(Shader::Find("Unlit/Texture"))}; }}) {
        makePlain(*this);
        t.Step();
        EXPECT_FALSE(Mirrored(ball));
        EXPECT_THAT(Shader::GlobalKeywords(), Contains("WATER_SIMPLE"));
        // Restores the mode, so that in the second round only the changed shader can turn the
        // reflection off.
        water->m_WaterMode = DFWater::WaterMode::Reflective;
    }
}

TEST_F(DFWaterTest, UnusedReflectionTexturesAreFreed) {
    Ref<Texture> first = Reflection();
    water->m_TextureSize = 64;
    t.Step();
    EXPECT_FALSE(first);
    EXPECT_EQ(Reflection()->width, 64);
    // Fetched again because the reference to the old texture is now empty.
    first = Reflection();
    water->SetEnabled(false);
    t.Step();
    EXPECT_FALSE(first);
    EXPECT_FALSE(Mirrored(ball));
}

TEST_F(DFWaterTest, ReflectionCameraIsFreedWithItsCamera) {
    const std::size_t before = Scenes::All<Camera>().size();
    for (int i = 0; i < 5; ++i) {
        Ref<Camera> other = Node::Make("other")->Add<Camera>();
        t.Step();
        other->node().Destroy();
        t.Step();
    }
    // A camera left behind in each of the five rounds would exceed this limit of one extra.
    EXPECT_LE(Scenes::All<Camera>().size(), before + 1);
}
