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
        std::string name = file.substr(file.find('/') + 1), rows = m_rows[name];
        arrived(rows.empty() ? Files::Read(std::string(kSourceFolder) + "/sample/tables/" + name + ".json").value_or("")
                             : R"({"tvq":[)" + rows + "]}");
        return {};
    }

    TableSource* m_previous = this;
    std::map<std::string, std::string> m_rows;
};
