/*
 * Shares the flow of login, launch, events and payments between the channels: the public functions
 * keep the common state and then call an overridable function with a leading underscore, where a
 * channel does its own work. Two channel objects live in static fields, and current() chooses
 * between them at each call, so create() has to run first. A login goes from Login() through the
 * channel to LoginCallback(), which either reports success at once or starts the game manager's
 * login. FinishLogin() handles the later result: it takes over the account, stores it if it has
 * changed and calls the slot that Login() kept.
 */
#include "sdk/SDK.h"

#include "core/GameManager.h"
#include "core/PlayerPrefsKeys.h"
#include "core/json/JsonLists.h"
#include "data/GameData.h"
#include "data/PlayerData.h"
#include "hotpatch/Hotfix.h"
#include "loading/BundleName.h"
#include "net/LaunchManager.h"
#include "platform/device/App.h"
#include "platform/prefs/Prefs.h"
#include "platform/scene/Scenes.h"
#include "sdk/Brannoc.h"
#include "sdk/Quarro.h"

STATIC_FIELDS(SDK, officalSDK, thirdSDK)

// ---- Selecting the channel
void SDK::create() {
    HOTFIX_STATIC(SDK, create);
    // The field is set before _Init() runs, so code reached from _Init() can already use it. On a
    // second call the null check keeps the existing object and does not initialise it again.
    if (!officalSDK) {
        officalSDK = MakeOwned<Quarro>();
        officalSDK->_Init();
    }
    if (!thirdSDK) {
        thirdSDK = MakeOwned<Brannoc>();
        thirdSDK->_Init();
    }
}

Ref<SDK> SDK::current() {
    HOTFIX_STATIC(SDK, current);
    Ref<LaunchManager> launch = GameManager::Launch();
    bool launched = launch && launch->isFinish();
    // The flag in GameData is read only once the launch has finished, since && stops at the first
    // false operand.
    return launched && thirdSDK && !GameManager::GameData()->m_IsDisableThirdSDK ? thirdSDK : officalSDK;
}

void SDK::SetScreenAdapter(std::string hasflag) {
    HOTFIX_STATIC(SDK, SetScreenAdapter, hasflag);
    // Upper and lower case are equal here: "True" switches the full screen on, while "1" or an
    // empty text switches it off.
    GameManager::SetFullScreen(LowerCase(hasflag) == "true");
}

Ref<Node> SDK::CallbackNode(std::string name) {
    HOTFIX_STATIC(SDK, CallbackNode, name);
    // A second channel that asks for the same name gets the existing node, so messages sent to
    // that name have one receiver.
    if (Ref<Node> known = Scenes::Find(name)) return known;
    Ref<Node> node = Node::Make(name);
    node->KeepAcrossScenes();
    return node;
}

// ---- Login
void SDK::Login(loginDelegate cb) {
    HOTFIX(Login, cb);
    // Stored before _Login(), because a channel may answer before that call returns. Another login
    // replaces the slot, and the earlier caller hears nothing more.
    m_logincb = std::move(cb);
    _Login();
}

void SDK::LoginCallback() {
    HOTFIX(LoginCallback);
    if (!GameManager::Manager()) return;  // the client is restarting, and will ask the phone again
    // An account equal to the one in GameData needs no new login. Otherwise nothing is reported
    // here, and the slot waits for FinishLogin() or LoginFailed().
    if (_IsSameAccount()) m_logincb.Call(true);
    else GameManager::Manager()->StartLogin();
}

void SDK::LoginFailed() {
    HOTFIX(LoginFailed);
    m_logincb.Call(false);
}

void SDK::FinishLogin(bool result) {
    HOTFIX(FinishLogin, result);
    // Runs before the slot, so that the slot already sees the new account and the cleared
    // m_switch.
    _FinishLogin(result);
    m_logincb.Call(result);
}

void SDK::_FinishLogin(bool result) {
    HOTFIX(_FinishLogin, result);
    // A refused login leaves the stored account and a pending switch as they are.
    if (!result) return;
    m_switch = false;
    const GameData& data = *GameManager::GameData();
    // With an empty password in GameData, the m_account and m_token that are already set stay in
    // place and are the ones compared below.
    if (!data.m_password.empty()) {
        m_account = data.m_account.value();
        m_token = data.m_password;
    }
    std::string account, password;
    LoadAccount(account, password);
    if (account != m_account || password != m_token) StoreAccount();
}

