/*
 * Drives a model's animator through triggers, flags and speed, and gives clip events the prefixes
 * of the commands that wait for them. AddEventPrefix ties a prefix to a trigger, PrefixedNames
 * applies those that fit the animator's current state, and CleanCustomizeEvent clears them for the
 * controllers registered with AddAnimator.
 */
#include "battle/actor/AnimationController.h"

#include "battle/Actor.h"
#include "battle/BattleStage.h"
#include "platform/base/Random.h"
#include "platform/motion/Animator.h"

static constexpr const char* kRandomClips[] = {"attack1", "attack2", "attack3", "win"};

AnimationController::AnimationController(::Actor& actor) : IActorController(actor), Animator(actor.node().Get<::Animator>()) {
    // A clip counts as the model's own only if its entry in replaced is filled. With entries for
    // just attack1 and win, the list holds these two.
    if (Animator)
        for (const char* name : kRandomClips)
            if (auto own = Animator->replaced.find(name); own != Animator->replaced.end() && own->second)
                m_RandomAnimList.emplace_back(name);
    HOTFIX_CTOR(actor);
}

void AnimationController::PlayAnimation(std::string name) {
    HOTFIX(PlayAnimation, name);
    SetTriggerForAnimation(name);
}

void AnimationController::SetTriggerForAnimation(std::string name) {
    HOTFIX(SetTriggerForAnimation, name);
    if (Animator) Animator->Trigger(name);
}

void AnimationController::SetBoolForAnimation(std::string name, bool value) {
    HOTFIX(SetBoolForAnimation, name, value);
    if (Animator) Animator->SetFlag(name, value);
}

void AnimationController::PlayRandomAnimation() {
    HOTFIX(PlayRandomAnimation);
    // A model without own clips keeps its current animation, as not even "reset" is sent.
    if (m_RandomAnimList.empty()) return;
    auto picked = static_cast<std::size_t>(Random::Int(0, static_cast<int>(m_RandomAnimList.size())));
    SetTriggerForAnimation("reset");
    SetTriggerForAnimation(m_RandomAnimList[picked]);
}

void AnimationController::PauseAnimation() {
    HOTFIX(PauseAnimation);
    if (Animator) Animator->speed = 0;
}

// Sets the speed to 1, not to the value it had before the pause.
void AnimationController::ContinueAnimation() {
    HOTFIX(ContinueAnimation);
    if (Animator) Animator->speed = 1;
}

void AnimationController::MIniBattleAnimationSpeed() {
    HOTFIX(MIniBattleAnimationSpeed);
    if (Animator && Actor->Stage) Animator->speed = Actor->Stage->ActorAnimatorSpeed;
}

bool AnimationController::IsStunAnimation() const {
    HOTFIX(IsStunAnimation);
    return Animator && Animator->State().hash == ::Animator::Hash("stun");
}

void AnimationController::RestAllAnimatorParameters() {
    HOTFIX(RestAllAnimatorParameters);
    if (!Animator) return;
    // Triggers that are still pending are withdrawn first, so that none of them fires after the
    // "reset" below.
    for (const char* name :
         {"idle", "attack1", "attack2", "attack3", "parry", "injure", "stun", "death", "death Fly", "win", "run"})
        Animator->ResetTrigger(name);
    Animator->SetFlag("isStunState", false);
    Animator->Trigger("reset");
}

// ---- Event prefixes. They are stored here, as heroes of the same kind share their clips.
void AnimationController::AddEventPrefix(std::string trigger, int steamCode) {
    HOTFIX(AddEventPrefix, trigger, steamCode);
    // The hash is compared with that of the current state, so a prefix works only if the state has
    // the same name as its trigger.
    m_prefixes.push_back({::Animator::Hash(trigger), std::to_string(steamCode) + "."});
}

std::vector<std::string> AnimationController::PrefixedNames(std::string eventName) const {
    HOTFIX(PrefixedNames, eventName);
    std::vector<std::string> names;
    int state = Animator ? Animator->State().hash : 0;
    // With code "12." for attack1, the event "hit" gives "12.hit" during attack1 and nothing
    // during idle. Several prefixes for one state each give a name.
    for (const EventPrefix& prefix : m_prefixes) {
        std::string name = prefix.code + eventName;
        if (prefix.state == state && std::find(m_removed.begin(), m_removed.end(), name) == m_removed.end())
            names.push_back(name);
    }
    return names;
}

void AnimationController::RemovePrefixedEvent(std::string eventName) {
    HOTFIX(RemovePrefixedEvent, eventName);
    // The name stays blocked, even for a prefix that is added again, until ClearEventPrefixes
    // empties both lists.
    m_removed.push_back(eventName);
}

void AnimationController::ClearEventPrefixes() {
    HOTFIX(ClearEventPrefixes);
    m_prefixes.clear();
    m_removed.clear();
}

AnimationClipEventManager::AnimationClipEventManager() {
    Active = this;
    HOTFIX_CTOR();
}

void AnimationClipEventManager::AddAnimator(Ref<AnimationController> animator) {
    HOTFIX(AddAnimator, animator);
    // Drops references that have become empty, so the list does not grow with actors that are
    // gone.
    std::erase_if(m_animators, [](const Ref<AnimationController>& other) { return !other; });
    m_animators.push_back(animator);
}

void AnimationClipEventManager::CleanCustomizeEvent() {
    HOTFIX(CleanCustomizeEvent);
    for (const Ref<AnimationController>& animator : m_animators)
        if (animator) animator->ClearEventPrefixes();
}

void AnimationCallbacks::callBack() {
    HOTFIX(callBack);
    // target must be set unless isDungeon is true.
    if (!isDungeon) target->Send(msg);
}
