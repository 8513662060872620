#pragma once
#include "battle/actor/ActorController.h"

struct Animator;

// The animator of a model, if it has one.
class AnimationController : public IActorController {
    FIELDS(AnimationController, IActorController)
    OPTIONAL_FIELDS(AnimationController, Animator, m_RandomAnimList)
public:
    explicit AnimationController(::Actor& actor);

    Ref<::Animator> Animator;

    void PlayAnimation(std::string name);  // a trigger: "idle", "attack1", "death" …
    void SetTriggerForAnimation(std::string name);
    void SetBoolForAnimation(std::string name, bool value);
    void PlayRandomAnimation();  // one of those that the model has of its own
    void PauseAnimation(), ContinueAnimation();
    void MIniBattleAnimationSpeed();
    bool IsStunAnimation() const;
    void RestAllAnimatorParameters();

    // While the clip of that trigger plays, its events also count as this playing's own: "hit" is "12.hit" too.
    void StampEvents(std::string trigger, int steamCode);
    std::vector<std::string> StampedNames(std::string eventName) const;
    void RemoveStamped(std::string eventName);  // "12.hit"
    void CleanStamps();

private:
    struct Stamp {
        int state;
        std::string code;
    };
    std::vector<std::string> m_RandomAnimList;
    std::vector<Stamp> m_stamps;
    std::vector<std::string> m_removed;
};

// Takes the stamps off all actors of a battle when an entry of its report ends.
class AnimationClipEventManager : public Object {
    FIELDS(AnimationClipEventManager, void)
public:
    static inline Ref<AnimationClipEventManager> Active;  // the one made last
    AnimationClipEventManager();
    void AddAnimator(Ref<AnimationController> animator);
    void CleanCustomizeEvent();

private:
    std::vector<Ref<AnimationController>> m_animators;
};

// Hands an event of a clip on to another object.
class AnimationCallbacks : public Component {
    FIELDS(AnimationCallbacks, Component)
    OPTIONAL_FIELDS(AnimationCallbacks, target, msg, isDungeon)
public:
    Ref<Node> target;
    std::string msg;
    bool isDungeon = false;  // then it does not
    void callBack();
};
