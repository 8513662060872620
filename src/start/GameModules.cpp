// The GameManager's modules, such as the sessions and the player's state: their creation, their updates and their end.
#include "core/GameManager.h"

#include "battle/BattleController.h"
#include "core/DeviceData.h"
#include "core/ProfilerHelper.h"
#include "core/Utility.h"
#include "data/GameData.h"
#include "data/PlayerData.h"
#include "features/main/MainScene.h"
#include "features/story/StoryManager.h"
#include "hotpatch/Hotfix.h"
#include "loading/HotPatchLoader.h"
#include "loading/LoadScene.h"
#include "net/LaunchManager.h"
#include "net/LoginManager.h"
#include "net/NetGameManager.h"
#include "platform/base/Utf8.h"
#include "platform/device/App.h"
#include "platform/device/Device.h"
#include "platform/device/Screen.h"
#include "platform/input/Input.h"
#include "platform/scene/Scenes.h"
#include "platform/ui/EventSystem.h"
#include "sdk/SDK.h"
#include "ui/UIManager.h"

UPDATE_ORDER(GameManager, -100);  // handles messages before everything else is updated

// Empty until Create has run. The static functions that return modules give an empty reference in
// that case.
static Ref<GameManager> s_instance;

GameManager::GameManager() { HOTFIX_CTOR(); }

GameManager::~GameManager() = default;

// Returns false if a manager already exists. UpdateScene takes this as the sign of a change of
// server or language, for which GotoUpdate keeps the manager, and otherwise performs the full
// start.
bool GameManager::Create() {
    HOTFIX_STATIC(GameManager, Create);
    if (s_instance) return false;
    Ref<Node> node = Node::Make("_GameManager");
    node->KeepAcrossScenes();
    s_instance = node->Add<GameManager>();
    return true;
}

// ---- Parts of the manager
Ref<GameManager> GameManager::Manager() {
    HOTFIX_STATIC(GameManager, Manager);
    return s_instance;
}

// The argument selects the member, so one function serves all modules. Callers should fetch a
// module again after a change of server, because GotoUpdate then replaces the game session and the
// player's data with new objects.
template <class T>
static Ref<T> Module(const Owned<T> GameManager::* module) {
    return s_instance ? Ref<T>(s_instance.get()->*module) : Ref<T>();
}

Ref<::NetGameManager> GameManager::GameNet() {
    HOTFIX_STATIC(GameManager, GameNet);
    return Module(&GameManager::m_gamenet);
}

Ref<::PlayerData> GameManager::PlayerData() {
    HOTFIX_STATIC(GameManager, PlayerData);
    return Module(&GameManager::m_playerdata);
}

Ref<LaunchManager> GameManager::Launch() {
    HOTFIX_STATIC(GameManager, Launch);
    return Module(&GameManager::m_launch);
}

Ref<LoginManager> GameManager::Login() {
    HOTFIX_STATIC(GameManager, Login);
    return Module(&GameManager::m_login);
}

Ref<::GameData> GameManager::GameData() {
    HOTFIX_STATIC(GameManager, GameData);
    return Module(&GameManager::m_gamedata);
}

Ref<::DeviceData> GameManager::DeviceData() {
    HOTFIX_STATIC(GameManager, DeviceData);
    return Module(&GameManager::m_devicedata);
}

Ref<::ILHotPatchManager> GameManager::ILHotPatchManager() {
    HOTFIX_STATIC(GameManager, ILHotPatchManager);
    return Module(&GameManager::m_ILHotPatchmanager);
}

// ---- Start
void GameManager::Awake() {
    HOTFIX(Awake);
    // Comes first so that errors logged while the modules are created already reach _LogCallback.
    InitBaseSetting();
    InitGameModule();
}

