#include "start/UpdateScene.h"

#include "core/GameManager.h"
#include "core/NetWait.h"
#include "core/SysDialog.h"
#include "data/GameData.h"
#include "data/TableManager.h"
#include "features/login/NoticeBoard.h"
#include "hotpatch/Hotfix.h"
#include "hotpatch/ILHotPatchManager.h"
#include "loading/ABManager.h"
#include "loading/ABVersionHelper.h"
#include "loading/LoadScene.h"
#include "loading/MyStrPath.h"
#include "loading/UpdateDowload.h"
#include "platform/assets/Memory.h"
#include "platform/base/Format.h"
#include "platform/device/App.h"
#include "platform/ui/Image.h"
#include "start/LaunchPanel.h"
#include "ui/GlobalUI.h"
#include "ui/UISound.h"

void UpdateScene::Awake() {
    HOTFIX(Awake);
    m_bg->SetEnabled(false);
    m_changeserver = !GameManager::Create();
}

void UpdateScene::Start() {
    HOTFIX(Start);
    StartRoutine(Launch());
}

Ref<Node> UpdateScene::Show(const Ref<Template>& window) {
    HOTFIX(Show, window);
    return Global::AddChildUI(m_canvas, window);
}

// If something indispensable is missing, reports the problem. The client restarts when the player wants to try again.
Routine UpdateScene::Launch() {
    HOTFIX_ROUTINE(Launch);
    std::string problem;
    try {
        co_await RunLaunch();
    } catch (const std::exception& error) {
        problem = error.what();
    }
    if (problem.empty()) co_return;
    Log::Error("the game cannot start: " + problem);
    if (!m_download) ABManager::DeleteDownloads();  // otherwise no later start would reach the update that repairs them
    co_await ShowErrorAndWait(problem);
    GameManager::GotoUpdate(false);
}

Routine UpdateScene::ShowErrorAndWait(std::string problem) {
    HOTFIX_ROUTINE(ShowErrorAndWait, problem);
    if (SysDialog::mInstance && NetWait::mInstance) {  // without these, an overlay may cover the question
        co_await ShowMsgBoxAndWait(Format(Global::GetString(kUnusableFileText), problem), this);
        co_return;
    }
    // GlobalUI's windows may be incomplete, and cover this one.
    if (GlobalUI::Active) GlobalUI::Active->node().Destroy();
    GlobalUI::Active = {};  // at once, as the node is only destroyed at the end of the frame
    if (!m_launch) m_launch = Show(LoadManager::LoadLaunchUIPrefab());
    co_await m_launch->Get<LaunchPanel>()->ShowErrorAndWait(problem);
}

static void Require(const auto& object, const std::string& name) {
    if (!object) throw std::runtime_error(name + " is missing");
}

Routine UpdateScene::RunLaunch() {
    HOTFIX_ROUTINE(RunLaunch);
    m_launch = Show(LoadManager::LoadLaunchUIPrefab());
    ABManager::Init(ABVersionHelper::CheckNewPackage());
    Require(ABManager::Active->Manifest(), "the list of the game's files");  // without it, no window would have its pictures
    co_await GameManager::GameData()->loadconfig(false);
    if (m_changeserver) co_await ReturnToGame();
    else co_await FreshStart();
}

Routine UpdateScene::ShowLoginPanel() {
    HOTFIX_ROUTINE(ShowLoginPanel);
    // The loading screen keeps using a picture of this bundle, so the first load is never released.
    static bool keptLoaded = false;
    Loads panel;
    auto load = LoadManager::LoadUIPrefab(UIFormConst::LoginPanel, panel);
    co_await load;
    Require(load.Result(), "the login window");
    if (!std::exchange(keptLoaded, true)) panel.KeepLoaded();
    m_login = Show(load.Result());
    m_login->ToFirst();
    LoadScene::Active->UseLoginImage();
    m_launch->Destroy();
    co_await Memory::FreeUnused();
}

static bool HasLanguageFailed() {
    return std::ranges::any_of(TableManager::s_failed, [](const std::string& problem) {
        return problem.starts_with("Table/Languages") || problem.starts_with("Table/RandomName");
    });
}

// Loads a set of tables. If downloaded tables are unusable, they are deleted, and the packaged ones are used until the next
// update. If the texts of the selected language are unusable, the language is changed to English. As the selection is stored on
// the device, no later start would otherwise reach the settings.
static Routine LoadSet(Routine (*set)()) {
    co_await set();
    if (!TableManager::s_failed.empty() && ABManager::DeleteDownloadedTables()) co_await set();
    if (!HasLanguageFailed() || Global::CurrLanguage == Global::English) co_return;
    Global::StoreLanguageSetting(Global::English);
    co_await set();
}

