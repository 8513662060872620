#pragma once
#include "platform/base/Fields.h"

// An item won as a reward, in this arena and in other modes.
struct ArenaRewardItem {
    FIELDS(ArenaRewardItem, void, ItemId, ItemNum)
    int ItemId = 0, ItemNum = 0;
};

// The two sides of a battle, and the reward.
struct ArenaFightInfo {
    FIELDS(ArenaFightInfo, void, atkName, atkLevel, atkHeadId, atkIntegral, atkAdd, defName, defLevel, defHeadId, defIntegral,
           defAdd, ArenaRewardIndex, ArenaItemList)
    std::string atkName;
    int atkLevel = 0, atkHeadId = 0, atkIntegral = 0;
    int atkAdd = 0;  // change in points
    std::string defName;
    int defLevel = 0, defHeadId = 0, defIntegral = 0, defAdd = 0;
    int ArenaRewardIndex = 0;  // position of the won item in ArenaItemList
    std::vector<ArenaRewardItem> ArenaItemList;
};

// A battle that the player fought as attacker or defender.
struct CrystalArenaBattleRecordData {
    FIELDS(CrystalArenaBattleRecordData, void, fightRes, atkGuid, atkName, atkLevel, atkHeadTabId, atkPoint, atkPointDelta,
           defGuid, defName, defLevel, defHeadTabId, defPoint, defPointDelta, battleTime, fightId)
    int fightRes = 0;  // above 0: the attacker won
    std::int64_t atkGuid = 0;
    std::string atkName;
    int atkLevel = 0, atkHeadTabId = 0, atkPoint = 0, atkPointDelta = 0;
    std::int64_t defGuid = 0;
    std::string defName;
    int defLevel = 0, defHeadTabId = 0, defPoint = 0, defPointDelta = 0;
    std::int64_t battleTime = 0;  // seconds ago
    std::int64_t fightId = 0;  // id for requesting the replay
};

// An opponent whom the player can attack.
struct CrystalArenaRandomEnemyData {
    FIELDS(CrystalArenaRandomEnemyData, void, PlayerGuid, PlayerName, PlayerLevel, PlayerHeadTabId, PlayerPower, PlayerPoint)
    std::int64_t PlayerGuid = 0;
    std::string PlayerName;
    int PlayerLevel = 0, PlayerHeadTabId = 0, PlayerPower = 0, PlayerPoint = 0;
};

// A row of the ranking.
struct CrystalArenaRankData {
    FIELDS(CrystalArenaRankData, void, PlayerGuid, PlayerName, PlayerLevel, PlayerHeadTabId, PlayerPower, PlayerPoint)
    std::int64_t PlayerGuid = 0;
    std::string PlayerName;
    int PlayerLevel = 0, PlayerHeadTabId = 0, PlayerPower = 0, PlayerPoint = 0;
};
