#pragma once
#include "battle/actor/ActorController.h"

// A value between 0 and a maximum. Listeners are notified of changes.
class HealthValue {
    FIELDS(HealthValue, void)
    OPTIONAL_FIELDS(HealthValue, OriginalValue, Value, MaxValue)
public:
    HealthValue(std::int64_t value, std::int64_t maxValue);  // `value` may exceed the maximum

    std::int64_t OriginalValue, Value, MaxValue;
    Event<std::int64_t, std::int64_t, float> ChangedDelegate;  // value, maximum, share (0..1)

    void SetValue(std::int64_t value);
    void ChangeValue(std::int64_t change);  // no-op once the value has reached 0
    std::int64_t Clamp(std::int64_t value) const;
    float Percentage() const;  // 0..1; 0 if the maximum is 0
    void Notify();
    void ResetToOriginalValue();
};

// The health and energy of an actor.
class HealthController : public IActorController {
    FIELDS(HealthController, IActorController)
    OPTIONAL_FIELDS(HealthController, HP, MP)
public:
    HealthController(::Actor& actor, std::int64_t mhp, std::int64_t hp, std::int64_t mp);

    HealthValue HP, MP;

    void ResetToOriginalValue();
    void Notify();
    bool IsDead() const;
    bool IsAlive() const;
};
