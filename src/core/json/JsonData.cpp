/*
 * Implements the values of a document as nodes from a shared pool, chained in the order in which
 * they were added. A value of type None becomes an object or array on its first use as one,
 * through EnsureType. Searches walk the chain of a short container and build an index for a long
 * one, which later additions extend or drop. Set and Add take over the content or the root of the
 * document they are given instead of copying it.
 */
#include "core/json/JsonData.h"

#include <bit>

#include "core/json/JsonPool.h"

static constexpr const char* kNotAnObject = "Instance of JsonData is not a dictionary";
static constexpr const char* kNotAnArray = "Instance of JsonData is not a list";
static constexpr std::uint32_t kMaxLinearSearch = 16;  // longer containers get an index when they are first searched

JsonDoc JsonData::Create() { return JsonDoc(Allocate()); }

JsonDoc::JsonDoc(std::string_view text) : m_root(JsonData::Allocate()) { m_root->Init(text); }

JsonDoc::JsonDoc(std::initializer_list<JsonMember> members) : m_root(JsonData::Allocate()) {
    m_root->InitItems(JsonType::Object);
    // If a key occurs twice, the member keeps its first position and gets the last value.
    for (const JsonMember& member : members) m_root->Set(member.key, std::move(member.value));
}

JsonData& JsonDoc::ThrowEmpty() { throw NullReferenceError("use of a missing document"); }

void JsonData::SetType(JsonType type) {
    if (m_type != JsonType::None) throw JsonError("The JsonData should be null when set type");
    m_isNull = false;
    InitItems(type);  // also initialises an empty text, or 0
}

void JsonData::EnsureType(JsonType type, const char* errorMessage) {
    // A member set to null also has the type None. Without this test it would silently turn into
    // an empty container.
    if (m_isNull) throw NullReferenceError("use of a missing document");
    if (m_type == JsonType::None) InitItems(type);
    if (m_type != type) throw JsonError(errorMessage);
}

int JsonData::Count() const {
    if (!HasItems()) throw JsonError("The JsonData instance has to be initialized first");
    return static_cast<int>(m_count);
}

void JsonData::MoveContentFrom(JsonData& from) {
    Clear();
    // The items are the largest part of the union, so this moves content of any type. Key and
    // chain link stay with each node. Setting the source to None makes it give up its blocks and
    // children, which would otherwise be released twice.
    std::memcpy(static_cast<void*>(&m_items), &from.m_items, sizeof m_items);
    m_count = from.m_count;
    m_indexBits = from.m_indexBits;
    m_isNull = from.m_isNull;
    m_type = std::exchange(from.m_type, JsonType::None);
}

// ---- members

JsonData* JsonData::Find(const JsonKey& key) const {
    if (!IsObject()) return nullptr;
    // Each key exists only once, so comparing addresses is enough.
    if (m_count <= kMaxLinearSearch) {
        for (JsonData* item = m_items.first; item; item = item->m_next)
            if (item->m_key == &key) return item;
        return nullptr;
    }
    if (!m_indexBits) BuildIndex();
    std::size_t mask = (std::size_t{1} << m_indexBits) - 1;
    // Starts at the slot given by the hash and steps on until it meets the key or an empty slot.
    // The index is at most half full, so the loop ends.
    for (std::size_t i = key.hash & mask; m_items.index[i]; i = (i + 1) & mask)
        if (m_items.index[i]->m_key == &key) return m_items.index[i];
    return nullptr;
}

JsonData* JsonData::TryGetValue(std::string_view key) const {
    // FindKey creates nothing: a name that no document uses is answered without a search.
    const JsonKey* known = IsObject() ? FindKey(key) : nullptr;
    return known ? Find(*known) : nullptr;
}

JsonData& JsonData::operator[](std::string_view key) {
    EnsureType(JsonType::Object, kNotAnObject);
    // Reading a missing member throws and never adds it; only Set creates members.
    return const_cast<JsonData&>(std::as_const(*this)[key]);
}

const JsonData& JsonData::operator[](std::string_view key) const {
    // Lets objects and None through. None has no members and so ends in the error for a missing
    // key.
    if (HasItems() ? IsArray() : m_type != JsonType::None) throw JsonError(kNotAnObject);
    if (const JsonData* value = TryGetValue(key)) return *value;
    throw JsonError("the document has no \"" + std::string(key) + '"');
}

