#include "platform/scene/Node.h"

#include <gtest/gtest.h>

#include "platform/scene/Frame.h"
#include "platform/scene/Scenes.h"

namespace {
std::string g_log;

struct Noisy : Component {
    FIELDS(Noisy, Component, label, friendRef)
    std::string label = "?";
    Ref<Node> friendRef;
    void Say(const char* what) const { g_log += node().name + what + " "; }

    void Awake() override {
        Say(".awake");
        if (node().name == "hider") node().Child(0)->SetActive(false);
    }

    void OnEnable() override { Say(".on"); }
    void Start() override { Say(".start"); }
    void Update() override { Say(".update"); }
    void OnDisable() override { Say(".off"); }
    void OnDestroy() override { Say(".destroy"); }
};

struct First : Noisy {};

UPDATE_ORDER(First, -5);

struct NodeTest : testing::Test {
    NodeTest() { Clock::Freeze(0); }
    ~NodeTest() override { Scenes::Clear(); }
    static std::string Log() { return std::exchange(g_log, ""); }
};

[[maybe_unused]] const ClassInfo& g_noisy = Registered<Noisy>::info;
}  // namespace

TEST_F(NodeTest, HooksRunOnParentsBeforeChildren) {
    Ref<Node> hider = Node::Make("hider");
    hider->SetActive(false);
    Ref<Node> child = Node::Make("child", hider);
    hider->Add<Noisy>();
    child->Add<Noisy>();
    EXPECT_EQ(Log(), "");
    hider->SetActive(true);
    EXPECT_EQ(Log(), "hider.awake child.awake hider.on ");
    Frame::Run();
    EXPECT_EQ(Log(), "hider.start hider.update ");
    child->SetActive(true);
    Frame::Run();
    EXPECT_EQ(Log(), "child.on child.start hider.update child.update ");
    hider->Destroy();
    EXPECT_EQ(Log(), "hider.off child.off hider.destroy child.destroy ");
    EXPECT_FALSE(hider);
    EXPECT_FALSE(child);
}

TEST_F(NodeTest, ADisabledComponentGetsOnlyAwakeAndDestroy) {
    Ref<Node> node = Node::Make("a");
    node->SetActive(false);
    node->Add<Noisy>()->SetEnabled(false);
    node->SetActive(true);
    Frame::Run();
    node->Destroy();
    EXPECT_EQ(Log(), "a.awake a.destroy ");
}

TEST_F(NodeTest, LowerOrderNumbersAreUpdatedFirst) {
    Node::Make("late")->Add<Noisy>();
    Node::Make("early")->Add<First>();
    Frame::Run();
    Log();
    Frame::Run();
    EXPECT_EQ(Log(), "early.update late.update ");
}

TEST_F(NodeTest, ReferencesInACopyPointToTheCopiedNodes) {
    Ref<Node> root = Node::Make("root");
    Ref<Node> child = Node::Make("child", root);
    Ref<Noisy> noisy = root->Add<Noisy>();
    noisy->label = "x";
    noisy->friendRef = child;
    Ref<Node> copy = root->Copy();
    EXPECT_EQ(copy->name, "root(Clone)");
    EXPECT_EQ(copy->Get<Noisy>()->label, "x");
    EXPECT_EQ(copy->Get<Noisy>()->friendRef, copy->Child("child"));
}

TEST_F(NodeTest, KeepsItsWorldPositionUnderANewParent) {
    Ref<Node> parent = Node::Make("p"), child = Node::Make("c");
    parent->SetLocalPos({10, 0, 0});
    parent->SetAngles({0, 90, 0});
    parent->SetLocalScale({2, 2, 2});
    child->SetPos({1, 2, 3});
    child->SetParent(parent, Keep::World);
    EXPECT_NEAR(glm::distance(child->Pos(), Vec3(1, 2, 3)), 0, 1e-4);
    EXPECT_NEAR(child->LocalScale().x, 0.5, 1e-4);
    EXPECT_NEAR(glm::distance(parent->Forward(), Vec3(1, 0, 0)), 0, 1e-5);
}

TEST_F(NodeTest, ComponentsOfADestroyedNodeStayReadableUntilTheFrameEnds) {
    struct Closer : Component {
        int* after;

        void Update() override {
            node().Destroy();
            ++*after;
        }
    };

    int after = 0;
    Node::Make("a")->Add<Closer>()->after = &after;
    Frame::Run();
    Frame::Run();
    EXPECT_EQ(after, 1);
}
