#include "battle/Actor.h"

#include <gmock/gmock.h>

#include "battle/BattleResourcesManager.h"
#include "battle/Battlefield.h"
#include "battle/actor/AnimationController.h"
#include "battle/actor/BuffStateController.h"
#include "battle/actor/HealthController.h"
#include "battle/actor/PositionController.h"
#include "battle/actor/RenderController.h"
#include "battle/script/EventCommands.h"
#include "loading/ABManager.h"
#include "platform/assets/Template.h"
#include "platform/motion/Animator.h"
#include "platform/render/DrawList.h"
#include "platform/render/Renderer.h"
#include "platform/scene/Scenes.h"
#include "support/RenderedFrame.h"
#include "support/Screenshots.h"
#include "support/Test.h"

namespace {
enum Buffs { Stone = 604, Ice, Stun, Silence, Rage, StolenPower };

struct ActorTest : PlayerTest {
    Ref<Battlefield> field = Battlefield::Make();
    Ref<Actor> ada = field->AddHero(1001, 0);

    static bool IsInState(const Ref<Actor>& actor, const char* state) {
        return actor->AnimationController->Animator->State().hash == Animator::Hash(state);
    }

    static float MaterialValue(const Ref<Actor>& actor, const char* property) {  // returns a material property of the body
        return actor->EquipmentData.ModelList.at(0)->Below<Renderer>(true).at(0)->materials.at(0)->Get<float>(property);
    }

    static std::string ShaderOf(const Ref<Actor>& actor) {
        return actor->EquipmentData.ModelList.at(0)->Below<Renderer>(true).at(0)->materials.at(0)->name;
    }

    void Hit(const Ref<Actor>& actor, std::vector<BuffInfo> buffs) { actor->BuffStateController->SetBuffStates(buffs); }
};
}  // namespace

TEST_F(ActorTest, DeadHeroDissolvesAndReturnsForAReplay) {
    Vec3 place = ada->node().Pos();
    ada->HealthController->HP.SetValue(40);
    t.Step(2);
    EXPECT_TRUE(ada->HealthController->IsAlive());
    ada->HealthController->HP.SetValue(-5);
    EXPECT_EQ(ada->HealthController->HP.Value, 0);
    t.Run(1);
    EXPECT_TRUE(IsInState(ada, "death"));
    t.Run(2);
    EXPECT_GT(MaterialValue(ada, "_DissolveThreshold"), -0.5F);
    t.Run(4);
    EXPECT_GT(ada->node().Pos().y, place.y + 0.5F);
    t.Run(4);
    EXPECT_FALSE(ada->node().Active());

    ada->Reinit();
    t.Step(3);
    EXPECT_TRUE(ada->node().Active());
    EXPECT_EQ(ada->node().Pos(), place);
    EXPECT_EQ(ada->HealthController->HP.Value, 100);
    EXPECT_TRUE(IsInState(ada, "idle") || IsInState(ada, "reset"));
    EXPECT_EQ(MaterialValue(ada, "_DissolveThreshold"), 0);
}

TEST_F(ActorTest, ReplayCancelsADeathInProgress) {
    ada->HealthController->HP.SetValue(0);
    t.Run(3);
    ada->Reinit();
    t.Run(12);
    EXPECT_TRUE(ada->node().Active());
}

TEST_F(ActorTest, HeroToBeRevivedStaysWhereItFell) {
    ada->ReliveValue = true;
    ada->HealthController->HP.SetValue(0);
    t.Run(12);
    EXPECT_TRUE(ada->node().Active());
    EXPECT_TRUE(IsInState(ada, "death"));
}

TEST_F(ActorTest, PetrifiedHeroShattersAtOnceWhenKilled) {
    Hit(ada, {{Stone, BuffInfo::normal}});
    ada->HealthController->HP.SetValue(0);
    EXPECT_FALSE(ada->node().Active());
    EXPECT_TRUE(Scenes::Find("suishi01(Clone)") || Scenes::Find("suishi01"));
}

TEST_F(ActorTest, PetrifiedAndFrozenHeroesChangeColour) {
    auto color = [&] {  // returns the colour at the centre of the body
        t.Run(5);
        for (const DrawItem& item : t.Frame())
            if (item.kind == DrawItem::Model && item.material->Has("_Weight") && item.node)
                return RenderedFrame().At(item.rect.Center());
        return Color{0, 0, 0, 0};
    };
    const Color own = color();
    Hit(ada, {{Stone, BuffInfo::normal}});
    const Color stone = color();
    EXPECT_LT(std::max({stone.r, stone.g, stone.b}) - std::min({stone.r, stone.g, stone.b}), 0.12F) << "stone should be grey";
    Hit(ada, {{Ice, BuffInfo::normal}});
    const Color frozen = color();
    EXPECT_GT(frozen.b, frozen.r + 0.1F);
    EXPECT_GT(frozen.g, own.g + 0.1F);
}

