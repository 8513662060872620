#pragma once
#include "platform/scene/Component.h"

class Actor;
class Camera;
struct Template;

enum class ScenePointType { WorldZero, OurArmyAll, EnemyAll, ScreenCamera };

// The battle that actors, effects and script commands belong to: the fight of the battle scene (BattleController) or the preview
// battle of the stage window (MiniBattleController).
class BattleStage : public Component {
    FIELDS(BattleStage, Component)
    OPTIONAL_FIELDS(BattleStage, HudRoot, HudCamera, ActorAnimatorSpeed)
public:
    static inline Ref<BattleStage> Main;  // the battle scene. Code that also runs in the preview must use Actor::Stage.

    Ref<Node> HudRoot;  // parent of all head displays
    Ref<Camera> HudCamera;  // draws head displays and pop-up texts
    float ActorAnimatorSpeed = 1;
    Event<int> NumberOfRoundsChangedHander;  // number of the new round

    // Finds an actor by its position, by the name that a script has given it, or by the name of its node. Empty if there is none,
    // but BattleController throws for a position without an actor.
    virtual Ref<Actor> SearchActor(std::string appellation);  // positions are handled by derived classes
    virtual Vec3 GetScenePoint(ScenePointType point) = 0;
    virtual void AddSkillEvent(Ref<Actor> sender, std::string name) = 0;  // ignored while the preview is not running
    virtual Ref<Template> GetSkillTemplate(std::string path);  // an effect; throws if it was not requested in advance

    // Actors created by scripts, until they are destroyed. If a name is already taken, it stays with the first actor.
    // RemoveActorByCreated only frees the name; RemoveAllActorsByCreated also destroys the actors.
    bool AddActorByCreated(std::string actorName, Ref<Actor> actor);
    bool RemoveActorByCreated(std::string actorName);
    void RemoveActorByCreated(Actor& actor);
    void RemoveAllActorsByCreated(bool includeTimed);  // timed effects end by themselves
    Ref<Actor> GetCreatedActorByName(std::string actorName) const;

    static float GetEnemyScale(int enemyId);  // of its model; 1 unless it is a boss

protected:
    std::map<std::string, Ref<Actor>> _actorDictByCreated;

private:
    std::vector<Ref<Actor>> m_created;  // including those whose name was taken
};
