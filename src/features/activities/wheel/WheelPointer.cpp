#include "features/activities/wheel/WheelPointer.h"

STATIC_FIELDS(UI_TurnControl, IsMove)
STATIC_FIELDS(UI_CampTurnControl, IsMove)
STATIC_FIELDS(UI_NewTurnControl, IsMove)

void WheelPointer::Turn(int position) {
    HOTFIX(Turn, position);
    const float slot = 360.0F / static_cast<float>(std::max(1, ItemCount));
    const float place = static_cast<float>(isHaveIndex ? position - 1 : 0) + (isAbs ? 0 : 0.5F);
    const float end = position < 1 ? 0 : -slot * place;
    const float rounds = static_cast<float>(isReverse ? -ARound : ARound) * 360;
    const float way = rounds + std::remainder(end - node().Angles().z, 360.0F);
    m_turn.Kill();
    m_turns = true;
    m_turn = Tween::Spin(Ref<Node>(node()), {0, 0, way}, AllTime).Ease(Ease::InOutQuad).OnEnd([this] { Rest(); });
}
void WheelPointer::Rest() {
    HOTFIX(Rest);
    m_turns = false;
    OnRest.Call();
}
void WheelPointer::Stop() {
    HOTFIX(Stop);
    m_turn.Kill();
    m_turns = false;
    node().SetAngles(Vec3(0));
}
bool WheelPointer::Turns() const {
    HOTFIX(Turns);
    return m_turns;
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
