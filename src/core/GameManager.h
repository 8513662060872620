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

// The one object that lives from the first frame to the last, or to a fresh start. It owns the sessions and the player's
// state, steps them once per frame, and takes the client from the launch through the login into the game and back. Everybody
// asks it, so it is declared down here; what it does stands in start/.
//
//     GameManager::PlayerData()->m_gold      // with data/PlayerData.h
//     GameManager::GameNet()->iswaiting()    // with net/NetGameManager.h
class GameManager : public Component {
    FIELDS(GameManager, Component)
public:
    GameManager();
    ~GameManager() override;
    static bool Create();  // false when there is one already: the client came back to change the server or the language
    static Ref<GameManager> Manager();
    // Empty while there is no manager. Ask again instead of keeping one: a change of server replaces the first two.
    static Ref<::NetGameManager> GameNet();
    static Ref<::PlayerData> PlayerData();
    static Ref<LaunchManager> Launch();
    static Ref<LoginManager> Login();
    static Ref<::GameData> GameData();
    static Ref<::DeviceData> DeviceData();
    static Ref<::ILHotPatchManager> ILHotPatchManager();

    // Raised when the game server has let the player in again after a lost connection. It outlives the manager.
    static inline Event<> m_reconnectEvent;

    // ---- Settings, kept on the device
    static bool enableMusic(), enableSF(), enableHD(), enablePowerSave(), enableAdapt();
    static void SetEnableMusic(bool on), SetEnableSF(bool on), SetEnableHD(bool on), SetEnablePowerSave(bool on),
        SetEnableAdapt(bool on);
    static bool FullScreen();
    static void SetFullScreen(bool on);  // by the channels that adapt the screen
    static bool fullScreen();  // whether the device itself asks for it: none does

    // ---- The road into the game
    Routine StartLaunch();
    void FinishLaunch();
    void StartLogin();
    void FinishLogin(bool result);
    void StartGame();  // connects to the server that is chosen, unless that is under way
    void FinishGame();  // the first time that the server has let the player in
    void TriggerReconnect();

    // ---- And back to the launch scene
    static void GotoUpdate(bool changeserver);  // true: the login stays; false: a fresh start
    void SwitchAccount(std::string acc, std::string pwd);
    void ChangeLanguage(Global::Language lang);
    void ChangeServer(int sid);

    void SendTranslate(int id, std::string str, TranslateCallBack cb);
    void FinishTranslate(int id, std::string str);

    // ---- Which features are open
    static bool OpenDebug(), OpenGM(), OpenPay(), OpenCdkey(), OpenLanguage(), OpenSevenActivity(), OpenDailyRecharge(),
        OpenInvestPlan(), OpenInstanceSpeedUp();

    static Memory::Freed ReleaseMemoryCache(bool isCollectGC, bool isReleaseUI);
    static void QuitApplication();
    void SendException(std::string name, std::string stack);  // to the launch server, at most one in 100 seconds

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
    RoleInfo& RoleHere();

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

// Holds a routine until the game session is free:  co_await WaitForNetNotBusy();
struct WaitForNetNotBusy : Wait {
    bool Over() override;
};
