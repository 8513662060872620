#include "support/WayIn.h"

#include "support/BytesUnderWay.h"

WayIn::WayIn(::Test& player) : m_player(player) {
    StartServers();
    m_player.BeforeFrame([this] {
        AwaitBytesUnderWay();
        if (servers) servers->Step();
        AwaitBytesUnderWay();
    });
}
void WayIn::StartServers() {
    servers = std::make_unique<SampleServers>(std::string(kSourceFolder) + "/sample/server", ports);
    servers->Run("guides = 0");  // no guides for new players
    for (int kind = 0; kind < 3; ++kind) ports[kind] = servers->Port(static_cast<SampleServers::Kind>(kind));
}
void WayIn::Configure() {
    GameManager::GameData()->m_gconfig = gameconfig{1, false, {{1, "127.0.0.1", ports[SampleServers::Launch]}}};
    GameManager::GameData()->m_IsDisableThirdSDK = true;  // use the game's own accounts
}
void WayIn::Launch() {
    GameManager::Manager()->StartRoutine(GameManager::Manager()->StartLaunch());
    m_player.Until([] { return GameManager::Launch()->isFinish(); });
}
void WayIn::Login() {
    GameManager::Login()->connectLogin(GameManager::GameData()->m_loginip, GameManager::GameData()->m_loginport);
    SDK::current()->Login({GameManager::Manager(), [this](bool result) { login = result; }});
    m_player.Until([this] { return login.has_value(); }, 100);
}
void WayIn::EnterGame() {
    GameManager::Manager()->StartGame();
    m_player.Until([] { return Prefs::Has("lastsid") && !GameManager::GameNet()->iswaiting(); }, 100);
}
std::string WayIn::Sent(GAME_MSG_ID id) const { return servers->Received(SampleServers::Game, static_cast<int>(id)); }
