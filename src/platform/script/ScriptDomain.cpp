#include "platform/script/ScriptDomain.h"

#include <lualib.h>

#include "platform/base/Log.h"
#include "platform/script/ScriptState.h"

static int Print(lua_State* lua) {
    std::string text;
    for (int i = 1, count = lua_gettop(lua); i <= count; ++i) {
        std::size_t length = 0;
        const char* part = luaL_tolstring(lua, i, &length);
        text += (i > 1 ? "\t" : "") + std::string(part, length);
        lua_pop(lua, 1);
    }
    Log::Info(text);
    return 0;
}

static int CountForCoroutine(lua_State* lua) {
    ScriptState::Of(lua).CountInstructions(lua, ScriptState::kCheckInterval);
    return 0;
}

// Closes gaps in the instruction limit: Lua does not count instructions in finalizers and in the handler of xpcall, and each new
// coroutine starts with a count of its own.
static constexpr const char* kLimits = R"lua(
local spend = ...
local setmetatable, rawget, pcall, create, wrap = setmetatable, rawget, pcall, coroutine.create, coroutine.wrap
function _G.setmetatable(table, meta)
    if meta and rawget(meta, "__gc") ~= nil then error("no __gc in scripts", 2) end
    return setmetatable(table, meta)
end
local function handled(handler, done, ...)
    if done then return true, ... end
    return false, handler(...)
end
function xpcall(f, handler, ...) return handled(handler, pcall(f, ...)) end
function coroutine.create(f) spend() return create(f) end
function coroutine.wrap(f) spend() return wrap(f) end
for _, name in ipairs { "load", "loadfile", "dofile", "collectgarbage", "warn" } do _G[name] = nil end
string.dump = nil
)lua";

static void Open(lua_State* lua) {
    static const luaL_Reg libraries[] = {{LUA_GNAME, luaopen_base},       {LUA_STRLIBNAME, luaopen_string},
                                         {LUA_TABLIBNAME, luaopen_table}, {LUA_MATHLIBNAME, luaopen_math},
                                         {LUA_UTF8LIBNAME, luaopen_utf8}, {LUA_COLIBNAME, luaopen_coroutine}};
    for (const auto& library : libraries) {
        luaL_requiref(lua, library.name, library.func, 1);
        lua_pop(lua, 1);
    }
    lua_register(lua, "print", Protected<Print>);
    if (luaL_loadstring(lua, kLimits) != LUA_OK) lua_error(lua);
    lua_pushcfunction(lua, CountForCoroutine);
    lua_call(lua, 1, 0);
    OpenObjects(lua);
    OpenWaits(lua);
    OpenClasses(lua);
}

static void* ReadScript(const Value& value, const std::type_info& wanted) {
    if (*value.type == PointerTo<ScriptFunction>) return static_cast<ScriptFunction*>(value.Data())->ReadAs(wanted);
    return *value.type == PointerTo<ScriptTable> ? static_cast<ScriptTable*>(value.Data())->ReadAs(wanted) : nullptr;
}

ScriptDomain::ScriptDomain() : m_state(std::make_shared<ScriptState>()) {
    Value::readScript = &ReadScript;
    m_state->Run([](lua_State* lua) { Open(lua); });
    AddConverter(
        *m_state, PointerTo<ScriptFunction>, [](const ScriptFunction& function) { return Value::Own(function); },
        [](void* field, const ScriptFunction& function) { *static_cast<ScriptFunction*>(field) = function; });
    AddConverter(
        *m_state, PointerTo<MethodInfo>,
        [](const ScriptFunction& function) { return Value::Own(MethodInfo{.isStatic = true, .script = function}); }, nullptr);
}

ScriptDomain::~ScriptDomain() {
    m_state->End();
    for (auto& type : m_state->declared) {  // breaks reference cycles: the classes hold the state that holds them
        type->declaration = {};
        type->attributes.clear();
        for (MethodInfo& method : type->methods) {
            method.script = {};
            method.attributes.clear();
        }
        for (MethodInfo& method : type->constructors) method.script = {};
    }
}

Value ScriptDomain::Load(std::string_view text, const std::string& name) {
    Value result;
    m_state->Run([&](lua_State* lua) {
        // Text only: manipulated bytecode could access any memory.
        if (luaL_loadbufferx(lua, text.data(), text.size(), ("=" + name).c_str(), "t") != LUA_OK) lua_error(lua);
        lua_call(lua, 0, 1);
        result = ToValue(lua, -1);
    });
    return result;
}

void ScriptDomain::Global(const std::string& name, const Value& value) {
    m_state->Run([&](lua_State* lua) {
        Push(lua, value);
        lua_setglobal(lua, name.c_str());
    });
}

Value ScriptDomain::Global(const std::string& name) const {
    Value result;
    m_state->Run([&](lua_State* lua) {
        lua_getglobal(lua, name.c_str());
        result = ToValue(lua, -1);
    });
    return result;
}

Value ScriptDomain::Call(const std::string& function, const Args& arguments) const {
    Value found = Global(function);
    if (!found.Holds<ScriptFunction>()) throw ScriptError("the script has no function " + function);
    return found.As<ScriptFunction>().Call(arguments);
}

// ---- Classes
const std::vector<TypeInfo*>& ScriptDomain::Types() {
    ScriptState& state = *m_state;
    for (auto& type : NewClasses(state)) state.declared.push_back(std::move(type));
    state.types.clear();
    for (auto& type : state.declared) {
        // The base is a class of a script if there is one, otherwise a C++ class, which may have the same name.
        if (auto base = type->declaration.Get("base").Get<ScriptTable>())
            type->base = state.declared.at(static_cast<std::size_t>(base->Get("number").As<int>()) - 1).get();
        else if (auto name = type->declaration.Get("baseName").Get<std::string>()) type->base = TypeInfo::Find(*name);
        state.types.push_back(type.get());
    }
    state.types.insert(state.types.end(), state.used.begin(), state.used.end());
    return state.types;
}

void ScriptDomain::BindAll() { m_state->allBound = true; }

void ScriptDomain::RegisterBaseClass(TypeInfo& type, std::function<Value(const ScriptTable&)> make) {
    m_state->adapters[type.name] = std::move(make);
}

Object* CallbackOwner(const ScriptFunction& function) {
    if (Object* owner = function.Reference()->state->owner.get()) return owner;
    throw ScriptError("the script has been unloaded, and cannot be called back");  // it has unloaded itself while running
}

void AddConverter(ScriptState& state, const std::type_info& type, Value (*make)(const ScriptFunction&),
                  void (*assign)(void*, const ScriptFunction&)) {
    state.converters[type] = {make, assign};
}
