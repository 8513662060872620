#pragma once
#include <limits>

#include "platform/motion/Tween.h"
#include "platform/scene/Component.h"

// Lies over everything while a session waits for its server: it takes all presses at once, and shows why after a moment.
class NetWait : public Component {
    FIELDS(NetWait, Component, MainObj, BG, m_bubble)
public:
    static inline Ref<NetWait> mInstance;
    static constexpr float showtime = 1.5F;  // seconds until it can be seen

    // It hides by itself after `maxtime` seconds. One that is shown already only gets more time.
    static void ShowNetWait(bool show, float maxtime = std::numeric_limits<float>::max());
    static bool Shown();

    void Awake() override;
    void Update() override;

private:
    void Show(float time);
    void Hide();

    Ref<Node> MainObj, BG, m_bubble;
    bool m_show = false, IsTimeOut = false;
    float TimeWait = 0, TimeMax = 0;  // real seconds
    TweenRef _tween;
};
