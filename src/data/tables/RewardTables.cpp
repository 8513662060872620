/*
 * Instantiates the table wrappers for arena rewards, friend bosses, friend rankings and player
 * levels.
 */
#include "data/tables/RewardTables.h"

#include "data/TableWrapper.inl"

template class TableWrapper<PvpDailyData>;
template class TableWrapper<PvpEndDropData>;
template class TableWrapper<FriendData>;
template class TableWrapper<FriendRewardData>;
template class TableWrapper<TeamExpData>;
