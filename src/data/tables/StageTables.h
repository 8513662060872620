#pragma once
#include "data/tables/Tid.h"

// A stage of the campaign.
struct MapStageData : Tid {
    FIELDS(MapStageData, Tid, ID, Facility, Picture, MapId, MapName, Name, StageId, NextId, FightMap, Level, Power, PveId,
           VicDrop, Waittime, Gold, HeroExp, TeamExp, Drop, Show)
    int ID = 0;
    int Facility = 0;  // difficulty; only 1 to 4 appear on the world map
    std::string Picture;
    int MapId = 0;  // the id of a stage's node is MapId * 100 + StageId
    int MapName = 0, Name = 0;
    int StageId = 0;  // number within the map
    int NextId = 0;
    int FightMap = 0;  // id of the MapDesData
    int Level = 0;  // player level needed
    int Power = 0;
    int PveId = 0;  // id of the EnemyGroupData
    int VicDrop = 0, Waittime = 0;
    int Gold = 0;  // idle rewards per 5 seconds
    int HeroExp = 0, TeamExp = 0, Drop = 0;
    std::vector<int> Show;
};

// Scenery of a battle.
struct MapDesData : Tid {
    FIELDS(MapDesData, Tid, ID, FightMap, FightMapHD, ShadowAlpha, Music)
    int ID = 0;
    std::string FightMap, FightMapHD;
    float ShadowAlpha = 0;
    std::string Music;
};

// The items that a stage may drop.
struct MapDropData : Tid {
    FIELDS(MapDropData, Tid, ID, Item)
    int ID = 0;
    std::vector<int> Item;  // below 1: none
};

// An enemy in a battle.
struct EnemyData : Tid {
    FIELDS(EnemyData, Tid, ID, HeroId, Level, Star, IsBoss, Addition, ShowLevel)
    int ID = 0;
    int HeroId = 0;  // the hero whose portrait is shown
    int Level = 0, Star = 0;
    int IsBoss = 0;  // 1: a boss, which is drawn in a different size
    float Addition = 0;  // scale of a boss; 0: 1.5
    int ShowLevel = 0;
};

// A group of enemies.
struct EnemyGroupData : Tid {
    FIELDS(EnemyGroupData, Tid, ID, EnemyId, BossPos)
    int ID = 0;
    std::vector<int> EnemyId;  // by position
    std::vector<int> BossPos;
};

// A floor of the tower. The id is the floor.
struct TowerData : Tid {
    FIELDS(TowerData, Tid, ID, Level, Power, EnemyGroupId, Gold, Stone, ItemId, Number, MapId, IsShowAward)
    int ID = 0, Level = 0, Power = 0, EnemyGroupId = 0, Gold = 0;
    int Stone = 0;  // amount of item 7
    int ItemId = 0;  // below 1: none
    int Number = 0, MapId = 0;
    int IsShowAward = 0;  // 1: listed in the reward window
};

// A stage of the challenge mode.
struct ChallengeData : Tid {
    FIELDS(ChallengeData, Tid, ID, Type, Lv, Power, EnemyGroupId, ItemId1, Num1, ItemId2, Num2, Double, Triple, MapId)
    int ID = 0, Type = 0;
    int Lv = 0;  // player level needed
    int Power = 0, EnemyGroupId = 0;
    int ItemId1 = 0, Num1 = 0, ItemId2 = 0, Num2 = 0;  // up to two rewards; 0: none
    int Double = 0, Triple = 0, MapId = 0;
};

// A floor of the dungeon. The id is the floor.
struct DungeonData : Tid {
    FIELDS(DungeonData, Tid, ID, Facility, Floor, Group, Map)
    int ID = 0;
    int Facility = 0;  // as in MapStageData
    int Floor = 0, Group = 0, Map = 0;
};

// A product or potion of the dungeon merchant.
struct DungeonShopData : Tid {
    FIELDS(DungeonShopData, Tid, ID, Class, Drop, Num1, Num2, Percent, Cost, CostNum, Type, Icon)
    int ID = 0;
    int Class = 0;  // 2: a potion
    int Drop = 0;  // the item sold
    float Num1 = 0;  // strength of a potion, as a fraction
    float Num2 = 0;
    int Percent = 0;
    int Cost = 0;  // 1 gold, 2 diamonds
    int CostNum = 0;
    int Type = 0;  // type of potion
    std::string Icon;
};

