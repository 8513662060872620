#pragma once
#include "platform/scene/Component.h"

// The countdown on the button for the first payment. It covers the first half hour after the player was created.
class TestMillSecond : public Component {
    FIELDS(TestMillSecond, Component)
public:
    static inline Ref<TestMillSecond> mInstance;
    static inline int isstop = 1;  // despite its name, 1 while the countdown runs and 0 once it has ended
    static inline std::string ShowLab;  // the time left, such as 29:59:07: minutes, seconds and hundredths

    std::int64_t Timecount = 0;  // milliseconds left

    void CheckTime();  // starts the countdown

    void Awake() override;
    void Update() override;

private:
    void TimeRun();  // updates ShowLab, or ends the countdown

    double m_end = 0;  // the time when the countdown ends, see Clock::Now
};
