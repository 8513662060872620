#pragma once
#include "platform/scene/Component.h"

class Actor;
class Camera;
struct Template;

enum class ScenePointType { WorldZero, OurArmyAll, EnemyAll, ScreenCamera };

// What actors, effects and script commands ask of the battle that they stand in. The driver of the battle scene is one;
// the preview battle of the stage window is another.
class BattleStage : public Component {
    FIELDS(BattleStage, Component)
    OPTIONAL_FIELDS(BattleStage, HudRoot, HudCamera, ActorAnimatorSpeed)
public:
    static inline Ref<BattleStage> Main;  // the battle scene's. Whoever may stand in either battle asks Actor::Stage.

    Ref<Node> HudRoot;  // the parent of every actor's head display
    Ref<Camera> HudCamera;  // of the head displays and popups
    float ActorAnimatorSpeed = 1;
    Event<int> NumberOfRoundsChangedHander;  // the new round

    // A position id, the name of an actor that a script made, or that of an object in the scene. Empty: none of these.
    virtual Ref<Actor> SearchActor(std::string appellation);  // each battle puts its own positions before the names
    virtual Vec3 GetScenePoint(ScenePointType point) = 0;
    virtual void AddSkillEvent(Ref<Actor> sender, std::string name) = 0;  // the preview drops it while it does not run
    virtual Ref<Template> GetSkillTemplate(std::string path);  // of an effect; throws when nobody has asked for it in time

    // The actors that scripts make, until they are destroyed. The first of a name keeps it.
    bool AddActorByCreated(std::string actorName, Ref<Actor> actor);
    bool RemoveActorByCreated(std::string actorName);
    void RemoveActorByCreated(Actor& actor);
    void RemoveAllActorsByCreated(bool lastingToo);  // `lastingToo`: also effects that go by themselves
    Ref<Actor> GetCreatedActorByName(std::string actorName) const;

    static float ScaleOfEnemy(int enemyId);  // bosses are larger; 0 is no monster

protected:
    std::map<std::string, Ref<Actor>> _actorDictByCreated;

private:
    std::vector<Ref<Actor>> m_created;  // those without a name of their own too
};
