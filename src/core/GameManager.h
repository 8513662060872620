#pragma once
#include "core/Global.h"
#include "platform/assets/Memory.h"
#include "platform/scene/Component.h"

class DeviceData;
class GameData;
class ILHotPatchManager;
class LaunchManager;
class LoginManager;
class NetGameManager;
class PlayerData;
struct RoleInfo;

using TranslateCallBack = Slot<int, const std::string&>;

// The root object of the client. It lives from the first frame until the client quits or restarts. It owns the network sessions
// and the player's state, updates them once per frame, and leads from the launch through the login into the game and back. It is
// declared here because every folder uses it; most of it is implemented in start/.
//
//     GameManager::PlayerData()->m_gold      // with data/PlayerData.h
//     GameManager::GameNet()->iswaiting()    // with net/NetGameManager.h
class GameManager : public Component {
    FIELDS(GameManager, Component)
public:
    GameManager();
    ~GameManager() override;
    static bool Create();  // returns false if the manager exists, as after a change of server or language
    static Ref<GameManager> Manager();
    // These are empty while there is no manager. Do not store them: a change of server replaces GameNet and PlayerData.
    static Ref<::NetGameManager> GameNet();
    static Ref<::PlayerData> PlayerData();
    static Ref<LaunchManager> Launch();
    static Ref<LoginManager> Login();
    static Ref<::GameData> GameData();
    static Ref<::DeviceData> DeviceData();
    static Ref<::ILHotPatchManager> ILHotPatchManager();

    // Raised when the game server has accepted the player again after a lost connection. Subscriptions outlive the manager.
    static inline Event<> m_reconnectEvent;

    // ---- Settings, stored on the device
    static bool enableMusic();
    static void SetEnableMusic(bool on);
    static bool enableSF();  // sound effects
    static void SetEnableSF(bool on);
    static bool enableHD();  // smooth edges and better effects
    static void SetEnableHD(bool on);
    static bool enablePowerSave();  // halves the frame rate
    static void SetEnablePowerSave(bool on);
    static bool enableAdapt();
    static void SetEnableAdapt(bool on);
    static bool FullScreen();
    static void SetFullScreen(bool on);  // called by the channels, see SDK::SetScreenAdapter
    static bool fullScreen();  // whether the device itself requires it; always false

    // ---- Launch, login and game
    Routine StartLaunch();
    void FinishLaunch();
    void StartLogin();
    void FinishLogin(bool result);
    void StartGame();  // connects to the selected server, unless a connection has been started already
    void FinishGame();  // called when the server first accepts the player, but not after reconnecting
    void TriggerReconnect();

    // ---- Return to the launch scene
    static void GotoUpdate(bool changeserver);  // true: the login remains valid; false: the client restarts
    void SwitchAccount(std::string acc, std::string pwd);
    void ChangeLanguage(Global::Language lang);
    void ChangeServer(int sid);

    // ---- Translation of chat messages by the launch server
    void SendTranslate(int id, std::string str, TranslateCallBack cb);
    void FinishTranslate(int id, std::string str);  // called with the response

    // ---- Availability of features
    static bool OpenDebug();
    static bool OpenGM();  // test tools
    static bool OpenPay();
    static bool OpenCdkey();
    static bool OpenLanguage();
    static bool OpenSevenActivity();
    static bool OpenDailyRecharge();
    static bool OpenInvestPlan();
    static bool OpenInstanceSpeedUp();

    static Memory::Freed ReleaseMemoryCache(bool isCollectGC, bool isReleaseUI);
    static void QuitApplication();
    // Reports an error to the launch server, at most every 100 s. Errors before the server has responded are not reported.
    void SendException(std::string name, std::string stack);

    void Awake() override;
    void Update() override;
    void OnDestroy() override;
    void OnNotice(Notice notice, const Args& args) override;

private:
    void InitBaseSetting();
    void InitGameModule();
    void ReadSettings();
    void Disconnect();
    void TickKeys();
    void _LowMemoryCallback();
    void _OnSceneLoaded();
    static void _LogCallback(const std::string& name, const std::string& stack, Log::Level type);
    RoleInfo& CurrentRoleInfo();

    Owned<::NetGameManager> m_gamenet;
    Owned<LaunchManager> m_launch;
    Owned<LoginManager> m_login;
    Owned<::PlayerData> m_playerdata;
    Owned<::GameData> m_gamedata;
    Owned<::DeviceData> m_devicedata;
    Owned<::ILHotPatchManager> m_ILHotPatchmanager;
    std::optional<double> m_logtime;  // Clock::Now of the last error report
    TranslateCallBack m_trcb;
};

// Waits until the game session accepts a request, see NetGameManager::sendmsg:  co_await WaitForNetNotBusy();
struct WaitForNetNotBusy : Wait {
    bool Check() override;
};
