#pragma once
#include <cstddef>
#include <vector>

// A hash table from ids to row numbers. Its capacity is fixed at construction.
class IdIndex {
public:
    explicit IdIndex(std::size_t rows);
    bool Add(int id, int row);  // false if the id exists already
    int Find(int id) const;  // the row, or -1

private:
    struct Slot {
        int id = 0, row = -1;
    };
    std::size_t FindSlot(int id) const;
    std::vector<Slot> m_slots;  // a power of two, more than twice the number of rows
    int m_shift;
};