JsonData& JsonData::Set(std::string_view key, JsonDoc value) {
    EnsureType(JsonType::Object, kNotAnObject);
    const JsonKey& known = InternKey(key);
    JsonData* item = Find(known);
    if (!value) {
        if (item) item->Clear();
        else item = &Append(&known);
        item->m_isNull = true;
    } else if (item) {
        // Only the content is replaced, so the member keeps its position, and references to it
        // stay valid.
        item->MoveContentFrom(*value);
    } else {  // links the document's own root, so that references to it stay valid
        item = std::exchange(value.m_root, nullptr);
        // The key must be set before Link, which may put the item into the index by the hash of
        // its key.
        item->SetKey(&known);
        Link(*item);
    }
    return *item;
}

std::vector<std::string> JsonData::Keys() {
    EnsureType(JsonType::Object, kNotAnObject);
    std::vector<std::string> keys;
    for (const JsonData& member : *this) keys.emplace_back(member.Name());
    return keys;
}

JsonDoc JsonData::Remove(std::string_view key) {
    JsonData* member = TryGetValue(key);
    // A missing or null member gives an empty JsonDoc. Removing the same key twice gives a
    // document of type None the second time, because the emptied member is still there.
    if (!member || member->m_isNull) return {};
    JsonDoc value = Create();
    value->MoveContentFrom(*member);
    return value;
}

// ---- elements

JsonData& JsonData::At(int position) const {
    if (position < 0 || static_cast<std::uint32_t>(position) >= m_count)
        throw std::out_of_range("position " + std::to_string(position) + " of " + std::to_string(m_count) +
                                " in a document's list");
    if (m_count > kMaxLinearSearch) {
        if (!m_indexBits) BuildIndex();
        return *m_items.index[position];
    }
    JsonData* item = m_items.first;
    while (position--) item = item->m_next;
    return *item;
}

JsonData& JsonData::operator[](int position) {
    EnsureType(JsonType::Array, kNotAnArray);
    return At(position);
}

const JsonData& JsonData::operator[](int position) const {
    if (!IsArray()) throw JsonError(kNotAnArray);
    return At(position);
}

JsonData& JsonData::Set(int position, JsonDoc value) {
    JsonData& item = (*this)[position];
    // An empty document throws here before the element is changed, whereas Set with a key stores
    // null.
    item.MoveContentFrom(*value);
    return item;
}

void JsonData::Add(JsonDoc value) {
    if (!value) return;
    EnsureType(JsonType::Array, kNotAnArray);
    // Taking the root out of the document keeps its destructor from freeing the new element.
    Link(*std::exchange(value.m_root, nullptr));
}

// ---- the index of a long container

void JsonData::BuildIndex() const {
    std::uint32_t slots = IsObject() ? m_count * 2 + 2 : m_count + 1;
    // Rounds up to a power of two, so that a mask can replace the modulo: 17 members ask for 36
    // slots and get 64, 17 elements ask for 18 and get 32.
    m_indexBits = static_cast<std::uint8_t>(std::bit_width(slots));
    std::size_t bytes = sizeof(JsonData*) << m_indexBits;
    m_items.index = reinterpret_cast<JsonData**>(AllocateBlock(bytes));
    // Free slots must be null, as the search for a key stops at the first one.
    std::memset(m_items.index, 0, bytes);
    std::uint32_t position = 0;
    for (JsonData* item = m_items.first; item; item = item->m_next, ++position) {
        if (IsArray()) {
            m_items.index[position] = item;
            continue;
        }
        std::size_t mask = (std::size_t{1} << m_indexBits) - 1;
        std::size_t i = item->m_key->hash & mask;
        while (m_items.index[i]) i = (i + 1) & mask;
        m_items.index[i] = item;
    }
}

void JsonData::AddToIndex(JsonData& item) const {
    std::size_t slots = std::size_t{1} << m_indexBits;
    // The count already includes the new item. An object's index with 64 slots thus holds up to 32
    // members; the 33rd needs 66 and drops it. The item is already in the chain, so the next
    // search includes it.
    if ((IsObject() ? m_count * 2 : m_count) > slots) return DropIndex();  // the next search builds a larger one
    std::size_t i = m_count - 1;
    if (IsObject()) {
        std::size_t mask = slots - 1;
        i = item.m_key->hash & mask;
        while (m_items.index[i]) i = (i + 1) & mask;
    }
    m_items.index[i] = &item;
}

void JsonData::DropIndex() const {
    // The size of the block follows from m_indexBits, so it must be freed before they are reset.
    JsonBlocks::Free(m_items.index, sizeof(JsonData*) << m_indexBits);
    m_indexBits = 0;
}
