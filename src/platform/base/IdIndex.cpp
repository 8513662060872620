#include "platform/base/IdIndex.h"

#include <bit>

IdIndex::IdIndex(std::size_t rows) : m_slots(std::bit_ceil(rows * 2 + 1)), m_shift(32 - std::countr_zero(m_slots.size())) {}
std::size_t IdIndex::Place(int id) const {
    constexpr std::uint32_t spread = 2654435769;  // multiplicative hashing: ids are often consecutive or round numbers
    std::size_t place = m_shift == 32 ? 0 : static_cast<std::uint32_t>(id) * spread >> m_shift;
    while (m_slots[place].row >= 0 && m_slots[place].id != id) place = (place + 1) & (m_slots.size() - 1);
    return place;
}
bool IdIndex::Add(int id, int row) {
    Slot& slot = m_slots[Place(id)];
    if (slot.row >= 0) return false;
    slot = {id, row};
    return true;
}
int IdIndex::Find(int id) const { return m_slots[Place(id)].row; }
