#pragma once
#include "battle/actor/ActorController.h"

// A number from 0 to a maximum that tells when it changes.
class HealthValue {
    FIELDS(HealthValue, void)
    OPTIONAL_FIELDS(HealthValue, OriginalValue, Value, MaxValue)
public:
    HealthValue(std::int64_t value, std::int64_t maxValue);  // taken as it is, also above the maximum

    std::int64_t OriginalValue, Value, MaxValue;
    Event<std::int64_t, std::int64_t, float> ChangedDelegate;  // value, maximum, share

    void SetValue(std::int64_t value);
    void ChangeValue(std::int64_t change);  // what has reached 0 stays there
    std::int64_t Clamp(std::int64_t value) const;
    float Percentage() const;  // 0..1; nothing of nothing is 0
    void Notify();
    void ResetToOriginalValue();
};

// Health and energy.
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
