#pragma once
#include "platform/scene/Component.h"

// Counts down the first half hour of a new role, in which its first payment brings more.
class TestMillSecond : public Component {
    FIELDS(TestMillSecond, Component)
public:
    static inline Ref<TestMillSecond> mInstance;
    static inline int isstop = 1;  // 1 while it runs
    static inline std::string ShowLab;  // 29:59:07: minutes, seconds and hundredths

    std::int64_t Timecount = 0;  // milliseconds left

    void CheckTime();  // starts it

    void Awake() override;
    void Update() override;

private:
    void TimeRun();

    double m_end = 0;  // Clock::Now
};
