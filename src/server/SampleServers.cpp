/*
 * Runs three small servers, one per port, whose answers are written in Lua. Each Step() accepts
 * clients, continues the handlers that have waited long enough, handles new messages and saves the
 * world when that is due. A message starts the Lua function `answer` on a Lua thread of its own,
 * which can yield to wait without stopping the others. Before a handler runs, `current` is set to
 * its connection, which `send` and similar functions use. Changing the world number makes waiting
 * handlers of the game server outdated.
 */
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

// Indexed by the kind of server, in the same order as the ports and the listeners. Lua gets these
// names too.
static constexpr const char* kNames[] = {"launch", "login", "game"};
using Connection = std::shared_ptr<ServerConnection>;

struct SampleServers::Host {
    struct RunningHandler {  // a Lua function that is handling a message; it may wait
        // Shared, because a waiting handler may outlive the entry in `connections`, which is
        // removed once the socket is closed.
        Connection connection;
        lua_State* thread;
        int threadRef;  // reference that protects the thread from garbage collection
        int worldNumber;  // of the world in which it began
        double until = 0;  // when it continues
    };

    Host(std::array<int, 3> ports, const std::string& saveFolder);
    // Closing the state also frees the threads that still wait, so their references need no
    // release here.
    ~Host() { lua_close(lua); }

    // ---- Start
    void Listen(std::array<int, 3> ports);
    void RegisterFunction(const char* name, int (*f)(lua_State*, Host&));
    void RegisterConnectionFunctions();
    void RegisterWorldFunctions();
    void LoadFolder(const std::string& folder);

    // ---- Each step
    void Step();
    void AcceptClients();
    void ContinueHandlers();
    void HandleMessages();
    void HandleMessage(const Connection& connection, JsonDoc msg);
    void SaveWorld();

    RunningHandler CreateHandler(const Connection& connection);  // the caller pushes the function onto its thread
    bool Resume(RunningHandler& handler, int arguments);  // returns false if the function has ended
    // Only the game server depends on the world: handlers of the launch and login servers continue
    // after a change of player.
    bool IsOutdated(const RunningHandler& handler) const {
        return handler.connection->kind == Game && handler.worldNumber != worldNumber;
    }
    void Check(int status);  // throws the Lua error on the stack, if any

    lua_State* lua = luaL_newstate();
    std::array<Socket, 3> listeners;  // by kind of server
    std::vector<Connection> connections;
    // Stays set when a handler ends, so it is empty only until the first client connects.
    Connection current;  // the connection that `send` and similar functions use
    std::vector<RunningHandler> handlers;
    std::map<std::pair<int, int>, std::string> received;  // the last message, by kind of server and id
    WorldFiles worlds;
    double saveTime = 0;  // when the world will be saved; 0: unchanged
    int worldNumber = 0;  // increased by each change of player
};

// ---- functions for the Lua files

static ServerConnection& Current(lua_State* lua, const Connection& current) {
    if (!current) luaL_error(lua, "no client is connected");
    return *current;
}

static NetSpecial::Table ReadTable(lua_State* lua, int index) {
    NetSpecial::Table table{};
    for (int i = 0; i < NetSpecial::keylen; ++i) {
        lua_geti(lua, index, i + 1);
        // Lua counts from 1, the table from 0. The cast keeps the lowest byte, so 256 becomes 0. A
        // missing entry raises an error, because luaL_checkinteger does not accept nil.
        table[static_cast<std::size_t>(i)] = static_cast<std::uint8_t>(luaL_checkinteger(lua, -1));
        lua_pop(lua, 1);
    }
    return table;
}

