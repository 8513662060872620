#include "net/NetJsonMsg.h"

#include <gmock/gmock.h>

#include <numeric>

#include "support/ExceptionText.h"

using Bytes = std::vector<std::uint8_t>;

static std::string Hex(std::span<const std::uint8_t> bytes) {
    std::string text;
    for (std::uint8_t byte : bytes) {
        char two[4];
        std::snprintf(two, sizeof two, "%02X ", byte);
        text += two;
    }
    if (!text.empty()) text.pop_back();
    return text;
}

static Bytes FromHex(const std::string& text) {
    Bytes bytes;
    for (std::size_t i = 0; i < text.size(); i += 3)
        bytes.push_back(static_cast<std::uint8_t>(std::stoi(text.substr(i, 2), nullptr, 16)));
    return bytes;
}

static std::string Body(JsonDoc doc, std::size_t room = 4096) {
    Bytes buffer(room);
    return Hex(std::span(buffer).first(static_cast<std::size_t>(BsonMsg().Serialize(doc, buffer))));
}

static JsonDoc Read(const std::string& hex) { return BsonMsg().Deserialize(FromHex(hex)); }

TEST(BsonMsgTest, MessagesAreEncodedToTheExpectedBytes) {
    EXPECT_EQ(Body({{"_id", "_hb"}}), "BC 03 5F 69 64 01 03 5F 68 62");
    std::vector<int> none;
    JsonDoc list(none);
    list->Add({{"id", 1}});
    list->Add({{"id", 2}});
    std::string body =
        "BC 03 5F 69 64 07 02 03 73 69 64 08 2C 01 04 6C 69 73 74 14 1E 02 69 64 07 01 FF FF 1E FB 04 07 02 FF FF FF";
    EXPECT_EQ(Body({{"_id", 2}, {"sid", 300}, {"list", std::move(list)}}), body);
    JsonDoc back = Read(body);
    EXPECT_EQ(back["_id"], 2);
    EXPECT_EQ(back["list"][1]["id"], 2);
}

TEST(BsonMsgTest, ValuesAreEncodedInTheirShortestForm) {
    auto number = [](auto n) { return Body({{"a", n}}).substr(9); };
    std::pair<std::int64_t, const char*> wholes[] = {
        {0, "07 00"},
        {255, "07 FF"},
        {256, "08 00 01"},
        {65535, "08 FF FF"},
        {65536, "09 00 00 01 00"},
        {70000, "09 70 11 01 00"},
        {-7, "04 F9"},
        {-128, "04 80"},
        {-129, "05 7F FF"},
        {-200, "05 38 FF"},
        {-32768, "05 00 80"},
        {-32769, "06 FF 7F FF FF"},
        {4294967295, "09 FF FF FF FF"},
        {5000000000, "0C 00 00 00 20 5F A0 F2 41"},
        {-2147483649, "0C 00 00 20 00 00 00 E0 C1"},
    };
    for (auto [n, bytes] : wholes) {
        EXPECT_EQ(number(n), bytes);
        EXPECT_EQ(Read(Body({{"a", n}}))["a"], n);
        int small = static_cast<int>(n);
        EXPECT_TRUE(small != n || number(small) == bytes);
    }
    std::pair<double, const char*> reals[] = {
        {0.5, "0B 03 30 2E 35"},
        {0.1 + 0.2, "0B 03 30 2E 33"},
        {1234567.891, "0A 75 93 18 E4 87 D6 32 41"},
        {-0.0, "0B 01 30"},
        {1e20, "0B 05 31 45 2B 32 30"},
        {1234567, "0B 07 31 32 33 34 35 36 37"},
        {1234567.5, "0A 00 00 00 80 87 D6 32 41"},
    };
    for (auto [n, bytes] : reals) EXPECT_EQ(number(n), bytes);
    EXPECT_EQ(number(true), "07 01");
    EXPECT_EQ(number(""), "01 00");
    EXPECT_TRUE(Read(Body({{"a", 4294967295}}))["a"].IsLong());
    EXPECT_EQ(ExceptionText([&] { number(std::int64_t{9007199254740992}); }), "bson object number is exceed double safe value");
    for (std::size_t length : {255u, 256u, 65535u, 65536u}) {
        std::string text(length, 'x');
        EXPECT_EQ(Read(Body({{"a", text}}, 70000))["a"], text);
    }
}

