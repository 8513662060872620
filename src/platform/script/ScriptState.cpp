#include "platform/script/ScriptState.h"

#include <algorithm>
#include <cstdlib>

#include "platform/base/Log.h"

static void* Allocate(void* owner, void* block, std::size_t before, std::size_t wanted) {
    auto& memory = static_cast<ScriptState*>(owner)->memory;
    std::size_t held = block ? before : 0;
    if (wanted == 0) {
        std::free(block);
        memory -= held;
        return nullptr;
    }
    if (wanted > held && memory + wanted - held > ScriptState::kMemory) return nullptr;
    void* result = std::realloc(block, wanted);
    if (result) memory = memory + wanted - held;
    return result;
}
static void Count(lua_State* lua, lua_Debug*) { ScriptState::Of(lua).Spend(lua, ScriptState::kStep); }
static int AddStack(lua_State* lua) {
    const char* text = luaL_tolstring(lua, 1, nullptr);
    luaL_traceback(lua, lua, text, 1);
    return 1;
}
static int Call(lua_State* lua) {
    (*static_cast<FunctionRef<void(lua_State*)>*>(lua_touserdata(lua, 1)))(lua);
    return 0;
}

ScriptState::ScriptState() {
    running = lua = lua_newstate(Allocate, this);
    if (!lua) throw std::bad_alloc();
    *static_cast<ScriptState**>(lua_getextraspace(lua)) = this;
    lua_sethook(lua, Count, LUA_MASKCOUNT, kStep);
}
ScriptState::~ScriptState() { Close(); }
void ScriptState::End() {
    over = true;
    owner = nullptr;
    if (depth == 0) Close();
}
void ScriptState::Close() {
    if (lua_State* closing = std::exchange(lua, nullptr)) lua_close(closing);
}

// Once the instructions are used up every further one is an error, so that no pcall outlives it.
void ScriptState::Spend(lua_State* at, std::int64_t instructions) {
    left -= instructions;
    if (left >= 0) return;
    spent = true;
    lua_sethook(at, Count, LUA_MASKCOUNT, 1);
    luaL_error(at, "stopped after %d million instructions", static_cast<int>(kInstructions / 1'000'000));
}

struct ScriptState::Level {  // a call from outside, or one inside of it
    ScriptState& state;
    lua_State* at = state.running;
    int top = lua_gettop(at);
    explicit Level(ScriptState& s) : state(s) {
        if (!lua_checkstack(at, LUA_MINSTACK)) throw ScriptError("the script's stack is full");
        if (state.depth++) return;
        state.left = kInstructions;
        if (std::exchange(state.spent, false)) lua_sethook(state.lua, Count, LUA_MASKCOUNT, kStep);
    }
    Level(const Level&) = delete;
    Level& operator=(const Level&) = delete;
    ~Level() {
        state.running = at;
        lua_settop(at, top);
        if (--state.depth == 0 && state.over) state.Close();
    }
};
void ScriptState::Throw(lua_State* at) {
    const char* text = lua_tostring(at, -1);
    throw ScriptError(text ? text : "an error without text");
}
void ScriptState::Run(FunctionRef<void(lua_State*)> f) {
    std::shared_ptr<ScriptState> keep = shared_from_this();  // the domain may end in the middle
    Level level(*this);
    lua_pushcfunction(level.at, AddStack);
    lua_pushcfunction(level.at, Protected<Call>);
    lua_pushlightuserdata(level.at, &f);
    if (lua_pcall(level.at, 1, 0, level.top + 1) != LUA_OK) Throw(level.at);
}

// Nothing in here but the call itself can raise an error of Lua.
static bool PushQuickly(lua_State* lua, const Value& value, int objects) {
    if (const void* object = value.Followed().self.get()) {
        if (!value.Data()) return false;
        lua_rawgeti(lua, LUA_REGISTRYINDEX, objects);
        bool known = lua_rawgetp(lua, -1, object) == LUA_TUSERDATA;
        lua_remove(lua, -2);
        return known;
    }
    if (value.type == &PointerTo<int>)
        lua_pushinteger(lua, *static_cast<int*>(value.Data()));
    else if (value.type == &PointerTo<bool>)
        lua_pushboolean(lua, *static_cast<bool*>(value.Data()));
    else if (value.type == &PointerTo<float>)
        lua_pushnumber(lua, *static_cast<float*>(value.Data()));
    else
        return false;
    return true;
}
bool ScriptState::CallQuickly(const ScriptThing& function, std::span<const Value> arguments, const std::type_info* wanted,
                              Value& result) {
    static const std::type_info* const plain[] = {&PointerTo<void>,        &PointerTo<int>,   &PointerTo<bool>,
                                                  &PointerTo<std::string>, &PointerTo<float>, &PointerTo<long>};
    if (arguments.size() + 4 > LUA_MINSTACK || std::find(std::begin(plain), std::end(plain), wanted) == std::end(plain))
        return false;
    Level level(*this);
    lua_pushcfunction(level.at, AddStack);
    function.Push(level.at);
    for (const Value& argument : arguments)
        if (!PushQuickly(level.at, argument, objects)) return false;
    int results = wanted != plain[0];
    if (lua_pcall(level.at, static_cast<int>(arguments.size()), results, level.top + 1) != LUA_OK) Throw(level.at);
    if (wanted == plain[1] && lua_isinteger(level.at, -1) &&
        lua_tointeger(level.at, -1) == static_cast<int>(lua_tointeger(level.at, -1)))
        result = Value::Own(static_cast<int>(lua_tointeger(level.at, -1)));
    else if (results)
        result = Take(level.at, -1, wanted);
    return true;
}

ScriptThing::ScriptThing(lua_State* lua, int index) : state(ScriptState::Of(lua).shared_from_this()) {
    lua_pushvalue(lua, index);
    m_ref = luaL_ref(lua, LUA_REGISTRYINDEX);
}
ScriptThing::~ScriptThing() {
    if (state->lua) luaL_unref(state->lua, LUA_REGISTRYINDEX, m_ref);
}
