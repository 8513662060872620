/*
 * Checks the scene cameras against simulated input: a finger dragging the city, screens of several
 * widths and a tilted device. The tests set input or screen size through t, run frames so that the
 * components react, then read node positions or the camera's area.
 */
#include "core/ResolutionChecker.h"
#include "fx/Camera3DMove.h"
#include "fx/CameraAspectRatio_BackgroudColor.h"
#include "fx/CameraGyro.h"
#include "platform/render/Camera.h"
#include "support/CityTest.h"

namespace {
struct CityCameraTest : CityTest {
    float CameraX() const { return Camera3DMove::GetInstance()->node().LocalPos().x; }
    const Vec2 market{960, 190};  // a point without buttons

    // Leaves the finger down, so a caller can go on moving it but has to release it before the
    // next Drag. The frame between press and move gives the drag its starting point.
    void Drag(float pixels) {
        t.Press(market);
        t.Step();
        t.Move(market + Vec2(pixels, 0));
        t.Step();
    }
};
}  // namespace

TEST_F(CityCameraTest, AFingerDragsTheCityBetweenItsEnds) {
    Drag(100);
    EXPECT_NEAR(CameraX(), 2, 0.001);
    t.Move(market);
    t.Step();
    EXPECT_NEAR(CameraX(), 0, 0.001);
    // At 100 pixels for 2 units, one drag of 900 pixels is worth 18 units. The way from -25.8 to
    // 25.8 is 51.6 units, so three drags would do and the fourth pushes against the end.
    for (float end : {-900.0F, 900.0F}) {
        for (int i = 0; i < 4; ++i) {
            t.Release();
            t.Step();
            Drag(end);
        }
        EXPECT_NEAR(CameraX(), end < 0 ? -25.8 : 25.8, 0.05);
        SaveScreenshot(end < 0 ? "CityLeftEnd" : "CityRightEnd");
    }
}

TEST_F(CityCameraTest, CityDoesNotMoveBehindAWindowOrWithTwoFingers) {
    Open(UIFormConst::MailPanel);
    Drag(100);
    EXPECT_EQ(CameraX(), 0);
    t.Release();
    Close(UIFormConst::MailPanel);
    t.Run(1);
    t.Touch(1, Touch::Began, {300, 700});
    t.Step();
    Drag(100);
    EXPECT_EQ(CameraX(), 0);
}

TEST_F(PlayerTest, OnlyAVeryWideScreenGetsBlackEdges) {
    struct Case {
        int width, height;
        Rect area;
    };

    // On the widest screen 0.975 of 2400 pixels leaves 2340 in use, with 30 pixels (0.0125) black
    // on either side. That is the width of the second case, which still fills its screen.
    for (const Case& one :
         {Case{1920, 1080, {0, 0, 1, 1}}, Case{2340, 1080, {0, 0, 1, 1}}, Case{2400, 1080, {0.0125F, 0, 0.975F, 1}}}) {
        t.Screen(one.width, one.height);
        Ref<Node> screen = Node::Make("screen");
        Ref<Node> eye = Node::Make("eye");
        screen->Add<ResolutionChecker>();
        Ref<Camera> camera = eye->Add<Camera>();
        eye->Add<CameraAspectRatio_BackgroudColor>();
        t.Step();
        EXPECT_NEAR(camera->area.x, one.area.x, 0.0001) << one.width;
        EXPECT_NEAR(camera->area.width, one.area.width, 0.0001) << one.width;
        EXPECT_EQ(camera->area.height, 1);
    }
}

TEST_F(PlayerTest, TiltingTheDeviceRaisesTheCameraAFewDegrees) {
    Ref<Node> target = Node::Make("target");
    Ref<Node> eye = Node::Make("eye");
    eye->SetPos({0, 0, -10});
    Ref<CameraGyro> gyro = eye->Add<CameraGyro>();
    gyro->m_LookTargetTransform = target;
    auto pitch = [&] { return glm::degrees(std::asin(eye->Pos().y / glm::length(eye->Pos()))); };
    auto hold = [&](float rate) {
        t.Gyro({rate, 0, 0});
        t.Run(1);
    };
    t.Step();
    EXPECT_TRUE(Input::gyro.enabled);
    hold(0.004F);
    EXPECT_NEAR(pitch(), 0, 0.001) << "small movements should be ignored";
    hold(1);
    EXPECT_NEAR(pitch(), 6, 0.01);
    // The same time at the opposite rate ends at -2, not back at 0 or at -6: the two directions
    // have limits of their own.
    hold(-1);
    EXPECT_NEAR(pitch(), -2, 0.01);
    EXPECT_NEAR(glm::length(eye->Pos()), 10, 0.01);
    EXPECT_NEAR(glm::dot(eye->Forward(), glm::normalize(-eye->Pos())), 1, 0.001) << "the camera should keep facing its target";
}
