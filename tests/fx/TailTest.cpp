/*
 * Drives a Tail on a moving or resting node and inspects the ribbon it draws. The ribbon is a
 * separate node called "Trail", found by name, with a mesh and a material of its own. CreateTail
 * sets up the component before its first frame; the tests then step time and read vertices,
 * colours and alpha from that node.
 */
#include "fx/Tail.h"

#include "platform/render/Renderer.h"
#include "platform/scene/Scenes.h"
#include "support/Test.h"

namespace {
constexpr float kFrame = 1.0F / 30;

struct TailTest : PlayerTest {
    Ref<Material> material = Material::Make(Shader::Find("Particles/Additive"));
    Ref<Node> effect = Node::Make("effect");
    Ref<Tail> tail;

    // The settings run last, so a test can override these defaults. The long LastTime keeps the
    // effect from ending during a test that isn't about its end.
    void CreateTail(const std::function<void(Tail&)>& settings = {}) {
        material->Set("_TintColor", Color{1, 1, 1, 0.8F});
        tail = effect->Add<Tail>();
        tail->material = material;
        tail->Emit = true;
        tail->LastTime = 1000;
        if (settings) settings(*tail);
    }

    Ref<Renderer> Ribbon() { return Scenes::Find("Trail") ? Scenes::Find("Trail")->Get<Renderer>() : Ref<Renderer>(); }
    float Alpha() { return Ribbon()->materials[0]->Get<Color>("_TintColor").a; }

    std::vector<Vec3> Edge(std::size_t side) {  // side 0 lies on the effect's path
        std::vector<Vec3> edge;
        // The vertices come in pairs, one for each edge, so even indices give side 0 and odd ones
        // side 1.
        for (std::size_t i = side; i < Ribbon()->mesh->vertices.size(); i += 2) edge.push_back(Ribbon()->mesh->vertices[i]);
        return edge;
    }
};
}  // namespace

TEST_F(TailTest, TheRibbonBeginsWhereTheEffectIs) {
    effect->SetPos({1, 2, 3});
    CreateTail([](Tail& tail) { tail.UpAdd = 2; });
    t.Step();
    EXPECT_TRUE(Ribbon()->Enabled());
    EXPECT_EQ(Edge(0), std::vector<Vec3>(5, {1, 2, 5}));
    EXPECT_EQ(Edge(1), std::vector<Vec3>(5, {1, 2, 4})) << "the other edge should be one unit behind";
}

// The curve of each segment is recalculated once the next point is known.
TEST_F(TailTest, RibbonIsASmoothCurveThroughAllPoints) {
    CreateTail([](Tail& tail) { tail.segmentsPerPoint = 2; });
    for (float x : {0.0F, 1.0F, 3.0F, 6.0F}) {
        effect->SetPos({x, 0, 0});
        t.Step();
    }
    // Four positions with the first one doubled make 0, 0, 1, 3, 6: four segments of two steps,
    // plus the last point, give nine rows. A midpoint is (9 * (b + c) - a - d) / 16, with a and d
    // as the outer neighbours. Between 0 and 1 that is (9 - 3) / 16 = 0.375; between 3 and 6 the
    // missing neighbour is 6 again, so (81 - 1 - 6) / 16 = 4.625.
    const std::vector<float> expected{0, 0, 0, 0.375F, 1, 1.875F, 3, 4.625F, 6};
    std::vector<float> along;
    for (Vec3 point : Edge(0)) along.push_back(point.x);
    EXPECT_EQ(along, expected);
    EXPECT_EQ(Ribbon()->mesh->triangles.size(), 6 * (expected.size() - 1));
}

