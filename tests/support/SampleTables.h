#pragma once
#include <map>

#include "data/TableWrapper.h"
#include "platform/files/Files.h"
#include "support/Paths.h"

// Loads tables from the sample world's source files, or from rows that the test provides.
//
//     SampleTables tables;
//     tables.Load<HeroData>("Hero");
//     tables.Load<SkillData>("Skill", R"({"_id": 5, "StartCond": 1})");
class SampleTables : TableSource {
public:
    SampleTables() { std::swap(m_previous, current); }
    ~SampleTables() { current = m_previous; }

    template <class T>
    void Load(const std::string& name, const std::string& rows = "") {
        m_rows[name] = rows;
        Routines::Start(TableWrapper<T>::Load("Table/" + name));
    }

private:
    RoutineRef Load(const std::string& file, std::function<void(const std::string&)> arrived) override {
        const std::string name = file.substr(file.find('/') + 1);
        const std::string& rows = m_rows[name];
        if (rows.empty()) arrived(Files::Read(std::string(kSourceFolder) + "/sample/tables/" + name + ".json").value_or(""));
        else arrived(R"({"tvq":[)" + rows + "]}");
        return {};
    }

    TableSource* m_previous = this;  // swapped with `current` while this object exists
    std::map<std::string, std::string> m_rows;  // by table; empty for those from the sample world
};
