#pragma once
#include <lauxlib.h>  // not lua.hpp: a Lua that is built as C++ may name its functions as C++ does
#include <typeindex>

#include "platform/script/Document.h"
#include "platform/script/TypeInfo.h"

// The Lua state behind a domain; only the files of this folder see it. Lua's errors are C++ exceptions here, so that
// destructors run, and everything that may raise one runs inside Run.
struct ScriptState : std::enable_shared_from_this<ScriptState> {
    static constexpr std::size_t kMemory = 64 << 20, kReserve = 1 << 20;
    static constexpr std::int64_t kInstructions = 50'000'000;
    static constexpr int kStep = 1000;  // instructions between two looks

    ScriptState();
    ~ScriptState();
    void End();  // at once, or when the call that is running is over

    void Run(FunctionRef<void(lua_State*)> f);
    // Most calls of a patch pass and return numbers, texts and known objects: these need no protection of their own.
    bool CallDirectly(const ScriptThing& function, const Object* self, std::span<const std::type_info* const> types,
                      const DirectArgument* arguments, Value& result);
    static ScriptState& Of(lua_State* lua) { return **static_cast<ScriptState**>(lua_getextraspace(lua)); }
    void Spend(lua_State* lua, std::int64_t instructions);

    lua_State* lua = nullptr;  // none once the domain is gone
    lua_State* running = nullptr;  // the coroutine that is now at work, else the state itself
    std::size_t memory = 0;
    std::int64_t left = 0;
    int depth = 0;
    bool over = false, spent = false;

    std::vector<std::shared_ptr<bool>> lent;  // for the calls that are running

    int objects = 0;  // Lua's own table: from an object's address to what scripts hold of it
    std::unordered_map<std::string, TypeInfo*> bound;
    bool allBound = false;
    std::vector<TypeInfo*> used;  // bound classes that the scripts have named
    std::vector<std::unique_ptr<TypeInfo>> declared;
    std::vector<TypeInfo*> types;
    std::unordered_map<std::string, std::function<Value(const ScriptTable&)>> adapters;

    struct Converter {  // PointerTo the std::function, Slot or Event
        Value (*make)(const ScriptFunction& function);
        void (*assign)(void* field, const ScriptFunction& function);
    };
    std::unordered_map<std::type_index, Converter> converters;
    Owned<Object> owner = MakeOwned<Object>();  // of the callbacks that scripts leave in the program

private:
    struct Level;
    void Close();
    [[noreturn]] void Throw(lua_State* at);
};

struct Working {  // calls from C++ go on with the coroutine that called it
    explicit Working(lua_State* lua) : m_state(ScriptState::Of(lua)), m_before(std::exchange(m_state.running, lua)) {}
    ~Working() { m_state.running = m_before; }

private:
    ScriptState& m_state;
    lua_State* m_before;
};
// Makes a C function of F: what F throws becomes an error of the script.
template <auto F>
int Protected(lua_State* lua) {
    Working working(lua);
    std::string error;
    try {
        return F(lua);
    } catch (const std::exception& e) {
        error = e.what();
    }
    luaL_where(lua, 1);
    if (std::string_view where = lua_tostring(lua, -1); error.starts_with(where)) error.erase(0, where.size());  // in a recursion
    lua_pushlstring(lua, error.data(), error.size());
    lua_concat(lua, 2);
    error = {};
    return lua_error(lua);
}

struct ScriptThing {  // keeps one thing of a script from being collected
    ScriptThing(lua_State* lua, int index);
    ScriptThing(const ScriptThing&) = delete;
    ScriptThing& operator=(const ScriptThing&) = delete;
    ~ScriptThing();
    void Push(lua_State* lua) const { lua_rawgeti(lua, LUA_REGISTRYINDEX, m_ref); }
    bool Lives() const { return state->lua && !state->over; }

    std::shared_ptr<ScriptState> state;

private:
    int m_ref;
};

// ---- Values.cpp: between Lua's stack and C++
void Push(lua_State* lua, const Value& value);
// `wanted`: PointerTo<T>. A number becomes exactly a T, or it throws.
Value Take(lua_State* lua, int index, const std::type_info* wanted = nullptr);
Value TakeReturned(lua_State* lua, const ScriptThing& function, const std::type_info* wanted);  // else its line is named
void PushJson(lua_State* lua, const JsonView& from);
void PrintJson(lua_State* lua, int index, std::string& to, int depth = 0);
struct PlainKind {  // numbers, texts, vectors, colours: they are copied
    void (*push)(lua_State* lua, const void* object);
    Value (*take)(lua_State* lua, int index);
    void (*assign)(lua_State* lua, int index, void* to);
    bool box = false;  // a RefOutParam of it
};
const PlainKind* FindPlain(const std::type_info& pointer);
void OpenWaits(lua_State* lua);

// ---- Places.cpp: where a field, an item or a part of them lies
struct Place {
    void* address = nullptr;
    const Type* type = nullptr;  // unknown for an object itself
    const ClassInfo* record = nullptr;
    const Document* document = nullptr;

    Place() = default;
    Place(void* at, const Type& itsType);
    Place(void* at, const std::type_info& pointer);  // PointerTo its class
};
struct Native {
    Value value;
    struct Step {
        std::string field;
        std::size_t item = 0;  // from 1
    };
    std::vector<Step> path;  // from the value down to the record or list meant; walked anew each time, so nothing dangles
};
Place PlaceOf(const Value& value);
Place PlaceOf(const Native& native);
Place PartOf(const Place& whole, const Native::Step& step);
Place ItemOf(const Place& list, std::size_t item);
Native::Step TakeStep(lua_State* lua, int index);
void PushPlace(lua_State* lua, const Place& place, Native part);  // a number or text by itself, else the part of the object
void Assign(lua_State* lua, int index, const Place& place);
Value CopyPart(const Native& native);
Value CopyDocument(const Place& from, const Document& to);
Value MakeFromTable(lua_State* lua, int index, const std::type_info& wanted);

// ---- Objects.cpp: things of the program in a script's hands
void PushNative(lua_State* lua, Native native);
void PushObject(lua_State* lua, const Value& object);  // the same thing is the same in Lua
void OpenObjects(lua_State* lua);
int ReadBehind(lua_State* lua);  // a member of the object that stands for a script's; nil when neither has it
std::optional<std::vector<Value>> TakeArguments(lua_State* lua, const Method& method, int first, std::string& problem);
int CallMethods(lua_State* lua, const std::vector<Method*>& methods, const Value& self, int first, const std::string& name);

// ---- Classes.cpp: what scripts declare
void OpenClasses(lua_State* lua);
void PushClass(lua_State* lua, TypeInfo& type);
TypeInfo& DeclaredClass(lua_State* lua, int index);  // that this table stands for
std::vector<std::unique_ptr<TypeInfo>> NewClasses(ScriptState& state);  // declared since the last time
