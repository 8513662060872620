// Definitions of TableWrapper's members, included by the files that instantiate tables.
#pragma once
#include "data/TableWrapper.h"
#include "hotpatch/Hotfix.h"

// Reads the rows of a file into `rows`, a std::vector of records that derive from Tid. Returns an index of their ids. Throws if
// the file is invalid or an id occurs twice.
IdIndex ReadTable(const std::string& file, const std::string& text, const Type& listOfRows, void* rows);
Routine LoadTableText(std::string file, std::function<void(const std::string&)> install);

template <class T>
struct TableForPatches {  // in Lua: _G["TableWrapper<HeroData>"].Instance:GetData(1001).Name
    static std::vector<StaticField> Locate() { return LocateStatic("Instance", TableWrapper<T>::Instance); }
    static inline const StaticFields fields{Demangle(typeid(TableWrapper<T>)), &Locate};
    static inline const KnownType rows{TypeFor<std::vector<T>>::type};
};

template <class T>
Routine TableWrapper<T>::Load(std::string file) {
    HOTFIX_STATIC(TableWrapper<T>, Load, file);
    // The compiler only creates static members of templates that are used somewhere.
    (void)&TableForPatches<T>::fields;
    (void)&TableForPatches<T>::rows;
    return LoadTableText(file, [file](const std::string& text) {
        auto rows = std::make_shared<std::vector<T>>();
        TableWrapper table;
        table.m_dic = ReadTable(file, text, TypeFor<std::vector<T>>::type, rows.get());
        table.m_rows = std::move(rows);
        Instance = std::make_shared<TableWrapper>(std::move(table));
    });
}

template <class T>
Ptr<const T> TableWrapper<T>::GetData(int id) const {
    HOTFIX(GetData, id);
    int row = id < 0 ? -1 : m_dic.Find(id);
    return row < 0 ? nullptr : std::shared_ptr<const T>(m_rows, &(*m_rows)[static_cast<std::size_t>(row)]);
}

template <class T>
const std::vector<T>& TableWrapper<T>::GetDictionary() const {
    HOTFIX(GetDictionary);
    return *m_rows;
}
