#include "net/LoginManager.h"

#include "core/GameManager.h"
#include "core/SysDialog.h"
#include "core/Utility.h"
#include "data/GameData.h"
#include "hotpatch/HotPatchDefine.h"
#include "hotpatch/PatchInvokers.h"
#include "net/NetClients.h"
#include "sdk/SDK.h"

static constexpr int kNoResponse = 1099;  // id of the text that asks the player to try again

LoginManager::LoginManager() : NetBaseManager(MakeOwned<NetLoginClient>()) {
    m_connecttimeout = std::numeric_limits<double>::infinity();
    HOTFIX_CTOR();
}

void LoginManager::sendmsg(LOGIN_MSG_ID id, JsonDoc data) {
    HOTFIX(sendmsg, id, data);
    sendmsg(static_cast<std::uint16_t>(id), std::move(data));
}

void LoginManager::sendmsg(std::uint16_t id, JsonDoc data) {
    HOTFIX(sendmsg, id, data);
    send(NetTCPClient::WithId(id, std::move(data)));
}

void LoginManager::connectLogin(const std::string& host, int port) {
    HOTFIX(connectLogin, host, port);
    init(host, port);
}

void LoginManager::login() {
    HOTFIX(login);
    m_isLogin = false;  // until there is a response, every new connection logs in again
    const ::GameData& data = *GameManager::GameData();
    const SDK& sdk = *SDK::current();
    sendmsg(LOGIN_MSG_ID::LOGIN, {{"account", sdk.m_account},
                                  {"stoken", sdk.m_sdkToken},
                                  {"token", sdk.m_token},
                                  {"ctype", static_cast<int>(sdk.m_channelType)},
                                  {"other", sdk.m_other},
                                  {"cid", static_cast<int>(sdk.m_channel)},
                                  {"stype", data.m_server_type},
                                  {"sid", data.m_sid},
                                  {"lang", static_cast<int>(Global::CurrLanguage)},
                                  {"addev", data.m_adDev},
                                  {"ver", Utility::version()},
                                  {"pc", data.m_packageinfo.channel}});
}

void LoginManager::tick() {
    HOTFIX(tick);
    constexpr double kNoticeInterval = 30;  // seconds
    NetBaseManager::tick();
    if (Ended() || !iswaiting()) return m_waitStart.reset();
    if (!m_waitStart) m_waitStart = Clock::Now();
    if (Clock::Now() - *m_waitStart < kNoticeInterval) return;
    m_waitStart = Clock::Now();
    if (m_isLogin) giveUp();
    SysDialog::ShowMsgBox1(kNoResponse);
}

// Drops a request to change the account, so that the player can continue without it.
void LoginManager::giveUp() {
    HOTFIX(giveUp);
    dropwaitmsg();
    setwaiting(false);
    m_client->do_disconnect("no response", true);
}

void LoginManager::doWhenConnected() {
    HOTFIX(doWhenConnected);
    if (haswaitmsg()) {
        sendwaitmsg();
    } else if (m_isLogin) {
        setwaiting(false);  // the response to another request was lost with the previous connection
        SysDialog::ShowMsgBox1(kNoResponse);
    } else {
        acceptrequests();
        login();
    }
}

void LoginManager::doWhenMsg(std::uint16_t msgid) {
    HOTFIX(doWhenMsg, msgid);
    if (msgid == static_cast<int>(LOGIN_MSG_ID::LOGIN)) m_isLogin = true;
    SysDialog::CloseMsgBox(kNoResponse);
}

static constexpr struct {
    LOGIN_MSG_ID id;
    const char* handler;
} kMessages[] = {
    {LOGIN_MSG_ID::LOGIN, "Login"},           {LOGIN_MSG_ID::REGISTER, "Register"}, {LOGIN_MSG_ID::MODIFY_PWD, "Modify_Pwd"},
    {LOGIN_MSG_ID::MODIFY_ACC, "Modify_Acc"}, {LOGIN_MSG_ID::FIND_PWD, "Find_Pwd"},
};

void LoginManager::RegisterAllDelegate() {
    HOTFIX(RegisterAllDelegate);
    for (const auto& message : kMessages) m_client->registerHandler(static_cast<std::uint16_t>(message.id), message.handler);
    GameToPatchInvoker::TryInvokeMethod(HotPatchClassDefine::HPClass_LoginManager,
                                        HotPatchFunctionDefine::HPFunction_RegisterAllDelegate);
}

void LoginManager::RegisterAllWaitid() {
    HOTFIX(RegisterAllWaitid);
    for (const auto& message : kMessages) RegisterWaitid(static_cast<std::uint16_t>(message.id));
    GameToPatchInvoker::TryInvokeMethod(HotPatchClassDefine::HPClass_LoginManager,
                                        HotPatchFunctionDefine::HPFunction_RegisterAllWaitid);
}

void LoginManager::RegisterDelegate(std::uint16_t id, executeDelegate fun) {
    HOTFIX(RegisterDelegate, id, fun);
    m_client->registerDelegate(id, std::move(fun));
}

void LoginManager::RegisterWaitid(std::uint16_t id) {
    HOTFIX(RegisterWaitid, id);
    registerWaitid(id);
}