TEST_F(TailTest, ColoursAndWidthsBlendAlongTheRibbon) {
    struct Case {
        std::vector<Color> colors;
        std::vector<float> widths;
        Color end, middle;
        float endWidth, middleWidth;
    };
    const Color red{1, 0, 0, 1};
    const Color blue{0, 0, 1, 1};
    const Color green{0, 1, 0, 1};
    // Row 0 is the oldest end and takes the last colour and width. With no colour or just one, the
    // ribbon fades to nothing there; with two or more it blends through them, so red and blue meet
    // as {0.5, 0, 0.5, 1} and widths 1 and 3 as 2.
    const Case cases[] = {{{}, {}, {0, 0, 0, 0}, {0.5F, 0.5F, 0.5F, 0.5F}, 1, 1},
                          {{red}, {2}, {0, 0, 0, 0}, {0.5F, 0, 0, 0.5F}, 2, 2},
                          {{red, blue}, {1, 3}, blue, {0.5F, 0, 0.5F, 1}, 3, 2},
                          {{red, green, blue}, {1, 5, 2}, blue, green, 2, 5}};
    for (const Case& one : cases) {
        CreateTail([&](Tail& tail) {
            tail.colors = one.colors;
            tail.widths = one.widths;
            tail._maxRenderPoint = 20;
        });
        t.Step(10);
        const Mesh& mesh = *Ribbon()->mesh;
        ASSERT_EQ(mesh.vertices.size(), 40U) << "only the newest points should be drawn";
        auto width = [&](std::size_t row) { return glm::distance(mesh.vertices[2 * row], mesh.vertices[2 * row + 1]); };
        EXPECT_EQ(mesh.colors[0], one.end);
        // Two vertices a row make index 20 the start of row 10, halfway along the 20 rows.
        EXPECT_EQ(mesh.colors[20], one.middle);
        EXPECT_NEAR(width(0), one.endWidth, 0.001);
        EXPECT_NEAR(width(10), one.middleWidth, 0.001);
        // Ribbon() looks the node up by name, so the old one has to go before the next case
        // creates another.
        Scenes::Find("Trail")->Destroy();
        effect->Remove<Tail>();
    }
}

TEST_F(TailTest, RibbonFadesWhileTheEffectRests) {
    CreateTail([](Tail& tail) { tail.StartEndTime = {0.5F, 1}; });
    t.Run(0.4);
    EXPECT_NEAR(Alpha(), 0.8, 0.001);
    t.Run(0.6);
    // After one second of rest half of the alpha of 0.8 is left. The tolerance is two frames of a
    // fade that loses 0.8 a second, about 0.053.
    EXPECT_NEAR(Alpha(), 0.4, 0.8 * 2 * kFrame);
    effect->SetPos({9, 0, 0});
    t.Run(0.6);
    EXPECT_NEAR(Alpha(), 0.8, 0.001);
    for (Vec3 point : Edge(0)) EXPECT_NEAR(point.x, 9, 0.001) << "older points should be gone";
}

TEST_F(TailTest, RibbonWithoutALifetimeVanishesAtOnce) {
    CreateTail([](Tail& tail) { tail.lifetime = 0; });
    t.Run(0.5);
    tail->Emit = false;
    t.Step();
    // The exact comparison would also fail on NaN, which a fade divided by a lifetime of zero
    // could produce.
    EXPECT_EQ(Alpha(), 0);
}

TEST_F(TailTest, RibbonStopsGrowingAt128Points) {
    CreateTail();
    for (int i = 0; i < 200; ++i) {
        effect->SetPos({static_cast<float>(i), 0, 0});
        t.Step();
    }
    // Positions 0 to 126 are 127 points, and the doubled first one makes 128. The later positions
    // up to 199 add nothing.
    EXPECT_NEAR(Edge(0).back().x, 126, 0.001) << "the ribbon should have 128 points, the first of them twice";
}

TEST_F(TailTest, DestroyedTailFreesItsMeshAndMaterial) {
    CreateTail([](Tail& tail) { tail.LastTime = 1; });
    t.Step();
    // A Ref doesn't keep its object alive and turns false once the object is destroyed, which the
    // checks below rely on.
    Ref<Mesh> mesh = Ribbon()->mesh;
    Ref<Material> copy = Ribbon()->materials[0];
    t.Run(1.2);
    EXPECT_FALSE(effect);
    EXPECT_FALSE(Scenes::Find("Trail"));
    EXPECT_FALSE(mesh);
    EXPECT_FALSE(copy);
    EXPECT_TRUE(material) << "the template's material should not be destroyed";
}
