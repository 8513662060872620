#pragma once
#include "data/records/CrystalArenaRecords.h"

// A friend of the player.
struct S_FriendListData {
    FIELDS(S_FriendListData, void, m_guid, m_headId, m_name, m_level, m_loginTime, m_giveHeart, m_getHeart, m_haveBoss,
           m_chatpoint)
    std::int64_t m_guid = 0;
    int m_headId = 0;
    std::string m_name;
    int m_level = 0;
    std::int64_t m_loginTime = 0;  // seconds ago
    std::int16_t m_giveHeart = 0;  // 0: a heart can be given
    std::int16_t m_getHeart = 0;  // 0: none, 1: can be collected, above 1: collected
    bool m_haveBoss = false;
    int m_chatpoint = 0;  // 1: unread messages
};

// The player's friends, and the stamina for fighting their bosses.
struct S_FriendList {
    FIELDS(S_FriendList, void, m_TIli, m_TIliTime, m_bosspoint, m_FriendFormation, m_FriendListData)
    int m_TIli = 0;  // stamina
    std::int64_t m_TIliTime = 0;
    int m_bosspoint = 0;
    std::vector<std::int64_t> m_FriendFormation;  // 0: empty place
    std::vector<Shared<S_FriendListData>> m_FriendListData;
};

// A player who can be added as a friend, or has asked for it.
struct S_OneFriendData {
    FIELDS(S_OneFriendData, void, m_guild, m_headId, m_name, m_level)
    std::int64_t m_guild = 0;  // id of the player
    int m_headId = 0;
    std::string m_name;
    int m_level = 0;
};

// A player who has fought the friend boss.
struct S_FightList {
    FIELDS(S_FightList, void, m_name, m_headId, m_blood)
    std::string m_name;
    int m_headId = 0;
    std::int64_t m_blood = 0;
};

// The player's friend boss.
struct S_FriendFightData {
    FIELDS(S_FriendFightData, void, m_combatTime, m_combatIntegral, m_bossTabId, m_bossCurBlood, m_bossMaxBlood, m_FightList,
           m_IsHave)
    std::int64_t m_combatTime = 0;
    int m_combatIntegral = 0;
    int m_bossTabId = 0;  // 0: none
    std::int64_t m_bossCurBlood = 0, m_bossMaxBlood = 0;
    std::vector<Shared<S_FightList>> m_FightList;
    bool m_IsHave = false;
};

// The two players of the last friendly fight.
struct FriendFightInfo {
    FIELDS(FriendFightInfo, void, atkName, atkLevel, atkHeadId, defName, defLevel, defHeadId)
    std::string atkName;
    int atkLevel = 0, atkHeadId = 0;
    std::string defName;
    int defLevel = 0, defHeadId = 0;
};

// The result of the last fight against a friend boss.
struct FriendBossFightInfo {
    FIELDS(FriendBossFightInfo, void, win, damage, integral, itemIdList, itemNumList, RewardIndex, ItemList)
    int win = 0;
    std::int64_t damage = 0;
    int integral = 0;
    std::vector<int> itemIdList, itemNumList;
    int RewardIndex = 0;  // position of the won item in ItemList
    std::vector<ArenaRewardItem> ItemList;
};

// A row of the friend points ranking.
struct IntegralList {
    FIELDS(IntegralList, void, m_HeadId, m_name, m_level, m_Integral, m_ranknum)
    int m_HeadId = 0;
    std::string m_name;
    int m_level = 0;
    std::int64_t m_Integral = 0;
    int m_ranknum = 0;
};

// The ranking by friend points.
struct FriendIntegralInfo {
    FIELDS(FriendIntegralInfo, void, m_Code, m_selfRankNum, m_selfIntegral, m_integrallist)
    int m_Code = 0, m_selfRankNum = 0, m_selfIntegral = 0;
    std::vector<Shared<IntegralList>> m_integrallist;
};

// Not used by the client; kept for patches.
struct FriendUpdateData {
    FIELDS(FriendUpdateData, void)
};
