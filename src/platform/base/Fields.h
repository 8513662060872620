#pragma once
#include <array>
#include <concepts>
#include <cstdint>
#include <functional>
#include <map>
#include <span>
#include <string_view>
#include <unordered_map>

#include "platform/base/Json.h"
#include "platform/base/Math.h"
#include "platform/base/Value.h"

struct ClassInfo;
struct Method;

// A method call that a template attaches to an event. For returns the binding for a copy of the node tree, in which `handle`
// maps each reference to its counterpart.
struct Binding {
    virtual ~Binding() = default;
    virtual void Call(const Args& args) const = 0;
    virtual std::shared_ptr<const Binding> For(FunctionRef<RefBase(const RefBase&)> handle) const = 0;
};
using Bindings = std::vector<std::shared_ptr<const Binding>>;

// Run-time information on the type of a field: the operations that are possible when only its address is known.
struct Type {
    enum Kind {
        Opaque,
        Plain,  // a number, text, vector, colour or curve: read and printed as a whole
        Record,  // has fields of its own
        List,
        Array,  // a list of fixed length
        Map,
        Handle,  // a Ref
        Nullable,  // a Ptr, Owned, optional or Args
        Callbacks,  // an Event
    } kind = Opaque;
    const std::type_info& pointer;  // PointerTo<T>; for a Handle, Ptr, Owned or optional PointerTo its target
    std::size_t size = 0;
    const ClassInfo* record = nullptr;
    const Type* item = nullptr;  // List, Array, Map: the type of the items
    void (*read)(void* field, const JsonView& from) = nullptr;  // Plain
    void (*print)(const void* field, std::string& to) = nullptr;  // Plain
    void (*assign)(void* to, const void* from) = nullptr;  // null if the field cannot be copied as a whole
    void* (*resize)(void* list, std::size_t count) = nullptr;  // List: returns the first item; replaces items that cannot move
    void* (*items)(void* list, std::size_t& count) = nullptr;  // List, Array: returns the first item
    void* (*getOrAdd)(void* map, std::string_view key) = nullptr;  // Map
    void (*each)(void* map, FunctionRef<void(const std::string&, void*)>) = nullptr;  // Map
    Bindings* (*bindings)(void* event) = nullptr;  // Callbacks
    const std::type_info& value = typeid(void);  // typeid(T)
    Value (*get)(const void* field) = nullptr;  // Nullable: returns the content
    void (*set)(void* field, const Value& value) = nullptr;  // Nullable: sets the content; throws if the value has another type
    Value (*make)() = nullptr;  // List, Map: creates an empty one
};
struct Field {
    void* address;
    const Type* type;
};
struct NamedField : Field {
    std::string_view name;
    bool optional = false;  // if a template does not set this field, no child is generated for it
    const ClassInfo* owner = nullptr;
};
struct ClassInfo {  // describes a class with FIELDS; registers itself before main()
    const char* name;  // "UI_BagPanel"
    const char* fields;  // without those of its base class, as written in FIELDS: "m_title, m_list"
    const char* optional;
    const std::type_info &object, &pointer;  // typeid(T), typeid(T*)
    const ClassInfo* base;
    void (*locate)(void* object, Field* own, Field* optional);
    Object* (*make)();  // creates an Object; null for records and classes without a default constructor
    std::span<Method* const> methods;
    bool platform = false;  // declared in src/platform; if a template lacks such a component, a node is generated for it
    Value (*makeRecord)() = nullptr;  // null for Objects
    const NamedField* currentInstance = nullptr;  // a static field such as Active or Instance
    mutable const struct FieldTable* table = nullptr;  // the offsets of the fields, determined on first use
    struct NonCopyable {  // a ClassInfo is registered by its address, so it must be constructed in place
        NonCopyable() = default;
        NonCopyable(const NonCopyable&) = delete;
    } nonCopyable = {};
    ClassInfo* next = Link(this);

    static ClassInfo* Link(ClassInfo* info);
    static const ClassInfo* First();
    bool Is(const ClassInfo& other) const;  // whether this class is `other` or derives from it
};
const ClassInfo* FindClass(std::string_view name);
const ClassInfo* FindClass(const std::type_info& object);  // typeid(T)
const ClassInfo* FindClassByPointer(const std::type_info& pointer);  // typeid(T*)
const Type* FindType(const std::type_info& pointer);  // finds lists, maps and records that some field or KnownType uses
struct KnownType {  // makes a type known to FindType although no field has it; registers itself before main()
    explicit KnownType(const Type& itsType) : type(itsType), next(std::exchange(first, this)) {}
    KnownType(const KnownType&) = delete;
    const Type& type;
    const KnownType* next;
    static inline constinit const KnownType* first = nullptr;
};

