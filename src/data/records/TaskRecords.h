#pragma once
#include "platform/base/Fields.h"

// The present achievement of a group.
struct AchievementOne {
    FIELDS(AchievementOne, void, m_groupId, m_tabId, m_actualNum, m_state)
    int m_groupId = 0, m_tabId = 0, m_actualNum = 0;
    int m_state = 0;  // 0 reward waits, 1 open, 2 taken
};

struct DailyTaskOne {
    FIELDS(DailyTaskOne, void, m_tabId, m_actualNum, m_state)
    int m_tabId = 0, m_actualNum = 0;
    int m_state = 0;  // 0 reward waits, 1 open, 2 taken
};

struct MainTaskPreInfo {
    FIELDS(MainTaskPreInfo, void, m_tabId, m_finishNum, m_state, m_progress, m_isShowRedPoint)
    int m_tabId = 0, m_finishNum = 0;
    int m_state = 0;  // 0: none
    float m_progress = 0;  // of all; below 0: none
    bool m_isShowRedPoint = false;
};

struct MainTaskPostInfo {
    FIELDS(MainTaskPostInfo, void, m_tabId, m_state, m_progress, m_isShowRedPoint, m_isAllFinished)
    int m_tabId = 0;
    int m_state = 0;  // 0: locked
    float m_progress = 0;
    bool m_isShowRedPoint = false, m_isAllFinished = false;
};
