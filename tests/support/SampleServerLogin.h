#pragma once
#include "core/GameManager.h"
#include "data/GameData.h"
#include "data/TableManager.h"
#include "net/LaunchManager.h"
#include "net/LoginManager.h"
#include "net/NetGameManager.h"
#include "platform/prefs/Prefs.h"
#include "sdk/SDK.h"
#include "server/SampleServers.h"
#include "support/Paths.h"
#include "support/Test.h"

// Runs the sample world's servers and takes the client through launch and login into the game.
struct SampleServerLogin {
    explicit SampleServerLogin(::Test& player);
    void StartServers();
    void UseSampleServers();  // as the client's launch server, instead of the one that its package names

    // The steps into the game, in this order. Each waits until the client has completed it.
    void Launch();
    void Login();
    void EnterGame();
    void LogInAndEnter() {
        Launch();
        Login();
        EnterGame();
    }

    std::string Sent(GAME_MSG_ID id) const;  // the last request of this type to the game server as JSON; "" if there was none

    std::unique_ptr<SampleServers> servers;
    std::array<int, 3> ports{};  // reused when the servers are restarted
    std::optional<bool> login;  // whether the login has succeeded; empty before its end

private:
    ::Test& m_player;
};
