#pragma once
#include <cstdint>
#include <functional>
#include <span>
#include <string_view>
#include <vector>

#include "platform/base/Json.h"
#include "platform/base/Value.h"

// Run-time information on classes and their fields, which the macro FIELDS provides (see Fields.h). With it, templates, files and
// scripts access fields by their names.

struct ClassInfo;
struct Method;

// A method call that a template attaches to an event.
struct Binding {
    virtual ~Binding() = default;
    virtual void Call(const Args& args) const = 0;
    // Returns the binding for a copy of the node tree, in which `handle` maps each reference to its counterpart.
    virtual std::shared_ptr<const Binding> For(FunctionRef<RefBase(const RefBase&)> handle) const = 0;
};

using Bindings = std::vector<std::shared_ptr<const Binding>>;

// The type of a field, with the operations that are possible when only the field's address is known.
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
    void (*assign)(void* to, const void* from) = nullptr;  // null for a Handle, or if the field cannot be copied as a whole
    void* (*resize)(void* list, std::size_t count) = nullptr;  // List: returns the first item; replaces items that cannot move
    void* (*items)(void* list, std::size_t& count) = nullptr;  // List, Array: returns the first item
    void* (*getOrAdd)(void* map, std::string_view key) = nullptr;  // Map
    void (*each)(void* map, FunctionRef<void(const std::string&, void*)>) = nullptr;  // Map
    Bindings* (*bindings)(void* event) = nullptr;  // Callbacks
    const std::type_info& value = typeid(void);  // typeid(T)
    Value (*get)(const void* field) = nullptr;  // Nullable: returns the content
    // Nullable: sets the content; throws if the value has another type. Null for an Owned, which only its owner may replace.
    void (*set)(void* field, const Value& value) = nullptr;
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

// Describes a class with FIELDS. Registers itself before main().
struct ClassInfo {
    const char* name;  // "UI_BagPanel"
    const char* fields;  // without those of its base class, as written in FIELDS: "m_title, m_list"
    const char* optional;
    const std::type_info &object, &pointer;  // typeid(T), typeid(T*)
    const ClassInfo* base;
    void (*locate)(void* object, Field* own, Field* optional);
    Object* (*make)();  // creates an Object; null for records and classes without a default constructor
    std::span<Method* const> methods;
    // Declared in src/platform. If a template leaves out a field of such a class, a node is always generated for it. A field of
    // any other class refers to an object above instead, if there is one.
    bool platform = false;
    Value (*makeRecord)() = nullptr;  // null for Objects, and for records without a default constructor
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

// ---- Finding classes, types and fields
const ClassInfo* FindClass(std::string_view name);
const ClassInfo* FindClass(const std::type_info& object);  // typeid(T)
const ClassInfo* FindClassByPointer(const std::type_info& pointer);  // typeid(T*)
const Type* FindType(const std::type_info& pointer);  // finds lists, maps and records that some field or KnownType uses

// Makes a type known to FindType although no field has it. Registers itself before main().
struct KnownType {
    explicit KnownType(const Type& itsType) : type(itsType), next(std::exchange(first, this)) {}
    KnownType(const KnownType&) = delete;

    const Type& type;
    const KnownType* next;
    static inline constinit const KnownType* first = nullptr;
};

// Visits all fields, those of the base class first.
void EachField(const ClassInfo& info, void* object, FunctionRef<void(const NamedField&)> visit);
std::optional<NamedField> FindField(const ClassInfo& info, void* object, std::string_view name);
std::vector<std::string_view> FieldNames(std::string_view list);  // splits "a, b"

// ---- Reading, printing and copying
// Sets each field from the JSON member of the same name. Ignores unknown members, and nulls, which leave the field unchanged.
// Throws if a value has the wrong kind; the error names the member.
void ReadRecord(const ClassInfo& info, void* record, const JsonView& from);
// Reports values of the wrong kind to `onError`, and continues.
void ReadRecord(const ClassInfo& info, void* record, const JsonView& from, FunctionRef<void(const std::string& error)> onError);
void ReadField(Field field, const JsonView& from);
void PrintRecord(const ClassInfo& info, const void* record, std::string& to);

// Copies a field with everything in it that FIELDS lists. `handle` returns the reference to store for each Ref.
void CopyField(Field to, Field from, FunctionRef<RefBase(const RefBase&)> handle);

// ---- Static fields, see STATIC_FIELDS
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
