#pragma once
#include "data/tables/Tid.h"

// The reward for one day of signing in.
struct SigninData : Tid {
    FIELDS(SigninData, Tid, ID, ItemId, Number)
    int ID = 0;  // the day
    int ItemId = 0, Number = 0;
};

// A slot of the lucky wheel.
struct TurntableData : Tid {
    FIELDS(TurntableData, Tid, ID, Type, Position, PositionPro, LvMin, LvMax, ItemId, Num, Probability, BuyNumber)
    int ID = 0, Type = 0, Position = 0;
    float PositionPro = 0;
    int LvMin = 0, LvMax = 0, ItemId = 0, Num = 0, Probability = 0;
    int BuyNumber = 0;  // how often it can be won
};

// A slot of the timed wheel.
struct TimeTurntableData : Tid {
    FIELDS(TimeTurntableData, Tid, ID, Position, ItemId, Num, Probability, Exhibition)
    int ID = 0;
    int Position = 0;  // from 1
    int ItemId = 0, Num = 0, Probability = 0, Exhibition = 0;
};

// A slot of a camp wheel.
struct CampTurntableData : Tid {
    FIELDS(CampTurntableData, Tid, ID, Position, ItemId, Num, Probability, Exhibition, Type)
    int ID = 0;
    int Position = 0;  // from 1
    int ItemId = 0, Num = 0, Probability = 0, Exhibition = 0;
    int Type = 0;  // selects the wheel
};

// Gold for diamonds. The id is the player's level.
struct GoldFingerData : Tid {
    FIELDS(GoldFingerData, Tid, ID, Level, Num1, Num2, Num3)
    int ID = 0, Level = 0;
    int Num1 = 0, Num2 = 0, Num3 = 0;  // gold for each of the three exchanges, before the VIP bonus
};

// A product of the random shops.
struct RandomShop : Tid {
    FIELDS(RandomShop, Tid, ID, Note, ItemID, Bundle, Type, Currency, PriceCut, Price, DropTimes, Chance, Repeat, LevelMin,
           LevelMax, BuyNumber, Time1, Time2)
    int ID = 0;
    std::string Note;
    int ItemID = 0, Bundle = 0, Type = 0;
    int Currency = 0;  // id of the item used as currency
    int PriceCut = 0, Price = 0, DropTimes = 0, Chance = 0, Repeat = 0, LevelMin = 0, LevelMax = 0;
    int BuyNumber = 0;  // number of purchases allowed
    int Time1 = 0, Time2 = 0;
};

// A VIP level.
struct VipData : Tid {
    FIELDS(VipData, Tid, ID, Level, Icon, Exp, MapValue, GoldValue, HeroBag, ExtractCard, HeroTask, Active, InstanceSpeedNum,
           VipRewards, Speed, Text)
    struct VipReward {
        FIELDS(VipReward, void, VipRewards, Num)
        int VipRewards = 0, Num = 0;
    };
    int ID = 0, Level = 0;
    std::string Icon;
    int Exp = 0;
    float MapValue = 0;  // bonus as a fraction
    float GoldValue = 0;  // bonus of the gold finger as a fraction
    int HeroBag = 0;
    int ExtractCard = 0;  // above 0: a full energy bar can be exchanged for a hero
    int HeroTask = 0;
    int Active = 0;  // challenge attempts that can be bought
    int InstanceSpeedNum = 0;
    std::vector<VipReward> VipRewards;
    int Speed = 0;
    std::vector<int> Text;  // lines of the privilege list
};

// Pictures of a VIP level. The id is the level.
struct VIPIconData : Tid {
    FIELDS(VIPIconData, Tid, ID, VIPIconPath, VIPIconRechargePath)
    int ID = 0;
    std::string VIPIconPath, VIPIconRechargePath;
};

// Not loaded by the client.
struct VIPIconRechargeData : Tid {
    FIELDS(VIPIconRechargeData, Tid, ID, VIPIconPath)
    int ID = 0;
    std::string VIPIconPath;
};

// An investment plan.
struct InvestPlanTab : Tid {
    FIELDS(InvestPlanTab, Tid, ID, Order, PayId, PicAct, Name, Desc1, Desc2, Desc3, Type, LimitType, LimitValue, LoopType,
           LoopValue, TaskNum, TaskIDList)
    int ID = 0, Order = 0;
    std::string PayId;  // product code
    std::string PicAct;  // path of the banner
    int Name = 0, Desc1 = 0, Desc2 = 0, Desc3 = 0;
    int Type = 0;  // type of plan; 0 has a different description
    int LimitType = 0, LimitValue = 0, LoopType = 0, LoopValue = 0, TaskNum = 0;
    std::vector<int> TaskIDList;
};

// A task of an investment plan.
struct InvestPlanTaskTab : Tid {
    FIELDS(InvestPlanTaskTab, Tid, ID, Name, TaskType, MailId, TaskValue1, TaskValue2, Items)
    struct AwardItem {
        FIELDS(AwardItem, void, ItemId, ItemNum)
        int ItemId = 0, ItemNum = 0;
    };
    int ID = 0, Name = 0;
    int TaskType = 0;  // 1 to 3: TaskValue1 is the target
    int MailId = 0, TaskValue1 = 0, TaskValue2 = 0;
    std::vector<AwardItem> Items;
};
