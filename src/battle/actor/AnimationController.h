#pragma once
#include "battle/actor/ActorController.h"

struct Animator;

// Controls the animator of a model. No-op for models without one.
class AnimationController : public IActorController {
    FIELDS(AnimationController, IActorController)
    OPTIONAL_FIELDS(AnimationController, Animator, m_RandomAnimList)
public:
    explicit AnimationController(::Actor& actor);

    Ref<::Animator> Animator;

    void PlayAnimation(std::string name);  // name of a trigger: "idle", "attack1", "death" …
    void SetTriggerForAnimation(std::string name);
    void SetBoolForAnimation(std::string name, bool value);
    void PlayRandomAnimation();  // one of the model's own attack or victory clips
    void PauseAnimation();
    void ContinueAnimation();
    void MIniBattleAnimationSpeed();  // plays at the speed of the actor's battle: BattleStage::ActorAnimatorSpeed
    bool IsStunAnimation() const;
    void RestAllAnimatorParameters();

    // While the clip of `trigger` plays, each of its events is also reported with the prefix `steamCode`: "hit" also as "12.hit".
    // Commands use this to recognise the events of their own attack.
    void AddEventPrefix(std::string trigger, int steamCode);
    std::vector<std::string> PrefixedNames(std::string eventName) const;
    void RemovePrefixedEvent(std::string eventName);  // for example "12.hit"
    void ClearEventPrefixes();

private:
    struct EventPrefix {
        int state;  // hash of the clip's trigger
        std::string code;
    };
    std::vector<std::string> m_RandomAnimList;
    std::vector<EventPrefix> m_prefixes;
    std::vector<std::string> m_removed;  // prefixed events that are no longer reported
};

// Removes the event prefixes from all actors of a battle when an entry of its report ends.
class AnimationClipEventManager : public Object {
    FIELDS(AnimationClipEventManager, void)
public:
    static inline Ref<AnimationClipEventManager> Active;  // the latest instance
    AnimationClipEventManager();
    void AddAnimator(Ref<AnimationController> animator);
    void CleanCustomizeEvent();

private:
    std::vector<Ref<AnimationController>> m_animators;
};

// Forwards an event of an animation clip to another node.
class AnimationCallbacks : public Component {
    FIELDS(AnimationCallbacks, Component)
    OPTIONAL_FIELDS(AnimationCallbacks, target, msg, isDungeon)
public:
    Ref<Node> target;
    std::string msg;
    bool isDungeon = false;  // true: events are not forwarded
    void callBack();
};