void SDK::StoreAccount() {
    HOTFIX(StoreAccount);
    // m_token goes under the password key. LoadAccount() reads the two texts back in the same
    // pairing, on which the comparison in _FinishLogin() relies.
    SecretPrefs::SetText(PlayerPrefsKeys::account, m_account);
    SecretPrefs::SetText(PlayerPrefsKeys::password, m_token);
    SecretPrefs::Save();
}

void SDK::LoadAccount(std::string& account, std::string& password) {
    HOTFIX_STATIC(SDK, LoadAccount, account, password);
    account = SecretPrefs::Text(PlayerPrefsKeys::account);
    password = SecretPrefs::Text(PlayerPrefsKeys::password);
}

bool SDK::_IsSameAccount() {
    HOTFIX(_IsSameAccount);
    return GameManager::GameData()->m_account == m_account;
}

// ---- Launch, events, payments
void SDK::FinishLaunch() {
    HOTFIX(FinishLaunch);
    // m_conf has to be set by now, as it is dereferenced here. The numbers are read before
    // _FinishLaunch(), so an override can use them.
    const JsonData& conf = *GameManager::GameData()->m_conf;
    ReadOptional(conf, "pay", m_zf_num);
    ReadOptional(conf, "paylevel", m_zf_lv);
    ReadOptional(conf, "payvip", m_zf_vipexp);
    _FinishLaunch();
}

void SDK::LogEvent(LogEventType eid, std::string value) {
    HOTFIX(LogEvent, eid, value);
    _LogEvent(eid, value);
    // Create follows Enter if the player has no role on the server m_sid, even if there is a role
    // on another one. Calling _LogEvent() directly keeps this check from running again.
    if (eid == LogEventType::Enter && !Player().GetRoleInfo(GameManager::GameData()->m_sid)) _LogEvent(LogEventType::Create, "");
}

void SDK::Pay(std::string payinfo, std::string sid, ZF_Type paytype, std::string uid, std::string ProductID,
              std::string ProductName, double ProductPrice, int payid) {
    HOTFIX(Pay, payinfo, sid, paytype, uid, ProductID, ProductName, ProductPrice, payid);
    // Kept before the channel starts the payment, so that a later callback can find them. The next
    // payment overwrites both.
    m_productPrice = ProductPrice;
    m_productID = ProductID;
    _Pay(payinfo, sid, paytype, uid, ProductID, ProductName, ProductPrice, payid);
}

void SDK::ItemShop() {
    HOTFIX(ItemShop);
    _ItemShop();
}

void SDK::ResourcesStore() {
    HOTFIX(ResourcesStore);
    _ResourcesStore();
}

void SDK::Review() {
    HOTFIX(Review);
    App::OpenUrl(GameManager::GameData()->m_reviewurl);
}

// ---- Defaults for functions that a channel does not support
std::vector<ZF_Type> SDK::GetZFType() {
    HOTFIX(GetZFType);
    return {};
}

bool SDK::IsGuest() {
    HOTFIX(IsGuest);
    return false;
}

// Apart from the HOTFIX line these bodies are empty: a channel without an override accepts the
// call and does nothing. For _Login() this means that the slot given to Login() is not called.
void SDK::ExitGame() { HOTFIX(ExitGame); }
void SDK::ExitLogin() { HOTFIX(ExitLogin); }
void SDK::ChangeAccount(std::string acc, std::string pwd) { HOTFIX(ChangeAccount, acc, pwd); }
void SDK::SwitchAccount(std::string acc, std::string pwd) { HOTFIX(SwitchAccount, acc, pwd); }
void SDK::EnterGame() { HOTFIX(EnterGame); }
void SDK::PlayerLevelUp(int level) { HOTFIX(PlayerLevelUp, level); }
void SDK::ChangePlayerName(std::string name) { HOTFIX(ChangePlayerName, name); }
void SDK::CollectRoleData(bool createRole) { HOTFIX(CollectRoleData, createRole); }
void SDK::_Init() { HOTFIX(_Init); }
void SDK::_Login() { HOTFIX(_Login); }
void SDK::_ItemShop() { HOTFIX(_ItemShop); }
void SDK::_ResourcesStore() { HOTFIX(_ResourcesStore); }
void SDK::_FinishLaunch() { HOTFIX(_FinishLaunch); }
void SDK::_LogEvent(LogEventType eid, std::string value) { HOTFIX(_LogEvent, eid, value); }

void SDK::_Pay(std::string payinfo, std::string sid, ZF_Type paytype, std::string uid, std::string ProductID,
               std::string ProductName, double ProductPrice, int payid) {
    HOTFIX(_Pay, payinfo, sid, paytype, uid, ProductID, ProductName, ProductPrice, payid);
}
