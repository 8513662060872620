#include "platform/script/Script.h"

#include "platform/base/Log.h"
#include "platform/script/ScriptState.h"

ScriptRef::operator bool() const { return m_reference && m_reference->IsAlive(); }

static bool Usable(const ScriptRef& ref, const char* use) {
    if (ref) return true;
    Log::Warning(std::string(use) + (ref.Reference() ? ": its script has been unloaded" : ": the reference is empty"));
    return false;
}

// ---- Calls
static const std::type_info* NotVoid(const std::type_info* wanted) {
    return wanted && *wanted == PointerTo<void> ? nullptr : wanted;
}

// Calls the function on the stack. `pushed`: the number of arguments that already follow it there.
static void CallPushed(lua_State* lua, std::span<const Value> arguments, int pushed) {
    const int count = static_cast<int>(arguments.size());
    luaL_checkstack(lua, count + 1, "too many arguments");
    for (const Value& argument : arguments) Push(lua, argument);
    lua_call(lua, pushed + count, 1);
}

Value ScriptFunction::Call(const Args& arguments) const { return Invoke(arguments); }

Value ScriptFunction::Invoke(std::span<const Value> arguments, const std::type_info* wanted) const {
    Value result;
    if (!Usable(*this, "a script's function was called")) return result;
    auto reference = m_reference;  // the call may replace this object
    reference->state->Run([&](lua_State* lua) {
        reference->Push(lua);
        CallPushed(lua, arguments, 0);
        result = ToReturnValue(lua, *reference, NotVoid(wanted));
    });
    return result;
}

bool ScriptFunction::InvokeDirectly(const Object* self, std::span<const std::type_info* const> types,
                                    const DirectArgument* arguments, Value& result) const {
    if (!*this) return false;
    auto reference = m_reference;
    return reference->state->CallDirectly(*reference, self, types, arguments, result);
}

std::optional<Value> ScriptTable::Call(const std::string& function, std::span<const Value> arguments,
                                       const std::type_info* wanted) const {
    std::optional<Value> result;
    if (!Usable(*this, "a script's object was called")) return result;
    m_reference->state->Run([&](lua_State* lua) {
        m_reference->Push(lua);
        if (lua_getfield(lua, -1, function.c_str()) == LUA_TNIL) return;
        lua_insert(lua, -2);
        CallPushed(lua, arguments, 1);
        result = ToValue(lua, -1, NotVoid(wanted));
    });
    return result;
}

std::optional<Value> ScriptCoroutine::Resume() const {
    std::optional<Value> result;
    if (!Usable(*this, "a script's coroutine was resumed")) return result;
    m_reference->state->Run([&](lua_State* lua) {
        m_reference->Push(lua);
        lua_State* coroutine = lua_tothread(lua, -1);
        int count = 0;  // of the values that it yields
        const int status = lua_resume(coroutine, lua, 0, &count);
        if (status == LUA_YIELD) {
            lua_xmove(coroutine, lua, count);
            result = count ? ToValue(lua, -count) : Value();
        } else if (status != LUA_OK) {
            const char* text = luaL_tolstring(coroutine, -1, nullptr);
            luaL_traceback(lua, coroutine, text, 0);
            lua_error(lua);
        }
    });
    return result;
}

// ---- Tables
Value ScriptTable::Get(const Value& key) const {
    Value result;
    if (!Usable(*this, "a script's table was read")) return result;
    m_reference->state->Run([&](lua_State* lua) {
        m_reference->Push(lua);
        Push(lua, key);
        lua_gettable(lua, -2);
        result = ToValue(lua, -1);
    });
    return result;
}

void ScriptTable::Set(const Value& key, const Value& value) const {
    if (!Usable(*this, "a script's table was written")) return;
    m_reference->state->Run([&](lua_State* lua) {
        m_reference->Push(lua);
        Push(lua, key);
        Push(lua, value);
        lua_settable(lua, -3);
    });
}

int ScriptTable::Count() const {
    int count = 0;
    if (!Usable(*this, "a script's table was read")) return count;
    m_reference->state->Run([&](lua_State* lua) {
        m_reference->Push(lua);
        count = static_cast<int>(luaL_len(lua, -1));
    });
    return count;
}

void ScriptTable::Each(FunctionRef<void(const Value&, const Value&)> visit) const {
    if (!Usable(*this, "a script's table was read")) return;
    m_reference->state->Run([&](lua_State* lua) {
        m_reference->Push(lua);
        for (lua_pushnil(lua); lua_next(lua, -2); lua_pop(lua, 1)) visit(ToValue(lua, -2), ToValue(lua, -1));
    });
}

