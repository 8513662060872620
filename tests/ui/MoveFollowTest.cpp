#include "fx/Camera3DMove.h"
#include "platform/assets/Template.h"
#include "platform/render/Camera.h"
#include "support/CityTest.h"

// A mark of a window over a house of the city.
struct MoveFollowTest : CityTest {
    Vec2 Seen(const Ref<Node>& node, const char* camera) {
        return Vec2(UIManager::mainRoot->Search(camera)->Get<Camera>()->ToScreen(node->Pos()));
    }
};
TEST_F(MoveFollowTest, AMarkStaysOverItsPlaceInTheCity) {
    Ref<Node> house = Node::Make("House", UIManager::mainRoot);
    Owned<Template> file = Template::Read("Mark", R"({ "size": [10, 10], "UIMoveFollow": { "m_FollowTargetPath": "House" } })");
    Ref<Node> mark = file->Make(UIManager::GetInstance()->m_transNormal);
    for (Vec3 at : {Vec3(154, 201, 0), Vec3(150, 199, 0)}) {
        house->SetPos(at);
        t.Step(2);
        EXPECT_LT(glm::distance(Seen(mark, "NormalCamera"), Seen(house, "Main Camera")), 1) << at.x;
    }
    Camera3DMove::GetInstance()->node().SetLocalX(1);
    t.Step(2);
    EXPECT_LT(glm::distance(Seen(mark, "NormalCamera"), Seen(house, "Main Camera")), 1) << "the city was dragged";
}
