#pragma once
#include "platform/base/Fields.h"

// A pet of the player.
struct Petinfo {
    FIELDS(Petinfo, void, mTabId, mLevel, mgradeLevel, mSkillLevel)
    int mTabId = 0, mLevel = 0;
    int mgradeLevel = 0;  // from 1; also the number of unlocked skills
    std::vector<int> mSkillLevel;  // 0: not learned
};
