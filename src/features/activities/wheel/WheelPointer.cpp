#include "features/activities/wheel/WheelPointer.h"

void UI_TurnControl::Turn(int position) {
    HOTFIX(Turn, position);
    const float slot = 360.0F / static_cast<float>(std::max(1, ItemCount));
    const float place = static_cast<float>(isHaveIndex ? position - 1 : 0) + (isAbs ? 0 : 0.5F);
    const float end = position < 1 ? 0 : -slot * place;
    const float rounds = static_cast<float>(isReverse ? -ARound : ARound) * 360;
    const float way = rounds + std::remainder(end - node().Angles().z, 360.0F);
    m_turn.Kill();
    m_moving = true;
    m_turn = Tween::Spin(Ref<Node>(node()), {0, 0, way}, AllTime).Ease(Ease::InOutQuad).OnEnd([this] { Rest(); });
}
void UI_TurnControl::Rest() {
    HOTFIX(Rest);
    m_moving = false;
    OnRest.Call();
}
void UI_TurnControl::Stop() {
    HOTFIX(Stop);
    m_turn.Kill();
    m_moving = false;
    node().SetAngles(Vec3(0));
}
bool UI_TurnControl::IsMove() const {
    HOTFIX(IsMove);
    return m_moving;
}
