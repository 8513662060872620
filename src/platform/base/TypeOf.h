#pragma once
#include <array>
#include <concepts>
#include <map>
#include <unordered_map>

#include "platform/base/ClassInfo.h"
#include "platform/base/Math.h"

// ---- The ClassInfo of a class with FIELDS: Registered<T>::info
struct FieldAccess {  // reads what the macros declare in a class, of which it is a friend
    template <class T>
    static constexpr bool Has = requires { requires std::same_as<typename T::FieldsOwner_, T>; };
    template <class T>
    static constexpr bool HasOptional = requires { requires std::same_as<typename T::OptionalOwner_, T>; };
    template <class T>
    static constexpr bool HasMethods = requires { requires std::same_as<typename T::MethodsOwner_, T>; };
    template <class T>
    static ClassInfo Describe();
};

template <class T>
concept HasFields = FieldAccess::Has<T>;

template <class T>
struct Registered {
    // Without [[gnu::used]], g++ drops the contents of `info` for local classes.
    [[gnu::used]] static inline ClassInfo info = FieldAccess::Describe<T>();
};

// ---- Plain fields
void ReadPlain(std::string& field, const JsonView& from);
void ReadPlain(Color& field, const JsonView& from);
void ReadPlain(std::vector<bool>& field, const JsonView& from);
void ReadPlain(std::span<float> field, const JsonView& from);  // ignores further items of the list
void PrintPlain(const std::string& field, std::string& to);
void PrintPlain(const Color& field, std::string& to);
void PrintPlain(const std::vector<bool>& field, std::string& to);
void PrintPlain(std::span<const float> field, std::string& to);

template <class T>
    requires(std::is_arithmetic_v<T> || std::is_enum_v<T>)
void ReadPlain(T& field, const JsonView& from) {
    if constexpr (std::is_same_v<T, bool>) field = from.AsBool();
    else if constexpr (std::is_floating_point_v<T>) field = static_cast<T>(from.AsReal());
    else field = static_cast<T>(from.AsInt());
}

template <class T>
    requires(std::is_arithmetic_v<T> || std::is_enum_v<T>)
void PrintPlain(const T& field, std::string& to) {
    if constexpr (std::is_same_v<T, bool>) to += field ? "true" : "false";
    else if constexpr (std::is_same_v<T, float>) PrintJsonNumber(to, std::stod(std::to_string(field)));
    else if constexpr (std::is_floating_point_v<T>) PrintJsonNumber(to, field);
    else to += std::to_string(static_cast<std::int64_t>(field));
}

template <class T>
inline constexpr bool IsVector = std::same_as<T, Vec2> || std::same_as<T, Vec3> || std::same_as<T, Vec4> || std::same_as<T, Rect>;

template <class T>
concept HasJsonMethods = requires(T& t, const JsonView& from, std::string& to) {
    t.ReadJson(from);
    t.PrintJson(to);
};

template <class T>
concept PlainField = std::is_arithmetic_v<T> || std::is_enum_v<T> || std::same_as<T, std::string> || std::same_as<T, Color> ||
                     std::same_as<T, std::vector<bool>> || IsVector<T> || HasJsonMethods<T>;

// ---- The Type of a field of type T: TypeFor<T>::type
// Each overload of TypeOf describes one kind of types. Those for which there is no other overload are Opaque.
template <class T>
struct TypeFor {
    static const Type type;
};

template <class T>
constexpr Type TypeOf(const T*) {
    return {.pointer = PointerTo<T>, .size = sizeof(T), .value = typeid(T)};
}

template <class T>
constexpr Type TypeOf(const Ref<T>*) {
    return {.kind = Type::Handle, .pointer = PointerTo<T>, .size = sizeof(Ref<T>), .value = typeid(Ref<T>)};
}

template <PlainField T>
constexpr Type TypeOf(const T*) {
    return {.kind = Type::Plain,
            .pointer = PointerTo<T>,
            .size = sizeof(T),
            .read =
                [](void* field, const JsonView& from) {
                    T& x = *static_cast<T*>(field);
                    if constexpr (IsVector<T>)
                        ReadPlain(std::span<float>(reinterpret_cast<float*>(&x), sizeof(T) / sizeof(float)), from);
                    else if constexpr (requires { x.ReadJson(from); }) x.ReadJson(from);
                    else ReadPlain(x, from);
                },
            .print =
                [](const void* field, std::string& to) {
                    const T& x = *static_cast<const T*>(field);
                    if constexpr (IsVector<T>)
                        PrintPlain(std::span<const float>(reinterpret_cast<const float*>(&x), sizeof(T) / sizeof(float)), to);
                    else if constexpr (requires { x.PrintJson(to); }) x.PrintJson(to);
                    else PrintPlain(x, to);
                },
            .assign = [](void* to, const void* from) { *static_cast<T*>(to) = *static_cast<const T*>(from); },
            .value = typeid(T)};
}

// Returns a function that creates a T, or null if that is not possible.
template <class T>
constexpr auto MakerOf() -> Value (*)() {
    if constexpr (std::default_initializable<T> && std::move_constructible<T>)
        return [] { return Value::Share(PointerTo<T>, std::make_shared<T>()); };
    else return nullptr;
}

template <HasFields T>
constexpr Type TypeOf(const T*) {
    void (*assign)(void* to, const void* from) = nullptr;
    if constexpr (std::is_copy_assignable_v<T>)
        assign = [](void* to, const void* from) { *static_cast<T*>(to) = *static_cast<const T*>(from); };
    return {.kind = Type::Record,
            .pointer = PointerTo<T>,
            .size = sizeof(T),
            .record = &Registered<T>::info,
            .assign = assign,
            .value = typeid(T)};
}

