#include "core/json/JsonPool.h"

#include <bit>

#include "core/json/JsonData.h"

// AddressSanitizer can only report accesses to destroyed documents if their memory is not reused.
#ifdef __SANITIZE_ADDRESS__
static constexpr bool kReuse = false;
#else
static constexpr bool kReuse = true;
#endif

// ---- blocks of 2^n bytes, where n is the size class

namespace {
struct FreeBlock {
    FreeBlock* next;
};
}  // namespace

static constexpr int kMinClass = 5;  // 32 bytes
static constexpr int kMaxPooledClass = 20;  // 1 MB: no message is longer
static FreeBlock* g_freeBlocks[kMaxPooledClass + 1];  // by size class

static constexpr std::size_t kMinBlockLimit = 4 << 20;
static std::size_t g_blockLimit = kMinBlockLimit;  // if more bytes are in use, the values in the pool are emptied
static std::size_t g_blockBytes = 0;  // bytes in use, including those of values in the pool

static int SizeClass(std::size_t bytes) { return bytes <= 32 ? kMinClass : std::bit_width(bytes - 1); }

void* JsonBlocks::Allocate(std::size_t bytes) {
    int size = SizeClass(bytes);
    g_blockBytes += std::size_t{1} << size;
    if (kReuse && size <= kMaxPooledClass && g_freeBlocks[size])
        return std::exchange(g_freeBlocks[size], g_freeBlocks[size]->next);
    return ::operator new(std::size_t{1} << size);
}

void JsonBlocks::Free(void* block, std::size_t bytes) {
    int size = SizeClass(bytes);
    g_blockBytes -= std::size_t{1} << size;
    if (!kReuse || size > kMaxPooledClass) return ::operator delete(block);
    g_freeBlocks[size] = new (block) FreeBlock{g_freeBlocks[size]};
}

// ---- values

char* JsonData::AllocateBlock(std::size_t bytes) {
    if (g_blockBytes > g_blockLimit) {
        ReleasePooledContent();
        g_blockLimit = std::max(kMinBlockLimit, g_blockBytes * 2);
    }
    return static_cast<char*>(JsonBlocks::Allocate(bytes));
}

void JsonData::GrowPool() {
    constexpr int count = kReuse ? 64 : 1;
    auto* values = static_cast<JsonData*>(::operator new(sizeof(JsonData) * count));
    for (int i = count; i--;) {
        new (values + i) JsonData;
        values[i].m_next = std::exchange(g_jd_pool, values + i);
    }
}

void JsonData::Free(JsonData* root) {
    root->m_next = std::exchange(g_jd_pool, root);
    if (!kReuse)
        while (g_jd_pool) ::operator delete(Allocate());
}

// Returns the items to the pool with their own contents, which Allocate releases later. So deep documents need no recursion.
void JsonData::ReleaseContent() {
    if (HasItems()) {
        if (m_indexBits) DropIndex();
        if (!m_count) return;
        m_items.last->m_next = g_jd_pool;
        g_jd_pool = m_items.first;
    } else if (m_type == JsonType::String && m_count > kShortText) {
        JsonBlocks::Free(m_text, m_count);
    }
}

void JsonData::ReleasePooledContent() {  // takes each value from the pool, since Allocate empties it, and puts it back
    JsonData* emptied = nullptr;
    JsonData** end = &emptied;
    while (g_jd_pool) {
        *end = Allocate();
        end = &(*end)->m_next;
    }
    g_jd_pool = emptied;
}

void JsonData::Clear() {
    ReleaseContent();
    if (!kReuse)
        while (g_jd_pool) ::operator delete(Allocate());
    m_type = JsonType::None;
    m_isNull = false;
}

void JsonData::SetKey(const JsonKey* key) {
    if (key) ++key->refCount;
    if (m_key) --m_key->refCount;
    m_key = key;
}

// ---- keys

namespace {
// Keeps unused names for later messages, but only up to a limit: a server may send ever new names.
struct KeyTable {
    static constexpr std::size_t kMinKeys = 4096;
    std::vector<JsonKey*> buckets = std::vector<JsonKey*>(kMinKeys);  // each is a linked list; their number is a power of two
    std::size_t count = 0;
    std::size_t limit = kMinKeys;  // when it is reached, unused names are removed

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
        return Insert(key);
    }

    JsonKey* Insert(JsonKey* key) {
        key->next = std::exchange(Bucket(key->hash), key);
        return key;
    }

    void RemoveUnusedKeys() {
        std::vector<JsonKey*> used;
        for (JsonKey* key : buckets)
            while (key) {
                JsonKey* next = key->next;
                if (key->refCount) used.push_back(key);
                else ::operator delete(key);
                key = next;
            }
        count = used.size();
        limit = std::max(kMinKeys, count * 2);
        buckets.assign(std::bit_ceil(limit), nullptr);
        for (JsonKey* key : used) Insert(key);
    }
};

KeyTable& Keys() {
    static auto& table = *new KeyTable;
    return table;
}
}  // namespace

const JsonKey& InternKey(std::string_view text) {
    std::size_t hash = std::hash<std::string_view>()(text);
    JsonKey* key = Keys().Find(text, hash);
    if (key) return *key;
    if (Keys().count >= Keys().limit) {
        JsonData::ReleasePooledContent();
        Keys().RemoveUnusedKeys();
    }
    return *Keys().Add(text, hash);
}

const JsonKey* FindKey(std::string_view text) { return Keys().Find(text, std::hash<std::string_view>()(text)); }
