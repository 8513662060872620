#include "net/NetGameManager.h"

#include "core/GameManager.h"
#include "core/Global.h"
#include "core/PlayerPrefsKeys.h"
#include "core/SysDialog.h"
#include "data/GameData.h"
#include "data/TableManager.h"
#include "hotpatch/HotPatchDefine.h"
#include "hotpatch/PatchInvokers.h"
#include "loading/LoadScene.h"
#include "net/LostResponse.h"
#include "net/NetClients.h"
#include "net/PaymentResults.h"
#include "platform/device/Device.h"
#include "platform/prefs/Prefs.h"
#include "platform/ui/EventSystem.h"
#include "sdk/SDK.h"

NetGameManager::NetGameManager() : NetBaseManager(MakeOwned<NetGameClient>()) { HOTFIX_CTOR(); }

NetGameClient& NetGameManager::client() {
    HOTFIX(client);
    return static_cast<NetGameClient&>(*m_client);
}

// ---- Requests
void NetGameManager::sendmsg(GAME_MSG_ID id, JsonDoc data) {
    HOTFIX_STATIC(NetGameManager, sendmsg, id, data);
    sendmsg(static_cast<std::uint16_t>(id), std::move(data));
}

void NetGameManager::sendmsg(std::uint16_t id, JsonDoc data) {
    HOTFIX_STATIC(NetGameManager, sendmsg, id, data);
    data = NetTCPClient::WithId(id, std::move(data));
    if (id == static_cast<int>(GAME_MSG_ID::PAYINFOSTATE))
        PaymentResults::Store(Prefs::Int(PlayerPrefsKeys::lastsid), std::move(data));  // sold by the server that was entered last
    else if (Ref<NetGameManager> net = GameManager::GameNet(); !net->m_rejected && !net->m_pending.IsBlocked(data))
        net->send(std::move(data));
}

static const GameMessage* FindMessage(int id) {  // nullptr if a patch has added the message
    for (const GameMessage& message : GameMessages())
        if (static_cast<int>(message.id) == id) return &message;
    return nullptr;
}

void NetGameManager::doBeforeSending(const JsonDoc& request, bool blocks) {
    HOTFIX(doBeforeSending, request, blocks);
    constexpr double kDoubleTap = 1;  // seconds
    const GameMessage* message = FindMessage(request["_id"]);
    if (message && message->ignoresSecondTap) EventSystem::IgnoreSecondTap();
    if (blocks) m_pending.Add(request, m_waittimeout, m_waittimeout);
    else if (message && message->preventsRepeat) m_pending.Add(request, kDoubleTap, m_waittimeout);
    m_unanswered = true;
    m_requestTime = Clock::Now();
}

bool NetGameManager::HasPendingRequest() {
    HOTFIX_STATIC(NetGameManager, HasPendingRequest);
    return GameManager::GameNet() && GameManager::GameNet()->m_pending.AnyBlocked();
}

bool NetGameManager::HasPendingRequest(GAME_MSG_ID id) {
    HOTFIX_STATIC(NetGameManager, HasPendingRequest, id);
    return GameManager::GameNet() && GameManager::GameNet()->m_pending.HasType(static_cast<std::uint16_t>(id));
}

bool NetGameManager::IsExpectedResponse() {
    HOTFIX_STATIC(NetGameManager, IsExpectedResponse);
    return GameManager::GameNet() && GameManager::GameNet()->m_isExpected;
}

void NetGameManager::sendPayments() {
    HOTFIX(sendPayments);
    if (m_firstEnter || m_rejected || iswaiting()) return;
    const int sid = GameManager::GameData()->m_sid;
    JsonDoc next = PaymentResults::Next(sid);
    if (!next) return;
    if (!m_client->connected()) return connect();
    if (!m_entered || !m_client->sendmsg(next)) return;
    PaymentResults::MarkSent(sid);
    setwaiting(false);
}

// ---- Entering the game
void NetGameManager::connectGame(const std::string& host, int port) {
    HOTFIX(connectGame, host, port);
    init(host, port);
    Reset();
    m_needConnect = true;
}

void NetGameManager::tick() {
    HOTFIX(tick);
    if (m_needConnect && TableManager::s_bFinish) {
        m_needConnect = false;
        connect();
    }
    NetBaseManager::tick();
    if (!Ended()) sendPayments();
}

void NetGameManager::Reset() {
    HOTFIX(Reset);
    changeMsgArray(GameManager::GameData()->m_game_earr, GameManager::GameData()->m_game_darr);
}

void NetGameManager::changeMsgArray(std::span<const std::uint8_t> earr, std::span<const std::uint8_t> darr) {
    HOTFIX(changeMsgArray, earr, darr);
    client().change_earr(earr);
    client().change_darr(darr);
}

void NetGameManager::doWhenConnected() {
    HOTFIX(doWhenConnected);
    m_entered = false;
    PaymentResults::MarkAllUnsent();
    Reset();
    const ::GameData& data = *GameManager::GameData();
    const SDK& sdk = *SDK::current();
    constexpr int kMinute = 60'000;  // in milliseconds
    JsonDoc enter{{"timestamp", static_cast<int>(Clock::Local() % kMinute)},
                  {"cookie", data.m_cookie},
                  {"lang", static_cast<int>(Global::CurrLanguage)},
                  {"account", sdk.m_account},
                  {"cid", static_cast<int>(sdk.m_channel)},
                  {"deviveid", Device::id},
                  {"devivetype", Device::model},
                  {"sid", data.m_sid},
                  {"addev", data.m_adDev},
                  {"_id", static_cast<int>(GAME_MSG_ID::ENTER_GAME)}};
    m_client->sendmsg(enter);
}

