#include "fx/Camera3DMove.h"
#include "platform/assets/Template.h"
#include "platform/render/Camera.h"
#include "support/CityTest.h"

// A marker in a window, which follows a house of the city.
struct MoveFollowTest : CityTest {
    Ref<Node> house = Node::Make("House", UIManager::mainRoot);

    Ref<Node> MakeMarker(const std::string& more = "") {
        std::string text = R"({ "size": [10, 10], "UIMoveFollow": { "m_FollowTargetPath": "House")" + more + " } }";
        file = Template::Read("Marker", text);
        return file->Make(UIManager::GetInstance()->m_transNormal);
    }

    static Vec2 ScreenPosition(const Ref<Node>& node, const char* camera) {
        return Vec2(UIManager::mainRoot->Search(camera)->Get<Camera>()->ToScreen(node->Pos()));
    }

    float DistanceToHouse(const Ref<Node>& marker) const {
        return glm::distance(ScreenPosition(marker, "NormalCamera"), ScreenPosition(house, "Main Camera"));
    }

    void DragCity() {
        Camera3DMove::GetInstance()->node().SetLocalX(1);
        t.Step(2);
    }

private:
    Owned<Template> file;
};

TEST_F(MoveFollowTest, MarkerFollowsItsHouseButNotTheCamera) {
    Ref<Node> marker = MakeMarker();
    for (Vec3 at : {Vec3(154, 201, 0), Vec3(150, 199, 0)}) {
        house->SetPos(at);
        t.Step(2);
        EXPECT_LT(DistanceToHouse(marker), 1) << at.x;
    }
    const Vec3 before = marker->Pos();
    DragCity();
    EXPECT_EQ(marker->Pos(), before) << "the marker should follow the house, not the camera";
}

TEST_F(MoveFollowTest, MarkerFollowsTheCameraIfEnabled) {
    house->SetPos({154, 201, 0});
    Ref<Node> marker = MakeMarker(R"(, "m_FollowCamera": true)");
    DragCity();
    EXPECT_LT(DistanceToHouse(marker), 1);
}
