#pragma once
#include <map>
#include <string>

// Measures how long the client has been working in the current frame, so that some work can be postponed to the next one.
class ProfilerHelper {
public:
    static constexpr float ElapsedLimitTime = 0.03F;  // seconds of real time

    static void StartWatch();  // called when the frame's work begins
    static bool IsElapsedTimeOverLimit();

    // For patches. These only store when a section began, until it ends; nothing is logged.
    static void BeginLogProfiler(const std::string& name);
    static void EndLogProfiler(const std::string& name);

private:
    struct ProfileData {
        double BeginTime;
        std::int64_t FrameCount;
    };
    static inline double m_StartWatchTime = 0;
    static inline std::map<std::string, ProfileData> m_ProfileDataDic;
};
