#pragma once
#include "data/PlayerData.h"
#include "data/TableWrapper.h"
#include "data/tables/TaskTables.h"

// How far a feat or a daily task has come, as the servers count it.
enum TaskState { RewardWaits, NotDone, RewardTaken };

// The servers may know more than this client: what has no row is shown nowhere.
inline Ptr<const AchievementData> RowOf(const AchievementOne& feat) {
    return TableWrapper<AchievementData>::Instance->GetData(feat.m_tabId);
}
inline Ptr<const DailyTaskData> RowOf(const DailyTaskOne& task) {
    return TableWrapper<DailyTaskData>::Instance->GetData(task.m_tabId);
}

template <class T>
bool HasReward(const Records<T>& all) {
    return std::ranges::any_of(all, [](const Shared<T>& one) { return one->m_state == RewardWaits && RowOf(*one); });
}
