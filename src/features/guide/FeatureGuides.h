#pragma once
#include <vector>

// Keeps track of the short guides that introduce a feature when it is unlocked. Each guide is shown once per player and device.
struct FeatureGuides {
    static std::vector<int> GetPending();  // guides to show at the player's level, in table order
    static void SetFinshSysetmSteoId(int id);  // marks a guide as shown
    static void Reset();  // marks all guides as not shown yet
};
