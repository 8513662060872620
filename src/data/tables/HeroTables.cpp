/*
 * Explicitly instantiates the table wrapper for the hero, camp, job and summon rows, so that its
 * members are compiled in this source file.
 */
#include "data/tables/HeroTables.h"

#include "data/TableWrapper.inl"

template class TableWrapper<HeroData>;
template class TableWrapper<HeroExpData>;
template class TableWrapper<HeroStarData>;
template class TableWrapper<HeroFormulaData>;
template class TableWrapper<HeroChangeData>;
template class TableWrapper<HeroRecommend>;
template class TableWrapper<GroupAddData>;
template class TableWrapper<GroupIconData>;
template class TableWrapper<JobIconData>;
template class TableWrapper<ExtractCardData>;
