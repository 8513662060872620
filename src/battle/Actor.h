#pragma once
#include "battle/actor/BindPoints.h"
#include "battle/actor/Equipment.h"
#include "loading/LoadManager.h"

class AnimationController;
class BattleStage;
class BuffStateController;
class HealthController;
class HudController;
class PositionController;
class RenderController;
struct HeroData;
enum class ShadowType;

// On the root of every model that a battle moves or a window shows: heroes, monsters, pets, copies of heroes and the
// effects that skills make. An effect gets no Init, so it has no controllers.
//
//     Ref<Actor> actor = model->Make()->Get<Actor>();
//     co_await actor->Init(heroId, -1, false, true);      // in a window: skin and weapon are on when it ends
//     actor->PlayAnimation("idle");
class Actor : public Component {
    FIELDS(Actor, Component)
    OPTIONAL_FIELDS(Actor, Owner, ActorId, EnemyId, PosId, Level, IsCopy, ReliveValue, ModLocalPosition, EquipmentData,
                    BindBoxAndPointList, StunStar, ForceId, Stage, PositionController, HealthController, RenderController,
                    BuffStateController, HudController, AnimationController)
public:
    Actor();
    ~Actor() override;

    Ref<BattleStage> Stage;  // where it fights, set before Init; empty in a window
    Ref<Actor> Owner;  // who made this one
    int ActorId = -1;  // HeroData or PetBaseData
    int EnemyId = -1;  // EnemyData
    int PosId = -1;  // 0 to 5 ours, 6 to 11 theirs
    int Level = 0;
    bool IsCopy = false;  // made by a skill
    bool ReliveValue = false;  // it will be revived: its body stays
    Vec3 ModLocalPosition{0};  // where a window places it
    int ForceId = -1;  // 0 our side, 1 the enemy's
    Event<Actor&> OnDestroyHandler;
    ::EquipmentData EquipmentData;
    ::BindBoxAndPointList BindBoxAndPointList;
    Ref<Node> StunStar;

    // Made by Init; health, buffs and the head display only by that of a battle.
    Owned<::PositionController> PositionController;
    Owned<::HealthController> HealthController;
    Owned<::RenderController> RenderController;
    Owned<::BuffStateController> BuffStateController;
    Owned<::HudController> HudController;
    Owned<::AnimationController> AnimationController;

    // To be shown: loads and puts on the skin and the weapon. `ui`: those for windows.
    Routine Init(int actorId, int posId, bool loadDissolveMaterial, bool ui);
    // To fight. ChangeEquipment, SetTransform, SetShadowPoint and SetHUD follow, as far as it needs them.
    void Init(int actorId, int enmid, int level, int posId, std::int64_t mhp, std::int64_t hp, std::int64_t mp);
    void ChangeEquipment();  // from what the battle has loaded
    void SetTransform(Ref<Node> t, float scalingFactor);
    void SetHUD();
    void Reinit();  // as at the start of the battle

    void SetShadowPoint(ShadowType shadowType);
    void HideShadowPoint();
    void PlayAnimation(std::string name);
    void PlayRandomShowAnim();

    Routine HandleDeath();
    Routine HandleDeathWithIdleness();
    Routine MiniHandleDeathWithIdleness();

    void ShowStunStar(), HideStunStar();
    void ShowGravel(), ShowCrushedIce();  // what is left of stone and ice

    // Called by the events of its clips.
    void onDeal(std::string eventName);
    void removeEvent(std::string eventName);
    void onAttackEffect(std::string attackEffect);

    void Update() override;
    void OnDestroy() override;

private:
    Routine LoadMaterials(bool loadDissolveMaterial);
    Routine LoadEquipment(std::string name);
    void PutOn(Ref<Template> equipment);
    void CheckDeath(std::int64_t health);
    void Burst(std::string path);
    void DissolveBody();

    Loads m_loads;
    RoutineRef m_death;
};
DESCRIBED_ELSEWHERE(Actor)
