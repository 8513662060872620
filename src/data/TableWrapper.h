#pragma once
#include "data/tables/Tid.h"
#include "platform/base/IdIndex.h"
#include "platform/base/Routine.h"

// Hands out the deciphered text of a table's file ("Table/Hero"). When there is none, `arrived` is never called.
struct TableSource {
    virtual RoutineRef Load(const std::string& file, std::function<void(const std::string& text)> arrived) = 0;
    static inline TableSource* current = nullptr;

protected:
    ~TableSource() = default;
};

// A loaded table. Its rows are only read, and whoever holds one keeps it, also after a reload.
template <class T>
class TableWrapper {
public:
    static inline Ptr<TableWrapper> Instance;  // empty until the first load

    // Replaces Instance at once when the text arrives. Throws, and leaves Instance alone, when the file is missing or broken.
    static Routine Load(std::string file);

    Ptr<const T> GetData(int id) const;  // empty when there is no such row
    const std::vector<T>& GetDictionary() const;  // all rows in the order of the file; the key of each is its _id

private:
    std::shared_ptr<const std::vector<T>> m_rows;
    IdIndex m_dic{0};
};
