#pragma once
#include "data/tables/Tid.h"
#include "platform/base/IdIndex.h"
#include "platform/base/Routine.h"

// Provides the decrypted text of a table file such as "Table/Hero". Does not call `onLoaded` if there is no such file.
struct TableSource {
    virtual RoutineRef Load(const std::string& file, std::function<void(const std::string& text)> onLoaded) = 0;
    static inline TableSource* current = nullptr;

protected:
    ~TableSource() = default;
};

// A loaded table. Its rows are immutable, and stay valid as long as someone holds them, even after a reload.
template <class T>
class TableWrapper {
public:
    static inline Ptr<TableWrapper> Instance;  // empty until the first load

    // Loads the file and replaces Instance. If the file is missing or invalid, throws and keeps the old Instance.
    static Routine Load(std::string file);

    Ptr<const T> GetData(int id) const;  // empty if there is no such row
    const std::vector<T>& GetDictionary() const;  // all rows in the order of the file, identified by their _id

private:
    std::shared_ptr<const std::vector<T>> m_rows;
    IdIndex m_dic{0};
};
