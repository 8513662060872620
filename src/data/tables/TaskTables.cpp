/*
 * Instantiates the table wrappers for tasks, guides, hints and help; GuideRow has none here, as it
 * only serves as a base.
 */
#include "data/tables/TaskTables.h"

#include "data/TableWrapper.inl"

template class TableWrapper<AchievementData>;
template class TableWrapper<DailyTaskData>;
template class TableWrapper<MainTaskPreData>;
template class TableWrapper<MainTaskPostData>;
template class TableWrapper<GuidStepData>;
template class TableWrapper<GuidSystemData>;
template class TableWrapper<BeStrongerData>;
template class TableWrapper<helpData>;
