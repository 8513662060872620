#pragma once
#include "data/records/CrystalArenaRecords.h"

// The expedition: 15 nodes, a chest after every third.
struct ExpeditionDataInfo {
    FIELDS(ExpeditionDataInfo, void, mStatus, mPoint, mCurPos, mNodeStatus, mBoxList, mExpeditonHpPresentInfos,
           mFormationHeroGuids4Expedition, mExpeditionPetId, mTabIds, RewardIndex, ItemList, BoxItemList)
    int mStatus = 0;  // 2 or more: finished
    int mPoint = 0;
    int mCurPos = 0;  // from 1
    int mNodeStatus = 0;  // 1 or more: defeated
    std::vector<int> mBoxList;  // 1 or more: opened
    std::map<std::int64_t, int> mExpeditonHpPresentInfos;  // hit points in percent, by hero; heroes without an entry are unhurt
    std::vector<std::int64_t> mFormationHeroGuids4Expedition;
    int mExpeditionPetId = 0;
    std::vector<int> mTabIds;  // the CrusadeData of each node
    int RewardIndex = 0;
    std::vector<ArenaRewardItem> ItemList, BoxItemList;
};

// A hero of the opponent.
struct ExpeditionEmemyData {
    FIELDS(ExpeditionEmemyData, void, mPos, mTabId, mLevel, mHpPresent)
    int mPos = 0, mTabId = 0, mLevel = 0;
    int mHpPresent = 0;  // hit points in percent
};

// The opponent at the node that was requested last.
struct ExpeditionNodeDataInfo {
    FIELDS(ExpeditionNodeDataInfo, void, mCurPlayerGid, mHeadTabId, mPlayerLevel, mPlayerName, mPower, mPos, mServerName,
           AwardItemList, mEnemyGuidList)
    std::int64_t mCurPlayerGid = 0;
    int mHeadTabId = 0, mPlayerLevel = 0;
    std::string mPlayerName;
    int mPower = 0, mPos = 0;
    std::string mServerName;
    std::vector<ArenaRewardItem> AwardItemList;
    std::vector<ExpeditionEmemyData> mEnemyGuidList;
};
