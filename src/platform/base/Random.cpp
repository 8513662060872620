#include "platform/base/Random.h"

#include <random>

static std::mt19937& Source() {
    static std::mt19937 source{std::random_device{}()};
    return source;
}

void Random::Seed(std::uint32_t seed) { Source().seed(seed); }

int Random::Int(int from, int to) {
    if (to <= from) return from;
    // Not std::uniform_int_distribution: its results differ between standard libraries, and a seed should give the same
    // numbers everywhere.
    auto range = static_cast<std::uint64_t>(std::int64_t{to} - from);
    return static_cast<int>(from + static_cast<std::int64_t>(range * Source()() >> 32));
}

float Random::Float(float from, float to) {
    double share = static_cast<double>(Source()()) / static_cast<double>(std::mt19937::max());
    return static_cast<float>(from + (static_cast<double>(to) - from) * share);
}
