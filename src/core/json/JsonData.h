#pragma once
#include <concepts>
#include <cstdint>
#include <cstring>
#include <initializer_list>
#include <iterator>
#include <limits>
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

#include "platform/base/Fields.h"

struct JsonDoc;
struct JsonMember;

enum class JsonType : std::uint8_t { None, Object, Array, String, Int, Long, Double, Boolean };

struct JsonError : std::runtime_error {
    using std::runtime_error::runtime_error;
};

// The name of a member. Each name exists once and is shared by all documents.
struct JsonKey {
    JsonKey* next;
    std::size_t hash;
    std::uint32_t length;
    mutable std::uint32_t refCount;
    mutable std::uint32_t index;  // position in the key table of the message that is being written or read
    mutable std::uint64_t message;  // the message to which `index` belongs
    std::string_view Text() const { return {reinterpret_cast<const char*>(this + 1), length}; }
};

const JsonKey& InternKey(std::string_view text);  // returns the key with this text, which it creates if necessary
const JsonKey* FindKey(std::string_view text);  // nullptr: no document has a member of this name

template <class T, class... Kinds>
concept JsonOneOf = (std::same_as<T, Kinds> || ...);

// Types that a document's values can be converted to and created from: numbers, but not characters, and enumerations.
template <class T>
concept JsonNumber =
    (std::is_arithmetic_v<T> && !JsonOneOf<T, char, wchar_t, char8_t, char16_t, char32_t, long double>) || std::is_enum_v<T>;

template <class T>
concept JsonScalar = JsonNumber<T> || std::same_as<T, std::string>;

// One value of a document, such as a message or a script: an object, array, text, number or boolean. The JsonDoc of the document
// owns all its values.
//
//     int gid = msg["gid"];                                  // a missing key throws
//     for (JsonData& member : msg["list"]) names.push_back(member["name"]);
//     m_report = msg.Remove("report");                       // outlives the message
struct JsonData {
    FIELDS(JsonData, void)
public:
    enum { maxDepth = 64 };  // levels of nesting; reading or writing a deeper document is an error

    static JsonDoc Create();  // a new document of type None
    JsonData(const JsonData&) = delete;
    JsonData& operator=(const JsonData&) = delete;

    JsonType Type() const { return m_type; }
    void SetType(JsonType type);  // only allowed while the type is None
    bool IsObject() const { return m_type == JsonType::Object; }
    bool IsArray() const { return m_type == JsonType::Array; }
    bool IsString() const { return m_type == JsonType::String; }
    bool IsInt() const { return m_type == JsonType::Int; }
    bool IsLong() const { return m_type == JsonType::Long; }
    bool IsDouble() const { return m_type == JsonType::Double; }
    bool IsBoolean() const { return m_type == JsonType::Boolean; }
    bool IsNull() const { return m_isNull; }  // a member that was set to null

    // Members, in the order in which they were added. A value of type None becomes an Object.
    JsonData& operator[](std::string_view key);
    JsonData& operator[](const char* key) { return (*this)[std::string_view(key)]; }
    const JsonData& operator[](std::string_view key) const;
    const JsonData& operator[](const char* key) const { return (*this)[std::string_view(key)]; }
    JsonData& Set(std::string_view key, JsonDoc value);
    bool Contains(std::string_view key) const { return TryGetValue(key) != nullptr; }
    JsonData* TryGetValue(std::string_view key) const;  // nullptr if there is no such member
    std::vector<std::string> Keys();
    JsonDoc Remove(std::string_view key);  // moves a value out of the document; its key remains, with the type None
    std::string_view Name() const { return m_key ? m_key->Text() : std::string_view(); }  // its key in the enclosing object

    // Elements. A value of type None becomes an Array.
    JsonData& operator[](int position);
    const JsonData& operator[](int position) const;
    JsonData& Set(int position, JsonDoc value);
    void Add(JsonDoc value);  // ignores an empty document

    int Count() const;  // number of members or elements; throws for other types
    void Clear();  // resets the value to None

    // Converts between numbers, texts and booleans where that makes sense. Throws otherwise.
    template <JsonScalar T>
    T As() const;
    template <JsonScalar T>
    operator T() const {
        return As<T>();
    }
    std::string_view Text() const;  // of a String; valid until the value changes