TEST_F(ActorTest, DestroyedActorLeavesNothingBehind) {
    int notifications = 0;
    auto visit = [&](bool dies) {
        Ref<Actor> guest = field->AddHero(2001, 7);
        guest->OnDestroyHandler.Subscribe(field, [&](Actor& gone) { notifications += Ref<Actor>(gone) == guest; });
        Hit(guest, {{Stun, BuffInfo::normal}, {Stone, BuffInfo::normal}});
        guest->RenderController->StartGhostShadow({1, 0, 0, 1}, 1, 0.5F, 0.05F);
        t.Run(1);
        if (dies) guest->StartRoutine(guest->HandleDeathWithIdleness());
        else guest->node().Destroy();
        t.Run(12);
        EXPECT_FALSE(guest);
    };
    auto count = [] { return Scenes::All<Component>(true).size(); };
    visit(false);  // creates the popups, which stay in their pool
    std::size_t before = count();
    auto bundles = ABManager::Active->RefCounts();
    visit(false);
    visit(true);
    EXPECT_EQ(notifications, 3);
    EXPECT_EQ(count(), before);
    EXPECT_EQ(ABManager::Active->RefCounts(), bundles);
}

TEST_F(ActorTest, ShownHeroHasItsWeaponAndReleasesItsAssets) {
    auto bundles = ABManager::Active->RefCounts();
    Ref<Actor> shown = BattleResourcesManager::Active->HeroPrefabDict.at("Prefabs/Actor/gorrim")->Make()->Get<Actor>();
    RoutineRef ready = Routines::Start(shown->Init(6001, -1, false, true));
    ASSERT_TRUE(t.Until([&] { return ready.Done(); }));
    ASSERT_EQ(shown->EquipmentData.EquipmentList.size(), 1u);
    EXPECT_EQ(shown->EquipmentData.EquipmentList[0]->name, "Axe");
    shown->PlayAnimation("win");
    t.Step(2);
    EXPECT_TRUE(IsInState(shown, "win"));
    shown->node().Destroy();
    t.Step();
    EXPECT_EQ(ABManager::Active->RefCounts(), bundles);
}

TEST_F(ActorTest, HeroRemovedWhileLoadingReleasesItsAssets) {
    const auto bundles = ABManager::Active->RefCounts();
    Ref<Actor> closed = BattleResourcesManager::Active->HeroPrefabDict.at("Prefabs/Actor/gorrim")->Make()->Get<Actor>();
    Routines::Start(closed->Init(6001, -1, true, true));
    closed->node().Destroy();
    t.Run(1);
    EXPECT_EQ(ABManager::Active->RefCounts(), bundles);
}

TEST_F(ActorTest, ControlEffectsComeAndGoWithTheRounds) {
    Animator& animator = *ada->AnimationController->Animator;
    Hit(ada, {{Ice, BuffInfo::normal}});
    EXPECT_EQ(animator.speed, 0);
    t.Run(1.1);
    EXPECT_EQ(MaterialValue(ada, "_IceHightLine"), 5);
    EXPECT_TRUE(ada->BuffStateController->IsForzenOrStone());

    field->StartRound(2);
    Hit(ada, {{Stone, BuffInfo::normal}, {Stun, BuffInfo::normal}});  // stone breaks the ice
    t.Run(2.1);
    EXPECT_EQ(MaterialValue(ada, "_Weight"), 1);
    EXPECT_TRUE(ada->StunStar->Active());
    EXPECT_EQ(ada->BuffStateController->_iconBuffStatesCache.size(), 3u) << "the icon of the broken ice should stay for now";

    field->StartRound(3);  // ends ice and stun
    EXPECT_EQ(animator.speed, 0) << "a hero of stone should not move when the ice ends";
    EXPECT_FALSE(ada->StunStar->Active());
    field->StartRound(4);
    EXPECT_EQ(animator.speed, 1);
    EXPECT_EQ(MaterialValue(ada, "_Weight"), 0);
    EXPECT_TRUE(ada->BuffStateController->_iconBuffStatesCache.empty());
}

TEST_F(ActorTest, PetrifiedHeroFrozenAgainIsHeldUntilTheIceEnds) {
    Hit(ada, {{Ice, BuffInfo::normal}});
    Hit(ada, {{Stone, BuffInfo::normal}});
    field->StartRound(2);
    Hit(ada, {{Ice, BuffInfo::normal}});
    field->StartRound(3);  // ends the stone
    EXPECT_TRUE(ada->BuffStateController->IsForzenOrStone());
    EXPECT_EQ(ada->AnimationController->Animator->speed, 0);
    field->StartRound(4);
    EXPECT_EQ(ada->AnimationController->Animator->speed, 1);
}

