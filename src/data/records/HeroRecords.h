#pragma once
#include "data/tables/HeroTables.h"
#include "data/tables/ItemTables.h"

// The first criterion for sorting heroes. By default they are sorted by stars, then by power.
enum class enumRoleListSortType { Default, Grade, Level };

// How the next summon is paid for.
enum class enumCallHeroState { None, Free, Prop };

// A hero: either one of the player's, or one that the client has created from the tables.
struct S_Role {
    FIELDS(S_Role, void, m_guid, m_tabId, m_roleLevel, m_roleGradLevel, m_equipDic, m_crystalAttrType, m_crystalId,
           m_crystalAttrVal, m_power, m_attrVals, m_lock, m_heroData, m_isMirror, m_IsSelect)
    std::int64_t m_guid = 0;  // 0: does not belong to the player
    int m_tabId = 0, m_roleLevel = 0, m_roleGradLevel = 0;
    std::map<enumWearEquipPosType, int> m_equipDic;  // equipped items
    int m_crystalAttrType = 0, m_crystalId = 0;
    float m_crystalAttrVal = 0;
    int m_power = 0;
    std::map<HeroAttrType, float> m_attrVals;
    int m_lock = 0;
    Ptr<const HeroData> m_heroData;
    bool m_isMirror = false;  // represents a type of hero at its highest level
    bool m_IsSelect = false;  // on a task when the pub's list last showed the hero; only patches read it

    int mRoleGradeMax() const;
    int mRoleMaxLevel() const;  // in the current grade
    int mRoleMaxLevel4Mirror() const;  // in the highest grade
};

// A hero that a player shows in a chat message.
struct HeroInfo {
    FIELDS(HeroInfo, void, m_tabId, level, m_glevel, m_power, m_attr)
    int m_tabId = 0, level = 0;
    int m_glevel = 0;  // grade
    int m_power = 0;
    std::vector<int> m_attr;  // hit points, attack, armour, speed
};

// A place in another player's formation.
struct PlayerFormationInfoData {
    FIELDS(PlayerFormationInfoData, void, mRole, mPos)
    Shared<S_Role> mRole;
    int mPos = 0;
};

// An item that the player would get for decomposing a hero.
struct C_ItemAndEquip {
    FIELDS(C_ItemAndEquip, void, m_tableId, Num, Pos, Quality, StarNum)
    int m_tableId = 0;
    std::int64_t Num = 0;
    int Pos = 0;  // enumWearEquipPosType; 0: not a piece of equipment
    int Quality = 0, StarNum = 0;
};
