/*
 * Instantiates the table wrapper for the guild tables, whose row types must be complete at this
 * point.
 */
#include "data/tables/GuildTables.h"

#include "data/TableWrapper.inl"

template class TableWrapper<GuildIconData>;
template class TableWrapper<GuildExpData>;
template class TableWrapper<GuildSkillData>;
template class TableWrapper<GuildBossData>;
template class TableWrapper<GuildMillData>;
template class TableWrapper<GuildMillUpData>;
