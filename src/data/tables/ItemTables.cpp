/*
 * Instantiates the table wrappers for items, their cell pictures, equipment and crystals.
 */
#include "data/tables/ItemTables.h"

#include "data/TableWrapper.inl"

template class TableWrapper<ItemData>;
template class TableWrapper<ItemIconData>;
template class TableWrapper<EquipData>;
template class TableWrapper<GemStoneData>;
