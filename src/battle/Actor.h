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

// A model in a battle or a window: a hero, a monster, a pet, a copy of a hero, or an effect that a skill has created. Added to
// the model's root node. Effects are not initialised, so they have no controllers.
//
//     Ref<Actor> actor = model->Make()->Get<Actor>();
//     co_await actor->Init(heroId, -1, false, true);      // in a window: also loads skin and weapon
//     actor->PlayAnimation("idle");
class Actor : public Component {
    FIELDS(Actor, Component)
    OPTIONAL_FIELDS(Actor, Owner, ActorId, EnemyId, PosId, Level, IsCopy, ReliveValue, ModLocalPosition, EquipmentData,
                    BindBoxAndPointList, StunStar, ForceId, Stage, PositionController, HealthController, RenderController,
                    BuffStateController, HudController, AnimationController)
public:
    Actor();
    ~Actor() override;

    Ref<BattleStage> Stage;  // the battle that the actor belongs to, set before Init; empty in windows
    Ref<Actor> Owner;  // the actor that this effect or copy belongs to
    int ActorId = -1;  // id in HeroData or PetBaseData
    int EnemyId = -1;  // id in EnemyData
    int PosId = -1;  // 0 to 5: the player's side, 6 to 11: the enemy's. Pets of both sides have 6, copies −1.
    int Level = 0;
    bool IsCopy = false;  // a copy of a hero, created by a skill
    bool ReliveValue = false;  // the actor will be revived, so its body stays
    Vec3 ModLocalPosition{0};  // position within a window
    int ForceId = -1;  // 0: the player's side, 1: the enemy's; −1 for copies and effects, and in the preview battle
    Event<Actor&> OnDestroyHandler;
    ::EquipmentData EquipmentData;
    ::BindBoxAndPointList BindBoxAndPointList;
    Ref<Node> StunStar;

    // Created by Init. Only actors in a battle have health, buffs and a head display.
    Owned<::PositionController> PositionController;
    Owned<::HealthController> HealthController;
    Owned<::RenderController> RenderController;
    Owned<::BuffStateController> BuffStateController;
    Owned<::HudController> HudController;
    Owned<::AnimationController> AnimationController;

    // Initialises an actor that is only displayed: loads its skin and weapon. `ui`: uses their versions for windows.
    Routine Init(int actorId, int posId, bool loadDissolveMaterial, bool ui);
    // Initialises an actor for a battle. Then call ChangeEquipment, SetTransform, SetShadowPoint and SetHUD as needed.
    // `mhp`: maximum health, `hp`: health, `mp`: energy.
    void Init(int actorId, int enmid, int level, int posId, std::int64_t mhp, std::int64_t hp, std::int64_t mp);
    void ChangeEquipment();  // uses the skin and weapon that the battle has loaded
    void SetTransform(Ref<Node> slot, float scalingFactor);
    void SetHUD();
    void Reinit();  // restores the state at the start of the battle

    void SetShadowPoint(ShadowType shadowType);
    void HideShadowPoint();
    void PlayAnimation(std::string name);
    void PlayRandomShowAnim();

    Routine HandleDeath();
    Routine HandleDeathWithIdleness();
    Routine MiniHandleDeathWithIdleness();

    void ShowStunStar();
    void HideStunStar();
    void ShowGravel();  // shows the pieces of a broken stone body
    void ShowCrushedIce();  // shows the pieces of a broken ice body

    // Called by the events of animation clips.
    void onDeal(std::string eventName);
    void removeEvent(std::string eventName);
    void onAttackEffect(std::string attackEffect);

    void Update() override;
    void OnDestroy() override;

private:
    Routine LoadMaterials(bool loadDissolveMaterial);
    Routine LoadEquipment(std::string name);
    void AttachEquipment(Ref<Template> equipment);
    void CheckDeath(std::int64_t health);
    void SpawnDebris(std::string path);
    void DissolveBody();

    Loads m_loads;
    RoutineRef m_death;
};
DESCRIBED_ELSEWHERE(Actor)
