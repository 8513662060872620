// Whatever a broken or hostile server sends may cause an error, but never a crash, a hang or unlimited use of memory.
#include <gtest/gtest.h>

#include <random>

#include "core/json/JsonExt.h"
#include "net/NetJsonMsg.h"

using Bytes = std::vector<std::uint8_t>;

// Bytes with a meaning in the format of messages, see BsonMsg.cpp.
static constexpr std::uint8_t kHead = 188;
static constexpr std::uint8_t kKnownKey = 251;  // followed by the index of an earlier name
static constexpr std::uint8_t kOneByteNumber = 7;
static constexpr std::uint8_t kArray = 20;

static int Rounds() {  // set FRAMES=1000000 for a long run, preferably with the sanitizers
    const char* asked = std::getenv("FRAMES");
    return asked ? std::atoi(asked) : 20000;
}

static std::vector<Bytes> ValidBodies() {
    JsonDoc deep({{"a", 1}});
    for (int i = 0; i < 60; ++i) deep = JsonDoc({{"a", std::move(deep)}, {"list", std::vector<int>{i, -i}}});
    JsonDoc wide = JsonData::Create();
    for (int i = 0; i < 300; ++i) wide->Set("key" + std::to_string(i), i % 2 ? JsonDoc(i * 0.25) : JsonDoc(std::string(i, 'x')));
    JsonDoc docs[] = {std::move(deep),
                      std::move(wide),
                      {{"_id", 2},
                       {"code", 0},
                       {"n", std::int64_t{1} << 40},
                       {"t", "text"},
                       {"d", 1.0 / 3},
                       {"l", std::vector<std::string>{"", "a"}}}};
    std::vector<Bytes> bodies;
    for (JsonDoc& doc : docs) {
        Bytes body(200000);
        body.resize(static_cast<std::size_t>(BsonMsg().Serialize(doc, body)));
        bodies.push_back(std::move(body));
    }
    return bodies;
}

// Changes, removes or repeats random parts of a message.
static void Corrupt(Bytes& bytes, std::mt19937& random) {
    constexpr std::uint8_t markers[] = {0, 1, 3, 11, 12, kArray, 30, kHead, 250, kKnownKey, 252, 253, 255};
    for (auto times = random() % 8; times-- && !bytes.empty();) {
        std::size_t at = random() % bytes.size();
        std::size_t count = std::min<std::size_t>(random() % 40, bytes.size() - at);
        auto from = bytes.begin() + static_cast<std::ptrdiff_t>(at);
        switch (random() % 5) {
            case 0: bytes[at] = static_cast<std::uint8_t>(random()); break;
            case 1: bytes[at] = markers[random() % sizeof markers]; break;
            case 2: bytes.resize(at); break;
            case 3: bytes.erase(from, from + static_cast<std::ptrdiff_t>(count)); break;
            default: {
                Bytes part(from, from + static_cast<std::ptrdiff_t>(count));
                bytes.insert(bytes.begin() + static_cast<std::ptrdiff_t>(random() % bytes.size()), part.begin(), part.end());
            }
        }
    }
}

TEST(RandomFramesTest, CorruptedBodiesAreReadOrRejected) {
    std::mt19937 random(7);
    std::vector<Bytes> bodies = ValidBodies();
    BsonMsg codec;
    Bytes again(1 << 20);
    int read = 0;
    for (int i = 0; i < Rounds(); ++i) {
        Bytes body = bodies[random() % bodies.size()];
        Corrupt(body, random);
        try {
            JsonDoc doc = codec.Deserialize(body);
            ++read;
            if (i % 16 == 0) JsonExt::Print(*doc);
            codec.Serialize(doc, again);  // a document that was read can be written
        } catch (const std::exception&) {}
    }
    EXPECT_GT(read, 0);
    EXPECT_LT(read, Rounds());
}

TEST(RandomFramesTest, RandomStreamsEndInAnErrorOrWait) {
    std::mt19937 random(8);
    for (int i = 0; i < Rounds() / 10; ++i) {
        Bytes stream(random() % 300);
        for (std::uint8_t& byte : stream) byte = static_cast<std::uint8_t>(random() >> (random() % 2 ? 24 : 25));
        NetJsonMsg codec(64);
        std::size_t at = 0;
        try {
            for (int size = 1; size; at += static_cast<std::size_t>(size)) codec.Decode(std::span(stream).subspan(at), size);
        } catch (const std::exception&) {}
        ASSERT_LE(at, stream.size());
    }
}

TEST(RandomFramesTest, BodiesOfMaximumSizeAreDecoded) {
    constexpr std::size_t kFull = NetJsonMsg::maxBodySize - 8;  // leaves space for one more member
    BsonMsg codec;

    Bytes manyKeys{kHead};  // as many different names of three bytes as fit
    for (int i = 0; manyKeys.size() < kFull; ++i)
        for (int byte : {3, i & 255, i >> 8 & 255, i >> 16, int{kOneByteNumber}, 1})
            manyKeys.push_back(static_cast<std::uint8_t>(byte));
    for (int time = 0; time < 2; ++time) EXPECT_GT(codec.Deserialize(manyKeys)->Count(), 80000);

    Bytes repeatedKey{kHead, 1, 'a', kOneByteNumber, 1};
    while (repeatedKey.size() < kFull) repeatedKey.insert(repeatedKey.end(), {kKnownKey, 1, kOneByteNumber, 1});
    EXPECT_EQ(codec.Deserialize(repeatedKey)->Count(), 1);

    Bytes longArray{kHead, 1, 'a', kArray};
    while (longArray.size() < kFull) longArray.insert(longArray.end(), {kOneByteNumber, 1});
    JsonDoc numbers = codec.Deserialize(longArray);
    EXPECT_GT(numbers["a"].Count(), 250000);
    EXPECT_EQ(numbers["a"][200000], 1);
}
