#pragma once
#include "hotpatch/Hotfix.h"
#include "platform/scene/Component.h"

class Actor;
class Camera;

enum class ScenePointType { WorldZero, OurArmyAll, EnemyAll, ScreenCamera };

// What actors, effects and script commands ask of the battle that they stand in. The driver of the battle scene is one;
// the preview battle of the stage window is another.
class BattleStage : public Component {
    FIELDS(BattleStage, Component)
    OPTIONAL_FIELDS(BattleStage, HudRoot, HudCamera, ActorAnimatorSpeed)
public:
    static inline Ref<BattleStage> Main;  // set by the driver in its Awake
    static inline Ref<BattleStage> Preview;  // set by the preview battle in its Awake

    Ref<Node> HudRoot;  // the parent of every actor's head display
    Ref<Camera> HudCamera;  // of the head displays and popups
    float ActorAnimatorSpeed = 1;
    Event<int> NumberOfRoundsChangedHander;  // the new round

    // A position id, the name of an actor that a script made, or that of an object in the scene. Empty: none of these.
    virtual Ref<Actor> SearchActor(std::string appellation) = 0;
    virtual Vec3 GetScenePoint(ScenePointType point) = 0;
    virtual void AddSkillEvent(Ref<Actor> sender, std::string name) = 0;  // the preview drops it while it does not run
};
