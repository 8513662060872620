/*
 * Starts, pauses, stops and restarts the small preview battle and checks that it is visible only
 * while there is a fight, and that a stopped one leaves nothing behind. The constructor notes how
 * many references each asset bundle has before it creates the preview; ExpectNothingLeft compares
 * with these counts after a stop. The tests watch the enemy at position "6" through a Ref, which
 * turns false once that actor is destroyed.
 */
#include <gtest/gtest.h>

#include "battle/Actor.h"
#include "battle/BattleTest.h"
#include "battle/actor/AnimationController.h"
#include "battle/preview/MiniBattleController.h"
#include "data/TableWrapper.h"
#include "data/tables/HeroTables.h"
#include "loading/ABManager.h"
#include "platform/assets/Template.h"
#include "platform/motion/Animator.h"
#include "platform/render/Camera.h"
#include "platform/scene/Scenes.h"

namespace {
struct PreviewTest : BattleTest {
    PreviewTest() {
        t.Run(6);  // until the city has loaded its assets
        // Counted after the city has settled and before the prefab is requested. Earlier, loads of
        // the city could still change the counts and make the later comparison fail.
        held = ABManager::Active->RefCounts();
        auto load = loads.Load<Template>("Assets/Prefabs/Battle/MiniBattle.prefab");
        t.Until([&] { return load.Done(); });
        battle = load.Result()->Make()->Get<MiniBattleController>();
        // Gives up the hold on the prefab, which would otherwise show up as a difference from the
        // counts in held.
        loads.Clear();
    }

    // The preview counts as shown while its camera is enabled; its node exists all the time.
    bool Shown() const { return battle->node().Get<Camera>()->Enabled(); }

    // To be called after StopBattle. The wait comes first because a load that was under way at the
    // stop could still create an actor or hold a bundle.
    void ExpectNothingLeft() {
        t.Run(6);  // until all pending loads have finished
        EXPECT_TRUE(Scenes::All<Actor>(true).empty());
        EXPECT_EQ(ABManager::Active->RefCounts(), held);
        EXPECT_FALSE(Shown());
    }

    Loads loads;
    std::map<std::string, int> held;
    Ref<MiniBattleController> battle;
};
}  // namespace

TEST_F(PreviewTest, HeroesFightEnemyAfterEnemyUntilStopped) {
    // An entry of 0 brings no enemy, so after three kills a fourth enemy can come only from going
    // through the list again.
    battle->StartBattle({1001, 2001, 3001}, {1, 2, 0, 999});
    ASSERT_TRUE(t.Until([&] { return Shown(); }));
    for (int enemy = 0; enemy < 3; ++enemy) {
        Ref<Actor> present = battle->GetActorByPosId("6");
        ASSERT_TRUE(present) << enemy;
        // Waits for the old enemy to go before it looks for the next. Both use position "6", so
        // asking for the position alone could return the one that is still dying.
        ASSERT_TRUE(t.Until([&] { return !present; }, 30)) << enemy;
        ASSERT_TRUE(t.Until([&] { return static_cast<bool>(battle->GetActorByPosId("6")); }, 30)) << enemy;
    }
    battle->PauseBattle();
    EXPECT_FALSE(Shown());
    battle->PlayBattle();
    EXPECT_TRUE(Shown());
    battle->StopBattle();
    ExpectNothingLeft();
}

TEST_F(PreviewTest, NobodyAppearsAfterItWasStopped) {
    // The numbers of frames let the stop fall into different stages of loading, with 0 stopping in
    // the frame of the start. Each round starts right after the last stop, so late results of one
    // round can meet the next.
    for (int frames : {0, 1, 3, 10}) {
        battle->StartBattle({1001, 4001}, {3});
        t.Step(frames);
        battle->StopBattle();
    }
    ExpectNothingLeft();
}

