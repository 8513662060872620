/*
 * Owns a Lua state and runs calls from C++ into it under limits on memory and instructions. Run
 * passes a C++ callback through lua_pcall, while CallDirectly pushes the arguments unprotected and
 * returns false when one of them does not qualify. Both open a CallScope, which counts nested
 * calls in depth, refills the instruction budget for the outermost one and restores the stack. Lua
 * reports back through Allocate and Count, which keep the totals in the ScriptState. End closes
 * the state at once, or leaves that to the last CallScope.
 */
#include "platform/script/ScriptState.h"

#include <cstdlib>

#include "platform/base/Log.h"

static void* Allocate(void* owner, void* block, std::size_t before, std::size_t wanted) {
    auto& memory = static_cast<ScriptState*>(owner)->memory;
    // For a new block Lua passes a kind of object in `before`, not a size, so nothing is held yet.
    std::size_t held = block ? before : 0;
    if (wanted == 0) {
        std::free(block);
        memory -= held;
        return nullptr;
    }
    // Only growth can be refused. With 100 bytes left below the limit, growing a block from 50 to
    // 200 bytes needs 150 and fails, and Lua then raises a memory error unless collecting garbage
    // helps.
    if (wanted > held && memory + wanted - held > ScriptState::kMaxMemory) return nullptr;
    void* result = std::realloc(block, wanted);
    if (result) memory = memory + wanted - held;
    return result;
}

static void Count(lua_State* lua, lua_Debug*) { ScriptState::Of(lua).CountInstructions(lua, ScriptState::kCheckInterval); }

static int AddStack(lua_State* lua) {
    // luaL_tolstring also turns error values that are not texts into one. It leaves the text on
    // the stack, so `text` stays valid, and whichever string was pushed last is returned.
    std::string_view text = luaL_tolstring(lua, 1, nullptr);
    // An inner call may have added its stack trace already.
    if (text.find("\nstack traceback:") == text.npos) luaL_traceback(lua, lua, text.data(), 1);
    return 1;
}

static int Call(lua_State* lua) {
    (*static_cast<FunctionRef<void(lua_State*)>*>(lua_touserdata(lua, 1)))(lua);
    return 0;
}

ScriptState::ScriptState() {
    // Allocate already updates `memory` while lua_newstate runs, which works because the member
    // initialisers come before this body.
    running = lua = lua_newstate(Allocate, this);
    if (!lua) throw std::bad_alloc();
    *static_cast<ScriptState**>(lua_getextraspace(lua)) = this;
    // New coroutines inherit the hook, so their instructions count too.
    lua_sethook(lua, Count, LUA_MASKCOUNT, kCheckInterval);
}

ScriptState::~ScriptState() { Close(); }

void ScriptState::End() {
    ended = true;
    // Dropped at once, even if a call is still running and the Lua state has to stay open until it
    // returns.
    owner = nullptr;
    if (depth == 0) Close();
}

void ScriptState::Close() {
    // `lua` is null before lua_close runs, so a LuaReference that is destroyed by a finalizer does
    // not touch the registry of a closing state. A second Close does nothing.
    if (lua_State* closing = std::exchange(lua, nullptr)) lua_close(closing);
}

// Once the limit is reached, every further instruction raises an error, so that a script cannot go on after a pcall.
void ScriptState::CountInstructions(lua_State* at, std::int64_t instructions) {
    // The budget of 50,000,000 lasts for 50,000 checks of 1000 instructions. The next check makes
    // it negative and stops the script.
    instructionsLeft -= instructions;
    if (instructionsLeft >= 0) return;
    limitReached = true;
    lua_sethook(at, Count, LUA_MASKCOUNT, 1);
    luaL_error(at, "stopped after %d million instructions", static_cast<int>(kMaxInstructions / 1'000'000));
}

struct ScriptState::CallScope {  // a call from C++ into Lua; calls may be nested
    ScriptState& state;
    lua_State* at = state.running;
    int top = lua_gettop(at);

    explicit CallScope(ScriptState& s) : state(s) {
        // Must come before depth is raised: when a constructor throws, the destructor does not run
        // and could not lower it again.
        if (!lua_checkstack(at, LUA_MINSTACK)) throw ScriptError("the script's stack is full");
        // Nested calls share the budget of the outermost one, so a script gains no instructions by
        // calling back through C++.
        if (state.depth++) return;
        state.instructionsLeft = kMaxInstructions;
        if (std::exchange(state.limitReached, false)) lua_sethook(state.lua, Count, LUA_MASKCOUNT, kCheckInterval);
    }

    CallScope(const CallScope&) = delete;
    CallScope& operator=(const CallScope&) = delete;

    // The stack is reset before Close, since closing the state frees `at`.
    ~CallScope() {
        state.running = at;
        lua_settop(at, top);
        if (--state.depth == 0 && state.ended) state.Close();
    }
};

void ScriptState::Throw(lua_State* at) {
    const char* text = lua_tostring(at, -1);
    throw ScriptError(text ? text : "an error without a message");
}

