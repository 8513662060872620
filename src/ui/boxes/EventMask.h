#pragma once
#include "platform/scene/Component.h"

// Takes all presses while something must not be interrupted: a wheel that turns, an opponent who is sought. It always ends
// by itself, also when the answer that would have hidden it never comes.
class EventMask : public Component {
    FIELDS(EventMask, Component)
public:
    static constexpr float longest = 30;  // real seconds

    static void Show(float maxtime = longest);  // a longer time counts for one that is shown already
    static void Hide();

    void Awake() override;
    void Update() override;

private:
    void _Hide();

    static inline Ref<EventMask> m_instance;
    float TimeWait = 0, TimeMax = 0;
};
