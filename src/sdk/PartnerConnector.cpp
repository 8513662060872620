/*
 * Carries calls from the game to the partner's SDK and the phone's answers back. A login answer is
 * parsed, checked and written into the current SDK object, which then continues with LoginCallback
 * or LoginFailed. A payment answer is split at "#" and sent to the game server, in some cases also
 * to the analytics. The channel must set m_traits before login or exit answers arrive.
 */
#include "sdk/PartnerConnector.h"

#include <algorithm>

#include "core/GameManager.h"
#include "core/Utility.h"
#include "core/json/JsonExt.h"
#include "hotpatch/Hotfix.h"
#include "net/NetGameManager.h"
#include "platform/assets/Bundle.h"
#include "sdk/AnalyticsManager.h"
#include "sdk/SDK.h"

void PartnerConnector::Awake() {
    HOTFIX(Awake);
    jo = Phone::Static("Player", "currentActivity");
}

// ---- To the phone
void PartnerConnector::ShowLogin(bool m_switch) { HOTFIX(ShowLogin, m_switch); }
void PartnerConnector::ExitLogin() { HOTFIX(ExitLogin); }
void PartnerConnector::ExitGame() { HOTFIX(ExitGame); }
void PartnerConnector::UploadRoleInfo(const RoleData& role) { HOTFIX(UploadRoleInfo, role); }

// PayArguments is virtual, so a partner that differs in a few values can change those and keep
// this call.
void PartnerConnector::Pay(const PayOrder& order) {
    HOTFIX(Pay, order);
    jo.Call("pay", PayArguments(order));
}

// The SDK tells the arguments apart by position, so their order must stay. The order id is needed
// twice, at index 0 and index 9, and payid comes last.
Args PartnerConnector::PayArguments(const PayOrder& order) {
    HOTFIX(PayArguments, order);
    return {order.gameOrderId, order.goodsName, order.uid,   order.price,       order.serverName, order.serverId,
            order.roleName,    order.roleId,    order.level, order.gameOrderId, order.payid};
}

// ---- Login
JsonDoc PartnerConnector::ParseLoginResponse(std::string text) {
    HOTFIX_STATIC(PartnerConnector, ParseLoginResponse, text);
    JsonDoc response;
    try {
        response = JsonExt::Parse(text);
    } catch (const std::exception&) {
        Log::Warning("the phone's response to a login cannot be read");  // without the text, which may contain a token
    }
    // Valid JSON that is not an object, such as a list, is treated like unreadable text. The empty
    // loginRes is not "1", so the callers report a failed login.
    return response && response->IsObject() ? std::move(response) : JsonDoc{{"loginRes", ""}};
}

std::string PartnerConnector::TextOf(const JsonData& response, std::string key) {
    HOTFIX_STATIC(PartnerConnector, TextOf, response, key);
    const JsonData* value = response.TryGetValue(key);
    // A nested object or list counts as missing, so callers need to check only for empty text.
    return value && !value->IsObject() && !value->IsArray() ? value->As<std::string>() : "";
}

// The login server expects a password that is derived from the player's id and a tag agreed upon with the partner.
static std::optional<std::string> PasswordOf(const std::string& partner, const std::string& user) {
    Ref<TextAsset> file = BuiltIn::Load<TextAsset>("ChannelTags");
    JsonDoc tags = JsonExt::Parse(file ? file->text : "");
    // The tag comes before the id: tag "ab" and id "42" give the hash of "ab42", of which the
    // first 12 characters are kept. Another order or length would give a password the server does
    // not expect.
    if (const JsonData* tag = tags->TryGetValue(partner))
        return Utility::GetMD5String(tag->As<std::string>() + user).substr(0, 12);
    Log::Error("ChannelTags has no tag for " + partner + ", so login is impossible");
    return std::nullopt;
}

void PartnerConnector::LoginResultCallBack(std::string jsonResult) {
    HOTFIX(LoginResultCallBack, jsonResult);
    JsonDoc response = ParseLoginResponse(jsonResult);
    if (TextOf(response, "loginRes") == "1") CompleteLogin(response, m_traits.value().userKey);
    else SDK::current()->LoginFailed();
}

