#pragma once
#include <vector>

// The short guides that introduce a feature at the level that opens it. Each is shown once to a player, on this device.
struct FunctionGuides {
    static std::vector<int> Due();  // for the player's level, in the order of their table
    static void SetFinshSysetmSteoId(int id);
    static void Forget();  // none has been shown to this player
};
