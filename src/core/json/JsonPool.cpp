#include "core/json/JsonPool.h"

#include <bit>

#include "core/json/JsonData.h"

// AddressSanitizer can only report accesses to destroyed documents if their memory is not reused.
#ifdef __SANITIZE_ADDRESS__
static constexpr bool kReuse = false;
#else
static constexpr bool kReuse = true;
#endif

// ---- blocks, in powers of two

namespace {
struct IdleBlock {
    IdleBlock* next;
};
}  // namespace
static constexpr int kLargestKept = 20;  // 1 MB: no message is longer
static IdleBlock* g_idleBlocks[kLargestKept + 1];
static std::size_t g_blockBytes = 0, g_blockLimit = 4 << 20;  // bytes in use; above the limit, pooled values are emptied

static int SizeClass(std::size_t bytes) { return bytes <= 32 ? 5 : std::bit_width(bytes - 1); }

void* JsonBlocks::Take(std::size_t bytes) {
    int size = SizeClass(bytes);
    g_blockBytes += std::size_t{1} << size;
    if (kReuse && size <= kLargestKept && g_idleBlocks[size]) return std::exchange(g_idleBlocks[size], g_idleBlocks[size]->next);
    return ::operator new(std::size_t{1} << size);
}
void JsonBlocks::Give(void* block, std::size_t bytes) {
    int size = SizeClass(bytes);
    g_blockBytes -= std::size_t{1} << size;
    if (!kReuse || size > kLargestKept) return ::operator delete(block);
    g_idleBlocks[size] = new (block) IdleBlock{g_idleBlocks[size]};
}

// ---- values

char* JsonData::TakeBlock(std::size_t bytes) {
    if (g_blockBytes > g_blockLimit) {
        EmptyIdle();
        g_blockLimit = std::max<std::size_t>(4 << 20, g_blockBytes * 2);
    }
    return static_cast<char*>(JsonBlocks::Take(bytes));
}
void JsonData::MakeSome() {
    constexpr int count = kReuse ? 64 : 1;
    auto* some = static_cast<JsonData*>(::operator new(sizeof(JsonData) * count));
    for (int i = count; i--;) {
        new (some + i) JsonData;
        some[i].m_next = std::exchange(s_idle, some + i);
    }
}
void JsonData::Free(JsonData* root) {
    root->m_next = std::exchange(s_idle, root);
    if (!kReuse)
        while (s_idle) ::operator delete(Take());
}
// Returns the items to the pool with their own contents, which Take empties later. So deep documents need no recursion.
void JsonData::Empty() {
    if (HasItems()) {
        if (m_indexBits) DropIndex();
        if (!m_count) return;
        m_items.last->m_next = s_idle;
        s_idle = m_items.first;
    } else if (m_type == JsonType::String && m_count > kShortText) {
        JsonBlocks::Give(m_text, m_count);
    }
}
void JsonData::EmptyIdle() {
    JsonData *emptied = nullptr, **end = &emptied;
    while (s_idle) {
        *end = Take();
        end = &(*end)->m_next;
    }
    s_idle = emptied;
}
void JsonData::Clear() {
    Empty();
    if (!kReuse)
        while (s_idle) ::operator delete(Take());
    m_type = JsonType::None;
    m_missing = false;
}
void JsonData::Rename(const JsonKey* key) {
    if (key) ++key->uses;
    if (m_key) --m_key->uses;
    m_key = key;
}

// ---- keys

namespace {
// Keeps unused names for later messages, but only up to a limit: a server may send ever new names.
struct KeyTable {
    std::vector<JsonKey*> buckets = std::vector<JsonKey*>(4096);
    std::size_t count = 0, limit = 4096;

    JsonKey*& Bucket(std::size_t hash) { return buckets[hash & (buckets.size() - 1)]; }
    JsonKey* Find(std::string_view text, std::size_t hash) {
        for (JsonKey* key = Bucket(hash); key; key = key->next)
            if (key->hash == hash && key->Text() == text) return key;
        return nullptr;
    }
    JsonKey* Add(std::string_view text, std::size_t hash) {
        void* memory = ::operator new(sizeof(JsonKey) + text.size());
        auto* key = new (memory) JsonKey{nullptr, hash, static_cast<std::uint32_t>(text.size()), 0, 0, 0};
        std::memcpy(static_cast<void*>(key + 1), text.data(), text.size());
        ++count;
        return Hang(key);
    }
    JsonKey* Hang(JsonKey* key) {
        key->next = std::exchange(Bucket(key->hash), key);
        return key;
    }
    void Tidy() {
        std::vector<JsonKey*> used;
        for (JsonKey* key : buckets)
            while (key) {
                JsonKey* next = key->next;
                if (key->uses) used.push_back(key);
                else ::operator delete(key);
                key = next;
            }
        count = used.size();
        limit = std::max<std::size_t>(4096, count * 2);
        buckets.assign(std::bit_ceil(limit), nullptr);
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
    if (key) return *key;
    if (Keys().count >= Keys().limit) {
        JsonData::EmptyIdle();
        Keys().Tidy();
    }
    return *Keys().Add(text, hash);
}
const JsonKey* FindKey(std::string_view text) { return Keys().Find(text, std::hash<std::string_view>()(text)); }
