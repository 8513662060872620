#pragma once
#include "data/tables/Tid.h"

// A skill at one level.
struct SkillData : Tid {
    FIELDS(SkillData, Tid, ID, Level, Name, Note, ScriptID, Icon, StartCond, Events)
    struct SkillDataEvent {
        FIELDS(SkillDataEvent, void, EventCond, EventValue)
        int EventCond = 0;  // -1: always
        int EventValue = 0;  // BuffData
    };
    int ID = 0, Level = 0, Name = 0, Note = 0, ScriptID = 0;
    std::string Icon;
    int StartCond = 0;  // 1: passive, counts in the hero's attributes
    std::vector<SkillDataEvent> Events;
};

// What a skill leaves on a fighter.
struct BuffData : Tid {
    FIELDS(BuffData, Tid, ID, Icon, Round, Type, TypeValue, Value, ColorTextId)
    int ID = 0;
    std::string Icon;
    int Round = 0;
    int Type = 0;  // 6: changes an attribute; 9: those with equal TypeValue count as the same
    int TypeValue = 0;  // for type 6 the attribute: 1 to 13 a HeroAttrType plus 1, 19 to 21 one as it is
    float Value = 0;
    int ColorTextId = 0;  // the text that pops up when it lands
};

// A text that pops up in battle.
struct ColorText : Tid {
    FIELDS(ColorText, Tid, ID, TextId, Color, Gradient, GradientColor, EffectType, EffectColor, EffectDistanceX, EffectDistanceY)
    int ID = 0, TextId = 0;
    std::string Color;  // colours are hex texts
    int Gradient = 0;  // 1: has one
    std::string GradientColor;
    int EffectType = 0;  // 0 none, 1 shadow, 2 and 3 outline of 4 and 8 copies, 4 material
    std::string EffectColor;
    float EffectDistanceX = 0, EffectDistanceY = 0;

    ::Color GetColor() const;
    bool IsGradient() const { return Gradient == 1; }
    ::Color GetGradientColor() const;
    ::Color GetEffectColor() const;
};

// A kind of pet.
struct PetBaseData : Tid {
    FIELDS(PetBaseData, Tid, ID, Name, PetFrame, PetCard1, PetCard2, Prefab, BattlePrefab, BattleScale, ItemNumber, SkillBase,
           SkillId, SkillBaseIcon, SkillIcon, EffectsBox)
    int ID = 0, Name = 0;
    std::string PetFrame, PetCard1;
    std::string PetCard2;  // head picture
    std::string Prefab, BattlePrefab;
    float BattleScale = 0;
    int ItemNumber = 0;  // items needed to activate it
    int SkillBase = 0;  // of pet level 1; each level has the next id
    std::vector<int> SkillId;  // the further skills
    std::string SkillBaseIcon;
    std::vector<std::string> SkillIcon;
    std::string EffectsBox;  // shown on its formation cell
};

// What a pet pays for a level.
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
        int ArtAttr = 0;  // HeroAttrType; below 1: none
        int ArtAttrDes = 0;
        float ArtAttrNum = 0;
    };
    int ID = 0, Lv = 0, ItemId1 = 0, Num1 = 0, ItemId2 = 0, Num2 = 0, BackItemId1 = 0, BackNum1 = 0;
    int BackItemId2 = 0, BackNum2 = 0, Name = 0, Des = 0;
    std::vector<ArtAttrData> ArtAttr;
    int NextId = 0;
};
