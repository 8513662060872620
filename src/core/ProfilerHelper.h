#pragma once
#include <map>
#include <string>

// How much of a frame's time the client's own work has used up: what can wait for the next frame asks here.
class ProfilerHelper {
public:
    static constexpr float ElapsedLimitTime = 0.03F;  // real seconds

    static void StartWatch();  // the frame's work begins
    static bool IsElapsedTimeOverLimit();

    // Named time marks, for patches.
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
