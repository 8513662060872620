#include "data/tables/SkillTables.h"

#include "data/TableWrapper.inl"

template class TableWrapper<SkillData>;
template class TableWrapper<BuffData>;
template class TableWrapper<ColorText>;
template class TableWrapper<PetBaseData>;
template class TableWrapper<PetData>;
template class TableWrapper<PetSkillData>;