void SampleServers::Host::RegisterFunction(const char* name, int (*f)(lua_State*, Host&)) {
    // The host and the function travel as two upvalues, which the lambda reads back, so the same
    // wrapper serves each registered function. The pointer to the host stays valid because the
    // host owns the Lua state.
    lua_pushlightuserdata(lua, this);
    lua_pushlightuserdata(lua, reinterpret_cast<void*>(f));
    auto call = [](lua_State* state) -> int {
        auto& host = *static_cast<Host*>(lua_touserdata(state, lua_upvalueindex(1)));
        auto function = reinterpret_cast<int (*)(lua_State*, Host&)>(lua_touserdata(state, lua_upvalueindex(2)));
        // A C++ exception must not pass through Lua's C code, so it becomes a Lua error with the
        // same text. lua_error does not return; it is called after the catch block, when the
        // exception object has been released.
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

SampleServers::Host::Host(std::array<int, 3> ports, const std::string& saveFolder) : worlds(saveFolder) {
    const luaL_Reg libraries[] = {{"_G", luaopen_base},   {"table", luaopen_table},         {"string", luaopen_string},
                                  {"math", luaopen_math}, {"coroutine", luaopen_coroutine}, {"debug", luaopen_debug},
                                  {"os", luaopen_os}};
    for (const luaL_Reg& library : libraries) {
        // The last argument makes the library a global as well. The copy that stays on the stack
        // is removed.
        luaL_requiref(lua, library.name, library.func, 1);
        lua_pop(lua, 1);
    }
    Listen(ports);
    RegisterConnectionFunctions();
    RegisterWorldFunctions();
    RegisterFunction("log", [](lua_State* state, Host&) {  // (text)
        Log::Warning(std::string("sample server: ") + luaL_checkstring(state, 1));
        return 0;
    });
    RegisterFunction("now", [](lua_State* state, Host&) {
        lua_pushinteger(state, Clock::Utc() / 1000);
        return 1;
    });
}

// Opens the ports. The Lua files find their numbers in `ports`, as the launch server sends the client to the other two.
void SampleServers::Host::Listen(std::array<int, 3> ports) {
    lua_newtable(lua);
    for (std::size_t kind = 0; kind < 3; ++kind) {
        listeners[kind] = Socket::Listen(ports[kind]);
        if (!listeners[kind])
            throw std::runtime_error("port of the " + std::string(kNames[kind]) + " server: " + listeners[kind].ErrorText());
        // The number comes from the socket and not from the request, which matters where the
        // system picks the port.
        lua_pushinteger(lua, listeners[kind].Port());
        lua_setfield(lua, -2, kNames[kind]);
    }
    lua_setglobal(lua, "ports");
}

void SampleServers::Host::RegisterConnectionFunctions() {
    RegisterFunction("send", [](lua_State* state, Host& host) {  // (id, message)
        JsonDoc msg = ReadDocument(state, 2);
        // ReadDocument() returns an empty Lua table as an array, which has no place for the member
        // "_id", so it is replaced by an empty object.
        if (msg->IsArray() && msg->Count() == 0) msg = JsonDoc(std::initializer_list<JsonMember>{});
        msg->Set("_id", static_cast<int>(luaL_checkinteger(state, 1)));
        Current(state, host.current).Send(msg);
        return 0;
    });
    RegisterFunction("use_keys", [](lua_State* state, Host& host) {  // (from the client, to the client): new scrambling tables
        Current(state, host.current).codec.change_darr(ReadTable(state, 1));
        Current(state, host.current).codec.change_earr(ReadTable(state, 2));
        return 0;
    });
    RegisterFunction("cut", [](lua_State* state, Host& host) {  // (bytes): closes the connection after this many more bytes
        Current(state, host.current).closeAfterBytes = static_cast<int>(luaL_optinteger(state, 1, 0));
        return 0;
    });
    RegisterFunction("bytewise", [](lua_State* state, Host& host) {  // (on): sends only one byte per frame
        Current(state, host.current).bytewise = lua_toboolean(state, 1) != 0;
        return 0;
    });
    RegisterFunction("meanwhile", [](lua_State* state, Host& host) {  // (function): runs in the background, and may wait
        luaL_checktype(state, 1, LUA_TFUNCTION);
        Current(state, host.current);  // raises an error if a server file calls this while it is loaded
        // The function is only queued here. Its `until` is 0, so the next run of
        // ContinueHandlers() starts it, without arguments.
        const RunningHandler& handler = host.handlers.emplace_back(host.CreateHandler(host.current));
        // lua_xmove takes the value off this stack, so a copy is moved and the argument stays in
        // place.
        lua_pushvalue(state, 1);
        lua_xmove(state, handler.thread, 1);
        return 0;
    });
}

void SampleServers::Host::RegisterWorldFunctions() {
    RegisterFunction("leave_world", [](lua_State*, Host& host) {  // functions that still wait in the old world are discarded
        // Nothing is stopped here: ContinueHandlers() drops the old game handlers when it reaches
        // them. A game handler that calls this finishes normally, but is dropped too if it waits
        // afterwards.
        ++host.worldNumber;
        return 0;
    });
    RegisterFunction("write_world", [](lua_State* state, Host& host) {  // (name, text)
        std::size_t length = 0;
        const char* text = luaL_checklstring(state, 2, &length);
        host.worlds.Write(luaL_checkstring(state, 1), {text, length});
        return 0;
    });
    RegisterFunction("read_world", [](lua_State* state, Host& host) {  // (name): returns the text, or nothing
        auto text = host.worlds.Read(luaL_checkstring(state, 1));
        if (text) lua_pushlstring(state, text->data(), text->size());
        return text ? 1 : 0;
    });
}

void SampleServers::Host::SaveWorld() {
    // Cleared before the call, so that an error in save_world does not repeat the save at each
    // step. The next message plans a new one.
    saveTime = 0;
    lua_getglobal(lua, "save_world");
    Guarded([&] { Check(lua_pcall(lua, 0, 0, 0)); });
}

void SampleServers::Host::LoadFolder(const std::string& folder) {
    RegisterReadTable(lua, folder + "/../tables");
    std::vector<std::string> files;
    for (const auto& entry : std::filesystem::directory_iterator(folder))
        if (entry.path().extension() == ".lua") files.push_back(entry.path().string());
    // The directory is listed in no fixed order; sorting gives `files` the same order on every
    // run.
    std::sort(files.begin(), files.end());
    const std::string first = folder + "/host.lua";
    // host.lua is run directly below and finds the others in `files`, so it is not listed itself:
    // with a.lua, b.lua and host.lua, the list holds a.lua and b.lua.
    std::erase(files, first);
    lua_newtable(lua);
    for (const std::string& file : files) {
        lua_pushstring(lua, file.c_str());
        lua_seti(lua, -2, luaL_len(lua, -2) + 1);
    }
    lua_setglobal(lua, "files");
    // The order matters: `files` exists before host.lua runs, host.lua has to define `begin`, and
    // `not_saved` is set before `begin` is called. Mode "t" accepts only source text, not
    // precompiled chunks.
    Check(luaL_loadfilex(lua, first.c_str(), "t"));
    Check(lua_pcall(lua, 0, 0, 0));
    lua_pushboolean(lua, worlds.LosesProgress());
    lua_setglobal(lua, "not_saved");
    lua_getglobal(lua, "begin");
    lua_pushstring(lua, "iris");
    Check(lua_pcall(lua, 1, 0, 0));
}

void SampleServers::Host::Check(int status) {
    if (status == LUA_OK) return;
    const char* text = lua_tostring(lua, -1);
    // An error value can also be a table, for which lua_tostring gives null. The text is copied
    // before the pop, because Lua may free it afterwards.
    std::string error = text ? text : "unknown error in a sample server";
    lua_pop(lua, 1);
    throw std::runtime_error(error);
}

// ---- messages and responses

SampleServers::Host::RunningHandler SampleServers::Host::CreateHandler(const Connection& connection) {
    lua_State* thread = lua_newthread(lua);
    // luaL_ref also takes the thread off the main stack. From here on only the registry protects
    // it, until Resume() or ContinueHandlers() releases the reference.
    const int threadRef = luaL_ref(lua, LUA_REGISTRYINDEX);
    return {.connection = connection, .thread = thread, .threadRef = threadRef, .worldNumber = worldNumber};
}

bool SampleServers::Host::Resume(RunningHandler& handler, int arguments) {
    current = handler.connection;
    int results = 0;
    // At the first call the function and its arguments are on the thread's stack. Later calls pass
    // 0 arguments, so the yield in Lua returns nothing.
    const int status = lua_resume(handler.thread, lua, arguments, &results);
    if (status == LUA_YIELD) {  // with the number of seconds to wait
        // A yield of 2 at time 10 continues in the first step from time 12 on; a yield without a
        // value continues at the next opportunity. The yielded values have to be removed before
        // the thread is resumed.
        handler.until = Clock::Now() + (results ? lua_tonumber(handler.thread, -1) : 0);
        lua_pop(handler.thread, results);
        return true;
    }
    if (status != LUA_OK) {
        // A failed thread keeps its call stack, so the traceback is taken before the reference is
        // released. It is built on the main stack.
        luaL_traceback(lua, handler.thread, lua_tostring(handler.thread, -1), 0);
        Log::Error(std::string("sample server: ") + lua_tostring(lua, -1));
        lua_pop(lua, 1);
    }
    // Reached both after a normal end and after an error. The caller must not keep the handler
    // after false.
    luaL_unref(lua, LUA_REGISTRYINDEX, handler.threadRef);
    return false;
}

static std::string PrintWithoutId(JsonData& msg) {
    JsonDoc others = JsonData::Create();
    for (const std::string& name : msg.Keys())
        if (name != "_id") others->Set(name, msg.Remove(name));
    return others->Type() == JsonType::None ? "{}" : JsonExt::Print(*others);
}

void SampleServers::Host::HandleMessage(const Connection& connection, JsonDoc msg) {
    const JsonData* id = msg->TryGetValue("_id");
    if (!id || !id->IsInt()) return;  // a heartbeat
    const std::pair<int, int> kindAndId(connection->kind, id->As<int>());
    RunningHandler handler = CreateHandler(connection);
    lua_getglobal(handler.thread, "answer");
    lua_pushstring(handler.thread, kNames[connection->kind]);
    PushDocument(handler.thread, *msg);
    // Recorded before the handler runs, so the message can be looked up even if the handler fails.
    // A later message with the same kind and id replaces it.
    received[kindAndId] = PrintWithoutId(*msg);
    // The two arguments are the server's name and the message. Only a handler that waits is kept.
    if (Resume(handler, 2)) handlers.push_back(handler);

    constexpr double kSaveDelay = 3;  // seconds, in which more changes may follow
    // A message may have changed the world, so it plans a save unless one is already planned.
    // Messages at 10, 11 and 12 seconds lead to one save at 13: the first one sets the time, so
    // steady traffic cannot put the save off.
    if (worlds.CanSave() && saveTime == 0) saveTime = Clock::Now() + kSaveDelay;
}

void SampleServers::Host::AcceptClients() {
    for (std::size_t kind = 0; kind < listeners.size(); ++kind)
        while (Socket socket = listeners[kind].Accept()) {
            // `current` is set before `connected` is called, so that this Lua function can already
            // send to the new client.
            current = connections.emplace_back(std::make_shared<ServerConnection>(std::move(socket), static_cast<int>(kind)));
            lua_getglobal(lua, "connected");
            lua_pushstring(lua, kNames[kind]);
            Guarded([&] { Check(lua_pcall(lua, 1, 0, 0)); });
        }
}

void SampleServers::Host::ContinueHandlers() {
    // The list is emptied first, because a resumed function may call `meanwhile`, which adds to
    // `handlers` and would disturb a loop over it. Handlers that still wait are put back, and
    // added ones have their turn in the next step. Resume() is reached only when the waiting time
    // is over.
    for (RunningHandler& handler : std::exchange(handlers, {}))
        if (IsOutdated(handler)) luaL_unref(lua, LUA_REGISTRYINDEX, handler.threadRef);
        else if (Clock::Now() < handler.until || Resume(handler, 0)) handlers.push_back(handler);
}

void SampleServers::Host::HandleMessages() {
    for (std::size_t i = 0; i < connections.size(); ++i) {
        Connection connection = connections[i];
        while (JsonDoc msg = connection->Next()) HandleMessage(connection, std::move(msg));
        connection->Flush();
    }
    // Closed connections are removed after the loop, because a removal inside it would shift the
    // indices.
    std::erase_if(connections, [](const Connection& connection) { return !connection->socket; });
}

void SampleServers::Host::Step() {
    AcceptClients();
    ContinueHandlers();
    HandleMessages();
    // The first test is needed because 0 means that no save is planned, not that one is overdue.
    if (saveTime > 0 && Clock::Now() >= saveTime) SaveWorld();
}

SampleServers::SampleServers(const std::string& folder, std::array<int, 3> ports, const std::string& saveFolder)
    : m_host(std::make_unique<Host>(ports, saveFolder)) {
    m_host->LoadFolder(folder);
}

SampleServers::~SampleServers() {
    // Saves changes whose delay has not passed yet. This has to happen before m_host is destroyed,
    // because save_world needs the Lua state.
    if (m_host->worlds.CanSave()) m_host->SaveWorld();
}

int SampleServers::Port(Kind kind) const { return m_host->listeners[kind].Port(); }
void SampleServers::Step() { m_host->Step(); }

void SampleServers::Run(const std::string& lua) {
    // The last game connection in the list wins, which is the one accepted most recently. Without
    // one, `current` stays as it was.
    for (const Connection& connection : m_host->connections)
        if (connection->kind == Game) m_host->current = connection;
    m_host->Check(luaL_loadbufferx(m_host->lua, lua.data(), lua.size(), "=test", "t"));
    // The text runs on the main state and not on a handler's thread, so it cannot wait: a yield is
    // an error, which Check() throws to the caller.
    m_host->Check(lua_pcall(m_host->lua, 0, 0, 0));
}

std::string SampleServers::Received(Kind kind, int id) const {
    auto found = m_host->received.find({kind, id});
    return found == m_host->received.end() ? "" : found->second;
}