// Visits all fields, those of the base class first.
void EachField(const ClassInfo& info, void* object, FunctionRef<void(const NamedField&)> visit);
std::optional<NamedField> FindField(const ClassInfo& info, void* object, std::string_view name);

// Sets each field from the JSON member of the same name and ignores unknown members. Throws if a value has the wrong kind; the
// error names the member.
void ReadRecord(const ClassInfo& info, void* record, const JsonView& from);
// Reports values of the wrong kind to `onError`, and continues.
void ReadRecord(const ClassInfo& info, void* record, const JsonView& from, FunctionRef<void(const std::string& error)> onError);
void ReadField(Field field, const JsonView& from);
void PrintRecord(const ClassInfo& info, const void* record, std::string& to);
// Copies a field with everything in it that FIELDS lists. `handle` returns the reference to store for each Ref.
void CopyField(Field to, Field from, FunctionRef<RefBase(const RefBase&)> handle);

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
// For classes that hundreds of files use. Compiling the description of a class that refers to many others takes up to ten
// seconds, so it is compiled only once: with DESCRIBED_ELSEWHERE(PlayerData) below the class, and DESCRIBED_HERE(PlayerData) in
// its .cpp file.
#define DESCRIBED_ELSEWHERE(Class) \
    template <>                    \
    struct Registered<Class> {     \
        static ClassInfo info;     \
    };
#define DESCRIBED_HERE(Class) ClassInfo Registered<Class>::info = FieldAccess::Describe<Class>();
template <HasFields T>
void ReadRecord(T& record, const JsonView& from) {
    ReadRecord(Registered<T>::info, &record, from);
}

namespace Json {
template <HasFields T>
T To(std::string_view text) {
    JsonText read(text);
    T record{};
    ReadRecord(record, read.Root());
    return record;
}
template <HasFields T>
std::string From(const T& record) {
    std::string text;
    PrintRecord(Registered<T>::info, &record, text);
    return text;
}
}  // namespace Json

// The Type of a field of type T. Types for which there is no overload of TypeOf below are Opaque.
template <class T>
struct TypeFor {
    static const Type type;
};
template <class K>
concept Key = std::integral<K> || std::is_enum_v<K> || std::same_as<K, std::string>;

void ReadPlain(std::string& field, const JsonView& from);
void ReadPlain(Color& field, const JsonView& from);
void ReadPlain(std::vector<bool>& field, const JsonView& from);
void ReadPlain(std::span<float> field, const JsonView& from);  // ignores further items of the list
void PrintPlain(const std::string& field, std::string& to);
void PrintPlain(const Color& field, std::string& to);
void PrintPlain(const std::vector<bool>& field, std::string& to);
void PrintPlain(std::span<const float> field, std::string& to);
template <class T>
inline constexpr bool IsVector = std::same_as<T, Vec2> || std::same_as<T, Vec3> || std::same_as<T, Vec4> || std::same_as<T, Rect>;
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
concept HasJsonMethods = requires(T& t, const JsonView& from, std::string& to) { t.ReadJson(from), t.PrintJson(to); };
template <class T>
concept PlainField = std::is_arithmetic_v<T> || std::is_enum_v<T> || std::same_as<T, std::string> || std::same_as<T, Color> ||
                     std::same_as<T, std::vector<bool>> || IsVector<T> || HasJsonMethods<T>;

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

