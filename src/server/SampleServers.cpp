#include "server/SampleServers.h"

#include <lualib.h>

#include <algorithm>
#include <filesystem>
#include <map>

#include "core/json/JsonExt.h"
#include "platform/base/Clock.h"
#include "platform/base/Log.h"
#include "server/LuaDocument.h"
#include "server/ServerConnection.h"
#include "server/WorldFiles.h"

static constexpr const char* kNames[] = {"launch", "login", "game"};
using Caller = std::shared_ptr<ServerConnection>;

struct SampleServers::Host {
    struct Answer {  // a running Lua function that handles a message; it may wait
        Caller caller;
        lua_State* thread;
        int anchor;  // reference that protects the thread from garbage collection
        double until;
        int world;
    };

    Host(std::array<int, 3> ports, const std::string& keptIn);
    ~Host() { lua_close(lua); }
    void Offer(const char* name, int (*f)(lua_State*, Host&));
    void LoadFolder(const std::string& folder);
    void Check(int status);  // throws the Lua error on the stack, if any
    void Begin(const Caller& caller, JsonDoc msg);
    bool GoOn(Answer& answer, int arguments);  // returns false if the function has ended
    bool IsPast(const Answer& answer) const { return answer.caller->kind == Game && answer.world != world; }
    void Step();
    void OfferMemory();
    void Keep();  // saves the state of the world

    lua_State* lua = luaL_newstate();
    std::array<Socket, 3> doors;
    std::vector<Caller> callers;
    Caller current;  // the connection that `send` and similar functions use
    std::vector<Answer> answers;
    std::map<std::pair<int, int>, std::string> received;
    WorldFiles worlds;
    double keepAt = 0;  // when the world will be saved; 0: unchanged
    int world = 0;  // number of the current world; each change of player increases it
};

// ---- functions for the Lua files

