#include "support/game/SampleServerScripts.h"

#include <lualib.h>

#include <algorithm>
#include <filesystem>
#include <stdexcept>
#include <vector>

#include "server/LuaDocument.h"
#include "support/Paths.h"

void SampleServerScripts::RunLua(const std::string& code) {
    if (luaL_dostring(lua, code.c_str()) != LUA_OK) throw std::runtime_error(lua_tostring(lua, -1));
}

SampleServerScripts::SampleServerScripts() {
    luaL_openlibs(lua);
    const std::string sample = std::string(kSourceFolder) + "/sample";
    RegisterReadTable(lua, sample + "/tables");
    std::vector<std::string> files;
    for (const auto& entry : std::filesystem::directory_iterator(sample + "/server"))
        if (entry.path().stem() != "host") files.push_back(entry.path().string());
    std::ranges::sort(files);
    RunLua(R"(-- what src/server/SampleServers.cpp provides otherwise
        clock = 1700000000
        ports = {}
        files = {}
        function now() return clock end
        function send() end
        function read_world() end
        function write_world() end
        function leave_world() end)");
    for (const std::string& file : files) RunLua("files[#files + 1] = '" + file + "'");
    RunLua("dofile('" + sample + "/server/host.lua') begin('iris')");
}
