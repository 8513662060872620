#include "features/devtools/TestMsg.h"

#include "core/ObjectPool.h"

HANDLER(TestMsg)
STATIC_FIELDS(TestMsg, m_list, m_dic)

static Shared<TestMsg::test1> ReadName(const JsonData& from) {
    auto one = NewRecord<TestMsg::test1>();
    one->m_tid = from["tid"];
    one->m_name = from["name"].As<std::string>();
    return one;
}
static Shared<TestMsg::test2> ReadCount(const JsonData& from) {
    auto one = NewRecord<TestMsg::test2>();
    one->m_gid = from["gid"];
    one->m_count = from["count"].As<std::int16_t>();
    return one;
}
void TestMsg::Execute(JsonData& msg) {
    HOTFIX(Execute, msg);
    auto names = ReadList(msg["t1"], ReadName);
    std::map<std::int64_t, Shared<test2>> counts;
    for (const JsonData& member : msg["t2"]) {
        auto one = ReadCount(member);
        counts[one->m_gid] = one;
    }
    m_list = std::move(names);
    m_dic = std::move(counts);
}
