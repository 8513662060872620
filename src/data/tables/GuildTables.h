#pragma once
#include "data/tables/Tid.h"

// A guild badge.
struct GuildIconData : Tid {
    FIELDS(GuildIconData, Tid, ID, Icon)
    int ID = 0;
    std::string Icon;
};

// A guild level. The id is the level.
struct GuildExpData : Tid {
    FIELDS(GuildExpData, Tid, ID, Exp, Number)
    int ID = 0, Exp = 0;
    int Number = 0;  // member limit
};

// A guild skill, which the player improves for all heroes with the same job.
struct GuildSkillData : Tid {
    FIELDS(GuildSkillData, Tid, ID, Name, LvMax, Type, Index, Icon, SkillId, DemandLv, ActivateGold, ActivateGuild, BaseGold,
           BaseGuild, AttrType, GrowAttrType)
    struct AttrTypeData {
        FIELDS(AttrTypeData, void, AttrType, AttrTypeDes, Number)
        int AttrType = 0;
        int AttrTypeDes = 0;  // id of the text; below 1: no label
        float Number = 0;
    };
    struct GrowAttrData {
        FIELDS(GrowAttrData, void, GrowAttrType, GrowNumber)
        int GrowAttrType = 0;
        float GrowNumber = 0;
    };
    int ID = 0, Name = 0, LvMax = 0;
    int Type = 0;  // JobType
    int Index = 0;  // position within the job's skills
    std::string Icon;
    int SkillId = 0;
    int DemandLv = 0;  // required level of the previous skill
    int ActivateGold = 0;
    int ActivateGuild = 0;  // in guild currency
    int BaseGold = 0;  // per level, in gold
    int BaseGuild = 0;  // per level, in guild currency
    std::vector<AttrTypeData> AttrType;
    std::vector<GrowAttrData> GrowAttrType;  // per level
};

// A stage of the guild boss.
struct GuildBossData : Tid {
    FIELDS(GuildBossData, Tid, ID, NextId, Icon, MapId, EnemyGroupId, GuildExp, OnceDrop1, OnceNum1, OnceDrop2, OnceNum2,
           FinalDrop, FinalKillDrop1, FinalNum1, FinalKillDrop2, FinalNum2, Power)
    struct BossAwardData {
        FIELDS(BossAwardData, void, GoldId, GoldNum, Coin, CoinNum)
        int GoldId = 0, GoldNum = 0, Coin = 0, CoinNum = 0;
    };
    int ID = 0, NextId = 0;
    std::string Icon;
    int MapId = 0, EnemyGroupId = 0, GuildExp = 0;
    int OnceDrop1 = 0, OnceNum1 = 0, OnceDrop2 = 0, OnceNum2 = 0;  // two items for everyone who has fought the boss
    std::vector<BossAwardData> FinalDrop;  // for ranks 1, 2, 3, 4 to 10, 11 to 15, 16 to 20, and the rest
    int FinalKillDrop1 = 0, FinalNum1 = 0, FinalKillDrop2 = 0, FinalNum2 = 0;  // two items for the player who has defeated it
    int Power = 0;
};

// A task of the guild mill at one level.
struct GuildMillData : Tid {
    FIELDS(GuildMillData, Tid, ID, Star, Icon, Percent, Time, Item, Cost, NextId)
    struct AwardData {
        FIELDS(AwardData, void, ItemId, Num)
        int ItemId = 0, Num = 0;
    };
    int ID = 0, Star = 0;
    std::string Icon;
    int Percent = 0;
    int Time = 0;  // minutes
    std::vector<AwardData> Item;
    int Cost = 0;  // diamonds
    int NextId = 0;  // below 1: this is the top level
};

// A level of the guild mill.
struct GuildMillUpData : Tid {
    FIELDS(GuildMillUpData, Tid, ID, Lv, Icon, LvUpCost, Effec, TaskNumber)
    int ID = 0, Lv = 0;
    std::string Icon;
    int LvUpCost = 0;  // gold to donate; 0: top level
    int Effec = 0;  // percentage added to the rewards of tasks
    int TaskNumber = 0;
};
