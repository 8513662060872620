#pragma once
#include "platform/base/Fields.h"

// A player's battle on a floor.
struct TowerBattleRecordData {
    FIELDS(TowerBattleRecordData, void, fightTime, floor, guid, playerName, level, headTabId, fightId)
    std::int64_t fightTime = 0;
    int floor = 0;
    std::int64_t guid = 0;
    std::string playerName;
    int level = 0, headTabId = 0;
    std::int64_t fightId = 0;  // id for requesting the replay
};

// A row of the tower ranking.
struct TowerRankData {
    FIELDS(TowerRankData, void, PlayerGuid, PlayerName, PlayerLevel, PlayerHeadTabId, PlayerFloor)
    std::int64_t PlayerGuid = 0;
    std::string PlayerName;
    int PlayerLevel = 0, PlayerHeadTabId = 0, PlayerFloor = 0;
};
