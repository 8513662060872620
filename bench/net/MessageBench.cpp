// Encodes and decodes a list of 300 heroes as the game server sends it, and the same list in MessagePack for comparison.
#include <benchmark/benchmark.h>

#include <msgpack.hpp>

#include "net/NetJsonMsg.h"

// Makes a hero with values of realistic length, which differ from hero to hero.
static JsonDoc Hero(int i) {
    // Odd heroes have 31007 in the third place and even ones 0. Hero 31 gets 30031, 0, 31007, 0,
    // 40001.
    JsonDoc equips(std::vector<int>{30000 + i, 0, i % 2 * 31007, 0, 40000 + i % 30});
    JsonDoc attributes(std::vector<double>{});
    for (int kind = 0; kind < 22; ++kind) {
        double value = kind % 3 * 0.05;  // most attributes are small shares
        // Kinds 0 to 3 get large values, such as 300 + 14 = 314 for kind 3 of hero 2. Kind 5 gets
        // a fraction with many digits, and the others stay at 0, 0.05 or 0.1.
        if (kind < 4) value = 100.0 * kind + i * 7;
        if (kind == 5) value = i / 7.0;
        attributes->Add(value);
    }
    // The ids exceed 32 bits, so the 64-bit type is needed here.
    JsonDoc hero({{"heroId", std::int64_t{8800000000} + i}, {"tabId", 1000 + i % 120}, {"level", 1 + i % 240}});
    hero->Set("gradeLevel", i % 7);
    hero->Set("equipList", std::move(equips));
    hero->Set("crystalId", i % 40);
    hero->Set("crystalAttrType", i % 22);
    hero->Set("crystalAttrNum", i % 8 * 0.25);
    hero->Set("power", i * 3001);
    hero->Set("attr", std::move(attributes));
    hero->Set("lock", i % 2);
    return hero;
}

static JsonDoc HeroList() {
    JsonDoc list(std::vector<int>{});
    for (int i = 0; i < 300; ++i) list->Add(Hero(i));
    return JsonDoc({{"_id", 1003}, {"code", 0}, {"list", std::move(list)}});
}

// Writes a value and, by recursion, all that it contains. MessagePack stores the number of entries
// before the entries themselves, so Count must match what the loops below visit.
static void Pack(msgpack::packer<msgpack::sbuffer>& to, const JsonData& data) {
    switch (data.Type()) {
        case JsonType::Object:
            to.pack_map(static_cast<std::uint32_t>(data.Count()));
            for (const JsonData& member : data) {
                to.pack(std::string(member.Name()));
                Pack(to, member);
            }
            return;
        case JsonType::Array:
            to.pack_array(static_cast<std::uint32_t>(data.Count()));
            for (const JsonData& item : data) Pack(to, item);
            return;
        case JsonType::String: to.pack(data.As<std::string>()); return;
        case JsonType::Double: to.pack(data.As<double>()); return;
        case JsonType::Boolean: to.pack(data.As<bool>()); return;
        // The other types are packed as integers, for which the packer chooses the shortest form:
        // 5 takes one byte, a hero's id nine.
        default: to.pack(data.As<std::int64_t>());
    }
}

static std::vector<std::uint8_t> BsonBytes() {
    // Serialize writes into a buffer that the caller provides, here of 1 MiB, and the result is
    // then cut to the returned length.
    std::vector<std::uint8_t> bytes(1 << 20);
    JsonDoc list = HeroList();
    bytes.resize(static_cast<std::size_t>(BsonMsg().Serialize(list, bytes)));
    return bytes;
}

static msgpack::sbuffer MsgPackBytes() {
    msgpack::sbuffer buffer;
    msgpack::packer<msgpack::sbuffer> to(buffer);
    // The temporary document lives until the end of this statement, so Pack can safely refer to
    // its values.
    Pack(to, *HeroList());
    return buffer;
}

static void DecodeHeroes(benchmark::State& state) {
    auto bytes = BsonBytes();
    BsonMsg codec;
    for (auto _ : state) benchmark::DoNotOptimize(codec.Deserialize(bytes));
    state.SetBytesProcessed(static_cast<std::int64_t>(state.iterations() * bytes.size()));
}

static void DecodeHeroesMsgPack(benchmark::State& state) {
    auto bytes = MsgPackBytes();
    for (auto _ : state) benchmark::DoNotOptimize(msgpack::unpack(bytes.data(), bytes.size()));
    state.SetBytesProcessed(static_cast<std::int64_t>(state.iterations() * bytes.size()));
}

static void EncodeHeroes(benchmark::State& state) {
    std::vector<std::uint8_t> buffer(1 << 20);
    JsonDoc list = HeroList();
    BsonMsg codec;
    // The buffer and the document are reused, so neither allocating the one nor building the other
    // is timed.
    for (auto _ : state) benchmark::DoNotOptimize(codec.Serialize(list, buffer));
}

static void EncodeHeroesMsgPack(benchmark::State& state) {
    auto bytes = MsgPackBytes();
    // Packs the library's own objects instead of JsonData, which keeps the walk through the JSON
    // document in Pack out of the measured time.
    auto list = msgpack::unpack(bytes.data(), bytes.size());
    msgpack::sbuffer buffer;
    for (auto _ : state) {
        // Without this, each iteration would append another copy of the list.
        buffer.clear();
        msgpack::pack(buffer, list.get());
        benchmark::DoNotOptimize(buffer.data());
    }
}
BENCHMARK(DecodeHeroes);
BENCHMARK(DecodeHeroesMsgPack);
BENCHMARK(EncodeHeroes);
BENCHMARK(EncodeHeroesMsgPack);

// Encodes and scrambles the list as the server does, then unscrambles and decodes it as the client does.
static void HeroesOverTheWire(benchmark::State& state) {
    NetJsonMsg server(1 << 20, NetSpecial::Server), client(64);
    JsonDoc list = HeroList();
    std::vector<std::uint8_t> frame;
    for (auto _ : state) {
        auto body = server.EncodeBody(list);
        // The head needs the size of the encoded body, so it is made second although it comes
        // first in the frame.
        auto head = server.EncodeHead(static_cast<int>(body.size()));
        frame.assign(head.begin(), head.end());
        frame.insert(frame.end(), body.begin(), body.end());
        int size = 0;
        benchmark::DoNotOptimize(client.Decode(frame, size));
    }
}
BENCHMARK(HeroesOverTheWire);