void GameManager::InitBaseSetting() {
    HOTFIX(InitBaseSetting);
    Log::output = false;
    Utility::CreateCoroutineContainer();
    SDK::create();
    Log::onMessage = &GameManager::_LogCallback;
    App::onLowMemory.Subscribe(this, &GameManager::_LowMemoryCallback);
    Scenes::onLoaded().Subscribe(this, &GameManager::_OnSceneLoaded);
    ReadSettings();
    // This is 524,288,000 bytes.
    BundleCache::limit = 500 * 1024 * 1024;  // bytes
}

// Of these modules, GotoUpdate(true) creates only m_gamenet and m_playerdata anew. The others keep
// their state, which the return to the game needs: m_gamedata still holds the selected server for
// StartGame and the flag that makes UpdateScene load the texts of another language.
void GameManager::InitGameModule() {
    HOTFIX(InitGameModule);
    m_gamenet = MakeOwned<::NetGameManager>();
    m_launch = MakeOwned<LaunchManager>();
    m_login = MakeOwned<LoginManager>();
    m_playerdata = MakeOwned<::PlayerData>();
    m_gamedata = MakeOwned<::GameData>();
    m_devicedata = MakeOwned<::DeviceData>();
    m_ILHotPatchmanager = HotPatchLoader::MakeManager();
}

// ---- Updates in every frame
void GameManager::Update() {
    HOTFIX(Update);
    ProfilerHelper::StartWatch();
    // A message may restart the client. The remaining modules of the old manager must not be updated then.
    auto tick = [this](auto& module) {
        // Ended() is checked again before each module, not once per frame, since any earlier tick
        // may have ended this manager. The result of Guarded is ignored, so a module that fails
        // does not keep the next ones from their tick.
        if (!Ended() && module) Guarded([&] { module->tick(); });
    };
    tick(m_gamenet);
    tick(m_launch);
    tick(m_login);
    tick(m_playerdata);
    tick(m_gamedata);
    if (Ended()) return;
    // The cast drops the fraction: a delta of 0.0166 becomes 16.
    m_ILHotPatchmanager->Update(static_cast<unsigned>(Clock::delta * 1000));
    TickKeys();
}

void GameManager::TickKeys() {
    HOTFIX(TickKeys);
    // If both keys are released in the same frame, only Escape is handled.
    if (Input::Up(Keys::Escape)) SDK::current()->ExitGame();
    else if (Input::Up(Keys::Space)) ReleaseMemoryCache(true, true);
}

// ---- Events of the platform
// An update may contain a valid scene under the name of another one. Without the controller of the expected scene, the player
// would be stuck there.
static bool HasItsController(const std::string& scene) {
    if (scene == "Main") return static_cast<bool>(MainScene::Active);
    if (scene == "BattleFeild") return static_cast<bool>(BattleController::Active);
    // Any name other than the three listed here gives true, so a new scene with an indispensable
    // controller has to be added to this function.
    return scene != "Story" || StoryManager::Active;
}

Memory::Freed GameManager::ReleaseMemoryCache(bool isCollectGC, bool isReleaseUI) {
    HOTFIX_STATIC(GameManager, ReleaseMemoryCache, isCollectGC, isReleaseUI);
    // The cache is emptied before FreeUnused, so that whatever only the cache was holding already
    // counts as unused there.
    if (isReleaseUI) UIManager::ReleaseCache();
    Memory::Freed freed = Memory::FreeUnused();
    if (isCollectGC) Memory::Collect();
    return freed;
}

void GameManager::_LowMemoryCallback() {
    HOTFIX(_LowMemoryCallback);
    ReleaseMemoryCache(true, true);
}

void GameManager::_OnSceneLoaded() {
    HOTFIX(_OnSceneLoaded);
    constexpr float kDragThreshold = 0.04375F;  // in inches; a finger that moves less than this presses a button
    // Converts inches to whole pixels: at 400 dpi, 400 * 0.04375 = 17.5 becomes 17. It is set
    // again after each loaded scene, on the event system that is current then.
    EventSystem::Current()->dragThreshold = static_cast<int>(Screen::dpi * kDragThreshold);
    const std::string scene = Scenes::Loaded().back()->name;
    if (!HasItsController(scene)) LoadScene::AbortLoading("Scenes/" + scene);
}

