/*
 * Translates JSON documents to Lua values and back by recursion, and gives Lua a function that
 * reads tables from files. PushDocument() leaves one value on the stack, while ReadDocument()
 * leaves the stack as it found it. For each table, ReadDocument() first decides between array and
 * object and then checks that the keys fit that choice. Input that does not fit raises a Lua
 * error, so the call does not return.
 */
#include "server/LuaDocument.h"

#include <algorithm>

#include "core/json/JsonExt.h"
#include "platform/files/Files.h"

void PushDocument(lua_State* lua, const JsonData& data) {
    // Table, key and value are on the stack at the same time; each nested call reserves its own
    // slots.
    luaL_checkstack(lua, 4, "message");
    switch (data.Type()) {
        // Storing nil in a table stores nothing, so such a member is absent in Lua. In an array
        // the position still advances: the items 1, None and 3 get the keys 1 and 3.
        case JsonType::None: return lua_pushnil(lua);
        case JsonType::Boolean: return lua_pushboolean(lua, data.As<bool>());
        case JsonType::Int:
        case JsonType::Long: return lua_pushinteger(lua, data.As<std::int64_t>());
        case JsonType::Double: return lua_pushnumber(lua, data.As<double>());
        case JsonType::String: lua_pushlstring(lua, data.Text().data(), data.Text().size()); return;
        default: break;
    }
    lua_newtable(lua);
    int position = 0;
    for (const JsonData& item : data) {
        if (data.IsObject()) lua_pushlstring(lua, item.Name().data(), item.Name().size());
        else lua_pushinteger(lua, ++position);
        PushDocument(lua, item);
        // Takes the key and the value off the stack, so the table is on top again for the next
        // item.
        lua_settable(lua, -3);
    }
}

// Raises an error if a table has keys other than 1 to `count`, which an array would lose.
static void RejectOtherKeys(lua_State* lua, int index, lua_Integer count) {
    // lua_next needs the previous key on top of the stack, so each round removes only the value.
    for (lua_pushnil(lua); lua_next(lua, index); lua_pop(lua, 1)) {
        // A key that is not an integer counts as 0 and so fails the range test. This includes the
        // text "2", because lua_isinteger does not convert texts.
        const lua_Integer element = lua_isinteger(lua, -2) ? lua_tointeger(lua, -2) : 0;
        if (element < 1 || element > count)
            luaL_error(lua, "an array of length %I in a message cannot have the key %s", count, luaL_tolstring(lua, -2, nullptr));
    }
}

static JsonDoc ReadArray(lua_State* lua, int index, int depth) {
    JsonDoc doc = JsonData::Create();
    doc->SetType(JsonType::Array);
    // A gap does not pass unnoticed. If 1 and 3 exist but 2 does not, the length is either 1, and
    // the key 3 is rejected, or 3, and ReadDocument() raises an error for the nil at 2.
    const lua_Integer count = luaL_len(lua, index);
    RejectOtherKeys(lua, index, count);
    for (lua_Integer i = 1; i <= count; ++i) {
        lua_geti(lua, index, i);
        doc->Add(ReadDocument(lua, -1, depth));
        lua_pop(lua, 1);
    }
    return doc;
}

static JsonDoc ReadObject(lua_State* lua, int index, int depth) {
    std::vector<std::string> keys;  // sorted, so that every run gives the same result
    for (lua_pushnil(lua); lua_next(lua, index); lua_pop(lua, 1)) {
        // The type is tested before lua_tostring, which would turn a number on the stack into a
        // text and so confuse the next lua_next.
        if (lua_type(lua, -2) != LUA_TSTRING) luaL_error(lua, "the keys of a message must be texts");
        keys.emplace_back(lua_tostring(lua, -2));
    }
    std::sort(keys.begin(), keys.end());
    JsonDoc doc = JsonData::Create();
    doc->SetType(JsonType::Object);
    for (const std::string& key : keys) {
        lua_getfield(lua, index, key.c_str());
        doc->Set(key, ReadDocument(lua, -1, depth));
        lua_pop(lua, 1);
    }
    return doc;
}

static bool IsArray(lua_State* lua, int index) {  // an empty table counts as an array
    const bool hasElements = lua_geti(lua, index, 1) != LUA_TNIL;
    lua_pop(lua, 1);
    if (hasElements) return true;
    lua_pushnil(lua);
    // For an empty table lua_next removes the key and pushes nothing. Otherwise a key and a value
    // remain, which the lua_pop below removes.
    if (lua_next(lua, index) == 0) return true;
    lua_pop(lua, 2);
    return false;
}

JsonDoc ReadDocument(lua_State* lua, int index, int depth) {
    // A relative index such as -1, which the callers pass for an element, would mean another value
    // after the next push.
    index = lua_absindex(lua, index);
    // This also ends the recursion for a table that contains itself.
    if (depth > JsonData::maxDepth) luaL_error(lua, "a message is nested too deep");
    luaL_checkstack(lua, 4, "message");
    switch (lua_type(lua, index)) {
        case LUA_TBOOLEAN: return lua_toboolean(lua, index) != 0;
        case LUA_TSTRING: {
            std::size_t length = 0;
            const char* text = lua_tolstring(lua, index, &length);
            return std::string_view(text, length);
        }
        case LUA_TNUMBER: {
            if (!lua_isinteger(lua, index)) return lua_tonumber(lua, index);
            std::int64_t whole = lua_tointeger(lua, index);
            // A number that survives the cast fits into 32 bits: 5 is returned as a 32-bit value,
            // 3000000000 as a 64-bit one.
            if (whole == static_cast<std::int32_t>(whole)) return static_cast<std::int32_t>(whole);
            return whole;
        }
        case LUA_TTABLE: return IsArray(lua, index) ? ReadArray(lua, index, depth + 1) : ReadObject(lua, index, depth + 1);
        default: luaL_error(lua, "a message cannot contain a %s", luaL_typename(lua, index)); return {};
    }
}

void RegisterReadTable(lua_State* lua, const std::string& folder) {
    lua_pushlstring(lua, folder.data(), folder.size());
    auto read = [](lua_State* state) -> int {
        JsonDoc table;
        const std::string file = std::string(lua_tostring(state, lua_upvalueindex(1))) + "/" + luaL_checkstring(state, 1);
        if (auto text = Files::Read(file + ".json")) table = JsonExt::Parse(*text);
        if (!table) return luaL_error(state, "there is no table %s", lua_tostring(state, 1));
        PushDocument(state, table["tvq"]);
        return 1;
    };
    // The folder is kept as an upvalue, because Lua accepts only a plain function, to which a
    // lambda with captures cannot be converted.
    lua_pushcclosure(lua, read, 1);
    lua_setglobal(lua, "read_table");
}
