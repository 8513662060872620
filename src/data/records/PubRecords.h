#pragma once
#include "platform/base/Fields.h"

// A condition that one of the heroes on a pub task must meet.
struct Condition {
    FIELDS(Condition, void, m_Class, m_Type)
    int m_Class = 0;  // what m_Type is; 1: a job, 2: a camp, 3: the minimum number of stars
    int m_Type = 0;
};

// A hero on a pub task.
struct HeroList {
    FIELDS(HeroList, void, m_heroId, m_level, m_tabId, m_group)
    std::int64_t m_heroId = 0;
    int m_level = 0;
    int m_tabId = 0;  // below 1: empty place
    int m_group = 0;
};

// A task of the pub.
struct PubOneInfo {
    FIELDS(PubOneInfo, void, m_pubId, m_tabId, m_condition, m_seconds, m_Desc, m_state, m_state1, m_islock, m_itemId, m_itemNum,
           m_HeroList)
    std::int64_t m_pubId = 0;  // also the id of its countdown
    int m_tabId = 0;
    std::vector<Shared<Condition>> m_condition;
    std::int64_t m_seconds = 0;
    int m_Desc = 0;  // selects the name from the texts of its PubData
    int m_state = 0;  // 0: new, 1: running, 2: reward available
    int m_state1 = 0;  // for sorting: like m_state, but with 1 and 2 swapped
    int m_islock = 0, m_itemId = 0, m_itemNum = 0;
    std::vector<Shared<HeroList>> m_HeroList;
};
