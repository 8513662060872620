#include <gtest/gtest.h>

#include <cstdlib>
#include <new>

#include "core/ObjectPool.h"
#include "net/NetJsonMsg.h"

#ifndef __SANITIZE_ADDRESS__  // the address sanitizer replaces `new` itself, and pools are disabled
static long g_allocations = 0;

[[gnu::noinline]] void* operator new(std::size_t bytes) {
    ++g_allocations;
    if (void* memory = std::malloc(bytes ? bytes : 1)) return memory;
    throw std::bad_alloc();
}

[[gnu::noinline]] void operator delete(void* memory) noexcept { std::free(memory); }
[[gnu::noinline]] void operator delete(void* memory, std::size_t) noexcept { std::free(memory); }

static JsonDoc Message(int kind) {
    JsonDoc list(std::vector<int>{});
    for (int i = 0; i < 100 + kind * 50; ++i)
        list->Add({{"heroId", i},
                   {"rate", i * 0.05},
                   {"name", "a name that is too long to lie in its value"},
                   {"attr", std::vector<double>(20 + kind, 1.0 / 3)}});
    return JsonDoc({{"_id", kind}, {"list", std::move(list)}});
}

TEST(AllocationTest, RepeatedMessagesAllocateNoMemory) {
    NetJsonMsg server(1 << 19, NetSpecial::Server);
    NetJsonMsg client(64);
    std::vector<std::uint8_t> frame(1 << 19);
    JsonDoc messages[] = {Message(1), Message(2), Message(3)};
    struct Record {
        int id = 0;
    };

    std::vector<Shared<Record>> records;
    auto exchange = [&](JsonDoc& msg) {
        auto body = server.EncodeBody(msg);
        auto head = server.EncodeHead(static_cast<int>(body.size()));
        std::copy(body.begin(), body.end(), std::copy(head.begin(), head.end(), frame.begin()));
        int size = 0;
        JsonDoc read = client.Decode(frame, size);
        ObjectPool<Record>::Instance().Clear(records);
        int last = 0;
        for (JsonData& hero : read["list"]) {
            records.push_back(ObjectPool<Record>::Instance().New());
            records.back()->id = last = hero["heroId"];
        }
        return read["list"][last]["attr"].Count();
    };
    for (int round = 0; round < 6; ++round) {
        long before = g_allocations;
        for (JsonDoc& msg : messages) exchange(msg);
        EXPECT_TRUE(round < 3 || g_allocations == before) << "exchanging messages should not allocate memory in round " << round;
    }
}
#endif
