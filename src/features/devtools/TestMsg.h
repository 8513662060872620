#pragma once
#include "core/json/JsonLists.h"
#include "net/MessageHandler.h"

// Handles a message for testing how messages are read.
struct TestMsg : MessageHandler {
    // An entry of the message's first list.
    struct test1 {
        FIELDS(test1, void, m_tid, m_name)
        int m_tid = 0;
        std::string m_name;
    };

    // An entry of its second list.
    struct test2 {
        FIELDS(test2, void, m_gid, m_count, m_type)
        std::int64_t m_gid = 0;
        std::int16_t m_count = 0, m_type = 0;
    };

    static inline std::vector<Shared<test1>> m_list;
    static inline std::map<std::int64_t, Shared<test2>> m_dic;  // by m_gid

    void Execute(JsonData& msg) override;
};
