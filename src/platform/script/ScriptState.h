#pragma once
#include <lauxlib.h>  // not lua.hpp, which declares the functions extern "C": Lua is built as C++ here
#include <typeindex>

#include "platform/script/Document.h"
#include "platform/script/TypeInfo.h"

// The Lua state of a ScriptDomain, for the files of this folder only. As Lua is built as C++, its errors are C++ exceptions and
// run destructors. All calls that may raise a Lua error must happen inside Run.
struct ScriptState : std::enable_shared_from_this<ScriptState> {
    static constexpr std::size_t kMaxMemory = 64 << 20;
    static constexpr std::size_t kMemoryReserve = 1 << 20;  // what CallDirectly leaves free, as it must not run out of memory
    static constexpr std::int64_t kMaxInstructions = 50'000'000;
    static constexpr int kCheckInterval = 1000;  // instructions between two checks of the limit

    ScriptState();
    ~ScriptState();
    void End();  // closes the Lua state, after the running call if there is one

    void Run(FunctionRef<void(lua_State*)> f);
    // A fast path for arguments that can be pushed without a protected call: numbers, texts and objects that the script already
    // knows. Most calls into a patch have only such arguments. Returns false if the function was not called.
    bool CallDirectly(const LuaReference& function, const Object* self, std::span<const std::type_info* const> types,
                      const DirectArgument* arguments, Value& result);
    static ScriptState& Of(lua_State* lua) { return **static_cast<ScriptState**>(lua_getextraspace(lua)); }
    void CountInstructions(lua_State* lua, std::int64_t instructions);

    lua_State* lua = nullptr;  // null once it is closed
    lua_State* running = nullptr;  // the running coroutine, or else `lua`
    std::size_t memory = 0;
    std::int64_t instructionsLeft = 0;
    int depth = 0;
    bool ended = false, limitReached = false;

    std::vector<std::shared_ptr<bool>> borrowFlags;  // of the values that running calls have borrowed, see Value::ExpireWhen

    int objects = 0;  // registry index of a weak table that maps the address of an object to its userdata
    bool allBound = false;  // see ScriptDomain::BindAll
    std::vector<TypeInfo*> used;  // C++ classes that the scripts have used
    std::vector<std::unique_ptr<TypeInfo>> declared;
    std::vector<TypeInfo*> types;
    std::unordered_map<std::string, std::function<Value(const ScriptTable&)>> adapters;

    struct Converter {  // turns a script's function into a std::function or Slot, or subscribes it to an Event
        Value (*make)(const ScriptFunction& function);
        void (*assign)(void* field, const ScriptFunction& function);
    };
    std::unordered_map<std::type_index, Converter> converters;  // keyed by PointerTo the std::function, Slot or Event
    Owned<Object> owner = MakeOwned<Object>();  // the owner of all callbacks that scripts have passed to C++

private:
    struct CallScope;
    void Close();
    [[noreturn]] void Throw(lua_State* at);
};

struct CoroutineScope {  // while it exists, calls from C++ into Lua use this coroutine
    explicit CoroutineScope(lua_State* lua) : m_state(ScriptState::Of(lua)), m_before(std::exchange(m_state.running, lua)) {}
    ~CoroutineScope() { m_state.running = m_before; }

private:
    ScriptState& m_state;
    lua_State* m_before;
};

// Wraps F as a lua_CFunction. Exceptions of F become errors of the script.
template <auto F>
int Protected(lua_State* lua) {
    CoroutineScope scope(lua);
    std::string error;
    try {
        return F(lua);
    } catch (const std::exception& e) {
        error = e.what();
    }
    luaL_where(lua, 1);
    // In a recursion the error already begins with this location.
    if (std::string_view where = lua_tostring(lua, -1); error.starts_with(where)) error.erase(0, where.size());
    lua_pushlstring(lua, error.data(), error.size());
    lua_concat(lua, 2);
    error = {};
    return lua_error(lua);
}

