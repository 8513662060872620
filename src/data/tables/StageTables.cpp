/*
 * Instantiates the table wrappers for stages, enemies, bosses, island buildings and pub tasks.
 */
#include "data/tables/StageTables.h"

#include "data/TableWrapper.inl"

// An explicit instantiation emits only members whose definitions are visible, so the .inl has to
// be included above these lines.
template class TableWrapper<MapStageData>;
template class TableWrapper<MapDesData>;
template class TableWrapper<MapDropData>;
template class TableWrapper<EnemyData>;
template class TableWrapper<EnemyGroupData>;
template class TableWrapper<TowerData>;
template class TableWrapper<ChallengeData>;
template class TableWrapper<DungeonData>;
template class TableWrapper<DungeonShopData>;
template class TableWrapper<CrusadeData>;
template class TableWrapper<HomelandData>;
template class TableWrapper<HomeBossData>;
template class TableWrapper<WorldBossData>;
template class TableWrapper<PubData>;