TEST(BsonMsgTest, MembersWithoutAValueAreOmitted) {
    JsonDoc doc({{"a", 1}, {"b", 2}});
    doc->Remove("a");
    EXPECT_EQ(Body(std::move(doc)), "BC 01 62 07 02");
    EXPECT_EQ(Body(JsonDoc({{"a", JsonData::Create()}})), "BC");
    JsonDoc list(std::vector<int>{});
    list->Add(JsonData::Create());
    EXPECT_EQ(Body({{"a", std::move(list)}}), "BC 01 61 14 1E FF FF FF");
    EXPECT_NE(ExceptionText([] { Body({{"a", nullptr}}); }), "none");
}

TEST(BsonMsgTest, RepeatedKeysAreWrittenOnlyOnce) {
    JsonDoc first = JsonData::Create();
    JsonDoc second = JsonData::Create();
    for (int i = 1; i <= 300; ++i) {
        first->Set(std::to_string(i), i);
        second->Set(std::to_string(i), -i);
    }
    std::string body = Body({{"1", std::move(first)}, {"2", std::move(second)}}, 20000);
    EXPECT_THAT(body, testing::HasSubstr("FB FF 05 01 FF"));  // the 255th key
    EXPECT_THAT(body, testing::HasSubstr("FC 00 01 05 00 FF"));  // the 256th key, with a two-byte index
    EXPECT_EQ(Read(body)["2"]["300"], -300);
}

TEST(BsonMsgTest, DamagedBodiesAreRejected) {
    std::pair<const char*, const char*> bodies[] = {
        {"", "invalid bson head"},
        {"BB", "invalid bson head"},
        {"BC FB 01 07 01", "bson key index1 is invalid when deserialize"},
        {"BC 01 61 07 01 FB 00 07 01", "bson key index1 is invalid when deserialize"},
        {"BC FC 01 00 07 01", "bson key index2 is invalid when deserialize"},
        {"BC FD", "bson key len is invalid when deserialize"},
        {"BC 01 61 0D", "bson unkowned value type when deserialize"},
        {"BC FF 07 01", "bson value without key when deserialize"},
        {"BC 05 61", "bson message ends in the middle of a text"},
        {"BC 01 61", "bson message ends in the middle of a value"},
        {"BC 01 61 03 FF FF FF FF 61", "bson message ends in the middle of a text"},
        {"BC 01 61 0B 01 78", "bson number is no number: x"},
        {"BC 01 61 0B 00 01 62 01 06 68 69 20 61 6C 6C", "bson number is no number: "},
    };
    for (auto [hex, error] : bodies) EXPECT_EQ(ExceptionText([&] { Read(hex); }), error) << hex;
    EXPECT_EQ(Read("BC 01 61 07 01 01 61 07 02")["a"], 2);  // the last of two equal keys counts
    EXPECT_EQ(Read("BC 01 61 14 07 01 1E 01 62 07 05")["a"][1]["b"], 5);  // the end of the body closes all open objects and lists
}

TEST(BsonMsgTest, NestingIsLimitedTo64Levels) {
    auto nested = [](int levels) {
        JsonDoc doc({{"a", 1}});
        for (int i = 1; i < levels; ++i) doc = JsonDoc({{"a", std::move(doc)}});
        return doc;
    };
    EXPECT_EQ(ExceptionText([&] { Read(Body(nested(64))); }), "none");
    EXPECT_EQ(ExceptionText([&] { Body(nested(65)); }), "bson message is nested too deep");
    std::string deep = "BC 01 61";
    for (int i = 0; i < 100000; ++i) deep += " 14";
    EXPECT_EQ(ExceptionText([&] { Read(deep); }), "bson message is nested too deep");
}

TEST(BsonMsgTest, NothingIsWrittenPastTheBuffer) {
    std::size_t size = (Body({{"a", std::vector<std::string>{"x", "yz"}}, {"b", 1.5}, {"c", 70000}}).size() + 1) / 3;
    for (std::size_t room = 0; room <= size; ++room) {
        Bytes buffer(size + 8, 0xEE);
        JsonDoc doc({{"a", std::vector<std::string>{"x", "yz"}}, {"b", 1.5}, {"c", 70000}});
        bool fits = ExceptionText([&] { BsonMsg().Serialize(doc, std::span(buffer).first(room)); }) == "none";
        EXPECT_EQ(fits, room == size);
        EXPECT_EQ(buffer[room], 0xEE);
    }
}

