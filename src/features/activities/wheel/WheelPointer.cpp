/*
 * Turns a pointer by some full rounds plus the way to the winning slot, then reports through
 * OnStopped. The turning flag belongs to the derived class, so its instances share it.
 */
#include "features/activities/wheel/WheelPointer.h"

STATIC_FIELDS(UI_TurnControl, IsMove)
STATIC_FIELDS(UI_CampTurnControl, IsMove)
STATIC_FIELDS(UI_NewTurnControl, IsMove)

void WheelPointer::Turn(int slot) {
    HOTFIX(Turn, slot);
    constexpr float kFullTurn = 360;  // degrees
    const float slotAngle = kFullTurn / static_cast<float>(std::max(1, ItemCount));
    const int slotsBefore = isHaveIndex ? slot - 1 : 0;
    const float slotsFromTop = static_cast<float>(slotsBefore) + (isAbs ? 0 : 0.5F);  // to the middle of the slot
    const float end = slot < 1 ? 0 : -slotAngle * slotsFromTop;
    const float rounds = static_cast<float>(isReverse ? -ARound : ARound) * kFullTurn;
    // The remainder picks the shorter way, at most half a turn. With the default settings and slot
    // 3 of 8, end is -45 * 2.5 = -112.5; from upright, the pointer turns 1080 - 112.5 = 967.5
    // degrees.
    const float angle = rounds + std::remainder(end - node().Angles().z, kFullTurn);
    m_tween.Kill();
    m_isTurning = true;
    m_tween = Tween::Spin(Ref<Node>(node()), {0, 0, angle}, AllTime).Ease(Ease::InOutQuad).OnEnd([this] { Finish(); });
}

void WheelPointer::Finish() {
    HOTFIX(Finish);
    // Cleared first, so that OnStopped handlers already see a resting pointer.
    m_isTurning = false;
    OnStopped.Call();
}

void WheelPointer::Stop() {
    HOTFIX(Stop);
    m_tween.Kill();
    m_isTurning = false;
    node().SetAngles(Vec3(0));
}

bool WheelPointer::IsTurning() const {
    HOTFIX(IsTurning);
    return m_isTurning;
}

// ---- The first instance of each class
void UI_TurnControl::Start() {
    HOTFIX(Start);
    if (!mInstance) mInstance = this;
}

void UI_CampTurnControl::Start() {
    HOTFIX(Start);
    if (!mInstance) mInstance = this;
}

void UI_NewTurnControl::Start() {
    HOTFIX(Start);
    if (!mInstance) mInstance = this;
}
