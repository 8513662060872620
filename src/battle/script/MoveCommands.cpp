/*
 * Moves, turns and mirrors actors. A MoveCommand fixes its start and target in DoOnFirst and
 * interpolates in Do, while the other commands finish at once.
 */
#include "battle/script/MoveCommands.h"

#include "battle/Actor.h"
#include "battle/actor/PositionController.h"
#include "core/Utility.h"
#include "fx/DelayDestroy.h"
#include "platform/base/Clock.h"
#include "platform/render/Particles.h"

void MoveCommand::DoOnFirst() {
    HOTFIX(DoOnFirst);
    Node& mover = _actorAssistant.GetActor()->node();
    mover.Remove<DelayDestroy>();  // otherwise the actor might be destroyed on its way
    _from = mover.Pos();
    // Asked for once, so a target that moves later is not followed.
    _to = FindTarget();
}

void MoveCommand::Do() {
    HOTFIX(Do);
    // With a duration of 0.5 s, a frame of 0.1 s adds 0.2 to the progress. A duration of zero or
    // less skips the division and arrives at once.
    _t = _duration > 0 ? std::min(_t + Clock::delta / _duration, 1.0F) : 1;
    _actorAssistant.GetActor()->node().SetPos(_t < 1 ? glm::mix(_from, _to, _t) : _to);
}

bool MoveCommand::IsFinished(std::vector<SkillEvent>& events) {
    HOTFIX(IsFinished, events);
    return _t >= 1;
}

Vec3 MoveToActor::FindTarget() {
    HOTFIX(FindTarget);
    return _targetAssistant.GetActor()->PositionController->MeleeAttackedPosition(_actorAssistant.GetActor(), _spacing);
}

Vec3 MoveToPoint::FindTarget() {
    HOTFIX(FindTarget);
    return _location.GetPosition();
}

void RotateToActor::DoOnFirst() {
    HOTFIX(DoOnFirst);
    Node& actor = _actorAssistant.GetActor()->node();
    Vec3 toTarget = _targetAssistant.GetActor()->node().Pos() - actor.Pos();
    // Dropping y keeps the actor upright. A negative z scale reverses its front, so the direction
    // is reversed too.
    Vec3 direction = Vec3(toTarget.x, 0, toTarget.z) * actor.LocalScale().z;
    // Two actors at the same spot give no direction to look in.
    if (glm::length(direction) > 0.0001F) actor.SetRot(LookRotation(direction));
}

void SetMirror::DoOnFirst() {
    HOTFIX(DoOnFirst);
    if (_consultationAssistant.GetActor()->node().LocalScale().z >= 0) return;
    Ref<Actor> actor = _actorAssistant.GetActor();
    if (!actor) return;
    actor->node().SetLocalScale(actor->node().LocalScale() * Vec3(1, 1, -1));
    Utility::MirrorParticleSystem(actor->node().Below<Particles>(true), true);
}
