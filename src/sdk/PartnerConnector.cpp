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
void PartnerConnector::UploadRoleInfo(const RoleReport& role) { HOTFIX(UploadRoleInfo, role); }
void PartnerConnector::Pay(const PayOrder& order) {
    HOTFIX(Pay, order);
    jo.Call("pay", PayArguments(order));
}
Args PartnerConnector::PayArguments(const PayOrder& order) {
    HOTFIX(PayArguments, order);
    return {order.gameOrderId, order.goodsName, order.uid,   order.price,       order.serverName, order.serverId,
            order.roleName,    order.roleId,    order.level, order.gameOrderId, order.payid};
}

// ---- Login
JsonDoc PartnerConnector::ReadAnswer(std::string text) {
    HOTFIX_STATIC(PartnerConnector, ReadAnswer, text);
    JsonDoc answer;
    try {
        answer = JsonExt::Parse(text);
    } catch (const std::exception&) {
        Log::Warning("the phone's answer to a login cannot be read");  // without the text, which may contain a token
    }
    return answer && answer->IsObject() ? std::move(answer) : JsonDoc{{"loginRes", ""}};
}
std::string PartnerConnector::TextOf(const JsonData& answer, std::string key) {
    HOTFIX_STATIC(PartnerConnector, TextOf, answer, key);
    const JsonData* value = answer.TryGetValue(key);
    return value && !value->IsObject() && !value->IsArray() ? value->As<std::string>() : "";
}
// The login server expects a password that is derived from the player's id and a tag agreed upon with the partner.
static std::optional<std::string> PasswordOf(const std::string& partner, const std::string& user) {
    Ref<TextAsset> file = BuiltIn::Load<TextAsset>("ChannelTags");
    JsonDoc tags = JsonExt::Parse(file ? file->text : "");
    if (const JsonData* tag = tags->TryGetValue(partner))
        return Utility::GetMD5String(tag->As<std::string>() + user).substr(0, 12);
    Log::Error("ChannelTags has none for " + partner + ", so nobody can log in");
    return std::nullopt;
}
void PartnerConnector::LoginResultCallBack(std::string jsonResult) {
    HOTFIX(LoginResultCallBack, jsonResult);
    JsonDoc answer = ReadAnswer(jsonResult);
    if (TextOf(answer, "loginRes") == "1") TakeLogin(answer, m_traits->user);
    else SDK::current()->LoginRefused();
}
void PartnerConnector::TakeLogin(const JsonData& answer, std::string user) {
    HOTFIX(TakeLogin, answer, user);
    const std::string account = TextOf(answer, user), token = TextOf(answer, "token");
    const auto password = PasswordOf(m_traits->name, account);
    SDK& sdk = *SDK::current();
    if (account.empty() || token.empty() || !password) return sdk.LoginRefused();
    sdk.m_token = *password;
    sdk.m_sdkToken = token;
    sdk.m_account = account;
    if (m_traits->session) sdk.m_other = TextOf(answer, "time") + "##" + TextOf(answer, "sessid");
    sdk.LoginCallback();
}

// ---- Payment
static std::vector<std::string> ReadPayment(const std::string& text) {
    std::vector<std::string> parts(1);
    for (char c : text)
        if (c == '#') parts.emplace_back();
        else parts.back() += c;
    if (parts.size() >= 2 && !parts[0].empty() && !parts[1].empty()) return parts;
    throw std::invalid_argument("the phone's answer to a payment is too short");
}
static void CountPayment(const std::vector<std::string>& payment) {
    if (payment.size() < 3) return Log::Warning("a payment without its amount is not counted");
    AnalyticsManager::Instance()->PayOrder(payment[1], "CNY", std::strtof(payment[2].c_str(), nullptr));
}
void PartnerConnector::PayAnswered(std::string result) {
    HOTFIX(PayAnswered, result);
    const auto payment = ReadPayment(result);
    sendPayinfoState(payment[0], payment[1]);
}
void PartnerConnector::PaySucceeded(std::string result) {
    HOTFIX(PaySucceeded, result);
    const auto payment = ReadPayment(result);
    sendPayinfoState(payment[0], payment[1]);
    CountPayment(payment);
}
void PartnerConnector::PayFailed(std::string result) {
    HOTFIX(PayFailed, result);
    const auto payment = ReadPayment(result);
    CountPayment(payment);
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
    if (state == "1" || !m_traits->asksToLeave) GameManager::QuitApplication();
}
void PartnerConnector::ExitGameCallBack() {
    HOTFIX(ExitGameCallBack);
    GameManager::QuitApplication();
}
void PartnerConnector::SetScreenAdapter(std::string hasflag) {
    HOTFIX(SetScreenAdapter, hasflag);
    SDK::SetScreenAdapter(hasflag);
}