template <class T>
constexpr const ClassInfo* RecordOf() {  // null for incomplete types
    if constexpr (requires { sizeof(T); })
        if constexpr (HasFields<T>) return &Registered<T>::info;
    return nullptr;
}

template <class T>
constexpr Type TypeOf(const Ptr<T>*) {
    using D = std::remove_const_t<T>;
    return {.kind = Type::Nullable,
            .pointer = PointerTo<T>,
            .size = sizeof(Ptr<T>),
            .record = RecordOf<D>(),
            .value = typeid(Ptr<T>),
            .get = [](const void* field) { return Value(*static_cast<const Ptr<T>*>(field)); },
            .set = [](void* field, const Value& value) { *static_cast<Ptr<T>*>(field) = value ? value.As<Ptr<T>>() : nullptr; }};
}

template <class T>
constexpr Type TypeOf(const Owned<T>*) {  // without `set`: only the owner may replace the object
    return {.kind = Type::Nullable,
            .pointer = PointerTo<T>,
            .size = sizeof(Owned<T>),
            .value = typeid(Owned<T>),
            .get = [](const void* field) { return Value(Ref<T>(*static_cast<const Owned<T>*>(field))); }};
}

template <class T>
constexpr Type TypeOf(const std::optional<T>*) {
    return {.kind = Type::Nullable,
            .pointer = PointerTo<T>,
            .size = sizeof(std::optional<T>),
            .value = typeid(std::optional<T>),
            .get =
                [](const void* field) {
                    const auto& held = *static_cast<const std::optional<T>*>(field);
                    return held ? Value::Own(*held) : Value();
                },
            .set =
                [](void* field, const Value& value) {
                    auto& held = *static_cast<std::optional<T>*>(field);
                    if (value) held = value.As<T>();
                    else held.reset();
                }};
}

constexpr Type TypeOf(const Args*) {
    return {.kind = Type::Nullable,
            .pointer = PointerTo<Args>,
            .size = sizeof(Args),
            .value = typeid(Args),
            .get = [](const void* field) { return Value::Own(*static_cast<const Args*>(field)); },
            .set = [](void* field, const Value& value) { *static_cast<Args*>(field) = value ? value.As<Args>() : Args(); }};
}

template <class List, class T>
constexpr auto AssignerOf() -> void (*)(void*, const void*) {  // null unless the items can be copied or shared
    if constexpr (PlainField<T> || IsRef<T> || IsPtr<T>)
        return [](void* to, const void* from) { *static_cast<List*>(to) = *static_cast<const List*>(from); };
    else return nullptr;
}

template <std::default_initializable T>
    requires(!std::same_as<T, bool>)
constexpr Type TypeOf(const std::vector<T>*) {
    return {.kind = Type::List,
            .pointer = PointerTo<std::vector<T>>,
            .size = sizeof(std::vector<T>),
            .item = &TypeFor<T>::type,
            .assign = AssignerOf<std::vector<T>, T>(),
            .resize = [](void* list, std::size_t count) -> void* {
                auto& items = *static_cast<std::vector<T>*>(list);
                if constexpr (std::is_move_constructible_v<T>) items.resize(count);
                else std::vector<T>(count).swap(items);
                return items.data();
            },
            .items = [](void* list, std::size_t& count) -> void* {
                auto& items = *static_cast<std::vector<T>*>(list);
                count = items.size();
                return items.data();
            },
            .value = typeid(std::vector<T>),
            .make = MakerOf<std::vector<T>>()};
}

template <class T, std::size_t N>
constexpr Type TypeOf(const std::array<T, N>*) {
    return {.kind = Type::Array,
            .pointer = PointerTo<std::array<T, N>>,
            .size = sizeof(std::array<T, N>),
            .item = &TypeFor<T>::type,
            .assign = AssignerOf<std::array<T, N>, T>(),
            .items = [](void* list, std::size_t& count) -> void* {
                count = N;
                return static_cast<std::array<T, N>*>(list)->data();
            },
            .value = typeid(std::array<T, N>)};
}

template <class K>
concept Key = std::integral<K> || std::is_enum_v<K> || std::same_as<K, std::string>;

template <class M>
    requires Key<typename M::key_type> && std::default_initializable<typename M::mapped_type>
constexpr Type TypeOf(const M*) {
    return {.kind = Type::Map,
            .pointer = PointerTo<M>,
            .size = sizeof(M),
            .item = &TypeFor<typename M::mapped_type>::type,
            .assign = AssignerOf<M, typename M::mapped_type>(),
            .getOrAdd = [](void* map, std::string_view key) -> void* {
                auto& items = *static_cast<M*>(map);
                if constexpr (std::same_as<typename M::key_type, std::string>) return &items[std::string(key)];
                else return &items[static_cast<typename M::key_type>(std::stoll(std::string(key)))];
            },
            .each =
                [](void* map, FunctionRef<void(const std::string&, void*)> visit) {
                    for (auto& [key, item] : *static_cast<M*>(map)) {
                        if constexpr (std::same_as<typename M::key_type, std::string>) visit(key, &item);
                        else visit(std::to_string(static_cast<std::int64_t>(key)), &item);
                    }
                },
            .value = typeid(M),
            .make = MakerOf<M>()};
}

template <class T>
constinit const Type TypeFor<T>::type = TypeOf(static_cast<const T*>(nullptr));
