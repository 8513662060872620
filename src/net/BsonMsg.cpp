/*
 * Turns JSON trees into tagged little-endian bytes and back. Each Writer or Reader serves one
 * message and takes a new number from g_messages; a JsonKey stamped with that number has been
 * defined in this message, so indexes left by earlier messages need no reset. Both sides number
 * the names from 1 in the order of their definition, which lets the reader resolve the writer's
 * back references. Unusable input or lack of space ends in a JsonError. The counter, the stamps
 * and the number caches are shared between messages without locking, so conversions must not
 * overlap.
 */
#include "net/BsonMsg.h"

#include <bit>
#include <cstring>

#include "core/json/NumberText.h"
#include "hotpatch/Hotfix.h"

static_assert(std::endian::native == std::endian::little, "numbers are sent in little-endian order, without conversion");

namespace {
// The numbering is part of the format: entries without a number count on from String1, so Long is
// 12, and a new tag in between would renumber those after it. The digit in a name is the size in
// bytes of the number, or of a text's length.
enum Value_Type : std::uint8_t {
    String1 = 1,
    String2,
    String4,
    Int1,
    Int2,
    Int4,
    Uint1,
    Uint2,
    Uint4,
    Double,
    Doublestr,
    Long,
    Arr = 20,
    Obj = 30,
    End = 255
};

constexpr std::uint8_t bson_head = 188;  // the first byte of each message

// The byte before a member name is its length, or one of the values below.
constexpr std::uint8_t max_key_len = 250;
constexpr std::uint8_t key_index_1 = 251;  // followed by the index of an earlier name, in one byte
constexpr std::uint8_t key_index_2 = 252;  // the same in two bytes
constexpr std::uint8_t key_dummy_len = 255;  // no name; only allowed before the end of an object

// 2^53 - 1. Up to here a double holds integers exactly, which matters because Long is sent as a
// double.
constexpr std::int64_t double_safe_max = 9'007'199'254'740'991;
std::uint64_t g_messages = 0;  // number of the latest message, see JsonKey::message

// Fractions are sent as short texts, and the same ones occur again and again: rates, bonuses, round values. So the latest
// conversions are cached in both directions.
constexpr std::size_t kMaxShortLength = 7;

struct ShortNumber {
    double number = 0;
    std::uint64_t text = 0;  // up to seven characters, and their number in the highest byte; 0: empty entry
};

// Each value has just one slot, and a newcomer overwrites what is there. Zero-initialized entries
// are empty, because a packed text has at least its length byte set.
ShortNumber g_written[4096], g_read[4096];

// Packs at most seven characters, so that the eighth byte is free for the length. The mask removes
// whatever follows the text: "0.5" with count 3 becomes 0x0300000000352E30, its first character in
// the lowest byte.
std::uint64_t PackText(const void* characters, std::size_t count) {  // always reads eight bytes
    std::uint64_t text;
    std::memcpy(&text, characters, sizeof text);
    return (text & ((std::uint64_t{1} << (8 * count)) - 1)) | std::uint64_t{count} << 56;
}

// Finds the cache entry for a value by a multiplicative hash, whose upper 12 bits are the index.
ShortNumber& SlotFor(ShortNumber (&numbers)[4096], std::uint64_t bits) { return numbers[(bits * 0x9E3779B97F4A7C15) >> 52]; }

// No packed text can equal this, as its highest byte would be a length of 255. Caching it saves
// printing a long number again.
constexpr std::uint64_t kTooLong = ~std::uint64_t{0};

std::uint64_t ShortText(double number) {
    ShortNumber& known = SlotFor(g_written, std::bit_cast<std::uint64_t>(number));
    // Compares bits, not values, so that 0.0 and -0.0 stay apart and a NaN matches itself.
    if (!known.text || std::bit_cast<std::uint64_t>(known.number) != std::bit_cast<std::uint64_t>(number)) {
        NumberText buffer{};
        std::string_view text = PrintNumber(number, buffer);
        // PackText reads eight bytes, so the text is moved to where the rest of the buffer follows
        // it. memmove allows for a text that already lies in the buffer.
        std::memmove(buffer, text.data(), text.size());
        known = {number, text.size() > kMaxShortLength ? kTooLong : PackText(buffer, text.size())};
    }
    return known.text;
}

// Nearly all values are numbers. Writing and reading them is a third faster if they are handled inline, and everything that needs
// more registers is in separate functions.
struct Writer {
    std::uint8_t *at, *end;
    std::uint64_t message = ++g_messages;
    std::uint32_t keys = 0;

