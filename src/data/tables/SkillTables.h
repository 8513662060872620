#pragma once
#include "data/tables/Tid.h"

// A skill at one level.
struct SkillData : Tid {
    FIELDS(SkillData, Tid, ID, Level, Name, Note, ScriptID, Icon, StartCond, Events)
    struct SkillDataEvent {
        FIELDS(SkillDataEvent, void, EventCond, EventValue)
        int EventCond = 0;  // -1: always
        int EventValue = 0;  // id of the BuffData
    };
    int ID = 0, Level = 0, Name = 0, Note = 0, ScriptID = 0;
    std::string Icon;
    int StartCond = 0;  // 1: passive skill that changes the hero's attributes
    std::vector<SkillDataEvent> Events;
};

// An effect that a skill has on a fighter for some time.
struct BuffData : Tid {
    FIELDS(BuffData, Tid, ID, Icon, Round, Type, TypeValue, Value, ColorTextId)
    int ID = 0;
    std::string Icon;
    int Round = 0;
    int Type = 0;  // 6: changes an attribute; 9: controls the fighter
    // For type 6, the attribute: 1 to 13 mean HeroAttrType + 1, 19 to 21 a HeroAttrType itself. For type 9, the state: 1 stone,
    // 2 frozen, 3 stunned, 4 silenced.
    int TypeValue = 0;
    float Value = 0;
    int ColorTextId = 0;  // id of the ColorText that pops up when the buff takes effect
};

// A text that pops up in battle.
struct ColorText : Tid {
    FIELDS(ColorText, Tid, ID, TextId, Color, Gradient, GradientColor, EffectType, EffectColor, EffectDistanceX, EffectDistanceY)
    int ID = 0, TextId = 0;
    std::string Color;  // in hex, like all colours of this table
    int Gradient = 0;  // 1: has a gradient
    std::string GradientColor;
    int EffectType = 0;  // 0: none, 1: shadow, 2: outline of 4 copies, 3: outline of 8 copies, 4: material
    std::string EffectColor;
    float EffectDistanceX = 0, EffectDistanceY = 0;

    ::Color GetColor() const;
    bool IsGradient() const { return Gradient == 1; }
    ::Color GetGradientColor() const;
    ::Color GetEffectColor() const;
};

// A type of pet.
struct PetBaseData : Tid {
    FIELDS(PetBaseData, Tid, ID, Name, PetFrame, PetCard1, PetCard2, Prefab, BattlePrefab, BattleScale, ItemNumber, SkillBase,
           SkillId, SkillBaseIcon, SkillIcon, EffectsBox)
    int ID = 0, Name = 0;
    std::string PetFrame, PetCard1;
    std::string PetCard2;  // portrait
    std::string Prefab, BattlePrefab;
    float BattleScale = 0;
    int ItemNumber = 0;  // items needed to activate the pet
    int SkillBase = 0;  // skill at pet level 1; every further level has the next id
    std::vector<int> SkillId;  // additional skills
    std::string SkillBaseIcon;
    std::vector<std::string> SkillIcon;
    std::string EffectsBox;  // particle effect in its formation cell
};

// The cost of a pet level.
struct PetData : Tid {
    FIELDS(PetData, Tid, ID, Name, Lv, HeroCard, Prefab, ItemId1, Num1, ItemId2, Num2, BackItemId, BackNum)
    int ID = 0, Name = 0, Lv = 0;
    std::string HeroCard, Prefab;
    int ItemId1 = 0, Num1 = 0, ItemId2 = 0, Num2 = 0, BackItemId = 0, BackNum = 0;
};

// A skill of a pet at one level.
struct PetSkillData : Tid {
    FIELDS(PetSkillData, Tid, ID, Lv, ItemId1, Num1, ItemId2, Num2, BackItemId1, BackNum1, BackItemId2, BackNum2, Name, Des,
           ArtAttr, NextId)
    struct ArtAttrData {
        FIELDS(ArtAttrData, void, ArtAttr, ArtAttrDes, ArtAttrNum)
        int ArtAttr = 0;  // an attribute, numbered as in BuffData::TypeValue; below 1: none
        int ArtAttrDes = 0;
        float ArtAttrNum = 0;
    };
    int ID = 0, Lv = 0, ItemId1 = 0, Num1 = 0, ItemId2 = 0, Num2 = 0, BackItemId1 = 0, BackNum1 = 0;
    int BackItemId2 = 0, BackNum2 = 0, Name = 0, Des = 0;
    std::vector<ArtAttrData> ArtAttr;
    int NextId = 0;
};
