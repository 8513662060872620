#include "platform/base/Clock.h"

#include <algorithm>
#include <chrono>
#include <ctime>

// These replace the system's clocks once the clock is frozen.
static bool g_frozen = false;
static double g_now = 0;  // what Now() returns
static std::int64_t g_utcAtZero = 0;  // the date at which Now() was 0

static std::int64_t ToMilliseconds(double seconds) { return static_cast<std::int64_t>(seconds * 1000 + 0.5); }

double Clock::Now() {
    if (g_frozen) return g_now;
    static const auto start = std::chrono::steady_clock::now();
    return std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count();
}

std::int64_t Clock::Utc() {
    if (g_frozen) return g_utcAtZero + ToMilliseconds(g_now);
    return std::chrono::duration_cast<std::chrono::milliseconds>(std::chrono::system_clock::now().time_since_epoch()).count();
}

static std::tm LocalParts(std::int64_t utcMs) {
    std::time_t seconds = static_cast<std::time_t>(utcMs / 1000);
    std::tm parts{};
    localtime_r(&seconds, &parts);
    return parts;
}

std::int64_t Clock::Local() {
    std::int64_t utc = Utc();
    return utc + LocalParts(utc).tm_gmtoff * 1000;
}

std::string Clock::DateText() {
    std::tm parts = LocalParts(Utc());
    char text[32];
    std::strftime(text, sizeof text, "%Y-%m-%d %H:%M:%S", &parts);
    return text;
}

void Clock::NextFrame() {
    double now = Now();
    realDelta = static_cast<float>(now - realTime);
    realTime = now;
    delta = std::min(realDelta, 0.33f) * scale;
    time += static_cast<double>(delta);
    ++frame;
}

void Clock::Freeze(std::int64_t utcMs) {
    g_now = Now();
    g_frozen = true;
    g_utcAtZero = utcMs - ToMilliseconds(g_now);
}

void Clock::Advance(double seconds) { g_now += seconds; }