// Before the server accepts the player, it sends the player's state. That must not end the waiting.
bool NetGameManager::isresponse(std::uint16_t msgid) const {
    HOTFIX(isresponse, msgid);
    return m_entered;
}

void NetGameManager::doWhenMsg(std::uint16_t msgid) {
    HOTFIX(doWhenMsg, msgid);
    m_isExpected = m_pending.Remove(msgid);
    m_unanswered = false;
    if (msgid == static_cast<int>(GAME_MSG_ID::PAYBACK)) PaymentResults::ConfirmOldest();
    else PaymentResults::ConfirmEarlier();
}

void NetGameManager::doWhenHandlerFailed() {
    HOTFIX(doWhenHandlerFailed);
    if (m_isExpected) NetBaseManager::doWhenHandlerFailed();  // the player has not asked for the other messages
}

void NetGameManager::enterGameSuccess() {
    HOTFIX(enterGameSuccess);
    m_entered = true;
    sendwaitmsg();
    if (!std::exchange(m_firstEnter, false)) {
        m_reconnectTime = Clock::Now();
        return GameManager::Manager()->TriggerReconnect();
    }
    LostResponse::Consume();  // ignore a loss in the previous session
    GameManager::Manager()->FinishGame();
    LoadScene::ChangeScene("Main", false, false);
}

// ---- Rejection and errors
void NetGameManager::enterGameFailed(int errid) {
    HOTFIX(enterGameFailed, errid);
    endSession("enter game failed", errid);
}

void NetGameManager::quitGame() {
    HOTFIX(quitGame);
    endSession("quitGame", 1003);  // "You have left the server. Please sign in again."
}

void NetGameManager::endSession(const std::string& reason, int errid) {
    HOTFIX(endSession, reason, errid);
    m_client->do_disconnect(reason, true);
    dropwaitmsg();
    setwaiting(false);
    m_needConnect = false;
    m_rejected = true;
    SysDialog::ShowMsgBox1(errid, {this, &NetGameManager::_back});
}

void NetGameManager::doWhenDisconnect() {
    HOTFIX(doWhenDisconnect);
    const bool lostResponse = m_entered && (m_unanswered || m_pending.Any());
    m_entered = m_unanswered = false;
    m_pending.Clear();
    if (lostResponse) onLostResponse();
}

// Reconnects at once: the player is told, and windows request their data again. But if these requests are what ends the
// connections, this must not go on forever, as the player could not even close the window.
void NetGameManager::onLostResponse() {
    HOTFIX(onLostResponse);
    LostResponse::Record();
    constexpr double kAfterReconnect = 3;  // seconds
    constexpr int kMaxLosses = 5;
    const bool sentAfterReconnect = m_requestTime - m_reconnectTime < kAfterReconnect;
    m_losses = sentAfterReconnect ? m_losses + 1 : 0;
    if (iswaiting()) {  // the session reconnects by itself, or has already asked the player
        if (m_losses >= kMaxLosses) connectingTimeout();
        return;
    }
    const bool isRecent = Clock::Now() - m_requestTime < m_waittimeout;  // otherwise there was probably no response to be lost
    if (!sentAfterReconnect && isRecent) connect();
}

void NetGameManager::doWhenTimeout() {
    HOTFIX(doWhenTimeout);
    if (m_firstEnter) return NetBaseManager::doWhenTimeout();
    constexpr int kConnectionLost = 1002;  // id of the text that asks whether to reconnect
    SysDialog::ShowMsgBox2(kConnectionLost, {this, &NetGameManager::connect}, {this, &NetGameManager::_back});
}

// ---- Message handlers
void NetGameManager::RegisterAllDelegate() {
    HOTFIX(RegisterAllDelegate);
    for (const GameMessage& message : GameMessages())
        if (message.handler) m_client->registerHandler(static_cast<std::uint16_t>(message.id), message.handler);
    GameToPatchInvoker::TryInvokeMethod(HotPatchClassDefine::HPClass_NetGameManager,
                                        HotPatchFunctionDefine::HPFunction_RegisterAllDelegate);
}

void NetGameManager::RegisterAllWaitid() {
    HOTFIX(RegisterAllWaitid);
    for (const GameMessage& message : GameMessages())
        if (message.blocksRequests) RegisterWaitid(static_cast<std::uint16_t>(message.id));
    GameToPatchInvoker::TryInvokeMethod(HotPatchClassDefine::HPClass_NetGameManager,
                                        HotPatchFunctionDefine::HPFunction_RegisterAllWaitid);
}

void NetGameManager::RegisterDelegate(std::uint16_t id, executeDelegate fun) {
    HOTFIX(RegisterDelegate, id, fun);
    m_client->registerDelegate(id, std::move(fun));
}

void NetGameManager::RegisterWaitid(std::uint16_t id) {
    HOTFIX(RegisterWaitid, id);
    registerWaitid(id);
}
