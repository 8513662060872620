// The GameManager takes the client through the launch and the login into the game, and back to the launch scene.
#include "battle/BattleController.h"
#include "core/GameManager.h"
#include "core/NetWait.h"
#include "core/PlayerPrefsKeys.h"
#include "core/SoundManager.h"
#include "core/SysDialog.h"
#include "core/Utility.h"
#include "data/GameData.h"
#include "data/PlayerData.h"
#include "features/guide/StepGuide.h"
#include "hotpatch/Hotfix.h"
#include "loading/ABManager.h"
#include "loading/LoadScene.h"
#include "net/LaunchManager.h"
#include "net/LoginManager.h"
#include "net/NetGameManager.h"
#include "platform/prefs/Prefs.h"
#include "platform/scene/Scenes.h"
#include "sdk/SDK.h"
#include "ui/GlobalUI.h"
#include "ui/boxes/EventMask.h"

STATIC_FIELDS(GameManager, m_reconnectEvent)

// ---- Launch
Routine GameManager::StartLaunch() {
    HOTFIX_ROUTINE(StartLaunch);
    if (m_launch->port() > 0) co_return;
    constexpr int kNoResponse = 1099;  // id of the text that asks the player to try again
    while (!m_gamedata->m_gconfig || !m_gamedata->m_gconfig->GetServerConfig()) {  // without a launch server there is no login
        Log::Error("the configuration contains no launch server");
        if (!ABManager::DeleteDownloadedTables()) co_await ShowMsgBoxAndWait(kNoResponse, Manager());
        co_await m_gamedata->loadconfig(true);
    }
    const ServerConfig server = *m_gamedata->m_gconfig->GetServerConfig();
    m_launch->init(server.ip, server.port);
    auto finished = [this] { return m_launch->isFinish(); };
    co_await Until(finished);
}

void GameManager::FinishLaunch() {
    HOTFIX(FinishLaunch);
    m_launch->finish();
    m_gamedata->init();
    SDK::current()->FinishLaunch();
}

// ---- Login
void GameManager::StartLogin() {
    HOTFIX(StartLogin);
    const bool ready = m_login->port() > 0;  // the phone may report a player too early; it is asked again later
    if (ready && m_gamenet->port() < 1) m_login->login();
}

void GameManager::FinishLogin(bool result) {
    HOTFIX(FinishLogin, result);
    SDK::current()->FinishLogin(result);
}

// ---- Into the game
void GameManager::StartGame() {
    HOTFIX(StartGame);
    if (m_gamenet->port() > 0) return;
    auto server = m_gamedata->m_serverinfo.find(m_gamedata->m_sid);
    if (server != m_gamedata->m_serverinfo.end()) return m_gamenet->connectGame(server->second.ip, server->second.port);
    SysDialog::ShowMsgBox1(1005, {this, [] { GotoUpdate(false); }});  // "This server was not found."
}

void GameManager::FinishGame() {
    HOTFIX(FinishGame);
    Prefs::SetInt(PlayerPrefsKeys::lastsid, m_gamedata->m_sid);
    Prefs::Save();
    SDK::current()->EnterGame();
    SDK::current()->LogEvent(LogEventType::Enter);
}

void GameManager::TriggerReconnect() {
    HOTFIX(TriggerReconnect);
    m_reconnectEvent.Raise();
}

// ---- Return to the launch scene
// Deactivates all scenes. They are destroyed at the end of the frame, and must not run until then, as their player is gone.
static void DeactivateScenes() {
    for (const Ref<Scene>& scene : Scenes::Loaded()) {
        std::vector<Ref<Node>> nodes(scene->nodes.begin(), scene->nodes.end());
        for (const Ref<Node>& node : nodes)
            if (node) node->SetActive(false);
    }
}

void GameManager::GotoUpdate(bool changeserver) {
    HOTFIX_STATIC(GameManager, GotoUpdate, changeserver);
    Ref<GameManager> manager = Manager();
    if (!manager) return;  // the client is already returning
    DeactivateScenes();
    if (changeserver) {
        manager->m_gamenet->disconnect();
        manager->m_gamenet = MakeOwned<::NetGameManager>();
        manager->m_playerdata = MakeOwned<::PlayerData>();
        GlobalUI::Reset();
    } else manager->node().Destroy();
    if (SoundManager::Active) SoundManager::Active->StopAll(false);
    if (LoadScene::Active) LoadScene::Active->StopRoutines();  // a scene that is still being loaded must not replace the next one
    if (!BattleController::Active) BattleController::ReleaseReport();  // of a battle that was still being loaded
    if (UI_GuidPanel::mInstance) UI_GuidPanel::mInstance->CloseUI();
    NetWait::ShowNetWait(false);  // the session that was waiting no longer exists
    EventMask::Hide();
    Scenes::Load("Update");
}

void GameManager::SwitchAccount(std::string acc, std::string pwd) {
    HOTFIX(SwitchAccount, acc, pwd);
    SDK::current()->SwitchAccount(acc, pwd);
    GlobalUI::Reset();
    GotoUpdate(false);
}

void GameManager::ChangeLanguage(Global::Language lang) {
    HOTFIX(ChangeLanguage, lang);
    if (lang == Global::CurrLanguage) return;
    Global::StoreLanguageSetting(lang);
    m_gamedata->m_langchanged = true;
    GotoUpdate(true);
}

void GameManager::ChangeServer(int sid) {
    HOTFIX(ChangeServer, sid);
    if (sid == m_gamedata->m_sid) return;
    RoleInfo& role = CurrentRoleInfo();  // shown in the list of servers
    role.time = Utility::TimeStamp();
    role.hid = m_playerdata->m_headTabId;
    role.level = m_playerdata->m_level;
    role.name = m_playerdata->m_name;
    m_gamedata->m_sid = sid;
    GotoUpdate(true);
}

RoleInfo& GameManager::CurrentRoleInfo() {
    HOTFIX(CurrentRoleInfo);
    auto& roles = m_gamedata->m_roleinfo;
    auto found = std::ranges::find(roles, m_gamedata->m_sid, &RoleInfo::sid);
    if (found != roles.end()) return *found;
    RoleInfo& role = roles.emplace_back();
    role.sid = m_gamedata->m_sid;
    return role;
}
