#include "platform/script/ScriptState.h"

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

void ScriptState::Run(FunctionRef<void(lua_State*)> f) {
    struct Level {
        ScriptState& state;
        lua_State* before = state.running;
        int top = lua_gettop(before);
        std::shared_ptr<ScriptState> keep;  // the outermost call only
        explicit Level(ScriptState& s) : state(s) {
            if (state.depth++) return;
            keep = state.shared_from_this();
            state.left = kInstructions;
            if (std::exchange(state.spent, false)) lua_sethook(state.lua, Count, LUA_MASKCOUNT, kStep);
        }
        ~Level() {
            state.running = before;
            lua_settop(before, top);
            if (--state.depth == 0 && state.over) state.Close();
        }
    } level(*this);
    lua_State* at = level.before;
    if (!lua_checkstack(at, LUA_MINSTACK)) throw ScriptError("the script's stack is full");
    lua_pushcfunction(at, AddStack);
    lua_pushcfunction(at, Protected<Call>);
    lua_pushlightuserdata(at, &f);
    if (lua_pcall(at, 1, 0, level.top + 1) == LUA_OK) return;
    const char* text = lua_tostring(at, -1);
    throw ScriptError(text ? text : "an error without text");
}

ScriptThing::ScriptThing(lua_State* lua, int index) : state(ScriptState::Of(lua).shared_from_this()) {
    lua_pushvalue(lua, index);
    m_ref = luaL_ref(lua, LUA_REGISTRYINDEX);
}
ScriptThing::~ScriptThing() {
    if (state->lua) luaL_unref(state->lua, LUA_REGISTRYINDEX, m_ref);
}