template <class... T>
void ListFields([[maybe_unused]] Field* own, T&... field) {
    ((*own++ = {&field, &TypeFor<T>::type}), ...);
}
template <class T>
ClassInfo FieldAccess::Describe() {
    using Base = typename T::FieldsBase_;
    const ClassInfo* base = nullptr;
    if constexpr (!std::is_void_v<Base>) base = &Registered<Base>::info;
    Object* (*make)() = nullptr;
    if constexpr (std::is_base_of_v<Object, T> && std::default_initializable<T> && !std::is_abstract_v<T>)
        make = []() -> Object* { return new T; };
    const char* optional = "";
    if constexpr (HasOptional<T>) optional = T::OptionalNames_;
    std::span<Method* const> methods;
    if constexpr (HasMethods<T>) methods = T::template Methods_<T>();
    auto locate = [](void* object, Field* own, [[maybe_unused]] Field* others) {
        static_cast<T*>(object)->LocateFields_(own);
        if constexpr (HasOptional<T>) static_cast<T*>(object)->LocateOptional_(others);
    };
    Value (*makeRecord)() = nullptr;
    if constexpr (!std::is_base_of_v<Object, T>) makeRecord = MakerOf<T>();
    const NamedField* currentInstance = nullptr;
#define CURRENT_INSTANCE(name)                                                      \
    if constexpr (requires { requires std::same_as<decltype(T::name), Ref<T>>; }) { \
        static const NamedField field{{&T::name, &TypeFor<Ref<T>>::type}, #name};   \
        currentInstance = &field;                                                   \
    }
    CURRENT_INSTANCE(Active);
    CURRENT_INSTANCE(Instance);
    CURRENT_INSTANCE(mInstance);
    CURRENT_INSTANCE(m_Instance);
    CURRENT_INSTANCE(m_instance);
    CURRENT_INSTANCE(_instance);
#undef CURRENT_INSTANCE
    return {T::FieldsClass_, T::FieldsNames_,    optional,   typeid(T),      typeid(T*), base, locate, make,
            methods,         T::FieldsPlatform_, makeRecord, currentInstance};
}

consteval bool IsPlatformFile(std::string_view file) { return file.find("src/platform/") != file.npos; }

struct StaticField : Field {
    std::string_view name;
    bool constant = false;
};
struct StaticFields {
    std::string owner;  // "TableWrapper<HeroData>"
    std::vector<StaticField> (*locate)();
    StaticFields* next;
    static inline constinit StaticFields* first = nullptr;

    StaticFields(std::string itsOwner, std::vector<StaticField> (*itsLocate)())
        : owner(std::move(itsOwner)), locate(itsLocate), next(std::exchange(first, this)) {}
    StaticFields(const StaticFields&) = delete;
};
std::vector<std::string_view> FieldNames(std::string_view list);  // splits "a, b"
template <class... T>
std::vector<StaticField> LocateStatic(const char* names, T&... field) {
    std::vector<StaticField> all{
        {{const_cast<std::remove_const_t<T>*>(&field), &TypeFor<std::remove_const_t<T>>::type}, {}, std::is_const_v<T>}...};
    for (std::size_t i = 0; auto name : FieldNames(names)) all[i++].name = name;
    return all;
}
// Lets patches read and set static fields of a class; constants are read-only. Active and Instance are available without it.
// In a .cpp file: STATIC_FIELDS(TableManager, s_bFinish, s_failed)
#define STATIC_FIELDS(Class, ...)                                                                    \
    namespace {                                                                                      \
    struct Static##Class : Class {                                                                   \
        static std::vector<StaticField> Locate() { return LocateStatic(#__VA_ARGS__, __VA_ARGS__); } \
    };                                                                                               \
    const StaticFields static##Class(#Class, &Static##Class::Locate);                                \
    }

// Lists the fields of a class that templates, files and patches can access by name. Files that only include the class do not pay
// for it: the description is a template, instantiated where Registered<Class> is used. HOTFIX methods, code that reads the
// record, and classes with a field of this type all do that.
#define FIELDS(Class, BaseClass, ...)                                 \
    friend struct FieldAccess;                                        \
    using FieldsOwner_ = Class;                                       \
    using FieldsBase_ = BaseClass;                                    \
    static constexpr const char* FieldsClass_ = #Class;               \
    static constexpr bool FieldsPlatform_ = IsPlatformFile(__FILE__); \
    static constexpr const char* FieldsNames_ = #__VA_ARGS__;         \
    void LocateFields_(auto* own) { ListFields(own __VA_OPT__(, ) __VA_ARGS__); }

// Lists further fields, in addition to FIELDS. Templates may leave them out: no child is generated for them.
#define OPTIONAL_FIELDS(Class, ...)                             \
    using OptionalOwner_ = Class;                               \
    static constexpr const char* OptionalNames_ = #__VA_ARGS__; \
    void LocateOptional_(auto* own) { ListFields(own __VA_OPT__(, ) __VA_ARGS__); }
