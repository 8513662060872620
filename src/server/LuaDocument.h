#pragma once
#include <lauxlib.h>

#include "core/json/JsonData.h"

// Convert messages to and from Lua tables. A table becomes an array if it is empty or has an element 1.
void PushDocument(lua_State* lua, const JsonData& data);
// Raises a Lua error for values that a message cannot contain, and for tables with both array elements and other keys.
JsonDoc ReadDocument(lua_State* lua, int index, int depth = 0);

// Defines the Lua function read_table(name), which returns the rows of a table of the sample world from this folder.
void RegisterReadTable(lua_State* lua, const std::string& folder);
