#include "battle/actor/PositionController.h"

#include "battle/Actor.h"
#include "battle/BattleStage.h"
#include "core/ResolutionChecker.h"
#include "platform/render/Particles.h"
#include "platform/scene/Box.h"

// The least distance of an attacker from its target in battles on a wide screen.
static constexpr float kWideScreenDistance = 1.9F;

PositionController::PositionController(::Actor& actor) : IActorController(actor), ModelObject(actor.node()) {
    if (Ref<Box> box = ModelObject->Get<Box>()) {
        BoxSize = ModelObject->ToWorldDir(box->size);
        BoxSize.z = std::abs(BoxSize.z);
    }
    Shadow = ModelObject->Child("shadow");
    _originalPosition = ModelObject->Pos();
    _originalScale = ModelObject->LocalScale();
    HOTFIX_CTOR(actor);
}

Vec3 PositionController::CenterPosition() const {
    HOTFIX(CenterPosition);
    return ModelObject->Pos() + BoxSize * 0.5F;
}

Vec3 PositionController::PopupTextPosition() const {
    HOTFIX(PopupTextPosition);
    return ModelObject->Pos() + Vec3(0, BoxSize.z, 0);
}

float PositionController::GetHeight() const {
    HOTFIX(GetHeight);
    return BoxSize.y * ScalingFactor;
}

Ref<Node> PositionController::GetBindPoint(std::string bindName) const {
    HOTFIX(GetBindPoint, bindName);
    return Actor->BindBoxAndPointList.FindFirstBindPointByName(bindName);
}

static bool IsWideScreen() {
    static constexpr double kTolerance = 0.00001;
    if (!ResolutionChecker::Active) return false;
    const double ratio = ResolutionChecker::Active->ScreenRatio;
    return ratio >= ResolutionChecker::ScreenRatio1080P - kTolerance;
}

Vec3 PositionController::MeleeAttackedPosition(Ref<::Actor> attackActor, float spacing) const {
    HOTFIX(MeleeAttackedPosition, attackActor, spacing);
    const ::PositionController& attacker = *attackActor->PositionController;
    float distance = (spacing + (attacker.BoxSize.z + BoxSize.z) * 0.5F) * attacker.ScalingFactor;
    const bool isInMainBattle = Actor->Stage && Actor->Stage == BattleStage::Main;
    if (isInMainBattle && IsWideScreen()) distance = std::max(kWideScreenDistance, distance);
    Vec3 toTarget = ModelObject->Pos() - attackActor->node().Pos();
    float length = glm::length(toTarget);
    Vec3 direction = length > 0 ? toTarget / length : -Forward;  // at the same position: attack from the front
    return ModelObject->Pos() - direction * distance;
}

void PositionController::SetTransform(Ref<Node> slot, float scalingFactor) {
    HOTFIX(SetTransform, slot, scalingFactor);
    ScalingFactor = scalingFactor;
    ModelObject->SetPos(slot->Pos());
    ModelObject->SetRot(slot->Rot() * ModelObject->Rot());
    ModelObject->SetLocalScale(ModelObject->LocalScale() * slot->LocalScale() * scalingFactor);
    Utility::MirrorParticleSystem(ModelObject->Below<Particles>(true), slot->LocalScale().z < 0);
    OriginalTransform = slot;
    Forward = slot->Rot() * Vec3(0, 0, slot->LocalScale().z);
    _originalPosition = ModelObject->Pos();
    _originalScale = ModelObject->LocalScale();
}

void PositionController::ResetPosition() {
    HOTFIX(ResetPosition);
    ModelObject->SetPos(_originalPosition);
    ModelObject->SetLocalScale(_originalScale);
    _isUpdateDissolvePosition = false;
}

void PositionController::StartDissolvePosition(Vec3 offset, float duration) {
    HOTFIX(StartDissolvePosition, offset, duration);
    _targetPosition = _originalPosition + offset;
    _targetScale = _originalScale * _scaleFactor;
    _duration = duration;
    _t = 0;
    _isUpdateDissolvePosition = true;
}

void PositionController::UpdateDissolvePosition() {
    HOTFIX(UpdateDissolvePosition);
    if (!_isUpdateDissolvePosition) return;
    _t = _duration > 0 ? std::min(_t + Clock::delta / _duration, 1.0F) : 1;
    ModelObject->SetPos(glm::mix(_originalPosition, _targetPosition, _t));
    ModelObject->SetLocalScale(glm::mix(_originalScale, _targetScale, _t));
    _isUpdateDissolvePosition = _t < 1;
}