    template <JsonNumber T>
    friend bool operator==(const JsonData& a, T b) {
        return a.As<T>() == b;
    }
    friend bool operator==(const JsonData& a, std::string_view b) { return a.IsString() && a.Text() == b; }

    // Iterates over members or elements. Values of other types have none.
    template <class T>
    struct Iterator {
        using difference_type = std::ptrdiff_t;
        using value_type = T;
        using reference = T&;
        using pointer = T*;
        using iterator_category = std::forward_iterator_tag;
        T* at = nullptr;
        T& operator*() const { return *at; }
        T* operator->() const { return at; }
        Iterator& operator++() {
            at = at->m_next;
            return *this;
        }
        Iterator operator++(int) {
            Iterator old = *this;
            ++*this;
            return old;
        }
        bool operator==(const Iterator&) const = default;
    };
    Iterator<JsonData> begin() { return {HasItems() ? m_items.first : nullptr}; }
    Iterator<JsonData> end() { return {}; }
    Iterator<const JsonData> begin() const { return {HasItems() ? m_items.first : nullptr}; }
    Iterator<const JsonData> end() const { return {}; }

    // For parsers: appends a new value, which is then filled with Init.
    JsonData& Append(const JsonKey* key) {
        JsonData& item = *Allocate(key);
        Link(item);
        return item;
    }
    JsonData* Find(const JsonKey& key) const;
    const JsonKey* Key() const { return m_key; }
    void Init(bool value) {
        m_type = JsonType::Boolean;
        m_long = value;
    }
    void Init(std::int32_t value) {
        m_type = JsonType::Int;
        m_long = value;
    }
    void Init(std::int64_t value) {
        m_type = JsonType::Long;
        m_long = value;
    }
    void Init(double value) {
        m_type = JsonType::Double;
        m_double = value;
    }
    void Init(std::string_view text) {
        char* to = m_short;
        if (text.size() > kShortText) to = m_text = AllocateBlock(text.size());
        std::memcpy(to, text.data(), text.size());
        m_count = static_cast<std::uint32_t>(text.size());
        m_type = JsonType::String;
    }
    void InitItems(JsonType type) {  // makes it an empty object or array
        m_type = type;
        m_count = 0;
        m_indexBits = 0;
        m_items = {};
    }
    std::int64_t LongValue() const { return m_long; }  // of an Int, Long or Boolean
    double DoubleValue() const { return m_double; }  // of a Double

private:
    friend struct JsonDoc;
    JsonData() = default;
    bool HasItems() const { return m_type == JsonType::Object || m_type == JsonType::Array; }
    void EnsureType(JsonType type, const char* errorMessage);
    void Link(JsonData& item) {
        if (m_items.first) m_items.last->m_next = &item;
        else m_items.first = &item;
        m_items.last = &item;
        ++m_count;
        if (m_indexBits) AddToIndex(item);
    }
    void MoveContentFrom(JsonData& from);
    void BuildIndex() const;
    void AddToIndex(JsonData& item) const;
    void DropIndex() const;
    JsonData& At(int position) const;
    std::int32_t AsInt32() const;
    std::int64_t AsInt64() const;
    double AsDouble() const;
    bool AsBool() const;
    std::string AsText() const;

    static char* AllocateBlock(std::size_t bytes);
    void SetKey(const JsonKey* key);
    void ReleaseContent();  // to the pools

    // Takes a value from the pool. A freed value keeps its contents until it is taken again. So freeing a document costs next to
    // nothing, and the next message of the same kind reuses the values in the same order.
    static JsonData* Allocate(const JsonKey* key = nullptr) {
        if (!g_jd_pool) GrowPool();
        JsonData* value = g_jd_pool;
        g_jd_pool = value->m_next;
        value->m_next = nullptr;
        if (value->m_type >= JsonType::Object && value->m_type <= JsonType::String) value->ReleaseContent();
        if (value->m_key != key) value->SetKey(key);
        value->m_type = JsonType::None;
        value->m_isNull = false;
        return value;
    }
    static void Free(JsonData* root);
    static void GrowPool();
    static void ReleasePooledContent();
    friend const JsonKey& InternKey(std::string_view text);
    static inline JsonData* g_jd_pool = nullptr;

    struct Items {
        JsonData *first, *last;
        JsonData** index;  // of a long container, built by the first search: by position, or hashed by key
    };
    static constexpr std::uint32_t kShortText = sizeof(Items);  // longer texts are stored in a separate block