TEST(NetJsonMsgTest, FrameLengthIsEncodedInSevenBitGroups) {
    NetJsonMsg codec(64);
    std::pair<int, const char*> heads[] = {{0, "00"},      {10, "0A"},      {127, "7F"},         {128, "81 00"},
                                           {300, "82 2C"}, {5120, "A8 00"}, {524288, "A0 80 00"}};
    for (auto [size, head] : heads) EXPECT_EQ(Hex(codec.EncodeHead(size)), head);
}

namespace {
struct Wire {  // both ends of a connection
    NetJsonMsg client{5120};
    NetJsonMsg server{0x80001, NetSpecial::Server};
    static Bytes Frame(NetJsonMsg& from, JsonDoc doc) {
        auto body = from.EncodeBody(doc);
        auto head = from.EncodeHead(static_cast<int>(body.size()));
        Bytes frame(head.begin(), head.end());
        frame.insert(frame.end(), body.begin(), body.end());
        return frame;
    }

    static void ExpectArrives(NetJsonMsg& from, NetJsonMsg& to, int number) {
        Bytes frame = Frame(from, {{"number", number}, {"text", std::string(200, 'a')}});
        int size = 0;
        JsonDoc doc = to.Decode(frame, size);
        ASSERT_EQ(size, static_cast<int>(frame.size()));
        EXPECT_EQ(doc["number"], number);
    }
};
}  // namespace

TEST(NetJsonMsgTest, BothEndsStayInSyncForHundredsOfMessages) {
    Wire wire;
    Bytes table(20);
    for (int i = 0; i < 600; ++i) {
        Wire::ExpectArrives(wire.client, wire.server, i);
        if (i % 3) Wire::ExpectArrives(wire.server, wire.client, i);
        if (i != 300) continue;
        std::iota(table.begin(), table.end(), 0);  // entries of 0 and 1 change differently
        wire.client.change_earr(table);
        wire.server.change_darr(table);
        wire.client.change_darr(table);
        wire.server.change_earr(table);
        wire.client.change_darr(std::span(table).first(15));
    }
    wire.client.Reset();
    wire.server.Reset();
    Wire::ExpectArrives(wire.client, wire.server, 1);
    EXPECT_NE(Wire::Frame(wire.client, {{"a", 1}}), Wire::Frame(wire.client, {{"a", 1}}));
}

TEST(NetJsonMsgTest, AFrameMayArriveByteByByte) {
    Wire wire;
    Bytes frame = Wire::Frame(wire.server, {{"text", std::string(500, 'a')}});
    const Bytes next = Wire::Frame(wire.server, {{"text", "next"}});
    std::size_t end = frame.size();
    frame.insert(frame.end(), next.begin(), next.end());
    int size = 0;
    for (std::size_t i = 0; i < end; ++i) ASSERT_FALSE(wire.client.Decode(std::span(frame).first(i), size) || size);
    EXPECT_TRUE(wire.client.Decode(frame, size));
    ASSERT_EQ(size, static_cast<int>(end));
    EXPECT_EQ(wire.client.Decode(std::span(frame).subspan(end), size)["text"], "next");
}

TEST(NetJsonMsgTest, OversizedFramesAreRejectedByTheirHeader) {
    auto decode = [](const std::string& head, std::size_t body = 0) {
        Bytes bytes = FromHex(head);
        bytes.resize(bytes.size() + body);
        int size = 0;
        return ExceptionText([&] { NetJsonMsg(64).Decode(bytes, size); });
    };
    EXPECT_EQ(decode("A0 80 00"), "none");
    EXPECT_EQ(decode("A0 80 00", 0x80000), "invalid bson head");
    EXPECT_EQ(decode("A0 80 01"), "msg body size more than max when decode");
    EXPECT_EQ(decode("FF FF FF FF FF FF FF 00"), "msg body size more than max when decode");
    EXPECT_EQ(decode("90 80 80 80 80 80 80 00"), "msg body size more than max when decode");
    EXPECT_EQ(decode("80 80 80 80 80 80 80 80"), "none");
    EXPECT_EQ(decode("80 80 80 80 80 80 80 80 80"), "msg head size more than max when decode");
}
