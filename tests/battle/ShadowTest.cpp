/*
 * Covers the two kinds of shadow in a battle: the coloured ghosts that trail behind a hero, and
 * the shadows on the ground. Ghosts are looked up in the list of drawn items, or compared with
 * their hero point by point in rendered frames. The ground shadows are judged by the materials and
 * textures that their components choose for each quality setting.
 */
#include <gtest/gtest.h>

#include "battle/Actor.h"
#include "battle/BattleResourcesManager.h"
#include "battle/Battlefield.h"
#include "battle/actor/RenderController.h"
#include "battle/rendering/ShadowProjector.h"
#include "core/GameManager.h"
#include "platform/render/DrawList.h"
#include "platform/render/Renderer.h"
#include "platform/scene/Node.h"
#include "support/RenderedFrame.h"
#include "support/Test.h"

namespace {
struct ShadowTest : PlayerTest {
    Ref<Battlefield> field = Battlefield::Make();

    std::vector<Ref<Material>> Ghosts() {  // ghosts are drawn without a node
        std::vector<Ref<Material>> ghosts;
        for (const DrawItem& item : t.Frame())
            if (item.kind == DrawItem::Model && !item.node) ghosts.push_back(item.material);
        return ghosts;
    }
};
}  // namespace

TEST_F(ShadowTest, GhostsComeByGameTimeAndFadeInRealTime) {
    Ref<Actor> ada = field->AddHero(1001, 0);
    t.Step();
    RenderController& looks = *ada->RenderController;
    const std::size_t parts = ada->EquipmentData.ModelList.size();  // each part leaves a ghost
    // The ghosts are red, start with an alpha of 0.8, fade within 1 second and come every 0.5
    // seconds.
    looks.StartGhostShadow({1, 0, 0, 1}, 0.8F, 1, 0.5F);
    t.Run(0.6);
    // The 0.6 seconds contain one interval of 0.5, so each part has left exactly one ghost.
    ASSERT_EQ(Ghosts().size(), parts);
    Ref<Material> ghost = Ghosts()[0];
    EXPECT_EQ(ghost->Get<Color>("_Color").r, 1);
    t.Run(0.4);
    // By now the first ghost is about half a second old, so half of its alpha is left: 0.8 * 0.5 =
    // 0.4.
    EXPECT_NEAR(ghost->Get<Color>("_Color").a, 0.8F * 0.5F, 0.08F);

    Clock::scale = 3;
    t.Run(0.5);
    // At triple speed 0.5 seconds hold 1.5 seconds of the game, which is three intervals. As
    // fading takes a real second, all three sets are still there.
    EXPECT_GE(Ghosts().size(), 3 * parts);
    Clock::scale = 1;
    looks.StopGhostShadow();
    t.Run(0.5);
    // Stopping ends the supply but leaves the existing ghosts to fade. Only a new start removes
    // them at once.
    EXPECT_GT(Ghosts().size(), 0u);
    looks.StartGhostShadow({1, 0, 0, 1}, 0.8F, 1, 0.5F);
    t.Step();
    EXPECT_EQ(Ghosts().size(), 0u) << "a new trail should begin without ghosts";
    // The material belongs to the ghost and has to be released with it.
    EXPECT_FALSE(ghost);
}

TEST_F(ShadowTest, GhostHasThePoseOfTheHero) {
    for (int place : {0, 7}) {  // position 7 belongs to the enemies, who are mirrored
        Ref<Actor> ada = field->AddHero(1001, place);
        // Only the hero's body is to be compared, so nothing else may change between the frames.
        ada->HideShadowPoint();
        t.Step(2);
        // Starts with the bounds turned inside out, so the first part that is found sets both
        // corners.
        Vec2 low(1e5F), high(0);  // the hero's bounds on the screen
        for (const DrawItem& item : t.Frame())
            if (item.kind == DrawItem::Model && item.node && item.material->Has("_Weight")) {
                low = glm::min(low, Vec2(item.rect.x, item.rect.y));
                high = glm::max(high, Vec2(item.rect.Right(), item.rect.Top()));
            }
        // The picture is taken where the object is declared, so the three frames have to stay at
        // these places between the steps.
        const RenderedFrame withHero;

        // The interval is shorter than a frame, so two steps are enough for a ghost. A fade of 5
        // seconds keeps it nearly opaque for the picture.
        ada->RenderController->StartGhostShadow({1, 0, 0, 1}, 1, 5, 0.01F);
        t.Step(2);
        // Stopped before the hero moves, or another ghost would appear at the new place.
        ada->RenderController->StopGhostShadow();
        ada->node().SetPos(ada->node().Pos() + Vec3(0, -100, 0));  // out of view: only the ghost remains
        t.Step();
        const RenderedFrame withGhost;
        t.Run(6);  // until the ghost has faded
        const RenderedFrame empty;

        // Both should cover the same points.
        auto differ = [](Color a, Color b) { return std::abs(a.r - b.r) + std::abs(a.g - b.g) + std::abs(a.b - b.b) > 0.1F; };
        int coveredByEither = 0, coveredByBoth = 0;
        // Samples a grid of 50 by 50 points within the bounds: i = 51 is column 1, row 1. A point
        // is covered if its colour differs from that of the empty frame.
        for (int i = 0; i < 50 * 50; ++i) {
            const Vec2 at = glm::mix(low, high, Vec2(i % 50, i / 50) / 50.0F);
            const bool isHero = differ(withHero.At(at), empty.At(at));
            const bool isGhost = differ(withGhost.At(at), empty.At(at));
            coveredByEither += isHero || isGhost;
            coveredByBoth += isHero && isGhost;
        }
        // At least nine tenths of the covered points have to be shared, which leaves room for
        // differences along the edges. A ghost that is not mirrored like its hero would fail at
        // position 7.
        EXPECT_GT(coveredByBoth, coveredByEither * 0.9) << place;
        ada->node().Destroy();
    }
}

TEST_F(ShadowTest, GroundShadowsFollowTheQualitySetting) {
    auto& materials = BattleResourcesManager::Active->ShadowMaterialDict;
    // The projector works on a copy, so the shadow texture does not end up in the shared material.
    Ref<Material> projected = materials.at("Assets/ArtRes/Materials/PlaneShadowProjector.mat")->Copy();
    for (bool hd : {true, false}) {
        // Set before the components exist, so they start up with this quality.
        GameManager::SetEnableHD(hd);
        Ref<Node> ground = Node::Make("ground");
        Ref<Node> light = Node::Make("light");
        ground->Add<Renderer>();
        ground->Add<ShadowPlane>()->WaitForBattleResourceManager = false;
        light->Add<Projector>()->material = projected;
        Ref<ShadowProjector> shadows = light->Add<ShadowProjector>();
        t.Step(3);
        EXPECT_EQ(light->Get<Projector>()->Enabled(), hd);
        // Both rounds use the same material, so the second also shows that the texture of the
        // first is gone.
        EXPECT_EQ(static_cast<bool>(projected->Get<Ref<Texture>>("_ShadowTex")), hd);
        EXPECT_EQ(ground->Get<Renderer>()->materials.at(0),
                  materials.at(std::string("Assets/ArtRes/Materials/PlaneShadow") + (hd ? "Projector.mat" : "Point.mat")));
        // The light has not been turned, so it points along z; the last component is 0, as for a
        // direction.
        EXPECT_EQ(shadows->GetLightDirect(), Vec4(0, 0, 1, 0));
        ground->Destroy();
        light->Destroy();
    }
}
