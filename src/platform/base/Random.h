#pragma once
#include <cstdint>

// Chance, for everything that need not be kept from the player. A test fixes the seed.
struct Random {
    static int Int(int from, int to);  // `to` is never drawn; an empty range gives `from`
    static float Float(float from, float to);
    static void Seed(std::uint32_t seed);
};
