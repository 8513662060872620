#pragma once
#include "data/tables/HeroTables.h"
#include "data/tables/ItemTables.h"

// By what a list of heroes is sorted first; the default is by stars and power.
enum class enumRoleListSortType { Default, Grade, Level };

// How the next summon is paid.
enum class enumCallHeroState { None, Free, Prop };

// A hero: one of the player's, or one that the client works out from the tables.
struct S_Role {
    FIELDS(S_Role, void, m_guid, m_tabId, m_roleLevel, m_roleGradLevel, m_equipDic, m_crystalAttrType, m_crystalId,
           m_crystalAttrVal, m_power, m_attrVals, m_lock, m_heroData, m_isMirror, m_IsSelect)
    std::int64_t m_guid = 0;  // 0: not the player's own
    int m_tabId = 0, m_roleLevel = 0, m_roleGradLevel = 0;
    std::map<enumWearEquipPosType, int> m_equipDic;  // items worn
    int m_crystalAttrType = 0, m_crystalId = 0;
    float m_crystalAttrVal = 0;
    int m_power = 0;
    std::map<HeroAttrType, float> m_attrVals;
    int m_lock = 0;
    Ptr<const HeroData> m_heroData;
    bool m_isMirror = false;  // stands for a kind of hero at its highest level
    bool m_IsSelect = false;  // picked in a list window

    int mRoleGradeMax() const;
    int mRoleMaxLevel() const;  // in its present grade
    int mRoleMaxLevel4Mirror() const;  // in its highest
};

// A hero that somebody shows in a chat message.
struct HeroInfo {
    FIELDS(HeroInfo, void, m_tabId, level, m_glevel, m_power, m_attr)
    int m_tabId = 0, level = 0;
    int m_glevel = 0;  // grade
    int m_power = 0;
    std::vector<int> m_attr;  // hit points, attack, armour, speed
};

// One slot of another player's formation.
struct PlayerFormationInfoData {
    FIELDS(PlayerFormationInfoData, void, mRole, mPos)
    Shared<S_Role> mRole;
    int mPos = 0;
};

// What a hero would be taken apart into.
struct C_ItemAndEquip {
    FIELDS(C_ItemAndEquip, void, m_tableId, Num, Pos, Quality, StarNum)
    int m_tableId = 0;
    std::int64_t Num = 0;
    int Pos = 0;  // enumWearEquipPosType; 0: a plain item
    int Quality = 0, StarNum = 0;
};
