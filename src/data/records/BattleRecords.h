#pragma once
#include "data/records/CrystalArenaRecords.h"
#include "data/records/DungeonRecords.h"
#include "data/records/FriendRecords.h"
#include "data/records/GuildWarRecords.h"

enum class FightType {
    INSTANCE = 1,
    ARENA,
    TOWER,
    FRIEND,
    ARENA_REPLAY,
    TOWER_REPLAY,
    Challenge,
    FRIENDBOSS,
    GuildBoss,
    Dungeon,
    Expedition,
    GuildBattleRecord,
    GuildBattleSixteenRecord,
    ChampionFight,
    FieldFight,
    WorldBossFight,
    Team3V3,
    GuildBattle
};

// A hero's statistics for one battle.
struct formationInfo {
    FIELDS(formationInfo, void, actor, damage, cure, star)
    int actor = 0, damage = 0, cure = 0, star = 0;
};

// A pet's statistics for one battle.
struct petInfo {
    FIELDS(petInfo, void, id, damage, cure)
    int id = 0, damage = 0, cure = 0;
};

// The two players of a replay.
struct FightInfo {
    FIELDS(FightInfo, void, win, atkHeadId, atkName, atkLevel, defHeadId, defName, defLevel)
    int win = 0, atkHeadId = 0;
    std::string atkName;
    int atkLevel = 0, defHeadId = 0;
    std::string defName;
    int defLevel = 0;
};

// The last battle's data for the result window. Every type of battle has its own members.
struct FightResult {
    FIELDS(FightResult, void, ItemIdList, ItemNumList, ArenaFightinfo, TowerFightfloor, FriendFightinfo, ArenaReplayInfo,
           TowerRePlayFloor, ourArmiesList, enemiesList, ourArmiesPet, enemiesPet, InstanceId, InstanceFormationList,
           TowerFormationList, FriendGid, ChallengeInstanceId, ChallengemapType, ChallengeItemIdList, ChallengeItemNumList,
           ChallengeFormationList, FriendBossGid, bossTabId, FriendBossFightinfo, FriendBossFormationList, DungeonFightinfo,
           GuildBattleFightinfo, GuildBattleFight, FieldFormationList, FieldItemIdList, FieldItemNumList, DamageNum)
    std::vector<int> ItemIdList, ItemNumList;
    ArenaFightInfo ArenaFightinfo;
    int TowerFightfloor = 0;
    FriendFightInfo FriendFightinfo;
    ArenaFightInfo ArenaReplayInfo;
    int TowerRePlayFloor = 0;
    std::vector<formationInfo> ourArmiesList, enemiesList;
    petInfo ourArmiesPet, enemiesPet;
    int InstanceId = 0;
    std::vector<std::int64_t> InstanceFormationList, TowerFormationList;
    std::int64_t FriendGid = 0;
    int ChallengeInstanceId = 0, ChallengemapType = 0;
    std::vector<int> ChallengeItemIdList, ChallengeItemNumList;
    std::vector<std::int64_t> ChallengeFormationList;
    std::int64_t FriendBossGid = 0;
    int bossTabId = 0;
    FriendBossFightInfo FriendBossFightinfo;
    std::vector<std::int64_t> FriendBossFormationList;
    DungeonFightInfo DungeonFightinfo;
    FightInfo GuildBattleFightinfo;
    GuildBattleFightInfo GuildBattleFight;
    std::vector<std::int64_t> FieldFormationList;
    std::vector<int> FieldItemIdList, FieldItemNumList;
    std::int64_t DamageNum = 0;
};
