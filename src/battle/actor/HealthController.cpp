/*
 * Holds health and energy as two HealthValues, which limit changes to 0 up to their maximum and
 * report them through ChangedDelegate. Whether an actor is dead follows from HP alone.
 */
#include "battle/actor/HealthController.h"

#include "battle/Actor.h"

HealthValue::HealthValue(std::int64_t value, std::int64_t maxValue) : OriginalValue(value), Value(value), MaxValue(maxValue) {
    HOTFIX_CTOR(value, maxValue);
}

void HealthValue::SetValue(std::int64_t value) {
    HOTFIX(SetValue, value);
    // Setting the present value raises no event.
    if (value == Value) return;
    Value = Clamp(value);
    Notify();
}

void HealthValue::ChangeValue(std::int64_t change) {
    HOTFIX(ChangeValue, change);
    // Once at 0, the value ignores changes, so healing does not revive an actor; SetValue can.
    if (Value == 0) return;
    Value = Clamp(Value + change);
    Notify();
}

std::int64_t HealthValue::Clamp(std::int64_t value) const {
    HOTFIX(Clamp, value);
    // With a maximum of 100, 130 becomes 100 and -20 becomes 0.
    return std::max<std::int64_t>(0, std::min(value, MaxValue));
}

float HealthValue::Percentage() const {
    HOTFIX(Percentage);
    // A maximum of 0 gives 0 instead of a division by zero.
    return MaxValue == 0 ? 0 : static_cast<float>(Value) / static_cast<float>(MaxValue);
}

void HealthValue::Notify() {
    HOTFIX(Notify);
    ChangedDelegate.Raise(Value, MaxValue, Percentage());
}

void HealthValue::ResetToOriginalValue() {
    HOTFIX(ResetToOriginalValue);
    SetValue(OriginalValue);
}

static constexpr std::int64_t kFullEnergy = 100;

HealthController::HealthController(::Actor& actor, std::int64_t mhp, std::int64_t hp, std::int64_t mp)
    : IActorController(actor), HP(hp, mhp), MP(mp, kFullEnergy) {
    HOTFIX_CTOR(actor, mhp, hp, mp);
}

void HealthController::ResetToOriginalValue() {
    HOTFIX(ResetToOriginalValue);
    HP.ResetToOriginalValue();
    MP.ResetToOriginalValue();
}

void HealthController::Notify() {
    HOTFIX(Notify);
    HP.Notify();
    MP.Notify();
}

bool HealthController::IsDead() const {
    HOTFIX(IsDead);
    return HP.Value <= 0;
}

bool HealthController::IsAlive() const {
    HOTFIX(IsAlive);
    return HP.Value > 0;
}
