#pragma once
#include "platform/scene/Component.h"

// Blocks all input during actions that must not be interrupted, such as a turning wheel or the search for an opponent. Always
// ends after a timeout, in case the response that would hide it never arrives.
class EventMask : public Component {
    FIELDS(EventMask, Component)
public:
    static constexpr float kMaxSeconds = 30;  // in real time

    static void Show(float maxtime = kMaxSeconds);  // a mask that is already shown keeps its start, and the longer time counts
    static void Hide();

    void Awake() override;
    void Update() override;

private:
    void _Show(float time);
    void _Hide();

    static inline Ref<EventMask> m_instance;
    float TimeWait = 0;  // seconds since the mask was shown
    float TimeMax = 0;  // seconds until it ends
};
