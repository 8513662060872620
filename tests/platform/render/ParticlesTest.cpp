#include "platform/render/Particles.h"

#include "platform/device/Screen.h"
#include "platform/render/DrawList.h"
#include "platform/scene/Frame.h"
#include "platform/scene/Node.h"
#include "support/Test.h"

namespace {
struct ParticlesTest : PlayerTest {
    ParticlesTest() {
        Node::Make("eye")->Add<Camera>();
        parent->SetPos({0, 0, 10});
        node->Add<Renderer>();
        particles = node->Add<Particles>();
        particles->startSize = 0.2F;
        particles->startSpeed = 1;
        particles->spread = 180;
    }

    std::span<const Vertex> Corners() const {  // the vertices of all particles
        for (const DrawItem& item : Frame::drawList)
            if (item.node == node) return Frame::drawList.Points(item);
        return {};
    }

    Vec2 Middle() const {
        Vec2 sum(0);
        for (const Vertex& corner : Corners()) sum += corner.at / static_cast<float>(Corners().size());
        return sum;
    }

    float Width() const { return Corners()[3].at.x - Corners()[0].at.x; }  // of the first particle

    Ref<Node> parent = Node::Make("parent"), node = Node::Make("effect", parent);
    Ref<Particles> particles;
};
}  // namespace

TEST_F(ParticlesTest, ParticlesAreDrawnOnlyWhileTheEffectPlays) {
    t.Run(2);
    EXPECT_EQ(Corners().size(), 4U * 16);
    particles->count = 1'000'000;
    t.Step();
    EXPECT_EQ(Corners().size(), 4U * Particles::kMaxParticles);
    particles->Stop();
    t.Step();
    EXPECT_TRUE(Corners().empty());

    particles->loop = false;
    particles->duration = 0.5F;
    particles->Play();
    t.Run(0.3);
    EXPECT_FALSE(Corners().empty());
    t.Run(0.3);
    EXPECT_TRUE(Corners().empty()) << "the effect does not loop and should have ended";
    node->SetActive(false);
    node->SetActive(true);
    t.Run(0.3);
    EXPECT_FALSE(Corners().empty()) << "the effect should start again";
}

TEST_F(ParticlesTest, ParentScaleAffectsOnlyParticlesInHierarchyMode) {
    particles->spread = 0;
    node->SetAngles({0, 90, 0});  // they fly to the right
    parent->SetLocalScale({-2, 2, 2});
    t.Run(2);
    const float middle = static_cast<float>(Screen::viewWidth) / 2, width = Width();
    EXPECT_GT(Middle().x, middle + 10);
    particles->scaling = Particles::Hierarchy;
    t.Step();
    EXPECT_LT(Middle().x, middle - 10);
    EXPECT_NEAR(Width(), 2 * width, 0.1F);
}