struct LuaReference {  // keeps a Lua value from being garbage-collected
    LuaReference(lua_State* lua, int index);
    LuaReference(const LuaReference&) = delete;
    LuaReference& operator=(const LuaReference&) = delete;
    ~LuaReference();
    void Push(lua_State* lua) const { lua_rawgeti(lua, LUA_REGISTRYINDEX, m_ref); }
    bool IsAlive() const { return state->lua && !state->ended; }

    std::shared_ptr<ScriptState> state;

private:
    int m_ref;
};

// ---- Values.cpp: conversion between Lua's stack and C++
void Push(lua_State* lua, const Value& value);
// `wanted`: PointerTo the type to convert to. Throws if a number does not fit that type.
Value ToValue(lua_State* lua, int index, const std::type_info* wanted = nullptr);
Value ToReturnValue(lua_State* lua, const LuaReference& function, const std::type_info* wanted);  // errors name its line
// Returns the length of a list, without nils at its end. Throws if the table also has other keys, which a list would lose.
lua_Integer CountItems(lua_State* lua, int index);
void PushJson(lua_State* lua, const JsonView& from);
void PrintJson(lua_State* lua, int index, std::string& to, int depth = 0);

struct PlainKind {  // how a type is converted whose values are copied: numbers, texts, vectors and colours
    void (*push)(lua_State* lua, const void* object);
    Value (*toValue)(lua_State* lua, int index);
    void (*assign)(lua_State* lua, int index, void* to);
    bool isOutParam = false;  // the type is a RefOutParam
};

const PlainKind* FindPlain(const std::type_info& pointer);
void OpenWaits(lua_State* lua);

// ---- Members.cpp: access to fields, items and their members
struct TypedAddress {
    void* address = nullptr;
    const Type* type = nullptr;  // null for an Object
    const ClassInfo* record = nullptr;
    const Document* document = nullptr;

    TypedAddress() = default;
    TypedAddress(void* at, const Type& itsType);
    TypedAddress(void* at, const std::type_info& pointer);  // PointerTo its class
};

struct UserData {
    Value value;
    struct Step {
        std::string field;
        std::size_t item = 0;  // from 1; 0 if the step is a field
    };
    std::vector<Step> path;  // leads to a record or list inside the value; followed on each access, so that nothing dangles
};

TypedAddress AddressOf(const Value& value);
TypedAddress AddressOf(const UserData& userData);
TypedAddress MemberOf(const TypedAddress& whole, const UserData::Step& step);
TypedAddress ItemOf(const TypedAddress& list, std::size_t item);
UserData::Step ToStep(lua_State* lua, int index);
// Pushes a plain value as a copy, the object that a reference refers to, or anything else as `part`.
void PushMember(lua_State* lua, const TypedAddress& member, UserData part);
void Assign(lua_State* lua, int index, const TypedAddress& target);
Value CopyPart(const UserData& userData);
Value CopyDocument(const TypedAddress& from, const Document& to);
Value MakeFromTable(lua_State* lua, int index, const std::type_info& wanted);

// ---- Objects.cpp: C++ objects in scripts
void PushUserData(lua_State* lua, UserData userData);
void PushObject(lua_State* lua, const Value& object);  // the same object is always the same userdata
void OpenObjects(lua_State* lua);
int ReadNativeMember(lua_State* lua);  // of the C++ object that represents a script's object; nil if there is none
std::optional<std::vector<Value>> ToArguments(lua_State* lua, const Method& method, int first, std::string& problem);
int CallMethods(lua_State* lua, const std::vector<Method*>& methods, const Value& self, int first, const std::string& name);

// ---- Classes.cpp: classes in scripts
void OpenClasses(lua_State* lua);
void PushClass(lua_State* lua, TypeInfo& type);
TypeInfo& DeclaredClass(lua_State* lua, int index);  // the class that a table represents
std::vector<std::unique_ptr<TypeInfo>> NewClasses(ScriptState& state);  // declared since the last call
