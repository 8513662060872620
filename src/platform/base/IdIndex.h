#pragma once
#include <cstddef>
#include <vector>

// Finds the row that belongs to an id, among a known number of rows.
class IdIndex {
public:
    explicit IdIndex(std::size_t rows);
    bool Add(int id, int row);  // false when the id is taken
    int Find(int id) const;  // -1: none

private:
    struct Slot {
        int id = 0, row = -1;
    };
    std::size_t Place(int id) const;
    std::vector<Slot> m_slots;  // twice as many as rows or more, a power of two
    int m_shift;
};
