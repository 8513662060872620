#pragma once
#include "platform/base/TypeOf.h"

// ---- Macros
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

// Lets patches read and set static fields of a class; constants are read-only. Active and Instance are available without it.
// In a .cpp file: STATIC_FIELDS(TableManager, s_bFinish, s_failed)
#define STATIC_FIELDS(Class, ...)                                                                    \
    namespace {                                                                                      \
    struct Static##Class : Class {                                                                   \
        static std::vector<StaticField> Locate() { return LocateStatic(#__VA_ARGS__, __VA_ARGS__); } \
    };                                                                                               \
    const StaticFields static##Class(#Class, &Static##Class::Locate);                                \
    }

// For classes that hundreds of files use. Compiling the description of a class that refers to many others takes up to ten
// seconds, so it is compiled only once: with DESCRIBED_ELSEWHERE(PlayerData) below the class, and DESCRIBED_HERE(PlayerData) in
// its .cpp file.
#define DESCRIBED_ELSEWHERE(Class) \
    template <>                    \
    struct Registered<Class> {     \
        static ClassInfo info;     \
    };
#define DESCRIBED_HERE(Class) ClassInfo Registered<Class>::info = FieldAccess::Describe<Class>();

// ---- Records as JSON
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

// ---- What the macros use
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
    return {.name = T::FieldsClass_,
            .fields = T::FieldsNames_,
            .optional = optional,
            .object = typeid(T),
            .pointer = typeid(T*),
            .base = base,
            .locate = locate,
            .make = make,
            .methods = methods,
            .platform = T::FieldsPlatform_,
            .makeRecord = makeRecord,
            .currentInstance = currentInstance};
}

consteval bool IsPlatformFile(std::string_view file) { return file.find("src/platform/") != file.npos; }

template <class... T>
std::vector<StaticField> LocateStatic(const char* names, T&... field) {
    std::vector<StaticField> all{
        {{const_cast<std::remove_const_t<T>*>(&field), &TypeFor<std::remove_const_t<T>>::type}, {}, std::is_const_v<T>}...};
    for (std::size_t i = 0; auto name : FieldNames(names)) all[i++].name = name;
    return all;
}
