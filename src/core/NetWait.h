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

    Ref<Node> MainObj;  // blocks input
    Ref<Node> BG, m_bubble;  // the visible part
    bool m_show = false;  // input is blocked
    bool IsTimeOut = false;  // the overlay has become visible
    float TimeWait = 0;  // seconds of real time since it was shown
    float TimeMax = 0;  // when it hides itself
    TweenRef _tween;
};
