#pragma once
#include "platform/base/Fields.h"

// The current achievement of a group.
struct AchievementOne {
    FIELDS(AchievementOne, void, m_groupId, m_tabId, m_actualNum, m_state)
    int m_groupId = 0, m_tabId = 0, m_actualNum = 0;
    int m_state = 0;  // 0: reward available, 1: open, 2: claimed
};

// The player's progress in a daily task.
struct DailyTaskOne {
    FIELDS(DailyTaskOne, void, m_tabId, m_actualNum, m_state)
    int m_tabId = 0, m_actualNum = 0;
    int m_state = 0;  // 0: reward available, 1: open, 2: claimed
};

// The current main task of the first phase, see MainTaskPreData.
struct MainTaskPreInfo {
    FIELDS(MainTaskPreInfo, void, m_tabId, m_finishNum, m_state, m_progress, m_isShowRedPoint)
    int m_tabId = 0, m_finishNum = 0;
    int m_state = 0;  // 0: no task
    float m_progress = 0;  // of all tasks; below 0: no task
    bool m_isShowRedPoint = false;
};

// The current chapter task, see MainTaskPostData.
struct MainTaskPostInfo {
    FIELDS(MainTaskPostInfo, void, m_tabId, m_state, m_progress, m_isShowRedPoint, m_isAllFinished)
    int m_tabId = 0;
    int m_state = 0;  // 0: locked
    float m_progress = 0;
    bool m_isShowRedPoint = false, m_isAllFinished = false;
};
