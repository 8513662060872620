#pragma once
#include <lauxlib.h>
#include <string>

// Runs the sample servers' Lua code without a client, so that a test can call its functions directly.
class SampleServerScripts {
public:
    SampleServerScripts();  // creates a new world for the player Iris
    SampleServerScripts(const SampleServerScripts&) = delete;
    ~SampleServerScripts() { lua_close(lua); }
    void RunLua(const std::string& code);  // leaves its results on the stack

    lua_State* const lua = luaL_newstate();
};
