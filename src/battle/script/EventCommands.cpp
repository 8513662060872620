/*
 * Implements the commands with which a script plays animations, sends events, and waits for events
 * or time. DoOnFirst or Do carries out the action, while IsFinished reports whether the command is
 * done. Progress is kept in the command's own fields, such as _started, _found and _passed, so one
 * object stands for one run of its command.
 */
#include "battle/script/EventCommands.h"

#include <cmath>

#include "battle/Actor.h"
#include "battle/actor/AnimationController.h"
#include "battle/actor/BuffStateController.h"
#include "platform/base/Clock.h"
#include "platform/motion/Animator.h"

void PlayAnimation::DoOnFirst() {
    HOTFIX(DoOnFirst);
    Ref<Actor> actor = _actorAssistant.GetActor();
    // Registered before the animation starts, so that its first events can already get the prefix.
    // This also happens if the animation is blocked.
    actor->AnimationController->AddEventPrefix(_animationTrigger, _steamCode);
    // Decided once, at the start. A blocked command finishes at its first check, so the script
    // does not wait for an animation that never began.
    _blocked = IsBlocked(*actor);
    if (!_blocked) Play(*actor);
}

void PlayAnimation::Play(Actor& actor) {
    HOTFIX(Play, actor);
    actor.AnimationController->PlayAnimation(_animationTrigger);
    _stateHash = Animator::Hash(_animationTrigger);
}

bool PlayAnimation::IsBlocked(Actor& actor) const {
    HOTFIX(IsBlocked, actor);
    if (!actor.BuffStateController) return false;
    // Stun blocks only "parry", while ice and stone block both "parry" and "injure". Other
    // animations are not blocked here.
    const bool parry = _animationTrigger == "parry";
    const bool injure = _animationTrigger == "injure";
    if (parry && actor.BuffStateController->IsStun()) return true;
    return (parry || injure) && actor.BuffStateController->IsForzenOrStone();
}

bool PlayAnimation::IsFinished(std::vector<SkillEvent>& events) {
    HOTFIX(IsFinished, events);
    static constexpr float kFinishedAt = 0.9F;  // share of the animation
    if (_blocked) return true;
    Ref<Animator> animator = _actorAssistant.GetActor()->AnimationController->Animator;
    // An animator at speed 0 makes no progress, so waiting for it could hold up the script.
    const bool isStopped = !animator || std::abs(animator->speed) < 1e-6F;
    if (isStopped) return true;
    auto [hash, progress] = animator->State();
    // Another state means either that the animation has not begun yet or that it has already been
    // left. _started tells them apart: the states idle, attack, idle give false, then the progress
    // test, then true.
    if (hash != _stateHash) return _started;
    _started = true;
    return progress > kFinishedAt;
}

// An effect is often destroyed in the frame of its hit. Its event then has no sender, and matches commands whose expected sender
// no longer exists.
bool CheckEvent::IsFrom(Ref<Actor> sender) {
    HOTFIX(IsFrom, sender);
    Ref<Actor> expected = _senderAssistant.GetActor();
    return sender ? sender == expected : !expected;
}

bool CheckEvent::IsFinished(std::vector<SkillEvent>& events) {
    HOTFIX(IsFinished, events);
    for (SkillEvent& event : events) {
        if (_found) break;
        if (event.Name != _eventName || !IsFrom(event.Sender)) continue;
        // Only the first match is marked. IsReceived is not tested above, so one event can satisfy
        // several commands.
        event.IsReceived = true;
        _found = true;
    }
    return _found;
}

std::string CheckEvent::ToString() const {
    HOTFIX(ToString);
    Ref<Actor> sender = _senderAssistant.GetActor();
    return "CheckEvent actor " + (sender ? sender->node().name : "null") + " event " + _eventName;
}

void EmitEvent::DoOnFirst() {
    HOTFIX(DoOnFirst);
    Stage->AddSkillEvent(_senderAssistant.GetActor(), _eventName);
}

void WaitSecond::Do() {
    HOTFIX(Do);
    _passed += Clock::delta;
}

bool WaitSecond::IsFinished(std::vector<SkillEvent>& events) {
    HOTFIX(IsFinished, events);
    // The wait ends with a whole frame: 1 second at 0.3 per frame ends after the fourth, at 1.2.
    return _passed >= _seconds;
}
