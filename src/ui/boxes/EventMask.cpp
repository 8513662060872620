/*
 * Shows a mask for a limited time and hides it on request, on a reconnect or when the time is up.
 * The static methods forward to the one instance that Awake registers and do nothing before that.
 */
#include "ui/boxes/EventMask.h"

#include "core/GameManager.h"

void EventMask::Show(float maxtime) {
    HOTFIX_STATIC(EventMask, Show, maxtime);
    if (!m_instance) return;
    maxtime = std::min(maxtime, kMaxSeconds);
    // If a mask shown for 5 seconds gets Show(10) after 3 seconds, TimeMax becomes 10 and TimeWait
    // goes on, so it ends 7 seconds later. A shorter time changes nothing.
    if (m_instance->node().Active()) m_instance->TimeMax = std::max(m_instance->TimeMax, maxtime);
    else m_instance->_Show(maxtime);
}

void EventMask::_Show(float time) {
    HOTFIX(_Show, time);
    TimeMax = time;
    TimeWait = 0;
    SetActive(true);
}

void EventMask::Hide() {
    HOTFIX_STATIC(EventMask, Hide);
    if (m_instance) m_instance->_Hide();
}

void EventMask::_Hide() {
    HOTFIX(_Hide);
    SetActive(false);
}

void EventMask::Awake() {
    HOTFIX(Awake);
    m_instance = this;
    GameManager::m_reconnectEvent.Subscribe(this, &EventMask::_Hide);  // the response it waits for is lost
    _Hide();
}

void EventMask::Update() {
    HOTFIX(Update);
    TimeWait += Clock::realDelta;
    if (TimeMax <= TimeWait) _Hide();
}
