#pragma once
#include <array>
#include <memory>
#include <string>

// The launch, login and game server of the sample world, in the client's own process, on real sockets. What they answer
// are the Lua files of one folder, which share one small state. Nothing of the client depends on them.
//
//     SampleServers servers("sample/server");
//     ... servers.Port(SampleServers::Launch) ...
//     servers.Step();   // before each frame: answers all that has arrived
//     servers.Run("player.gold = 5; push('UPDATE_PLAYER_INFO', { gold = 5 })");
class SampleServers {
public:
    enum Kind { Launch, Login, Game };

    // Throws what is wrong with a file. A port of 0 is any free one. What the players do is written down in the folder `keptIn`
    // a moment later, and known to the next start; without one, each start is the first.
    explicit SampleServers(const std::string& folder, std::array<int, 3> ports = {}, const std::string& keptIn = {});
    ~SampleServers();
    int Port(Kind kind) const;
    void Step();
    void Run(const std::string& lua);  // changes the world, or pushes to the client that called the game server last
    std::string Received(Kind kind, int id) const;  // the last message with that id, without it; "" when none came

private:
    struct Host;
    std::unique_ptr<Host> m_host;
};