TEST_F(ActorTest, BuffIconsMergeAndShowOnlyTheLatestFour) {
    auto icons = [&] {
        std::vector<std::string> names;
        for (const Ref<BuffState>& state : ada->BuffStateController->_iconBuffStatesCache) {
            std::string icon = state->Icon();
            names.push_back(icon.substr(icon.rfind('/') + 1) + " " +
                            std::to_string(state->IsCountdown() ? state->Round : state->Layer));
        }
        return names;
    };
    using testing::ElementsAre;
    Hit(ada, {{Rage, BuffInfo::normal},
              {601, BuffInfo::normal},
              {Rage, BuffInfo::normal},
              {9999, BuffInfo::normal},
              {Stun, BuffInfo::miss}});
    EXPECT_THAT(icons(), ElementsAre("attack_up.png 2", "rage.png 2"));
    Hit(ada, {{StolenPower, BuffInfo::stolen}, {603, BuffInfo::normal}, {602, BuffInfo::normal}});
    EXPECT_THAT(icons(), ElementsAre("rage.png 2", "power_lost.png 2", "fire.png 3", "health_up.png 0"));
    field->StartRound(2);
    Hit(ada, {{603, BuffInfo::normal}});
    EXPECT_THAT(icons(), ElementsAre("rage.png 2", "power_lost.png 1", "health_up.png 0", "fire.png 3"));
    ada->BuffStateController->CleanAllBuff();
    EXPECT_THAT(icons(), ElementsAre());
}

TEST_F(ActorTest, TheDeadAreNeitherFrozenNorThawed) {
    ada->ReliveValue = true;
    ada->HealthController->HP.SetValue(0);
    Hit(ada, {{Ice, BuffInfo::normal}});
    EXPECT_EQ(ada->AnimationController->Animator->speed, 1);
    field->StartRound(2);
    field->StartRound(3);
    EXPECT_FALSE(Scenes::Find("Suibing01"));
}

TEST_F(ActorTest, AnimationEventsCanBeNumberedForOnePlayback) {
    AnimationClipEventManager stamps;
    Ref<Actor> twin = field->AddHero(1001, 1);
    Ref<Actor> other = field->AddHero(1001, 2);
    twin->IsCopy = true;  // copies send the same events
    PlayAnimation(ActorAssistant(twin), "attack1", 12).DoOnFirst();
    other->PlayAnimation("attack1");
    t.Run(1);
    EXPECT_THAT(field->events, testing::UnorderedElementsAre("1:attackFrame1", "1:12.attackFrame1", "2:attackFrame1"));
    stamps.CleanCustomizeEvent();
    field->events.clear();
    twin->PlayAnimation("attack1");
    t.Run(1);
    EXPECT_THAT(field->events, testing::ElementsAre("1:attackFrame1"));
}

TEST_F(ActorTest, AttackersStandBesideTheirTarget) {
    Ref<Actor> enemy = field->AddHero(6001, 6);
    Vec3 target = enemy->node().Pos();
    Vec3 at = enemy->PositionController->MeleeAttackedPosition(ada, 0.5F);
    EXPECT_NEAR(glm::distance(at, target), 1.9F, 0.01F) << "the distance should be that of a wide screen";
    EXPECT_LT(glm::distance(at, ada->node().Pos()), glm::distance(target, ada->node().Pos()));
    ada->node().SetPos(target);
    at = enemy->PositionController->MeleeAttackedPosition(ada, 0.5F);
    EXPECT_NEAR(glm::distance(at, target), 1.9F, 0.01F) << "the distance should be kept even if both stand on the same spot";
}

TEST_F(ActorTest, HeadsOfTwelveHeroesAreVisible) {
    t.Screen(1280, 720);
    for (int i = 1; i < 12; ++i) field->AddHero(Battlefield::heroes.at(static_cast<std::size_t>(i % 8)), i);
    t.Run(0.5);
    SaveScreenshot("twelve-heroes");
    std::vector<Rect> heads;
    for (const DrawItem& item : t.Frame())
        if (item.kind == DrawItem::Model && item.node && item.node->Parent() && item.node->Parent()->name == "head")
            heads.push_back(item.rect);
    ASSERT_EQ(heads.size(), 12u);
    for (const Rect& back : heads)
        for (const Rect& front : heads) {
            Rect both = back.Intersect(front);
            EXPECT_TRUE(back == front || both.width * both.height < 0.4F * back.width * back.height) << "a head is hidden";
        }
}
