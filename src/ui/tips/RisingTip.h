#pragma once
#include "platform/motion/Tween.h"

// A tip that rises from its place, stays a moment and fades while it rises on; then it goes back to its pool, to be shown again.
class RisingTip : public Component {
    FIELDS(RisingTip, Component)
public:
    virtual void AnimationCompleted() = 0;

protected:
    void BuildAnimation(double rise, double appear, double stay);  // in seconds
    void Restart();  // from the place that its template gave it

private:
    TweenRef _tween;
    Vec3 m_pos{0};
    Quat m_ro{1, 0, 0, 0};
};
