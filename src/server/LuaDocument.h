#pragma once
#include <lauxlib.h>

#include "core/json/JsonData.h"

// Messages as Lua tables. A table with a first element, or without any, is an array.
void PushDocument(lua_State* lua, const JsonData& data);
JsonDoc ReadDocument(lua_State* lua, int index, int depth = 0);  // raises a Lua error for what no message can hold

// Gives Lua files read_table(name), with the rows of the sample world's tables in that folder.
void OfferTables(lua_State* lua, const std::string& folder);