TEST_F(PreviewTest, StoppingBetweenEnemiesLeavesNobodyBehind) {
    bool runs = false;
    // The flag is set while the heroes run on to the next enemy, which is the gap between two
    // fights where the stop has to happen.
    battle->onRun.Subscribe(battle, [&](bool on) { runs = on; });
    battle->StartBattle({1001, 2001}, {1});
    ASSERT_TRUE(t.Until([&] { return runs; }, 60));
    battle->StopBattle();
    ExpectNothingLeft();
}

// The hero fights alone, so nobody else can kill the enemy. Its skill is replaced in the table's
// own row, which has to happen before the battle starts.
TEST_F(PreviewTest, AttackCanTargetAPointOfTheScene) {
    // The fire of this attack burns at a point of the scene, among the enemies.
    const_cast<HeroData&>(*TableWrapper<HeroData>::Instance->GetData(2001)).Skill.at(0) = 1102;
    battle->StartBattle({2001}, {3});
    ASSERT_TRUE(t.Until([&] { return Shown(); }));
    Ref<Actor> enemy = battle->GetActorByPosId("6");
    EXPECT_TRUE(t.Until([&] { return !enemy; }, 30));
}

TEST_F(PreviewTest, PreviewStoppedWhileLoadingCanBeRestarted) {
    for (int frames : {0, 1, 2, 3, 4}) {
        battle->StartBattle({2001, 3001}, {3});
        t.Step(frames);
        battle->StopBattle();
    }
    // After the interrupted starts a full one must still work, which takes more than showing the
    // scene: the enemy also has to be beaten.
    battle->StartBattle({2001, 3001}, {3});
    ASSERT_TRUE(t.Until([&] { return Shown(); }));
    Ref<Actor> enemy = battle->GetActorByPosId("6");
    EXPECT_TRUE(t.Until([&] { return !enemy; }, 30));
}

TEST_F(PreviewTest, EnemyThatCannotBeKilledIsRemoved) {
    battle->StartBattle({1001, 2001}, {1});
    ASSERT_TRUE(t.Until([&] { return Shown(); }));
    // Without their animators the heroes cannot finish off the enemy, so it has to be removed in
    // another way. This waits until the preview is shown, because the heroes have to exist here.
    for (const char* hero : {"0", "1"}) battle->GetActorByPosId(hero)->AnimationController->Animator->SetEnabled(false);
    Ref<Actor> enemy = battle->GetActorByPosId("6");
    EXPECT_TRUE(t.Until([&] { return !enemy; }, 60));
    battle->StopBattle();
    ExpectNothingLeft();
}

TEST_F(PreviewTest, PreviewStaysHiddenWithoutFighters) {
    battle->StartBattle({1001}, {0});
    t.Run(5);
    EXPECT_FALSE(Shown());
    battle->StopBattle();
    battle->StartBattle();  // repeats the last fight, which had no heroes
    EXPECT_FALSE(battle->isStart());
    battle->StartBattle({77}, {1});
    t.Run(5);
    EXPECT_FALSE(Shown());
    battle->StopBattle();
    ExpectNothingLeft();
}

TEST_F(PreviewTest, PreviewStartsOnceThereAreHeroes) {
    battle->StartBattle({}, {1});
    t.Run(1);
    EXPECT_FALSE(Shown());
    // Follows the start without heroes directly, with no stop between, so the first call must not
    // block the second.
    battle->StartBattle({1001, 2001}, {1});
    EXPECT_TRUE(t.Until([&] { return Shown(); }));
    battle->StopBattle();
    ExpectNothingLeft();
}

TEST_F(PreviewTest, RealFightStopsThePreview) {
    battle->StartBattle({1001, 2001}, {1});
    ASSERT_TRUE(t.Until([&] { return Shown(); }));
    // The preview has to end by itself: nothing stops it here, and the checks come without a
    // further wait.
    StartFight(CreateReport("ours = side(1001), enemies = enemy_group(1)"));
    EXPECT_FALSE(battle->isStart());
    EXPECT_FALSE(Shown());
}
