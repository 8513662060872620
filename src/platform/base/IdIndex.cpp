#include "platform/base/IdIndex.h"

#include <bit>

IdIndex::IdIndex(std::size_t rows) : m_slots(std::bit_ceil(rows * 2 + 1)), m_shift(32 - std::countr_zero(m_slots.size())) {}

std::size_t IdIndex::FindSlot(int id) const {
    constexpr std::uint32_t spread = 2654435769;  // multiplicative hashing: ids are often consecutive or round numbers
    std::size_t slot = m_shift == 32 ? 0 : static_cast<std::uint32_t>(id) * spread >> m_shift;
    while (m_slots[slot].row >= 0 && m_slots[slot].id != id) slot = (slot + 1) & (m_slots.size() - 1);
    return slot;
}

bool IdIndex::Add(int id, int row) {
    Slot& slot = m_slots[FindSlot(id)];
    if (slot.row >= 0) return false;
    slot = {id, row};
    return true;
}

int IdIndex::Find(int id) const { return m_slots[FindSlot(id)].row; }
