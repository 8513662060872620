#pragma once
#include <limits>

#include "platform/motion/Tween.h"
#include "platform/scene/Component.h"

// Overlay that is shown while a session waits for its server. It blocks input at once, and becomes visible after a short delay.
class NetWait : public Component {
    FIELDS(NetWait, Component, MainObj, BG, m_bubble)
public:
    static inline Ref<NetWait> mInstance;
    static constexpr float showtime = 1.5F;  // seconds until the overlay becomes visible

    // The overlay hides itself after `maxtime` seconds. If it is shown already, its time can only be extended.
    static void ShowNetWait(bool show, float maxtime = std::numeric_limits<float>::max());
    static bool Shown();

    void Awake() override;
    void Update() override;

private:
    void Show(float time);
    void Hide();

    Ref<Node> MainObj, BG, m_bubble;
    bool m_show = false, IsTimeOut = false;
    float TimeWait = 0, TimeMax = 0;  // in real time, not game time
    TweenRef _tween;
};
