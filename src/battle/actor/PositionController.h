#pragma once
#include "battle/actor/ActorController.h"

// Where an actor stands, how large it is, and the points around it.
class PositionController : public IActorController {
    FIELDS(PositionController, IActorController)
    OPTIONAL_FIELDS(PositionController, BoxSize, OriginalTransform, Forward, Shadow, ScalingFactor)
public:
    explicit PositionController(::Actor& actor);

    Vec3 BoxSize{0};  // in the world, before it was placed; 0 without a Box
    Ref<Node> ModelObject;
    Ref<Node> OriginalTransform;  // the slot that it was placed at
    Vec3 Forward{0};  // where that slot faces
    Ref<Node> Shadow;  // the blob below the model; may be missing
    float ScalingFactor = 1;

    Vec3 CenterPosition() const;
    Vec3 PopupTextPosition() const;
    float GetHeight() const;
    Ref<Node> GetBindPoint(std::string bindName) const;
    Vec3 MeleeAttackedPosition(Ref<::Actor> attackActor, float spacing) const;  // where it stands to hit this one

    void SetTransform(Ref<Node> t, float scalingFactor);
    void ResetPosition();

    // A body that dissolves rises and grows.
    void StartDissolvePosition(Vec3 offset, float duration);
    void UpdateDissolvePosition();

private:
    Vec3 _originalPosition{0}, _targetPosition{0}, _originalScale{1}, _targetScale{1};
    float _duration = 0, _t = 0;
    bool _isUpdateDissolvePosition = false;
};
