#pragma once
#include "data/tables/Tid.h"

// Humans, undead, machines, beasts, angels and demons.
enum class CampTypeEnum { None, Renlei, Busi, Jixie, Yeshou, Tianshi, Emo };

enum class JobType { Warrior = 1, Ranger, Swordsman, Mage };

// Names that end in "Per" stand for percentages, which are stored as fractions.
enum class HeroAttrType {
    Hp,
    Attack,
    Armor,
    Speed,
    SkillPer,
    AccuratePer,
    BlockPer,
    VltPer,
    VltInjuryPer,
    ArmorBreakPer,
    InjuryFreePer,
    RealInjuryPer,
    ControlFreePer,
    Energy,
    SoldierPer = 15,
    ArcherPer,
    SwordmanPer,
    MagicPer,
    HpPer,
    AttackPer,
    ArmorPer,
    Max
};

// A type of hero.
struct HeroData : Tid {
    FIELDS(HeroData, Tid, ID, Name, Group, Job, HeroCard, HeroCard02, Prefab, Skin, Weapon, UI_Prefab, UI_Skin, UI_Weapon, Star,
           MaxStar, MaxAdvLevel, BaseAtt, BaseHp, BaseArm, BaseSpeed, AttGrow, HpGrow, ArmGrow, SpeedGrow, Decompose1, Decompose2,
           Decompose3, BaseAttAct, Skill, OpenSkill, NextId, Explain, FormulaID, Show, YuanShenParam, HeroQuality, HeroFragment)
    int ID = 0, Name = 0;
    int Group = 0;  // CampTypeEnum
    int Job = 0;  // JobType
    std::string HeroCard;  // portrait
    std::string HeroCard02;  // portrait in grids
    std::string Prefab;  // also used in windows if UI_Prefab is empty
    std::string Skin, Weapon, UI_Prefab;
    std::string UI_Skin;  // if empty, Skin is used
    std::string UI_Weapon;  // if empty, Weapon is used
    int Star = 0, MaxStar = 0;
    int MaxAdvLevel = 0;  // highest grade
    int BaseAtt = 0, BaseHp = 0, BaseArm = 0, BaseSpeed = 0;
    float AttGrow = 0, HpGrow = 0, ArmGrow = 0, SpeedGrow = 0;  // added for each level above 1
    int Decompose1 = 0, Decompose2 = 0, Decompose3 = 0;
    int BaseAttAct = 0;  // skill used for normal attacks
    std::vector<int> Skill;  // by slot; below 1: none
    std::vector<int> OpenSkill;  // grade that unlocks the skill in the same slot
    int NextId = 0, Explain = 0;
    int FormulaID = 0;  // id of the HeroFormulaData for its awakening
    int Show = 0;  // above 0: included in the list of the camp's heroes
    float YuanShenParam = 0;
    int HeroQuality = 0, HeroFragment = 0;
};

// The cost of a hero's next level.
struct HeroExpData : Tid {
    FIELDS(HeroExpData, Tid, ID, Level, ItemNum, Gold)
    int ID = 0, Level = 0;
    int ItemNum = 0;  // experience items for the next level; returned when the hero is decomposed
    int Gold = 0;
};

// Pictures of a star level. The id is the number of stars.
struct HeroStarData : Tid {
    FIELDS(HeroStarData, Tid, ID, Path, HeroHeadFramePath)
    int ID = 0;
    std::string Path;
    std::string HeroHeadFramePath;  // append "1" for the large frame, "11" for its background
};

// The materials for awakening or composing a hero, and the result.
struct HeroFormulaData : Tid {
    FIELDS(HeroFormulaData, Tid, ID, Star, Formula, Cost, NextHeroId)
    struct NeedItemData {
        FIELDS(NeedItemData, void, Group, HeroId, Star, Number)
        int Group = 0;  // camp
        int HeroId = 0;  // -1: any hero of this camp with this number of stars
        int Star = 0, Number = 0;
    };
    int ID = 0, Star = 0;
    std::vector<NeedItemData> Formula;
    int Cost = 0, NextHeroId = 0;
};

// The heroes that can replace a hero.
struct HeroChangeData : Tid {
    FIELDS(HeroChangeData, Tid, HeroID, Group, Change)
    struct C1 {
        FIELDS(C1, void, ID, Star, Num)
        int ID = 0;  // id of the offered hero
        int Star = 0, Num = 0;
    };
    int HeroID = 0;
    int Group = 0;  // camp
    std::vector<C1> Change;
};

// A recommended formation.
struct HeroRecommend : Tid {
    FIELDS(HeroRecommend, Tid, ID, Name, Star, DES, Hero1, Hero2, Hero3, Hero4, Hero5, Hero6)
    int ID = 0, Name = 0, Star = 0, DES = 0;
    int Hero1 = 0, Hero2 = 0, Hero3 = 0, Hero4 = 0, Hero5 = 0, Hero6 = 0;  // by place
};

// A bonus for formations with enough heroes of certain camps.
struct GroupAddData : Tid {
    FIELDS(GroupAddData, Tid, ID, Name, Dec1, Dec2, Icon, Group, Add)
    struct AttrInfo {
        FIELDS(AttrInfo, void, AttrType, AttrVal)
        int AttrType = 0;  // id of the text that names the attribute
        float AttrVal = 0;  // a fraction
    };
    int ID = 0, Name = 0, Dec1 = 0, Dec2 = 0;
    std::string Icon;
    std::vector<int> Group;  // the number of heroes needed from each camp, in the order of CampTypeEnum
    std::vector<AttrInfo> Add;
};

// Pictures of a camp. The id is the CampTypeEnum.
struct GroupIconData : Tid {
    FIELDS(GroupIconData, Tid, ID, GroupIconPath, HeroGroupIconPath, HeroBgPath, ProphetTreeGroupIconPath)
    int ID = 0;
    std::string GroupIconPath;
    std::string HeroGroupIconPath;  // on portraits
    std::string HeroBgPath, ProphetTreeGroupIconPath;
};

// The picture of a job. The id is the JobType.
struct JobIconData : Tid {
    FIELDS(JobIconData, Tid, ID, JobIconPath)
    int ID = 0;
    std::string JobIconPath;
};

// A type of summon.
struct ExtractCardData : Tid {
    FIELDS(ExtractCardData, Tid, ID, BoxName, BoxType, Type, ItemId, ItemCost, DiamondCost, FriendshipCost, DropId)
    int ID = 0, BoxName = 0, BoxType = 0, Type = 0;
    int ItemId = 0;  // the required ticket
    int ItemCost = 0, DiamondCost = 0;
    int FriendshipCost = 0;  // friend points
    int DropId = 0;
};
