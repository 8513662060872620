#pragma once
#include <lauxlib.h>
#include <string>

// The rules of the sample world without a client: a test asks its functions itself, in Lua.
class SampleRules {
public:
    SampleRules();  // with Iris in it
    SampleRules(const SampleRules&) = delete;
    ~SampleRules() { lua_close(lua); }
    void Do(const std::string& text);  // what it returns lies on the stack then

    lua_State* const lua = luaL_newstate();
};
