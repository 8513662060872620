#pragma once
#include <array>
#include <memory>
#include <string>

// The launch, login and game servers of the sample world. They run in the client's process, but communicate through real sockets,
// and the client does not depend on them. Their responses are written in the Lua files of one folder, which share a small state.
//
//     SampleServers servers("sample/server");
//     ... servers.Port(SampleServers::Launch) ...
//     servers.Step();   // before each frame: responds to all received messages
//     servers.Run("player.gold = 5; push('UPDATE_PLAYER_INFO', { gold = 5 })");
class SampleServers {
public:
    enum Kind { Launch, Login, Game };

    // Throws if a file contains an error. The port 0 selects any free port. The players' progress is saved to `saveFolder` after
    // a few seconds, and loaded at the next start. Without a folder it is not saved.
    explicit SampleServers(const std::string& folder, std::array<int, 3> ports = {}, const std::string& saveFolder = {});
    ~SampleServers();
    int Port(Kind kind) const;
    void Step();
    void Run(const std::string& lua);  // changes the world, or sends messages to the last client of the game server
    std::string Received(Kind kind, int id) const;  // the last message with this id, without the id; "" if there was none

private:
    struct Host;
    std::unique_ptr<Host> m_host;
};
