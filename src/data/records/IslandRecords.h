#pragma once
#include "platform/base/Fields.h"

enum class IslandLevelupType { None, MainTower, Gold, Diamond, MagicStone, Harvest, Physic, Speed, Atk, Hp };

// A building slot.
struct IslandBuildItem {
    FIELDS(IslandBuildItem, void, mPos, mTabId, mProduce)
    int mPos = 0;  // 0 main tower, 1 to 6 mines, 11 to 18 holy buildings
    int mTabId = 0;  // type * 1000 + level; 0: nothing built
    int mProduce = 0;
};

// An island that can be conquered.
struct IslandData {
    FIELDS(IslandData, void, mPos, mTabId, mOtherRemainHpList, mBossRemainHp, mRefTime, mIsDeath, mRemainCount, mskin)
    int mPos = 0, mTabId = 0;
    std::vector<int> mOtherRemainHpList;
    int mBossRemainHp = 0;
    std::int64_t mRefTime = 0;
    int mIsDeath = 0, mRemainCount = 0, mskin = 0;
};

// The player's island.
struct IslandBaseData {
    FIELDS(IslandBaseData, void, mShowRed, mHadBuyTimes, mBuildList, mIslandList)
    bool mShowRed = false;
    int mHadBuyTimes = 0;
    std::vector<Shared<IslandBuildItem>> mBuildList;  // a slot without an entry is locked
    std::vector<Shared<IslandData>> mIslandList;
};
