#pragma once
#include "data/tables/Tid.h"

enum class ItemQualityEnum { None, White, Green, Blue, Purple, Orange, Red };
enum class BagItemType { Props = 1, Equip, Artifact, Chip, MAX };
enum class enumWearEquipPosType { None, Weapon, Armor, Beautify, Shoes, Artifact, Max };
enum class ItemClassType {
    Gold = 1,
    Diamond,
    Badge,
    LuckyCoin1,
    LuckyCoin2,
    HeroExpBall,
    GradeUpBall,
    ConjureBasics,
    Conjuresenior,
    ConjureBall,
    Blessing,
    MagicDust,
    SoulStone,
    ArtifactFragment = 1001,
    HeroFragment = 2001
};

// A type of item.
struct ItemData : Tid {
    FIELDS(ItemData, Tid, ID, Name, Explain1, Explain2, Icon, Quality, StarNum, Superposition, Price, Type, ClassID, ClassValue1,
           ClassValue2, GetType1, GetMethod1, GetType2, GetMethod2, GetType3, GetMethod3, GetType4, GetMethod4, Group, Number,
           HeroId, DropId)
    int ID = 0, Name = 0, Explain1 = 0;
    int Explain2 = 0;  // text that is shown as the type of props
    std::string Icon;
    int Quality = 0;  // ItemQualityEnum
    int StarNum = 0;  // 0: no stars are shown
    int Superposition = 0;
    int Price = 0;  // 0: not for sale
    int Type = 0;  // BagItemType; 2 and 3 have an EquipData of the same id
    int ClassID = 0;  // ItemClassType
    int ClassValue1 = 0, ClassValue2 = 0, GetType1 = 0, GetMethod1 = 0, GetType2 = 0, GetMethod2 = 0;
    int GetType3 = 0, GetMethod3 = 0, GetType4 = 0, GetMethod4 = 0;
    int Group = 0;  // camp of a hero fragment; below 1: none
    int Number = 0;  // fragments needed to compose
    int HeroId = 0, DropId = 0;
};

// Pictures of an item cell. The id is the ItemQualityEnum.
struct ItemIconData : Tid {
    FIELDS(ItemIconData, Tid, ID, ItemBgPath, ItemFramPath)
    int ID = 0;
    std::string ItemBgPath, ItemFramPath;
};

// The effects of an equipment or artifact. The id is that of the item.
struct EquipData : Tid {
    FIELDS(EquipData, Tid, ID, Note, Pos, AttrType, AttrTypeDes, Number, AttrType2, AttrTypeDes2, Number2, IsSuit, SuitName,
           SuitId, Trigger, EquNextID, NeedNum1, Cost1, NowID, NeedNum2, Cost2, Subs, GetChannel, ArtAttr, Group, Exp, LevelUpExp,
           ArtNextId, Job, JobAttr)
    struct EquipDataTrigger {
        FIELDS(EquipDataTrigger, void, TriggerNumber, SuitAttr, SuitAttrDes, SuitAttrNum)
        int TriggerNumber = 0;  // number of pieces that must be worn
        int SuitAttr = 0, SuitAttrDes = 0;
        float SuitAttrNum = 0;
    };
    struct EquipDataSubs {
        FIELDS(EquipDataSubs, void, SubsID, SubsNum)
        int SubsID = 0, SubsNum = 0;
    };
    struct EquipDataArtAttr {
        FIELDS(EquipDataArtAttr, void, ArtAttr, ArtAttrDes, ArtAttrNum)
        int ArtAttr = 0, ArtAttrDes = 0;
        float ArtAttrNum = 0;
    };
    struct EquipDataJobAttr {
        FIELDS(EquipDataJobAttr, void, JobAttr, JobAttrDes, JobAttrNum)
        int JobAttr = 0, JobAttrDes = 0;
        float JobAttrNum = 0;
    };
    int ID = 0;
    std::string Note;
    int Pos = 0;  // enumWearEquipPosType
    int AttrType = 0;  // an attribute, numbered as in BuffData::TypeValue
    int AttrTypeDes = 0;
    float Number = 0;  // a fraction for percentage attributes
    int AttrType2 = 0;  // 0: none
    int AttrTypeDes2 = 0;
    float Number2 = 0;
    int IsSuit = 0;  // above 0: part of a suit
    int SuitName = 0;
    std::vector<int> SuitId;  // the suit's pieces
    std::vector<EquipDataTrigger> Trigger;
    int EquNextID = 0, NeedNum1 = 0, Cost1 = 0;
    int NowID = 0;  // the material that it is made from; 0: none
    int NeedNum2 = 0, Cost2 = 0;
    std::vector<EquipDataSubs> Subs;
    std::vector<int> GetChannel;
    std::vector<EquipDataArtAttr> ArtAttr;  // artifacts only
    int Group = 0;  // the camp whose heroes get the full bonus of an artifact
    int Exp = 0;  // experience that it gives when used as material
    int LevelUpExp = 0;
    int ArtNextId = 0;  // id of the artifact's next level
    int Job = 0;  // the job that gets the bonuses in JobAttr; 0: none
    std::vector<EquipDataJobAttr> JobAttr;  // only for wearers with this job
};

// A crystal.
struct GemStoneData : Tid {
    FIELDS(GemStoneData, Tid, ID, String, Name, Quality, Star, Icon, Level, GoldNum1, UpId1, UpNum1, GoldNum2, RefreshItemId2,
           RefreshNum2, DecomposeId1, DecomposeId2, DecomposeNum2, AttePool1, Attr1, AttePool2, Attr2, AttePool3, Probability,
           Cost, NextId1)
    int ID = 0;
    std::string String;
    int Name = 0, Quality = 0, Star = 0;
    std::string Icon;
    int Level = 0, GoldNum1 = 0, UpId1 = 0, UpNum1 = 0;
    int GoldNum2 = 0;  // gold for converting the crystal
    int RefreshItemId2 = 0;
    int RefreshNum2 = 0;  // magic dust for converting the crystal
    int DecomposeId1 = 0, DecomposeId2 = 0, DecomposeNum2 = 0, AttePool1 = 0;
    float Attr1 = 0;
    int AttePool2 = 0;
    float Attr2 = 0;
    int AttePool3 = 0, Probability = 0, Cost = 0;
    int NextId1 = 0;  // id of the next level; below 1: top level
};
