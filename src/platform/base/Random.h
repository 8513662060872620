#pragma once
#include <cstdint>

// Random numbers for anything that players may predict; not for security. Tests set the seed.
struct Random {
    static int Int(int from, int to);  // excludes `to`; returns `from` if the range is empty
    static float Float(float from, float to);
    static void Seed(std::uint32_t seed);
};