void ScriptState::Run(FunctionRef<void(lua_State*)> f) {
    std::shared_ptr<ScriptState> keep = shared_from_this();  // the domain may be destroyed during the call
    CallScope scope(*this);
    lua_pushcfunction(scope.at, AddStack);
    lua_pushcfunction(scope.at, Protected<Call>);
    lua_pushlightuserdata(scope.at, &f);
    // Above scope.top lie AddStack, the wrapped Call and the address of f. The address stays valid
    // because f outlives lua_pcall.
    if (lua_pcall(scope.at, 1, 0, scope.top + 1) != LUA_OK) Throw(scope.at);
}

namespace {
// Pushes arguments without a protected call. The only possible error is a lack of memory, so HasMemory checks that there is
// enough.
struct DirectPush {
    lua_State* lua;
    int objects;
    std::shared_ptr<bool> over = nullptr;  // makes borrowed arguments unusable after the call

    ~DirectPush() {
        if (over) *over = true;
    }

    bool HasMemory(std::size_t size) const {
        // The limit here is 64 - 1 = 63 MiB. With 62 MiB in use, a text of 1 MiB is refused.
        return ScriptState::Of(lua).memory + size < ScriptState::kMaxMemory - ScriptState::kMemoryReserve;
    }

    bool PushObject(const void* self) const {
        // lua_rawgetp pushes nil for an unknown object. It may stay there, as CallScope clears the
        // stack when CallDirectly gives up.
        return self && *static_cast<Object* const*>(self) && lua_rawgetp(lua, objects, self) == LUA_TUSERDATA;
    }

    bool PushText(const std::string& text) const {
        if (!HasMemory(text.size())) return false;
        lua_pushlstring(lua, text.data(), text.size());
        return true;
    }

    bool PushBorrowed(const std::type_info& type, const void* thing) {
        if (!HasMemory(0)) return false;
        if (!over) over = std::make_shared<bool>(false);
        Value value = Value::Refer(type, thing);
        value.ExpireWhen(over);
        Push(lua, value);
        return true;
    }

    bool PushArgument(const std::type_info* type, const DirectArgument& argument) {
        if (argument.borrowed) return PushBorrowed(*type, argument.address);
        if (type == &PointerTo<int>) lua_pushinteger(lua, *static_cast<const int*>(argument.address));
        else if (type == &PointerTo<bool>) lua_pushboolean(lua, *static_cast<const bool*>(argument.address));
        else if (type == &PointerTo<float>) lua_pushnumber(lua, *static_cast<const float*>(argument.address));
        else if (type == &PointerTo<std::string>) return PushText(*static_cast<const std::string*>(argument.address));
        else return PushObject(argument.address);
        return true;
    }
};
}  // namespace

static Value ToResult(lua_State* lua, const LuaReference& function, const std::type_info* wanted) {
    if (wanted == &PointerTo<void>) return {};
    // 7 takes this short way. 3.0 is not an integer for Lua, and 2^31 changes in the cast, so both
    // go on to ToReturnValue, which accepts the first as 3 and throws for the second.
    if (wanted == &PointerTo<int> && lua_isinteger(lua, -1))
        if (lua_Integer x = lua_tointeger(lua, -1); x == static_cast<int>(x)) return Value::Own(static_cast<int>(x));
    return ToReturnValue(lua, function, wanted);
}

bool ScriptState::CallDirectly(const LuaReference& function, const Object* self, std::span<const std::type_info* const> types,
                               const DirectArgument* arguments, Value& result) {
    int count = static_cast<int>(types.size()) - 1;
    // The four other slots hold the objects table, AddStack, the function and self. 16 arguments
    // still fit into the 20 slots of LUA_MINSTACK, 17 do not.
    if (count + 4 > LUA_MINSTACK) return false;
    CallScope scope(*this);
    int onError = scope.top + 2;
    lua_rawgeti(scope.at, LUA_REGISTRYINDEX, objects);
    lua_pushcfunction(scope.at, AddStack);
    function.Push(scope.at);
    DirectPush push{scope.at, scope.top + 1};
    if (self && !push.PushObject(self->self.get())) return false;
    for (int i = 0; i < count; ++i)
        if (!push.PushArgument(types[static_cast<std::size_t>(i) + 1], arguments[i])) return false;
    if (lua_pcall(scope.at, count + (self ? 1 : 0), 1, onError) != LUA_OK) Throw(scope.at);
    // Converted while the result is still on the stack and borrowed arguments are still usable. On
    // return, `push` expires them before `scope` pops the result.
    result = ToResult(scope.at, function, types[0]);
    return true;
}

LuaReference::LuaReference(lua_State* lua, int index) : state(ScriptState::Of(lua).shared_from_this()) {
    lua_pushvalue(lua, index);
    // luaL_ref pops the copy pushed above. The shared `state` keeps the ScriptState object alive
    // after its Lua state has closed, so the destructor can still check it.
    m_ref = luaL_ref(lua, LUA_REGISTRYINDEX);
}

LuaReference::~LuaReference() {
    if (state->lua) luaL_unref(state->lua, LUA_REGISTRYINDEX, m_ref);
}