static void RequireTables() {
    if (!TableManager::s_failed.empty()) throw std::runtime_error(TableManager::s_failed.front());
}

// ---- After a change of server or language
Routine UpdateScene::ReturnToGame() {
    HOTFIX_ROUTINE(ReturnToGame);
    if (std::exchange(GameManager::GameData()->m_langchanged, false)) co_await LoadSet(&TableManager::LoadLangTables);
    co_await ShowLoginPanel();
    LoadScene::Active->SetProgressText(1092);  // "Entering the game…"
    LoadScene::Active->ChangeParent(GlobalUI::Active->m_loadingroot);
    GameManager::Manager()->StartGame();
}

// ---- Start of the client
Routine UpdateScene::FreshStart() {
    HOTFIX_ROUTINE(FreshStart);
    co_await LoadSet(&TableManager::FirstLoadTables);
    RequireTables();
    co_await ShowLoginPanel();
    if (Ref<UISound> music = m_login->Get<UISound>()) music->PlaySound();
    LoadScene::Active->SetProgressText(1096);  // "Loading…", until the launch server has responded
    MyStrPath::Load();
    co_await GlobalUI::Active->Preload();
    Require(NetWait::mInstance, "the waiting overlay");
    Require(SysDialog::mInstance, "the window for questions");
    co_await GameManager::Manager()->StartLaunch();

    const GameData& data = *GameManager::GameData();
    LoadScene::Active->SetProgressText(data.m_launchtip ? 30028 : 1093);  // "Getting ready…" or "Checking files…"
    if (data.m_showPlacard) co_await ShowPlacard();
    if (data.m_bupdate) co_await ShowNewPackageDialog();
    co_await UpdateResources();
    co_await GameManager::ILHotPatchManager()->Init();
    co_await GlobalUI::Active->Preload1();
    co_await LoadTables();
    m_login->Send("RefreshResVer");
    m_NeedRestart = m_download->m_UpdateLoginPanel;
    if (!m_NeedRestart && m_download->m_NeedCheckChangeServer) co_await RecheckResUpdate();
    if (m_NeedRestart) GameManager::GotoUpdate(false);
    else Require(m_login->Send("LoginGame"), "the login window");
}

Routine UpdateScene::ShowPlacard() {
    HOTFIX_ROUTINE(ShowPlacard);
    Loads panel;
    auto load = LoadManager::LoadUIPrefab(UIFormConst::PlacardPanel, panel);
    co_await load;
    Require(load.Result(), "the window for notices");
    Require(Show(load.Result())->Send("ShowPlacardInfo"), "the window for notices");
    co_await WaitForClosePlacard();
}

// If the player returns without having installed the package, asks again.
Routine UpdateScene::ShowNewPackageDialog() {
    HOTFIX_ROUTINE(ShowNewPackageDialog);
    for (;;) {
        co_await ShowMsgBoxAndWait(1004, this);  // "A new version is ready. Please update first."
        App::OpenUrl(GameManager::GameData()->m_updateurl);
    }
}

Routine UpdateScene::UpdateResources() {
    HOTFIX_ROUTINE(UpdateResources);
    const GameData& data = *GameManager::GameData();
    m_download = node().GetOrAdd<UpdateDowload>();
    if (data.m_IsNeedCheckRes && data.m_gconfig && data.m_gconfig->useUpdate)
        co_await m_download->StartDowload(data.m_downloadurl, data.m_downloadversion);
}

Routine UpdateScene::LoadTables() {
    HOTFIX_ROUTINE(LoadTables);
    if (TableManager::s_bFinish && m_download->m_UpdateCount == 0) TableManager::LoadHotPatchTable();
    else co_await LoadSet(&TableManager::LoadTables);
    RequireTables();
}

// The update may have changed the launch server's address.
Routine UpdateScene::RecheckResUpdate() {
    HOTFIX_ROUTINE(RecheckResUpdate);
    auto server = [] {
        const auto& config = GameManager::GameData()->m_gconfig;
        const ServerConfig* entry = config ? config->GetServerConfig() : nullptr;
        return entry ? std::pair(entry->ip, entry->port) : std::pair<std::string, int>();
    };
    auto before = server();
    co_await GameManager::GameData()->loadconfig(true);
    if (server().first.empty() && ABManager::DeleteDownloadedTables()) co_await GameManager::GameData()->loadconfig(true);
    m_NeedRestart = server() != before;
}
