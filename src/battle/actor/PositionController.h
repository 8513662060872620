#pragma once
#include "battle/actor/ActorController.h"

// An actor's position and size, and the points that are derived from them.
class PositionController : public IActorController {
    FIELDS(PositionController, IActorController)
    OPTIONAL_FIELDS(PositionController, BoxSize, OriginalTransform, Forward, Shadow, ScalingFactor)
public:
    explicit PositionController(::Actor& actor);

    Vec3 BoxSize{0};  // in world units, before SetTransform; 0 without a Box
    Ref<Node> ModelObject;
    Ref<Node> OriginalTransform;  // the slot that the actor was placed at
    Vec3 Forward{0};  // direction that the slot faces
    Ref<Node> Shadow;  // the dark spot below the model; may be empty
    float ScalingFactor = 1;

    // The next two points are based on BoxSize without ScalingFactor, as the positions of effects and texts are tuned to them.
    Vec3 CenterPosition() const;  // half the size of the box away from the feet, along all three axes
    Vec3 PopupTextPosition() const;  // above the feet by the depth of the box

    float GetHeight() const;  // includes ScalingFactor
    Ref<Node> GetBindPoint(std::string bindName) const;
    Vec3 MeleeAttackedPosition(Ref<::Actor> attackActor, float spacing) const;  // where the attacker has to stand

    void SetTransform(Ref<Node> slot, float scalingFactor);
    void ResetPosition();

    // Lets a dissolving body rise and grow.
    void StartDissolvePosition(Vec3 offset, float duration);
    void UpdateDissolvePosition();

private:
    Vec3 _originalPosition{0};
    Vec3 _originalScale{1};

    // The dissolving of the body
    Vec3 _targetPosition{0};
    Vec3 _targetScale{1};
    float _scaleFactor = 1.5F;  // by which the body grows
    float _duration = 0;
    float _t = 0;  // progress, 0..1
    bool _isUpdateDissolvePosition = false;
};
