/*
 * Checks how scale factors reach particles, trails and node transforms, and above all that they
 * are not applied twice. Each test therefore repeats the step or call and expects unchanged
 * values.
 */
#include "fx/ParticleScale.h"

#include "fx/ParticleScaler.h"
#include "platform/render/Particles.h"
#include "platform/render/SceneEffects.h"
#include "platform/ui/Canvas.h"
#include "support/Test.h"
#include "ui/aspect/UI_AutoAspect.h"

TEST_F(PlayerTest, EffectScaleAppliesToParticlesAndTrails) {
    Ref<Node> effect = Node::Make("effect");
    Ref<Node> hidden = Node::Make("hidden", effect);
    Ref<Particles> particles = hidden->Add<Particles>();
    Ref<Trail> trail = hidden->Add<Trail>();
    // Hidden before the scale is added, so the test also covers inactive children.
    hidden->SetActive(false);
    Ref<ParticleScale> scale = effect->Add<ParticleScale>();
    scale->particleScale = 2;
    t.Step(3);
    EXPECT_EQ(particles->startSize, 2) << "the scale should be applied only once";
    EXPECT_EQ(trail->endWidth, 2);
    EXPECT_EQ(effect->LocalScale(), Vec3(2));
    scale->particleScale = 3;
    t.Step(3);
    EXPECT_EQ(particles->startSize, 2);
    scale->autoUpdateScale = true;
    t.Step(3);
    // The size follows the new scale itself: it becomes 3, not 2 * 3 = 6. Until autoUpdateScale
    // was set, the change from 2 to 3 had no effect.
    EXPECT_EQ(particles->startSize, 3);
    EXPECT_EQ(particles->startSpeed, 15);
    scale->particleRatio = 0;
    t.Step();
    EXPECT_EQ(particles->startSize, 3) << "a ratio of 0 should be ignored";
}

TEST_F(PlayerTest, HierarchyScaledEffectIsNotScaledAgain) {
    Ref<Node> effect = Node::Make("effect");
    Ref<Node> part = Node::Make("part", effect);
    effect->SetLocalPos({1, 0, 0});
    Ref<Particles> whole = effect->Add<Particles>();
    Ref<Particles> small = part->Add<Particles>();
    small->scaling = Particles::Hierarchy;
    ParticleScaler::Scale(whole, 2, true, true);
    EXPECT_EQ(whole->startSizeFactor, 2);
    EXPECT_EQ(small->startSizeFactor, 2) << "children should be scaled in every scaling mode";
    EXPECT_EQ(effect->LocalPos(), Vec3(2, 0, 0));
    whole->scaling = Particles::Hierarchy;
    ParticleScaler::Scale(whole, 2, true, true);
    // With the root in Hierarchy mode the second call must leave both factors alone; applying it
    // again would give 4.
    EXPECT_EQ(whole->startSizeFactor, 2);
    EXPECT_EQ(small->startSizeFactor, 2);
}

TEST_F(PlayerTest, BillboardEffectFollowsTheScaleOfItsWindow) {
    Ref<Node> canvas = Node::Make("canvas");
    canvas->Add<Canvas>();
    canvas->Add<CanvasScaler>();
    Ref<Node> window = Node::Make("window", canvas);
    Ref<Node> effect = Node::Make("effect", window);
    effect->SetLocalScale({10, 20, 30});
    Ref<UIBillboardParticleScaler> scaler = effect->Add<UIBillboardParticleScaler>();
    scaler->AutoScale();
    EXPECT_EQ(effect->LocalScale(), Vec3(10, 20, 30));
    window->Add<UI_AutoAspect>();
    t.Step();
    window->SetLocalScale({0.5F, 0.25F, 1});
    for (int i = 0; i < 2; ++i) {
        scaler->AutoScale();
        // Width takes the window's x scale, 10 * 0.5 = 5, and depth takes its y scale, 30 * 0.25 =
        // 7.5, while height stays 20. Starting from the already scaled value would give a width of
        // 2.5 in the second round.
        EXPECT_EQ(effect->LocalScale(), Vec3(5, 20, 7.5F)) << "repeated calls should give the same result";
    }
}
