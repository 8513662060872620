#include "features/devtools/TestMsg.h"

#include "core/ObjectPool.h"

HANDLER(TestMsg)
STATIC_FIELDS(TestMsg, m_list, m_dic)

static Shared<TestMsg::test1> ReadName(const JsonData& from) {
    auto record = NewRecord<TestMsg::test1>();
    record->m_tid = from["tid"];
    record->m_name = from["name"].As<std::string>();
    return record;
}

static Shared<TestMsg::test2> ReadCount(const JsonData& from) {
    auto record = NewRecord<TestMsg::test2>();
    record->m_gid = from["gid"];
    record->m_count = from["count"].As<std::int16_t>();
    return record;
}

void TestMsg::Execute(JsonData& msg) {
    HOTFIX(Execute, msg);
    auto names = ReadList(msg["t1"], ReadName);
    std::map<std::int64_t, Shared<test2>> counts;
    for (const JsonData& member : msg["t2"]) {
        auto record = ReadCount(member);
        counts[record->m_gid] = record;
    }
    m_list = std::move(names);
    m_dic = std::move(counts);
}