static ServerConnection& Current(lua_State* lua, const Caller& current) {
    if (!current) luaL_error(lua, "no client has called");
    return *current;
}
static NetSpecial::Table ReadTable(lua_State* lua, int index) {
    NetSpecial::Table table{};
    for (int i = 0; i < NetSpecial::keylen; ++i) {
        lua_geti(lua, index, i + 1);
        table[static_cast<std::size_t>(i)] = static_cast<std::uint8_t>(luaL_checkinteger(lua, -1));
        lua_pop(lua, 1);
    }
    return table;
}
void SampleServers::Host::Offer(const char* name, int (*f)(lua_State*, Host&)) {
    lua_pushlightuserdata(lua, this);
    lua_pushlightuserdata(lua, reinterpret_cast<void*>(f));
    auto call = [](lua_State* state) -> int {
        auto& host = *static_cast<Host*>(lua_touserdata(state, lua_upvalueindex(1)));
        auto function = reinterpret_cast<int (*)(lua_State*, Host&)>(lua_touserdata(state, lua_upvalueindex(2)));
        try {
            return function(state, host);
        } catch (const std::exception& error) {
            lua_pushstring(state, error.what());
        }
        return lua_error(state);
    };
    lua_pushcclosure(lua, call, 2);
    lua_setglobal(lua, name);
}
SampleServers::Host::Host(std::array<int, 3> ports, const std::string& keptIn) : worlds(keptIn) {
    const luaL_Reg libraries[] = {{"_G", luaopen_base},   {"table", luaopen_table},         {"string", luaopen_string},
                                  {"math", luaopen_math}, {"coroutine", luaopen_coroutine}, {"debug", luaopen_debug},
                                  {"os", luaopen_os}};
    for (const luaL_Reg& library : libraries) {
        luaL_requiref(lua, library.name, library.func, 1);
        lua_pop(lua, 1);
    }
    lua_newtable(lua);
    for (std::size_t kind = 0; kind < 3; ++kind) {
        doors[kind] = Socket::Listen(ports[kind]);
        if (!doors[kind])
            throw std::runtime_error("port of the " + std::string(kNames[kind]) + " server: " + doors[kind].ErrorText());
        lua_pushinteger(lua, doors[kind].Port());
        lua_setfield(lua, -2, kNames[kind]);
    }
    lua_setglobal(lua, "ports");
    Offer("send", [](lua_State* state, Host& host) {  // (id, message)
        JsonDoc msg = ReadDocument(state, 2);
        if (msg->IsArray() && msg->Count() == 0) msg = JsonDoc(std::initializer_list<JsonMember>{});
        msg->Set("_id", static_cast<int>(luaL_checkinteger(state, 1)));
        Current(state, host.current).Send(msg);
        return 0;
    });
    Offer("use_keys", [](lua_State* state, Host& host) {  // (from the client, to the client): new scrambling tables
        Current(state, host.current).codec.change_darr(ReadTable(state, 1));
        Current(state, host.current).codec.change_earr(ReadTable(state, 2));
        return 0;
    });
    Offer("cut", [](lua_State* state, Host& host) {  // (bytes): closes the connection after this many more bytes
        Current(state, host.current).cutAfter = static_cast<int>(luaL_optinteger(state, 1, 0));
        return 0;
    });
    Offer("bytewise", [](lua_State* state, Host& host) {  // (on): sends only one byte per frame
        Current(state, host.current).bytewise = lua_toboolean(state, 1) != 0;
        return 0;
    });
    Offer("meanwhile", [](lua_State* state, Host& host) {  // (function): runs in the background, and may wait
        luaL_checktype(state, 1, LUA_TFUNCTION);
        lua_State* thread = lua_newthread(state);
        lua_pushvalue(state, 1);
        lua_xmove(state, thread, 1);
        host.answers.push_back({host.current, thread, luaL_ref(state, LUA_REGISTRYINDEX), 0, host.world});
        return 0;
    });
    Offer("log", [](lua_State* state, Host&) {  // (text)
        Log::Warning(std::string("sample server: ") + luaL_checkstring(state, 1));
        return 0;
    });
    Offer("now", [](lua_State* state, Host&) {
        lua_pushinteger(state, Clock::Utc() / 1000);
        return 1;
    });
    OfferMemory();
}
void SampleServers::Host::OfferMemory() {
    Offer("leave_world", [](lua_State*, Host& host) {  // functions that still wait in the old world are discarded
        ++host.world;
        return 0;
    });
    Offer("write_world", [](lua_State* state, Host& host) {  // (name, text)
        std::size_t length = 0;
        const char* text = luaL_checklstring(state, 2, &length);
        host.worlds.Write(luaL_checkstring(state, 1), {text, length});
        return 0;
    });
    Offer("read_world", [](lua_State* state, Host& host) {  // (name): returns the text, or nothing
        auto text = host.worlds.Read(luaL_checkstring(state, 1));
        if (text) lua_pushlstring(state, text->data(), text->size());
        return text ? 1 : 0;
    });
}
void SampleServers::Host::Keep() {
    keepAt = 0;
    lua_getglobal(lua, "keep");
    Guarded([&] { Check(lua_pcall(lua, 0, 0, 0)); });
}
void SampleServers::Host::LoadFolder(const std::string& folder) {
    OfferTables(lua, folder + "/../tables");
    std::vector<std::string> files;
    for (const auto& entry : std::filesystem::directory_iterator(folder))
        if (entry.path().extension() == ".lua") files.push_back(entry.path().string());
    std::sort(files.begin(), files.end());
    const std::string first = folder + "/host.lua";
    std::erase(files, first);
    lua_newtable(lua);
    for (const std::string& file : files) {
        lua_pushstring(lua, file.c_str());
        lua_seti(lua, -2, luaL_len(lua, -2) + 1);
    }
    lua_setglobal(lua, "files");
    Check(luaL_loadfilex(lua, first.c_str(), "t"));
    Check(lua_pcall(lua, 0, 0, 0));
    lua_pushboolean(lua, worlds.Forgets());
    lua_setglobal(lua, "forgets");
    lua_getglobal(lua, "begin");
    lua_pushstring(lua, "iris");
    Check(lua_pcall(lua, 1, 0, 0));
}
void SampleServers::Host::Check(int status) {
    if (status == LUA_OK) return;
    const char* text = lua_tostring(lua, -1);
    std::string error = text ? text : "unknown error in a sample server";
    lua_pop(lua, 1);
    throw std::runtime_error(error);
}

