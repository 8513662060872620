#pragma once
#include "data/records/CrystalArenaRecords.h"

// One of the three world bosses.
struct WorldBossItem {
    FIELDS(WorldBossItem, void, m_type, m_tabId, m_hpper, m_death)
    int m_type = 0;  // 1 to 3
    int m_tabId = 0;
    int m_hpper = 0;  // hit points in percent
    std::vector<int> m_death;  // 1: this enemy of the group is dead
};

// The world bosses, and the result of the player's last fight.
struct WorldBossBaseInfo {
    FIELDS(WorldBossBaseInfo, void, m_Reftime, m_buycount, m_point, m_WorldBossList, m_Damagenum, m_WorldBossRewardIndex,
           m_ItemList)
    std::int64_t m_Reftime = 0;
    int m_buycount = 0, m_point = 0;
    std::vector<WorldBossItem> m_WorldBossList;  // by type
    std::int64_t m_Damagenum = 0;
    int m_WorldBossRewardIndex = 0;
    std::vector<ArenaRewardItem> m_ItemList;
};