// A stage of the expedition for a range of player levels.
struct CrusadeData : Tid {
    FIELDS(CrusadeData, Tid, ID, Test, LvMin, LvMax, Drop, Reward1, Num1, Reward2, Num2, BoxDrop1, BoxNum1, BoxDrop2, BoxNum2,
           Map)
    int ID = 0, Test = 0;
    int LvMin = 0, LvMax = 0;  // range of player levels
    int Drop = 0, Reward1 = 0, Num1 = 0, Reward2 = 0, Num2 = 0;
    int BoxDrop1 = 0, BoxNum1 = 0, BoxDrop2 = 0, BoxNum2 = 0;  // two items in the chest
    int Map = 0;
};

// An island building at one level.
struct HomelandData : Tid {
    FIELDS(HomelandData, Tid, ID, Type, Level, Most, Limit, NextID, NeedItem, BackItem, Produce1, Produce2, Produce3, Attribute,
           Value, storage, Build1, Build2, Build3, PowerMax, PowerTime, Icon, Icon1)
    struct NeedCostData {
        FIELDS(NeedCostData, void, NeedItem, NeedNum)
        int NeedItem = 0, NeedNum = 0;
    };
    struct BackItemData {
        FIELDS(BackItemData, void, BackItem, BackNum)
        int BackItem = 0, BackNum = 0;
    };
    int ID = 0, Type = 0, Level = 0;
    int Most = 0;  // maximum number of buildings of this type
    int Limit = 0;
    int NextID = 0;  // the top level has an id without a row
    std::vector<NeedCostData> NeedItem;
    std::vector<BackItemData> BackItem;
    int Produce1 = 0;  // interval in seconds
    int Produce2 = 0;  // bonus in percent
    int Produce3 = 0;  // amount
    int Attribute = 0;
    float Value = 0;
    int storage = 0;
    int Build1 = 0, Build2 = 0, Build3 = 0;  // how many mines, altars and isles a main tower of this level allows
    int PowerMax = 0, PowerTime = 0;
    std::string Icon, Icon1;
};

// The opponents on an isle. Only isles of type 1 have a boss.
struct HomeBossData : Tid {
    FIELDS(HomeBossData, Tid, ID, LvMin, LvMax, Type, EnemyGroup, OnceDrop, Reward, Percent, ExtraRewardID, ExtraRewardNum,
           ExtraRewardPer, Map)
    struct RewardItem {
        FIELDS(RewardItem, void, RewardID, RewardNum)
        int RewardID = 0, RewardNum = 0;
    };
    int ID = 0, LvMin = 0, LvMax = 0, Type = 0, EnemyGroup = 0, OnceDrop = 0;
    std::vector<RewardItem> Reward;
    int Percent = 0;
    int ExtraRewardID = 0;  // on isles of type 4 and for some bosses; below 1: none
    int ExtraRewardNum = 0, ExtraRewardPer = 0;
    std::string Map;  // an id, stored as text
};

// A world boss at one of its levels.
struct WorldBossData : Tid {
    FIELDS(WorldBossData, Tid, ID, Type, EnemyGroup, Next, Ticket, Reward, Map)
    struct RewardItem {
        FIELDS(RewardItem, void, RewardId, RewardNum)
        int RewardId = 0, RewardNum = 0;
    };
    int ID = 0, Type = 0, EnemyGroup = 0, Next = 0, Ticket = 0;
    std::vector<RewardItem> Reward;
    std::string Map;  // an id, stored as text
};

// A task of the pub.
struct PubData : Tid {
    FIELDS(PubData, Tid, ID, Star, Time, Cost, HeroNum, Weight, DropId, IsNeedJob, IsNeedGroup, Text)
    int ID = 0, Star = 0;
    int Time = 0;  // minutes
    int Cost = 0;  // price of speeding it up; 0: impossible
    int HeroNum = 0, Weight = 0, DropId = 0;
    std::vector<int> IsNeedJob, IsNeedGroup, Text;
};
