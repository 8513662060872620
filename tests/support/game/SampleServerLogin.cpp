#include "support/SampleServerLogin.h"

#include "support/PendingData.h"

SampleServerLogin::SampleServerLogin(::Test& player) : m_player(player) {
    StartServers();
    m_player.BeforeFrame([this] {
        WaitForPendingData();
        if (servers) servers->Step();
        WaitForPendingData();
    });
}

void SampleServerLogin::StartServers() {
    servers = std::make_unique<SampleServers>(std::string(kSourceFolder) + "/sample/server", ports);
    servers->Run("guides = 0");  // no guides for new players
    for (int kind = 0; kind < 3; ++kind) ports[kind] = servers->Port(static_cast<SampleServers::Kind>(kind));
}

void SampleServerLogin::UseSampleServers() {
    GameManager::GameData()->m_gconfig = gameconfig{1, false, {{1, "127.0.0.1", ports[SampleServers::Launch]}}};
    GameManager::GameData()->m_IsDisableThirdSDK = true;  // use the game's own accounts
}

void SampleServerLogin::Launch() {
    GameManager::Manager()->StartRoutine(GameManager::Manager()->StartLaunch());
    m_player.Until([] { return GameManager::Launch()->isFinish(); });
}

void SampleServerLogin::Login() {
    GameManager::Login()->connectLogin(GameManager::GameData()->m_loginip, GameManager::GameData()->m_loginport);
    SDK::current()->Login({GameManager::Manager(), [this](bool result) { login = result; }});
    m_player.Until([this] { return login.has_value(); }, 100);
}

void SampleServerLogin::EnterGame() {
    GameManager::Manager()->StartGame();
    m_player.Until([] { return Prefs::Has("lastsid") && !GameManager::GameNet()->iswaiting(); }, 100);
}

std::string SampleServerLogin::Sent(GAME_MSG_ID id) const { return servers->Received(SampleServers::Game, static_cast<int>(id)); }
