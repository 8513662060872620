#include "core/json/JsonPool.h"

#include <bit>

#include "core/json/JsonData.h"

// Under the address checker nothing is reused, so that it sees who reads a document that has gone.
#ifdef __SANITIZE_ADDRESS__
static constexpr bool kReuse = false;
#else
static constexpr bool kReuse = true;
#endif

// ---- blocks, by powers of two

static constexpr int kLargestKept = 20;  // 1 MB: no message is longer
struct IdleBlock {
    IdleBlock* next;
};
static IdleBlock* g_idleBlocks[kLargestKept + 1];
static int SizeClass(std::size_t bytes) { return bytes <= 32 ? 5 : std::bit_width(bytes - 1); }

void* JsonBlocks::Take(std::size_t bytes) {
    int size = SizeClass(bytes);
    if (!kReuse || size > kLargestKept) return ::operator new(bytes);
    if (IdleBlock* block = g_idleBlocks[size]) {
        g_idleBlocks[size] = block->next;
        return block;
    }
    return ::operator new (std::size_t{1} << size);
}
void JsonBlocks::Give(void* block, std::size_t bytes) {
    int size = SizeClass(bytes);
    if (!kReuse || size > kLargestKept) return ::operator delete(block);
    g_idleBlocks[size] = new (block) IdleBlock{g_idleBlocks[size]};
}

// ---- values

static constexpr int kValuesAtOnce = 64;
static JsonData* g_idleValues = nullptr;

JsonData* JsonData::Take() {
    if (!kReuse) return new JsonData;
    if (!g_idleValues) {
        auto* some = static_cast<JsonData*>(::operator new(sizeof(JsonData) * kValuesAtOnce));
        for (int i = kValuesAtOnce; i--;) {
            new (some + i) JsonData;
            some[i].m_next = std::exchange(g_idleValues, some + i);
        }
    }
    JsonData* value = g_idleValues;
    g_idleValues = std::exchange(value->m_next, nullptr);
    return value;
}
// Puts what lies in a value before what follows it, so depth costs no stack.
void JsonData::Free(JsonData* list) {
    while (list) {
        JsonData* value = list;
        list = value->m_next;
        if (value->HasItems()) {
            if (value->m_indexBits) value->DropIndex();
            if (value->m_count) {
                value->m_items.last->m_next = list;
                list = value->m_items.first;
            }
        } else if (value->m_type == JsonType::String && value->m_count > kShortText) {
            JsonBlocks::Give(value->m_text, value->m_count);
        }
        if (value->m_key) --value->m_key->uses;
        if (!kReuse) {
            delete value;
            continue;
        }
        value->m_key = nullptr;
        value->m_type = JsonType::None;
        value->m_missing = false;
        value->m_next = std::exchange(g_idleValues, value);
    }
}
void JsonData::Clear() {
    if (HasItems()) {
        if (m_indexBits) DropIndex();
        if (m_count) Free(m_items.first);
    } else if (m_type == JsonType::String && m_count > kShortText) {
        JsonBlocks::Give(m_text, m_count);
    }
    m_type = JsonType::None;
    m_missing = false;
}
void JsonData::Init(std::string_view text) {
    char* to = m_short;
    if (text.size() > kShortText) to = m_text = static_cast<char*>(JsonBlocks::Take(text.size()));
    std::memcpy(to, text.data(), text.size());
    m_count = static_cast<std::uint32_t>(text.size());
    m_type = JsonType::String;
}

// ---- keys

namespace {
// Names that no document uses any more stay for the next message, but not without end: a server may make them up.
struct KeyTable {
    std::vector<JsonKey*> buckets = std::vector<JsonKey*>(1024);
    std::size_t count = 0, limit = 4096;

    JsonKey*& Bucket(std::size_t hash) { return buckets[hash & (buckets.size() - 1)]; }
    JsonKey* Find(std::string_view text, std::size_t hash) {
        for (JsonKey* key = Bucket(hash); key; key = key->next)
            if (key->hash == hash && key->Text() == text) return key;
        return nullptr;
    }
    JsonKey* Add(std::string_view text, std::size_t hash) {
        if (count >= limit) Tidy();
        auto* key = new (::operator new(sizeof(JsonKey) + text.size()))
            JsonKey{nullptr, hash, static_cast<std::uint32_t>(text.size()), 0, 0, 0};
        std::memcpy(static_cast<void*>(key + 1), text.data(), text.size());
        ++count;
        return Hang(key);
    }
    JsonKey* Hang(JsonKey* key) {
        key->next = std::exchange(Bucket(key->hash), key);
        return key;
    }
    void Tidy() {
        auto old = std::exchange(buckets, {});
        std::vector<JsonKey*> used;
        for (JsonKey* key : old)
            while (key) {
                JsonKey* next = key->next;
                if (key->uses)
                    used.push_back(key);
                else
                    ::operator delete(key);
                key = next;
            }
        count = used.size();
        limit = std::max<std::size_t>(4096, count * 2);
        buckets.resize(std::bit_ceil(limit / 2));
        for (JsonKey* key : used) Hang(key);
    }
};
KeyTable& Keys() {
    static auto& table = *new KeyTable;
    return table;
}
}  // namespace

const JsonKey& KeyOf(std::string_view text) {
    std::size_t hash = std::hash<std::string_view>()(text);
    JsonKey* key = Keys().Find(text, hash);
    return key ? *key : *Keys().Add(text, hash);
}
const JsonKey* FindKey(std::string_view text) { return Keys().Find(text, std::hash<std::string_view>()(text)); }
