#pragma once
#include "data/tables/StageTables.h"

// The player's progress in the campaign, and the current idle rewards.
struct S_LevelNode {
    FIELDS(S_LevelNode, void, mLastLevelId, mLastLevelStatus, mHookLevelId, mHookAwardGold, mHookAwardStone, mHookAwardExp,
           mDaySpeedUpNum, mTotalSpeedUpNum, mHookAwardItemTabIds, mHookAwardItemNums, mLastPetTabId, mSpeedUpRedPoint, LastDiff,
           LastMapId, LastStageId, LastStageData, HookDiff, HookMapId, HookStageId, HookStageData, CurLevelNodes)
    int mLastLevelId = 0;  // the furthest stage reached
    int mLastLevelStatus = 0;  // above 0: cleared
    int mHookLevelId = 0;  // the stage that determines the idle rewards
    int mHookAwardGold = 0, mHookAwardStone = 0, mHookAwardExp = 0, mDaySpeedUpNum = 0, mTotalSpeedUpNum = 0;
    std::vector<int> mHookAwardItemTabIds, mHookAwardItemNums;
    int mLastPetTabId = 0;  // the pet of the last team
    bool mSpeedUpRedPoint = false;
    int LastDiff = 0, LastMapId = 0, LastStageId = 0;
    Ptr<const MapStageData> LastStageData;
    int HookDiff = 0, HookMapId = 0, HookStageId = 0;
    Ptr<const MapStageData> HookStageData;
    std::vector<Ptr<const MapStageData>> CurLevelNodes;  // all stages on the map of HookStageData

    int SelfLastLevelNodeId() const { return LastMapId * 100 + LastStageId; }
    int SelfHookLevelNodeId() const { return HookMapId * 100 + HookStageId; }

    void InitData();  // derives the other members from the ids of the two stages
    void RefreshRedPoint();
    static int GetFrontId(int nodeId);
    static bool GetFrontState(int nodeId);  // whether the player has cleared the node
    static int GetChapter(int diff, int chapterIndex);  // number of a chapter, counted across all difficulties
    static int GetMapIndexWithDiff(int diff, int mapIndex);  // the reverse: index within the difficulty after `diff`
};

// A row of the stage ranking.
struct StageRank {
    FIELDS(StageRank, void, mGuid, mRank, mHeadTabId, mPlayerLevel, mStageId, mName)
    std::int64_t mGuid = 0;
    int mRank = 0, mHeadTabId = 0, mPlayerLevel = 0, mStageId = 0;
    std::string mName;
};

// A level-up that has not been shown to the player yet.
struct LevelUpCache {
    FIELDS(LevelUpCache, void, level, diamond, opentype, index, valid)
    int level = 0, diamond = 0;
    int opentype = 0;  // the feature that is unlocked; below 1: none
    int index = 0;
    bool valid = false;  // still to be shown
};
