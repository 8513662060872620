#include "net/NetBaseManager.h"

#include "core/GameManager.h"
#include "core/NetWait.h"
#include "core/SysDialog.h"
#include "hotpatch/Hotfix.h"

// After this many failed connections the player is asked whether to retry. A connection cut by the server counts as one failure,
// a timeout as half of the limit.
static constexpr int kMaxFailures = 20;

NetBaseManager::NetBaseManager(Owned<NetTCPClient> client) : m_client(std::move(client)) { HOTFIX_CTOR(); }

void NetBaseManager::init(const std::string& host, int port) {
    HOTFIX(init, host, port);
    m_client->connectEvent.Subscribe(this, &NetBaseManager::_connecDelegate);
    m_client->disconnectEvent.Subscribe(this, &NetBaseManager::_disconnectDelegate);
    m_client->msgEvent.Subscribe(this, &NetBaseManager::_msgDelegate);
    m_client->handlerErrorEvent.Subscribe(this, &NetBaseManager::doWhenHandlerFailed);
    m_client->init(host, port);
    RegisterAllDelegate();
    RegisterAllWaitid();
}

void NetBaseManager::OnEnd() {
    HOTFIX(OnEnd);
    m_client = nullptr;
}

// ---- Requests
void NetBaseManager::send(JsonDoc data) {
    HOTFIX(send, data);
    if (m_waiting != Idle) return;
    m_waitmsg = std::move(data);
    if (m_client->connected()) sendwaitmsg();
    else connect();
}

bool NetBaseManager::sendwaitmsg() {
    HOTFIX(sendwaitmsg);
    JsonDoc msg = std::exchange(m_waitmsg, {});
    const bool blocks = msg && m_ids.contains(msg["_id"].As<std::uint16_t>());
    setwaiting(blocks);
    if (msg) {
        doBeforeSending(msg, blocks);
        m_client->sendmsg(msg);  // if this fails, the connection ends, as if the response had been lost
    }
    return blocks;
}

bool NetBaseManager::haswaitmsg() const {
    HOTFIX(haswaitmsg);
    return static_cast<bool>(m_waitmsg);
}

void NetBaseManager::dropwaitmsg() {
    HOTFIX(dropwaitmsg);
    m_waitmsg = {};
}

void NetBaseManager::registerWaitid(std::uint16_t id) {
    HOTFIX(registerWaitid, id);
    m_ids.insert(id);
}

void NetBaseManager::setwaiting(bool waiting) {
    HOTFIX(setwaiting, waiting);
    m_waiting = waiting ? AwaitsResponse : Idle;
    if (waiting) m_waittime = Clock::Now();
    NetWait::ShowNetWait(waiting);
}

void NetBaseManager::acceptrequests() {
    HOTFIX(acceptrequests);
    m_waiting = Idle;
}

bool NetBaseManager::iswaiting() const {
    HOTFIX(iswaiting);
    return m_waiting != Idle;
}

// ---- The connection
void NetBaseManager::connect() {
    HOTFIX(connect);
    m_connecttime = s_never;
    setwaiting(true);
}

void NetBaseManager::disconnect() {
    HOTFIX(disconnect);
    m_client->disconnect();
}

int NetBaseManager::port() const {
    HOTFIX(port);
    return m_client->port();
}

void NetBaseManager::_connecDelegate() {
    HOTFIX(_connecDelegate);
    m_connecting = false;
    m_waittime = Clock::Now();
    doWhenConnected();
}

void NetBaseManager::_disconnectDelegate() {
    HOTFIX(_disconnectDelegate);
    const bool wasConnected = !std::exchange(m_connecting, false);
    if (wasConnected && m_waiting == AwaitsResponse) ++m_failures;
    doWhenDisconnect();
}

void NetBaseManager::_msgDelegate(NetTCPClient& client, JsonData& msg) {
    HOTFIX(_msgDelegate, client, msg);
    auto id = msg["_id"].As<std::uint16_t>();
    if (!m_waitmsg && isresponse(id)) {
        m_failures = 0;
        setwaiting(false);
    }
    doWhenMsg(id);
}

// ---- Waiting
// Always false for a session that never gives up.
static bool HasTooManyFailures(int failures, double timeout) { return failures >= kMaxFailures && std::isfinite(timeout); }

void NetBaseManager::tick() {
    HOTFIX(tick);
    m_client->tick();
    if (Ended() || m_waiting != AwaitsResponse) return;
    const double now = Clock::Now();
    const double waited = now - m_waittime;
    if (m_client->connected()) {
        if (waited > m_waittimeout) waitingTimeout();
    } else if (waited > m_connecttimeout || HasTooManyFailures(m_failures, m_connecttimeout)) connectingTimeout();
    else if (now - m_connecttime > connectInterval) tryconnect();
}

void NetBaseManager::waitingTimeout() {
    HOTFIX(waitingTimeout);
    m_failures += kMaxFailures / 2;
    if (HasTooManyFailures(m_failures, m_connecttimeout)) return connectingTimeout();
    m_waittime = Clock::Now();
    m_client->do_disconnect("waiting timeout", true);
}

void NetBaseManager::connectingTimeout() {
    HOTFIX(connectingTimeout);
    m_waiting = TimedOut;
    m_failures = 0;
    m_client->do_disconnect("connecting timeout", true);
    doWhenTimeout();
}

void NetBaseManager::tryconnect() {
    HOTFIX(tryconnect);
    if (m_connecting) return;
    m_connecting = true;
    m_connecttime = Clock::Now();
    if (!m_client->connect()) m_connecting = false;
}

void NetBaseManager::_back() {
    HOTFIX(_back);
    NetWait::ShowNetWait(false);
    GameManager::GotoUpdate(false);
}

// ---- Virtual functions for the individual sessions
void NetBaseManager::doWhenConnected() {
    HOTFIX(doWhenConnected);
    sendwaitmsg();
}

void NetBaseManager::doBeforeSending(const JsonDoc& request, bool blocks) { HOTFIX(doBeforeSending, request, blocks); }
void NetBaseManager::doWhenDisconnect() { HOTFIX(doWhenDisconnect); }

void NetBaseManager::doWhenTimeout() {
    HOTFIX(doWhenTimeout);
    constexpr int kUnreachable = 1001;  // id of the text that asks whether to try again
    SysDialog::ShowMsgBox2(kUnreachable, {this, &NetBaseManager::connect}, {this, &NetBaseManager::_back});
}

void NetBaseManager::doWhenMsg(std::uint16_t msgid) { HOTFIX(doWhenMsg, msgid); }

void NetBaseManager::doWhenHandlerFailed() {
    HOTFIX(doWhenHandlerFailed);
    constexpr int kUnreadableResponse = 1100106;  // does not ask to try again, as the server may have fulfilled the request
    SysDialog::ShowMsgBox1(kUnreadableResponse);
}

bool NetBaseManager::isresponse(std::uint16_t msgid) const {
    HOTFIX(isresponse, msgid);
    return true;  // updates of the player's state may arrive before the response itself
}

void NetBaseManager::RegisterAllDelegate() { HOTFIX(RegisterAllDelegate); }
void NetBaseManager::RegisterAllWaitid() { HOTFIX(RegisterAllWaitid); }
