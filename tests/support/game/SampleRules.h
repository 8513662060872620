#pragma once
#include <lauxlib.h>
#include <string>

// Runs the sample servers' Lua code without a client, so that a test can call its functions directly.
class SampleRules {
public:
    SampleRules();  // creates a new world for the player Iris
    SampleRules(const SampleRules&) = delete;
    ~SampleRules() { lua_close(lua); }
    void Do(const std::string& text);  // runs Lua code and leaves its results on the stack

    lua_State* const lua = luaL_newstate();
};