// ---- messages and responses

void SampleServers::Host::Begin(const Caller& caller, JsonDoc msg) {
    const JsonData* id = msg->TryGetValue("_id");
    if (!id || !id->IsInt()) return;  // a heartbeat
    lua_State* thread = lua_newthread(lua);
    Answer answer{caller, thread, luaL_ref(lua, LUA_REGISTRYINDEX), 0, world};
    lua_getglobal(thread, "answer");
    lua_pushstring(thread, kNames[caller->kind]);
    PushDocument(thread, *msg);
    std::pair<int, int> key(caller->kind, id->As<int>());
    JsonDoc shown = JsonData::Create();
    for (const std::string& name : msg->Keys())
        if (name != "_id") shown->Set(name, msg->Remove(name));
    received[key] = shown->Type() == JsonType::None ? "{}" : JsonExt::Print(*shown);
    if (GoOn(answer, 2)) answers.push_back(answer);
    if (worlds.Lasting() && keepAt == 0) keepAt = Clock::Now() + 3;
}
bool SampleServers::Host::GoOn(Answer& answer, int arguments) {
    current = answer.caller;
    int results = 0, status = lua_resume(answer.thread, lua, arguments, &results);
    if (status == LUA_YIELD) {
        answer.until = Clock::Now() + (results ? lua_tonumber(answer.thread, -1) : 0);
        lua_pop(answer.thread, results);
        return true;
    }
    if (status != LUA_OK) {
        luaL_traceback(lua, answer.thread, lua_tostring(answer.thread, -1), 0);
        Log::Error(std::string("sample server: ") + lua_tostring(lua, -1));
        lua_pop(lua, 1);
    }
    luaL_unref(lua, LUA_REGISTRYINDEX, answer.anchor);
    return false;
}
void SampleServers::Host::Step() {
    for (std::size_t kind = 0; kind < 3; ++kind)
        while (Socket called = doors[kind].Accept()) {
            current = callers.emplace_back(std::make_shared<ServerConnection>(std::move(called), static_cast<int>(kind)));
            lua_getglobal(lua, "connected");
            lua_pushstring(lua, kNames[kind]);
            Guarded([&] { Check(lua_pcall(lua, 1, 0, 0)); });
        }
    for (Answer& answer : std::exchange(answers, {}))
        if (IsPast(answer)) luaL_unref(lua, LUA_REGISTRYINDEX, answer.anchor);
        else if (Clock::Now() < answer.until || GoOn(answer, 0)) answers.push_back(answer);
    for (std::size_t i = 0; i < callers.size(); ++i) {
        Caller caller = callers[i];
        while (JsonDoc msg = caller->Next()) Begin(caller, std::move(msg));
        caller->Flush();
    }
    std::erase_if(callers, [](const Caller& caller) { return !caller->socket; });
    if (keepAt > 0 && Clock::Now() >= keepAt) Keep();
}

SampleServers::SampleServers(const std::string& folder, std::array<int, 3> ports, const std::string& keptIn)
    : m_host(std::make_unique<Host>(ports, keptIn)) {
    m_host->LoadFolder(folder);
}
SampleServers::~SampleServers() {
    if (m_host->worlds.Lasting()) m_host->Keep();
}
int SampleServers::Port(Kind kind) const { return m_host->doors[kind].Port(); }
void SampleServers::Step() { m_host->Step(); }
void SampleServers::Run(const std::string& lua) {
    for (const Caller& caller : m_host->callers)
        if (caller->kind == Game) m_host->current = caller;
    m_host->Check(luaL_loadbufferx(m_host->lua, lua.data(), lua.size(), "=test", "t"));
    m_host->Check(lua_pcall(m_host->lua, 0, 0, 0));
}
std::string SampleServers::Received(Kind kind, int id) const {
    auto found = m_host->received.find({kind, id});
    return found == m_host->received.end() ? "" : found->second;
}
