/*
 * Exercises small scene helpers that change materials, transforms and lightmaps or remove nodes
 * when their effect is over. Most checks follow the same path: set up components, let frames pass,
 * then look at the nodes. References serve as probes for lifetime, since they turn false once
 * their object is destroyed.
 */
#include "fx/RenderHelpers.h"

#include "fx/DelayDestroy.h"
#include "fx/MoviePlay.h"
#include "fx/PrefabLightmapData.h"
#include "platform/render/Camera.h"
#include "platform/render/Lightmaps.h"
#include "platform/render/Particles.h"
#include "support/Test.h"

TEST_F(PlayerTest, RenderQueueIsSetOnACopyOfTheMaterial) {
    Ref<Node> node = Node::Make("node");
    Ref<Renderer> renderer = node->Add<Renderer>();
    Ref<Material> shared = Material::Make(Shader::Find("Unlit/Texture"));
    renderer->materials = {shared};
    node->Add<SetRenderQ>()->renderQueue = 3100;
    t.Step();
    // Read after the step, when the renderer already holds its own copy. That copy must go with
    // the node, while the shared material keeps its queue of 2000.
    Ref<Material> own = renderer->materials[0];
    EXPECT_EQ(own->Queue(), 3100);
    EXPECT_EQ(shared->Queue(), 2000);
    node->Destroy();
    EXPECT_FALSE(own);
}

TEST_F(PlayerTest, TTKeepsChildrenInPlaceWhileTheParentTurns) {
    Node::Make("eye")->Add<Camera>();
    Ref<Node> wheel = Node::Make("wheel");
    Ref<Node> child = Node::Make("child", wheel);
    Ref<Node> other = Node::Make("other", wheel);
    child->SetLocalPos({1, 0, 0});
    wheel->Add<Renderer>()->materials = {Material::Make(Shader::Find("Unlit/Texture"))};
    Ref<XM_RotateEffect> turn = wheel->Add<XM_RotateEffect>();
    turn->m_RotateAxis = XM_RotateEffect::Axis::RotateY;
    turn->m_Speed = 90;
    t.Step();
    t.Run(1);
    // A quarter turn about y takes (1, 0, 0) to (0, 0, -1). The tolerance of 0.06 at radius 1
    // allows an error of about 3.4 degrees.
    EXPECT_NEAR(glm::distance(child->Pos(), {0, 0, -1}), 0, 0.06);
    EXPECT_EQ(wheel->Get<Renderer>()->materials[0]->queue, 3000);
    const Vec3 before = child->Pos();
    wheel->Add<TT>();
    t.Step();
    // Destroyed after TT has run for a frame, to show that it copes with a child that disappears.
    other->Destroy();
    t.Run(0.5);
    // The wheel turns another 45 degrees in this half second, which would carry the child about
    // 0.77 away if TT did not hold it.
    EXPECT_NEAR(glm::distance(child->Pos(), before), 0, 0.06);
}

TEST_F(PlayerTest, ShieldAndItsStarsTurnGreyTogether) {
    Ref<ShieldMats> mats = Node::Make("shield")->Add<ShieldMats>();
    mats->shield = mats->node().Add<Renderer>();
    for (int i = 0; i < 4; ++i) mats->stars.push_back(Node::Make("star")->Add<Renderer>());
    for (Ref<Material>* each : {&mats->grayShield, &mats->grayStar, &mats->normalShield, &mats->normalStar})
        *each = Material::Make({});
    for (bool gray : {true, false}) {
        mats->SetGray(gray);
        EXPECT_EQ(mats->shield->materials[0], gray ? mats->grayShield : mats->normalShield);
        for (const auto& star : mats->stars) EXPECT_EQ(star->materials[0], gray ? mats->grayStar : mats->normalStar);
    }
}

TEST_F(PlayerTest, EachCopyOfATemplateAddsItsLightmaps) {
    for (int copy = 0; copy < 2; ++copy) {
        Ref<Node> made = Node::Make("house");
        // Kept inactive until the fields are filled, so that activation finds the complete data.
        made->SetActive(false);
        Ref<PrefabLightmapData> light = made->Add<PrefabLightmapData>();
        Ref<Renderer> wall = Node::Make("wall")->Add<Renderer>();
        light->m_Lightmaps.resize(2);
        light->m_RendererInfo = {{wall, 1, {0.5F, 0.5F, 0, 0}}};
        light->m_Update = true;
        made->SetActive(true);
        // The stored index 1 is shifted by the lightmaps already in the scene: the first copy gets
        // 1, the second 2 + 1 = 3.
        EXPECT_EQ(wall->lightmap, 2 * copy + 1);
        t.Step();
        // With m_Update set, a later change to the stored area must still reach the renderer.
        light->m_RendererInfo[0].lightmapOffsetScale = {0.25F, 0.5F, 0, 0};
        t.Step();
        EXPECT_EQ(wall->lightmapArea.x, 0.25F);
    }
    EXPECT_EQ(Lightmaps::OfScene().size(), 4U);
}

TEST_F(PlayerTest, DelayDestroyRemovesFinishedEffects) {
    Ref<Node> timed = Node::Make("timed");
    Ref<Node> burst = Node::Make("burst");
    Ref<Node> endless = Node::Make("endless");
    Ref<Node> empty = Node::Make("empty");
    timed->Add<DelayDestroy>()->ManualDuration = 1;
    for (const auto& [effect, loop] : {std::pair(burst, false), {endless, true}}) {
        Ref<Particles> particles = Node::Make("sparks", effect)->Add<Particles>();
        particles->duration = 2;
        particles->loop = loop;
        effect->Add<DelayDestroy>();
    }
    empty->Add<DelayDestroy>();
    t.Step();
    // With neither a duration nor particles there is nothing to wait for, so the node goes at
    // once.
    EXPECT_FALSE(empty);
    t.Run(1.1);
    EXPECT_FALSE(timed);
    // At about 1.1 seconds the one-second timer has run out but the two-second burst has not.
    // Another second takes the burst past its end, while the looping effect stays until it is
    // stopped.
    EXPECT_TRUE(burst);
    t.Run(1);
    EXPECT_FALSE(burst);
    EXPECT_TRUE(endless);
    endless->Child(0)->Get<Particles>()->Stop();
    t.Step();
    EXPECT_FALSE(endless);
}

TEST_F(PlayerTest, FilmContinuesAfterAPauseAndIsRemovedAtItsEnd) {
    Owned<VideoClip> clip = MakeOwned<VideoClip>();
    clip->length = 2;
    Ref<Node> movie = Node::Make("movie");
    movie->Add<MoviePlay>()->mClip = clip;
    t.Run(1);
    ASSERT_TRUE(MoviePlay::videoPlayer);
    // Stops the player behind the component's back, so that only the return from the pause can
    // start it again.
    MoviePlay::videoPlayer->Stop();
    t.Pause(true);
    t.Pause(false);
    t.Step();
    EXPECT_TRUE(MoviePlay::videoPlayer->Playing());
    // Long enough for the whole two-second clip, whether it resumes or starts over. The static
    // player must then be empty along with the node.
    t.Run(2.1);
    EXPECT_FALSE(movie);
    EXPECT_FALSE(MoviePlay::videoPlayer);
}