    void EnsureSpace(std::size_t bytes) const {
        if (static_cast<std::size_t>(end - at) < bytes) throw JsonError("bson message is larger than the send buffer");
    }

    // Also used for the lengths of texts and for name indexes. The cast drops excess bits
    // silently, so the caller must choose a T that holds the number.
    template <class T, class From>
    void Put(std::uint8_t tag, From number) {
        EnsureSpace(1 + sizeof(T));
        *at = tag;
        T value = static_cast<T>(number);
        std::memcpy(at + 1, &value, sizeof value);
        at += 1 + sizeof value;
    }

    void WriteString(std::string_view text) {
        EnsureSpace(text.size());
        std::memcpy(at, text.data(), text.size());
        at += text.size();
    }

    // Writes names and values without start or end marks. Serialize calls this directly for the
    // outermost object, which has neither.
    [[gnu::noinline]] void Members(JsonData& object, int depth) {
        for (JsonData& member : object) {
            if (member.IsNull()) throw JsonError("bson member without value: " + std::string(member.Name()));
            if (member.Type() == JsonType::None) continue;
            Key(*member.Key());
            Write(member, depth);
        }
    }

    // Writes a name in full on its first use in the message and gives it an index; later uses cost
    // two or three bytes. If "id" was the third name defined, it is next sent as 251, 3.
    [[gnu::always_inline]] inline void Key(const JsonKey& key) {
        if (key.message != message) {
            if (key.length > max_key_len) throw JsonError("bson object key length is more than max");
            key.message = message;
            key.index = ++keys;
            EnsureSpace(1);
            *at++ = static_cast<std::uint8_t>(key.length);
            WriteString(key.Text());
        } else if (key.index <= 255) {
            Put<std::uint8_t>(key_index_1, key.index);
        } else {
            // Names beyond this limit can still be defined, but not referred to again.
            if (key.index > 65'535) throw JsonError("bson object total different key is more than max : 65535");
            Put<std::uint16_t>(key_index_2, key.index);
        }
    }

    [[gnu::always_inline]] inline void Write(JsonData& value, int depth) {
        switch (value.Type()) {
            case JsonType::Int: return Integer(value.LongValue());
            case JsonType::Boolean: return Put<std::uint8_t>(Uint1, value.LongValue());
            case JsonType::Long: return Integer(value.LongValue());
            case JsonType::Double: return Real(value.DoubleValue());
            case JsonType::String: return Text(value.Text());
            // A list element without a value is sent as an empty object. Members without a value are skipped, see Members.
            case JsonType::None: value.SetType(JsonType::Object); [[fallthrough]];
            case JsonType::Object:
            case JsonType::Array: return Items(value, depth + 1);
        }
    }

    [[gnu::noinline]] void Items(JsonData& value, int depth) {
        if (depth > JsonData::maxDepth) throw JsonError("bson message is nested too deep");
        EnsureSpace(1);
        *at++ = value.IsArray() ? Arr : Obj;
        if (value.IsArray())
            for (JsonData& item : value) Write(item, depth);
        else Members(value, depth);
        // An object ends with two bytes of 255: the reader takes the first as key_dummy_len in
        // place of a name, the second as the End tag. List items have no names, so the tag
        // suffices.
        EnsureSpace(2);
        *at++ = End;
        if (value.IsObject()) *at++ = End;
    }

    // Chooses the smallest form by value, whatever the integer type: 200 takes Uint1, 300 Uint2,
    // -200 Int2 and 5'000'000'000 Long. Each test relies on those before it, so their order
    // matters.
    [[gnu::always_inline]] inline void Integer(std::int64_t v) {
        if (v < INT32_MIN || v > UINT32_MAX) {
            if (v > double_safe_max || v < -double_safe_max) throw JsonError("bson object number is exceed double safe value");
            return Put<double>(Long, v);
        }
        if (v >= 65'536) return Put<std::uint32_t>(Uint4, v);
        if (v >= 256) return Put<std::uint16_t>(Uint2, v);
        if (v >= 0) return Put<std::uint8_t>(Uint1, v);
        if (v >= -128) return Put<std::int8_t>(Int1, v);
        if (v >= -32'768) return Put<std::int16_t>(Int2, v);
        Put<std::int32_t>(Int4, v);
    }

    // Sends the printed number if it is short: 0.25 becomes a tag, the length 4 and four
    // characters, six bytes instead of nine. At seven characters both forms take nine bytes.
    void Real(double number) {
        std::uint64_t text = ShortText(number);
        if (text == kTooLong) return Put<double>(Double, number);
        std::size_t length = text >> 56;
        if (end - at < 10) {  // too little space to copy all eight bytes of `text` below
            Put<std::uint8_t>(Doublestr, length);
            return WriteString({reinterpret_cast<const char*>(&text), length});
        }
        at[0] = Doublestr;
        at[1] = static_cast<std::uint8_t>(length);
        std::memcpy(at + 2, &text, sizeof text);  // the next value overwrites the excess bytes
        at += 2 + length;
    }

    void Text(std::string_view text) {
        if (text.size() < 256) Put<std::uint8_t>(String1, text.size());
        else if (text.size() < 65'536) Put<std::uint16_t>(String2, text.size());
        else Put<std::uint32_t>(String4, text.size());
        WriteString(text);
    }
};

struct Reader {
    const std::uint8_t *at, *end;
    std::vector<const JsonKey*>& keys;
    std::uint64_t message = ++g_messages;

    Reader(std::span<const std::uint8_t> body, std::vector<const JsonKey*>& table)
        : at(body.data()), end(at + body.size()), keys(table) {}

    // Gives back the references that Key counted, one for each table entry, even when an exception
    // leaves Deserialize. The table outlives the Reader and must be empty for the next message.
    ~Reader() {
        for (const JsonKey* key : keys) --key->refCount;
        keys.clear();
    }

    template <class T>
    T Get() {
        if (static_cast<std::size_t>(end - at) < sizeof(T)) throw JsonError("bson message ends in the middle of a value");
        T value;
        std::memcpy(&value, at, sizeof value);
        at += sizeof value;
        return value;
    }

    std::string_view ReadString(std::size_t count) {
        if (static_cast<std::size_t>(end - at) < count) throw JsonError("bson message ends in the middle of a text");
        at += count;
        return {reinterpret_cast<const char*>(at - count), count};
    }

    // Objects and lists may still be open at the end of the body. The outermost object always is, as it has no end mark.
    [[gnu::noinline]] void Members(JsonData& object, int depth) {
        std::uint64_t seen = 0;  // one bit per name index, which saves most searches for duplicate members
        while (at != end) {
            const JsonKey* key = Key();
            std::uint8_t tag = Get<std::uint8_t>();
            // Tested before the missing name, since a regular end mark follows key_dummy_len, for
            // which Key returns null.
            if (tag == End) return;
            if (!key) throw JsonError("bson value without key when deserialize");
            // Indexes 1 and 65 share a bit. A clear bit proves that the member is new; a set one
            // only means that Find must look.
            std::uint64_t mark = std::uint64_t{1} << (key->index & 63);
            JsonData* known = seen & mark ? object.Find(*key) : nullptr;
            seen |= mark;
            if (known) known->Clear();  // the last duplicate counts
            Value(known ? *known : object.Append(key), tag, depth);
        }
    }

    const JsonKey* Key() {
        std::uint8_t length = Get<std::uint8_t>();
        if (length == key_index_1) return KeyByIndex(Get<std::uint8_t>(), "bson key index1 is invalid when deserialize");
        if (length == key_index_2) return KeyByIndex(Get<std::uint16_t>(), "bson key index2 is invalid when deserialize");
        if (length == key_dummy_len) return nullptr;
        if (length > max_key_len) throw JsonError("bson key len is invalid when deserialize");
        const JsonKey& key = InternKey(ReadString(length));
        keys.push_back(&key);
        ++key.refCount;
        // A repeated definition takes another place in the table, but the index stays that of the
        // first. Otherwise `seen` would miss duplicates.
        if (std::exchange(key.message, message) != message) key.index = static_cast<std::uint32_t>(keys.size());
        return &key;
    }

    const JsonKey* KeyByIndex(std::size_t index, const char* errorMessage) const {
        if (index == 0 || index > keys.size()) throw JsonError(errorMessage);
        return keys[index - 1];
    }

    [[gnu::always_inline]] inline void Value(JsonData& value, std::uint8_t tag, int depth) {
        switch (tag) {
            case String1: return value.Init(ReadString(Get<std::uint8_t>()));
            case String2: return value.Init(ReadString(Get<std::uint16_t>()));
            case String4: return value.Init(ReadString(Get<std::uint32_t>()));
            case Int1: return value.Init(std::int32_t{Get<std::int8_t>()});
            case Int2: return value.Init(std::int32_t{Get<std::int16_t>()});
            case Int4: return value.Init(Get<std::int32_t>());
            case Uint1: return value.Init(std::int32_t{Get<std::uint8_t>()});
            case Uint2: return value.Init(std::int32_t{Get<std::uint16_t>()});
            case Uint4: return value.Init(std::int64_t{Get<std::uint32_t>()});
            case Double: return value.Init(Get<double>());
            case Doublestr: return value.Init(Number(ReadString(Get<std::uint8_t>())));
            case Long: return value.Init(JsonDoc(Get<double>())->As<std::int64_t>());
            case Arr:
            case Obj: return Items(value, tag, depth + 1);
            default: throw JsonError("bson unkowned value type when deserialize");
        }
    }

    double Number(std::string_view text) const {
        // PackText reads eight bytes, which must not reach past the body. `at` is already behind
        // the text, so near the end short texts are parsed without the cache.
        if (!text.empty() && text.size() <= kMaxShortLength && end - at >= 8) {
            std::uint64_t packed = PackText(text.data(), text.size());
            ShortNumber& known = SlotFor(g_read, packed);
            // The entry is replaced only after parsing has succeeded, so bad text never enters the
            // cache.
            if (known.text != packed) known = {ParseOrThrow(text), packed};
            return known.number;
        }
        return ParseOrThrow(text);
    }

    [[gnu::noinline]] static double ParseOrThrow(std::string_view text) {
        if (auto number = ReadNumber(text)) return *number;
        throw JsonError("bson number is no number: " + std::string(text));
    }

    [[gnu::noinline]] void Items(JsonData& value, std::uint8_t tag, int depth) {
        if (depth > JsonData::maxDepth) throw JsonError("bson message is nested too deep");
        value.InitItems(tag == Arr ? JsonType::Array : JsonType::Object);
        if (tag == Obj) return Members(value, depth);
        while (at != end) {
            tag = Get<std::uint8_t>();
            if (tag == End) return;
            Value(value.Append(nullptr), tag, depth);
        }
    }
};
}  // namespace

// Returns the length including the head byte. If a JsonError is thrown, the buffer may hold part
// of a message.
int BsonMsg::Serialize(JsonData& obj, std::span<std::uint8_t> buffer) {
    HOTFIX(Serialize, obj, buffer);
    if (!obj.IsObject()) throw JsonError("Instance of JsonData is not a dictionary");
    Writer write{buffer.data(), buffer.data() + buffer.size()};
    write.EnsureSpace(1);
    *write.at++ = bson_head;
    write.Members(obj, 1);
    return static_cast<int>(write.at - buffer.data());
}

JsonDoc BsonMsg::Deserialize(std::span<const std::uint8_t> body) {
    HOTFIX(Deserialize, body);
    if (body.empty() || body[0] != bson_head) throw JsonError("invalid bson head");
    Reader read(body.subspan(1), m_dkey_cache);
    JsonDoc doc = JsonData::Create();
    doc->InitItems(JsonType::Object);
    // A body with only the head gives an empty object.
    read.Members(*doc, 1);
    return doc;
}
