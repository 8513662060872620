#pragma once
#include <cstdint>
#include <string>

// The one source of time. Durations and time-outs run on steady time; wall time is for dates and time stamps.
// Tests turn it by hand.
struct Clock {
    static inline double time = 0;  // game seconds: scaled, and stopped by a scale of 0
    static inline float delta = 0;  // of this frame, at most 0.33
    static inline double realTime = 0;  // seconds since the start, as of this frame
    static inline float realDelta = 0;
    static inline float scale = 1;
    static inline std::int64_t frame = 0;
    static inline float fixedStep = 0.02f;

    static double Now();  // real seconds since the start, when asked
    static std::int64_t Utc();  // milliseconds since 1970
    static std::int64_t Local();  // the same, shifted to the local time zone
    static std::string DateText();  // "2026-12-31 18:05:09", local

    static void NextFrame();  // takes over what has passed since the last frame
    // From here on time stands still until it is turned on. What was measured before stays valid.
    static void ByHand(std::int64_t utcMs);
    static void Turn(double seconds);
};
