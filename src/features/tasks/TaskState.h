#pragma once
#include "data/PlayerData.h"
#include "data/TableWrapper.h"
#include "data/tables/TaskTables.h"

// The state of an achievement or a daily task, as the servers send it.
enum TaskState { RewardReady, NotDone, RewardCollected };

// Returns the task's table row, or null if this client does not know the task. Unknown tasks are not shown.
inline Ptr<const AchievementData> RowOf(const AchievementOne& achievement) {
    return TableWrapper<AchievementData>::Instance->GetData(achievement.m_tabId);
}

inline Ptr<const DailyTaskData> RowOf(const DailyTaskOne& task) {
    return TableWrapper<DailyTaskData>::Instance->GetData(task.m_tabId);
}

template <class T>
bool HasReward(const Records<T>& all) {
    return std::ranges::any_of(all, [](const Shared<T>& record) { return record->m_state == RewardReady && RowOf(*record); });
}