// Static, because Log::onMessage is one global callback. Messages that are not errors end here, as
// do errors logged while there is no manager.
void GameManager::_LogCallback(const std::string& name, const std::string& stack, Log::Level type) {
    HOTFIX_STATIC(GameManager, _LogCallback, name, stack, type);
    bool isError = type == Log::LevelError || type == Log::LevelAssert || type == Log::LevelException;
    if (isError && s_instance) s_instance->SendException(name, stack);
}

// The folders may contain the user's name.
static std::string RemoveFolderNames(std::string text) {
    for (const std::string& folder : {App::dataFolder, App::packageFolder}) {
        // An empty string is found at every position and erasing it changes nothing, so the loop
        // below would never end.
        if (folder.empty()) continue;
        std::size_t found = text.find(folder);
        while (found != text.npos) {
            text.erase(found, folder.size());
            // Continues at the same position, as the text after the erased folder has moved there.
            // With the folder "/a/b", "/a/b/x.lua" becomes "/x.lua".
            found = text.find(folder, found);
        }
    }
    return text;
}

void GameManager::SendException(std::string name, std::string stack) {
    HOTFIX(SendException, name, stack);
    static constexpr double loginterval = 100;
    const double now = Clock::Now();
    // m_logtime is empty before the first error, which therefore passes. After an error accepted
    // at 20, those up to and including 120 are dropped.
    if (m_logtime && now - *m_logtime <= loginterval) return;
    // Set before the message is sent. If sending logs an error itself, that error comes back
    // through _LogCallback and is stopped by the check above instead of calling sendmsg again.
    m_logtime = now;
    if (!m_launch || !m_launch->isFinish()) return;
    constexpr std::size_t kMaxLength = 1500;  // bytes; the launch server does not accept long messages
    // The folders are removed before the text is cut, as a folder name cut in half would no longer
    // be recognized. The cut counts bytes and may split a character, hence the conversion to
    // characters and back. The limit applies to name and stack separately, so together they may
    // reach 3000 bytes.
    auto shortened = [](const std::string& text) { return ToUtf8(ToCharacters(RemoveFolderNames(text).substr(0, kMaxLength))); };
    m_launch->sendmsg(LAUNCH_MSG_ID::LOG, {{"ver", Utility::version()},
                                           {"cid", static_cast<int>(SDK::current()->m_channel)},
                                           {"device", Device::model},
                                           {"name", shortened(name)},
                                           {"stack", shortened(stack)}});
}

// ---- End
void GameManager::QuitApplication() {
    HOTFIX_STATIC(GameManager, QuitApplication);
    App::Quit();
}

void GameManager::OnNotice(Notice notice, const Args& args) {
    HOTFIX(OnNotice, notice, args);
    if (notice != Notice::ApplicationQuit) return;
    Disconnect();
    if (m_ILHotPatchmanager) m_ILHotPatchmanager->Release();
}

// Called both when the application quits and when the manager is destroyed, so it may run twice
// for one manager. Each module is checked because it may not have been created yet.
void GameManager::Disconnect() {
    HOTFIX(Disconnect);
    if (m_gamenet) m_gamenet->disconnect();
    if (m_launch) m_launch->disconnect();
    if (m_login) m_login->disconnect();
}

void GameManager::OnDestroy() {
    HOTFIX(OnDestroy);
    if (m_ILHotPatchmanager) m_ILHotPatchmanager->Release();  // first, as the patch may have replaced functions called below
    Disconnect();
    // From here on, messages no longer reach _LogCallback until the InitBaseSetting of another
    // manager sets it again.
    Log::onMessage = nullptr;
}
