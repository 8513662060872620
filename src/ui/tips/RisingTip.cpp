#include "ui/tips/RisingTip.h"

#include "platform/ui/Canvas.h"

void RisingTip::BuildAnimation(double rise, double appear, double stay) {
    HOTFIX(BuildAnimation, rise, appear, stay);
    constexpr float kDistance = 200;  // of each of the two movements
    constexpr double kLeaveSeconds = 0.5;
    m_pos = node().LocalPos();
    m_rot = node().LocalRot();
    Ref<GroupAlpha> group = node().GetOrAdd<GroupAlpha>();
    group->alpha = 0;
    Sequence steps(this);
    steps.Then(Tween::LocalY(node(), m_pos.y + kDistance, rise)).With(Tween::Fade(group, 1, appear)).Wait(stay);
    steps.Then(Tween::LocalY(node(), m_pos.y + 2 * kDistance, kLeaveSeconds)).With(Tween::Fade(group, 0, kLeaveSeconds));
    steps.Call([this] { AnimationCompleted(); });
    steps.Keep().Paused();
    _tween = steps;
}

void RisingTip::Restart() {
    HOTFIX(Restart);
    node().SetLocalPos(m_pos);
    node().SetLocalRot(m_rot);
    _tween.Restart();
}
