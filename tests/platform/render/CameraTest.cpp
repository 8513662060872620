#include "platform/render/Camera.h"

#include "platform/device/Screen.h"
#include "platform/render/Models.h"
#include "platform/scene/Node.h"
#include "support/Test.h"

using CameraTest = PlayerTest;

static void ExpectNear(Vec3 a, Vec3 b, float by) {
    EXPECT_LT(glm::length(a - b), by) << a.x << " " << a.y << " " << a.z << " is not " << b.x << " " << b.y << " " << b.z;
}

TEST_F(CameraTest, WorldPointsGoToTheScreenAndBack) {
    struct Case {
        bool orthographic;
        Rect area;
        Vec3 pos, angles;
    };

    for (const Case& c :
         {Case{false, {0, 0, 1, 1}, {0, 0, 0}, {0, 0, 0}}, Case{true, {0, 0, 1, 1}, {3, 2, -10}, {0, 0, 0}},
          Case{false, {0.5F, 0, 0.5F, 1}, {1, 5, -8}, {20, 340, 0}}, Case{true, {0, 0.25F, 1, 0.5F}, {0, 9, 0}, {90, 0, 45}}}) {
        Ref<Camera> camera = Node::Make("camera")->Add<Camera>();
        camera->orthographic = c.orthographic;
        camera->area = c.area;
        camera->node().SetPos(c.pos);
        camera->node().SetAngles(c.angles);
        Vec3 ahead = camera->node().ToWorld({0, 0, 7});
        Vec2 middle = camera->Pixels().Center();
        ExpectNear(camera->ToScreen(ahead), Vec3(middle, 7), 0.01F);
        Vec3 aside = camera->node().ToWorld({1.5F, -0.7F, 6});
        Vec3 screen = camera->ToScreen(aside);
        EXPECT_GT(screen.x, middle.x) << "x should grow to the right";
        EXPECT_LT(screen.y, middle.y) << "y should grow upwards";
        ExpectNear(camera->ToWorld(screen), aside, 0.01F);
    }
}

TEST_F(CameraTest, FieldOfViewIsMeasuredVertically) {
    Ref<Camera> camera = Node::Make("camera")->Add<Camera>();
    camera->fov = 90;
    ExpectNear(camera->ToScreen({0, 10, 10}), {960, 1080, 10}, 0.01F);
    camera->target = RenderTexture::Make(100, 200);
    ExpectNear(camera->ToScreen({5, 0, 10}), {100, 100, 10}, 0.01F);
}

TEST_F(CameraTest, ObliqueProjectionClipsAtThePlaneAndMovesNoPoint) {
    Ref<Camera> camera = Node::Make("camera")->Add<Camera>();
    Vec4 plane(0, 1, 0, 2);  // keeps what is above y = -2
    Mat4 plain = camera->Projection(), cut = camera->Oblique(plane);
    auto place = [](const Mat4& m, Vec3 p) { return m * Vec4(p, 1); };
    Vec4 before = place(plain, {1, 3, 9}), after = place(cut, {1, 3, 9});
    ExpectNear({before.x / before.w, before.y / before.w, 0}, {after.x / after.w, after.y / after.w, 0}, 1e-4F);
    EXPECT_GT(after.z, -after.w);
    Vec4 on = place(cut, {1, -2, 9}), below = place(cut, {1, -3, 9});
    EXPECT_NEAR(on.z / on.w, -1, 1e-4F);
    EXPECT_LT(below.z, -below.w);
    const Vec4 corner = cut * glm::inverse(plain) * Vec4(0, 1, 1, 1);
    EXPECT_NEAR(corner.z / corner.w, 1, 1e-3F) << "the view should still end at the far plane";
}

TEST_F(CameraTest, BillboardFacesTheCameraFromAnySide) {
    Ref<Camera> camera = Node::Make("camera")->Add<Camera>();
    Ref<Node> picture = Node::Make("picture");
    picture->SetPos({0, 0, 9});
    for (float turn : {0.0F, 90.0F, 200.0F})
        for (float side : {1.0F, -1.0F}) {
            picture->SetAngles({0, turn, 0});
            picture->SetLocalScale({side, 1, 1});
            Mat4 toScreen = Billboard(camera->ScreenMatrix() * picture->Matrix());
            auto place = [&](Vec4 point) { return Vec2(toScreen * point) / (toScreen * point).w; };
            Vec2 middle = place({0, 0, 0, 1}), right = place({1, 0, 0, 1}) - middle, up = place({0, 1, 0, 1}) - middle;
            ExpectNear(Vec3(right, 0), Vec3(side * up.y, 0, 0), 0.1F);
            EXPECT_GT(up.y, 10);
        }
}
