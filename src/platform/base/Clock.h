#pragma once
#include <cstdint>
#include <string>

// The only source of time. Durations and timeouts use the steady clock, dates and time stamps the wall clock. Tests set both.
struct Clock {
    static inline double time = 0;  // game time in seconds; runs at the speed `scale`, and pauses at 0
    static inline float delta = 0;  // game time since the last frame, at most 0.33 × scale
    static inline double realTime = 0;  // real seconds from the start of the program to this frame
    static inline float realDelta = 0;
    static inline float scale = 1;
    static inline std::int64_t frame = 0;
    static inline float fixedStep = 0.02f;

    static double Now();  // real seconds from the start of the program to this call
    static std::int64_t Utc();  // milliseconds since 1970
    static std::int64_t Local();  // the same, shifted to the local time zone
    static std::string DateText();  // local time: "2026-12-31 18:05:09"

    static void NextFrame();  // updates the values above
    // Stops the clock at this date; from then on only Advance advances it. Now() continues from its current value, so times
    // measured earlier stay valid.
    static void Freeze(std::int64_t utcMs);
    static void Advance(double seconds);
};
