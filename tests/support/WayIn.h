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

// The sample world's servers, and the client's way through them into the game.
struct WayIn {
    explicit WayIn(::Test& player) : m_player(player) {
        StartServers();
        m_player.BeforeFrame([this] {
            if (servers) servers->Step();
        });
    }
    void StartServers() {
        servers = std::make_unique<SampleServers>(std::string(kSourceFolder) + "/sample/server", ports);
        for (int kind = 0; kind < 3; ++kind) ports[kind] = servers->Port(static_cast<SampleServers::Kind>(kind));
    }
    void Configure() {
        GameManager::GameData()->m_gconfig = gameconfig{1, false, {{1, "127.0.0.1", ports[SampleServers::Launch]}}};
        GameManager::GameData()->m_IsDisableThirdSDK = true;  // the game's own accounts
    }
    void Launch() {
        GameManager::Manager()->StartRoutine(GameManager::Manager()->StartLaunch());
        m_player.Until([] { return GameManager::Launch()->isFinish(); });
    }
    void Login() {
        GameManager::Login()->connectLogin(GameManager::GameData()->m_loginip, GameManager::GameData()->m_loginport);
        SDK::current()->Login({GameManager::Manager(), [this](bool result) { login = result; }});
        m_player.Until([this] { return login.has_value(); }, 100);
    }
    void EnterGame() {
        GameManager::Manager()->StartGame();
        m_player.Until([] { return Prefs::Has("lastsid") && !GameManager::GameNet()->iswaiting(); }, 100);
    }
    void Play() { Launch(), Login(), EnterGame(); }
    std::string Sent(GAME_MSG_ID id) const { return servers->Received(SampleServers::Game, static_cast<int>(id)); }

    std::unique_ptr<SampleServers> servers;
    std::array<int, 3> ports{};  // stay the same
    std::optional<bool> login;

private:
    ::Test& m_player;
};
