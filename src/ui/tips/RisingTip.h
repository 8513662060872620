#pragma once
#include "platform/motion/Tween.h"

// A tip that rises, stays for a moment, and rises further while it fades out. AnimationCompleted then returns it to its pool.
class RisingTip : public Component {
    FIELDS(RisingTip, Component)
public:
    virtual void AnimationCompleted() = 0;

protected:
    void BuildAnimation(double rise, double appear, double stay);  // durations in seconds
    void Restart();  // starts again at the template's position

private:
    TweenRef _tween;
    Vec3 m_pos{0};
    Quat m_rot{1, 0, 0, 0};
};