// ---- Conversion to C++ types
void* ScriptRef::ReadAs(const std::type_info& wanted) const {
    if (!*this) return nullptr;
    if (!m_converted) m_converted = std::make_shared<std::deque<Value>>();
    for (const Value& known : *m_converted)
        if (*known.type == wanted) return known.Data();
    Value read;
    try {
        m_reference->state->Run([&](lua_State* lua) {
            m_reference->Push(lua);
            read = ToValue(lua, -1, &wanted);
        });
    } catch (const ScriptError&) {
        return nullptr;
    }
    if (!read || *read.type != wanted) return nullptr;
    return m_converted->emplace_back(std::move(read)).Data();
}

// ---- JSON
void PushJson(lua_State* lua, const JsonView& from) {
    luaL_checkstack(lua, 4, "too deep");
    switch (from.GetKind()) {
        case JsonView::Null: return lua_pushnil(lua);
        case JsonView::Bool: return lua_pushboolean(lua, from.AsBool());
        case JsonView::Int: return lua_pushinteger(lua, from.AsInt());
        case JsonView::Double: return lua_pushnumber(lua, from.AsReal());
        case JsonView::Text: lua_pushlstring(lua, from.AsText().data(), from.AsText().size()); return;
        case JsonView::List: {
            lua_newtable(lua);
            lua_Integer i = 0;
            return from.Items([&](JsonView item) {
                PushJson(lua, item);
                lua_rawseti(lua, -2, ++i);
            });
        }
        case JsonView::Record:
            lua_newtable(lua);
            return from.Members([&](std::string_view key, JsonView item) {
                lua_pushlstring(lua, key.data(), key.size());
                PushJson(lua, item);
                lua_rawset(lua, -3);
            });
    }
}

static bool IsList(lua_State* lua, int index) {  // an empty table counts as a list
    if (lua_rawlen(lua, index) > 0) return true;
    lua_pushnil(lua);
    if (!lua_next(lua, index)) return true;
    lua_pop(lua, 2);
    return false;
}

static void PrintList(lua_State* lua, int index, std::string& to, int depth) {
    to += '[';
    for (lua_Integer i = 1, count = CountItems(lua, index); i <= count; ++i) {
        if (i > 1) to += ',';
        lua_rawgeti(lua, index, i);
        PrintJson(lua, lua_gettop(lua), to, depth);
        lua_pop(lua, 1);
    }
    to += ']';
}

static std::string MemberName(lua_State* lua, int index) {
    if (lua_isinteger(lua, index)) return std::to_string(lua_tointeger(lua, index));
    if (lua_type(lua, index) != LUA_TSTRING)
        throw std::invalid_argument(std::string("a key must be a text or a whole number, found ") +
                                    luaL_tolstring(lua, index, nullptr));
    return ToValue(lua, index, &PointerTo<std::string>).As<std::string>();
}

static void PrintMembers(lua_State* lua, int index, std::string& to, int depth) {
    std::map<std::string, std::string> members;
    for (lua_pushnil(lua); lua_next(lua, index); lua_pop(lua, 1)) {
        auto [member, isNew] = members.try_emplace(MemberName(lua, -2));
        if (!isNew) throw std::invalid_argument("a table has the key " + member->first + " both as a number and as a text");
        PrintJson(lua, lua_gettop(lua), member->second, depth);
    }
    to += '{';
    for (std::size_t start = to.size(); const auto& [key, text] : members) {
        if (to.size() > start) to += ',';
        PrintJsonText(to, key);
        to += ':' + text;
    }
    to += '}';
}

void PrintJson(lua_State* lua, int index, std::string& to, int depth) {
    constexpr int kMaxDepth = 100;
    luaL_checkstack(lua, 8, "too deep");
    if (depth > kMaxDepth) throw std::invalid_argument("a table that contains itself cannot be written as JSON");
    switch (lua_type(lua, index)) {
        case LUA_TNIL: to += "null"; return;
        case LUA_TBOOLEAN: to += lua_toboolean(lua, index) ? "true" : "false"; return;
        case LUA_TNUMBER:
            if (lua_isinteger(lua, index)) to += std::to_string(lua_tointeger(lua, index));
            else PrintJsonNumber(to, lua_tonumber(lua, index));
            return;
        case LUA_TSTRING: {
            std::size_t length = 0;
            const char* text = lua_tolstring(lua, index, &length);
            return PrintJsonText(to, {text, length});
        }
        case LUA_TTABLE:
            if (IsList(lua, index)) return PrintList(lua, index, to, depth + 1);
            return PrintMembers(lua, index, to, depth + 1);
        case LUA_TUSERDATA:
            if (TypedAddress member = AddressOf(*static_cast<UserData*>(lua_touserdata(lua, index))); member.document)
                return member.document->print(member.address, to);
            [[fallthrough]];
        default: throw std::invalid_argument(std::string("a ") + luaL_typename(lua, index) + " cannot be written as JSON");
    }
}

std::string ScriptRef::Json() const {
    std::string text;
    if (!Usable(*this, "a script's table was read")) return "null";
    m_reference->state->Run([&](lua_State* lua) {
        m_reference->Push(lua);
        PrintJson(lua, lua_gettop(lua), text);
    });
    return text;
}