    JsonData* m_next = nullptr;  // the next value in the same container or in the pool
    const JsonKey* m_key = nullptr;
    union {
        std::int64_t m_long;
        double m_double;
        char m_short[kShortText];
        char* m_text;
        mutable Items m_items = {};
    };
    std::uint32_t m_count = 0;  // number of members, elements or bytes of text
    JsonType m_type = JsonType::None;
    mutable std::uint8_t m_indexBits = 0;
    bool m_isNull = false;
};

// Owns a whole document. Its destructor returns all values to the pool for the next message.
//
//     sendmsg(GAME_MSG_ID::GUILDJOIN, {{"gid", m_selectedGid}, {"list", ids}});
struct JsonDoc {
    FIELDS(JsonDoc, void)
public:
    JsonDoc() = default;
    JsonDoc(std::nullptr_t) {}
    JsonDoc(std::initializer_list<JsonMember> members);  // an Object
    template <JsonNumber T>
    JsonDoc(T value);
    JsonDoc(std::string_view text);
    JsonDoc(const std::string& text) : JsonDoc(std::string_view(text)) {}
    JsonDoc(const char* text) : JsonDoc(std::string_view(text)) {}
    template <class T>
    JsonDoc(const std::vector<T>& elements);  // an Array
    JsonDoc(JsonDoc&& other) noexcept : m_root(std::exchange(other.m_root, nullptr)) {}
    JsonDoc& operator=(JsonDoc&& other) noexcept {
        JsonDoc old(std::move(*this));
        m_root = std::exchange(other.m_root, nullptr);
        return *this;
    }
    ~JsonDoc() {
        if (m_root) JsonData::Free(m_root);
    }

    explicit operator bool() const { return m_root != nullptr; }
    JsonData& operator*() const { return m_root ? *m_root : ThrowEmpty(); }
    JsonData* operator->() const { return &**this; }
    operator JsonData&() const { return **this; }
    template <class K>
    JsonData& operator[](const K& keyOrPosition) const {
        return (**this)[keyOrPosition];
    }

private:
    friend struct JsonData;
    explicit JsonDoc(JsonData* root) : m_root(root) {}
    [[noreturn]] static JsonData& ThrowEmpty();
    JsonData* m_root = nullptr;
};

// A member in the initialiser of a JsonDoc.
struct JsonMember {
    JsonMember(std::string_view itsKey, JsonDoc itsValue) : key(itsKey), value(std::move(itsValue)) {}
    std::string_view key;
    mutable JsonDoc value;  // an initializer_list is const, and documents can only be moved
};

template <JsonScalar T>
T JsonData::As() const {
    if constexpr (std::same_as<T, std::string>) return AsText();
    else if constexpr (std::is_enum_v<T>) return static_cast<T>(AsInt32());
    else if constexpr (std::same_as<T, bool>) return AsBool();
    else if constexpr (std::is_floating_point_v<T>) return static_cast<T>(AsDouble());
    else if constexpr (sizeof(T) == 8 && std::is_unsigned_v<T>) {
        constexpr double kLimit = 18446744073709551616.0;  // 2^64
        double number = AsDouble();
        if (number < 0) return static_cast<T>(AsInt64());
        return number < kLimit ? static_cast<T>(number) : std::numeric_limits<T>::max();
    } else if constexpr (sizeof(T) == 8 || std::same_as<T, std::uint32_t>) return static_cast<T>(AsInt64());
    else return static_cast<T>(AsInt32());
}

template <JsonNumber T>
JsonDoc::JsonDoc(T value) : m_root(JsonData::Allocate()) {
    if constexpr (std::same_as<T, bool>) m_root->Init(value);
    else if constexpr (std::is_enum_v<T>) m_root->Init(static_cast<std::int32_t>(value));
    else if constexpr (std::is_floating_point_v<T> || (sizeof(T) == 8 && std::is_unsigned_v<T>))
        m_root->Init(static_cast<double>(value));
    else if constexpr (sizeof(T) == 8 || std::same_as<T, std::uint32_t>) m_root->Init(static_cast<std::int64_t>(value));
    else m_root->Init(static_cast<std::int32_t>(value));
}

template <class T>
JsonDoc::JsonDoc(const std::vector<T>& elements) : m_root(JsonData::Allocate()) {
    m_root->InitItems(JsonType::Array);
    for (const T& element : elements) m_root->Add(element);
}
