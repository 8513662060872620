/*
 * Repeats a handshake from tick until finish is called. A lost connection permits another attempt,
 * and when the time since start exceeds maxTimeout, attempts stop until the message box calls
 * start again. After finish, tick merely updates the client, without a timeout or new handshakes.
 */
#include "net/NetShortManager.h"

#include "core/SysDialog.h"
#include "hotpatch/Hotfix.h"
#include "platform/base/Clock.h"

NetShortManager::NetShortManager(Owned<NetShortTCPClient> client) : m_client(std::move(client)) { HOTFIX_CTOR(); }

void NetShortManager::init(const std::string& host, int port) {
    HOTFIX(init, host, port);
    m_client->disconnectEvent.Subscribe(this, &NetShortManager::_disconnectDelegate);
    m_client->init(host, port);
    RegisterAllDelegate();
    start();
}

void NetShortManager::OnEnd() {
    HOTFIX(OnEnd);
    m_client = nullptr;
}

void NetShortManager::start() {
    HOTFIX(start);
    m_startTime = Clock::Now();
    // Makes the interval since the last attempt infinite, so the next tick sends at once.
    m_sendTime = s_never;
    m_istimeout = m_bfinish = m_sending = false;
}

void NetShortManager::finish() {
    HOTFIX(finish);
    m_bfinish = true;
}

bool NetShortManager::isFinish() const {
    HOTFIX(isFinish);
    return m_bfinish;
}

void NetShortManager::disconnect() {
    HOTFIX(disconnect);
    m_client->disconnect();
}

int NetShortManager::port() const {
    HOTFIX(port);
    return m_client->port();
}

void NetShortManager::tick() {
    HOTFIX(tick);
    if (m_bfinish) return m_client->tick();
    if (m_istimeout) return;
    const double now = Clock::Now();
    if (now - m_startTime > maxTimeout) return timeout();
    if (!m_sending && now - m_sendTime > sendInterval) {
        // Set even if do_start fails, so failures are not repeated in every tick: after an attempt
        // at 10.0, the next one comes after 11.0.
        m_sendTime = now;
        m_sending = do_start();
    }
    m_client->tick();
}

void NetShortManager::timeout() {
    HOTFIX(timeout);
    // Keeps tick from counting or sending while the message is shown; start clears it.
    m_istimeout = true;
    m_client->do_disconnect("connect server timeout", true);
    constexpr int kNoResponse = 1099;  // id of the text that asks the player to try again
    SysDialog::ShowMsgBox1(kNoResponse, {this, &NetShortManager::start});
}

void NetShortManager::_disconnectDelegate() {
    HOTFIX(_disconnectDelegate);
    // The handshake was lost with the connection, so tick may send another one.
    if (!m_bfinish) m_sending = false;
}

bool NetShortManager::do_start() {
    HOTFIX(do_start);
    return true;
}

void NetShortManager::RegisterAllDelegate() { HOTFIX(RegisterAllDelegate); }
