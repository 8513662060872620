#pragma once
#include "data/tables/Tid.h"

// The daily reward of the crystal arena for a range of ranks.
struct PvpDailyData : Tid {
    FIELDS(PvpDailyData, Tid, ID, RankMin, RankMax, Item)
    struct PvpDailyItemData {
        FIELDS(PvpDailyItemData, void, ItemId, Num)
        int ItemId = 0, Num = 0;
    };
    int ID = 0, RankMin = 0, RankMax = 0;
    std::vector<PvpDailyItemData> Item;
};

// The reward at the end of a season for a range of ranks.
struct PvpEndDropData : Tid {
    FIELDS(PvpEndDropData, Tid, ID, RankMin, RankMax, Item, Type)
    struct PVPDropAwardData {
        FIELDS(PVPDropAwardData, void, ItemId, Num)
        int ItemId = 0, Num = 0;
    };
    int ID = 0, RankMin = 0, RankMax = 0;
    std::vector<PVPDropAwardData> Item;
    int Type = 0;  // 1: crystal arena, 2: team arena, 3: champion arena, 4 and 5: the two rankings of the guild war
};

// A friend boss.
struct FriendData : Tid {
    FIELDS(FriendData, Tid, ID, Type, LvMin, LvMax, EnemyGroupId, DropId, Item, MapId)
    struct Item1 {
        FIELDS(Item1, void, ItemId, Num)
        int ItemId = 0, Num = 0;
    };
    int ID = 0, Type = 0, LvMin = 0, LvMax = 0, EnemyGroupId = 0, DropId = 0;
    std::vector<Item1> Item;
    int MapId = 0;
};

// The reward for a range of places in the ranking by friend points. Despite their names, LvMin and LvMax are places.
struct FriendRewardData : Tid {
    FIELDS(FriendRewardData, Tid, ID, LvMax, LvMin, Item)
    struct Reward {
        FIELDS(Reward, void, ItemId, Num)
        int ItemId = 0, Num = 0;
    };
    int ID = 0, LvMax = 0, LvMin = 0;
    std::vector<Reward> Item;
};

// A player level. Advancing from level L costs the experience in row L + 1.
struct TeamExpData : Tid {
    FIELDS(TeamExpData, Tid, ID, Id, Level, Exp, Reward, Unlock)
    int ID = 0, Id = 0, Level = 0;
    int Exp = 0;  // needed to reach this row's level
    int Reward = 0, Unlock = 0;
};
