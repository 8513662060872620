#pragma once
#include "data/tables/ItemTables.h"

// An item that the player owns, and how many of it.
struct S_Item {
    FIELDS(S_Item, void, m_tableId, m_num, m_data, m_equipData)
    int m_tableId = 0;
    std::int64_t m_num = 0;
    Ptr<const ItemData> m_data;
    Ptr<const EquipData> m_equipData;  // only for equipment and artifacts
};
