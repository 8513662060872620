#include "core/ProfilerHelper.h"

#include "hotpatch/Hotfix.h"
#include "platform/base/Clock.h"

void ProfilerHelper::StartWatch() {
    HOTFIX_STATIC(ProfilerHelper, StartWatch);
    m_StartWatchTime = Clock::Now();
}

bool ProfilerHelper::IsElapsedTimeOverLimit() {
    HOTFIX_STATIC(ProfilerHelper, IsElapsedTimeOverLimit);
    return Clock::Now() - m_StartWatchTime >= static_cast<double>(ElapsedLimitTime);
}

void ProfilerHelper::BeginLogProfiler(const std::string& name) {
    HOTFIX_STATIC(ProfilerHelper, BeginLogProfiler, name);
    m_ProfileDataDic[name] = {Clock::Now(), Clock::frame};
}

void ProfilerHelper::EndLogProfiler(const std::string& name) {
    HOTFIX_STATIC(ProfilerHelper, EndLogProfiler, name);
    m_ProfileDataDic.erase(name);
}