void PartnerConnector::CompleteLogin(const JsonData& response, std::string userKey) {
    HOTFIX(CompleteLogin, response, userKey);
    const std::string account = TextOf(response, userKey);
    const std::string token = TextOf(response, "token");
    const auto password = PasswordOf(m_traits.value().name, account);
    SDK& sdk = *SDK::current();
    // Nothing has been written to the SDK so far, so a failed login does not mix the data of two
    // players.
    if (account.empty() || token.empty() || !password) return sdk.LoginFailed();
    // m_token holds the derived password, while the partner's own token goes into m_sdkToken.
    sdk.m_token = *password;
    sdk.m_sdkToken = token;
    sdk.m_account = account;
    // Time "17" and session "x" give "17##x". If a member is missing, its side stays empty.
    if (m_traits.value().sendsSession) sdk.m_other = TextOf(response, "time") + "##" + TextOf(response, "sessid");
    sdk.LoginCallback();
}

// ---- Payment
static std::vector<std::string> ReadPayment(const std::string& text) {
    // Starts with one empty part, and each "#" opens another: "1#77#6.5" gives "1", "77" and
    // "6.5".
    std::vector<std::string> parts(1);
    for (char c : text)
        if (c == '#') parts.emplace_back();
        else parts.back() += c;
    // "1#" and "#77" are refused because state and payid are both required. The exception leaves
    // the callback before anything is sent.
    if (parts.size() >= 2 && !parts[0].empty() && !parts[1].empty()) return parts;
    throw std::invalid_argument("the phone's response to a payment is too short");
}

static void ReportPayment(const std::vector<std::string>& payment) {
    // The short form "1#77" is valid for the game server but has no amount to report.
    if (payment.size() < 3) return Log::Warning("a payment without its amount is not counted");
    AnalyticsManager::Instance()->PayOrder(payment[1], "CNY", std::strtof(payment[2].c_str(), nullptr));
}

// Ignores an amount, even if the phone sends one.
void PartnerConnector::ReportPayState(std::string result) {
    HOTFIX(ReportPayState, result);
    const auto payment = ReadPayment(result);
    sendPayinfoState(payment[0], payment[1]);
}

void PartnerConnector::PaySucceeded(std::string result) {
    HOTFIX(PaySucceeded, result);
    const auto payment = ReadPayment(result);
    sendPayinfoState(payment[0], payment[1]);
    ReportPayment(payment);
}

void PartnerConnector::PayFailed(std::string result) {
    HOTFIX(PayFailed, result);
    const auto payment = ReadPayment(result);
    ReportPayment(payment);
    sendPayinfoState(payment[0], payment[1]);
}

void PartnerConnector::sendPayinfoState(std::string state, std::string payid) {
    HOTFIX_STATIC(PartnerConnector, sendPayinfoState, state, payid);
    NetGameManager::sendmsg(GAME_MSG_ID::PAYINFOSTATE, {{"state", state}, {"payid", payid}});
}

// ---- Other callbacks
void PartnerConnector::InitCallBack(std::string jsonResult) { HOTFIX(InitCallBack, jsonResult); }
void PartnerConnector::ExitLoginCallBack(std::string result) { HOTFIX(ExitLoginCallBack, result); }

void PartnerConnector::SdkSwitchAccount() {
    HOTFIX(SdkSwitchAccount);
    if (Ref<GameManager> manager = GameManager::Manager()) manager->SwitchAccount("", "");  // otherwise the login follows anyway
}

void PartnerConnector::ExitGameCallBack(std::string state) {
    HOTFIX(ExitGameCallBack, state);
    // With confirmsExit, "1" quits and any other answer keeps the game open. Without it, every
    // answer quits.
    if (state == "1" || !m_traits.value().confirmsExit) GameManager::QuitApplication();
}

void PartnerConnector::ExitGameCallBack() {
    HOTFIX(ExitGameCallBack);
    GameManager::QuitApplication();
}

void PartnerConnector::SetScreenAdapter(std::string hasflag) {
    HOTFIX(SetScreenAdapter, hasflag);
    SDK::SetScreenAdapter(hasflag);
}
