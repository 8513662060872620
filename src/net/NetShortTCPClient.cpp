/*
 * Stores frames while there is no connection, starts one on demand, and sends the stored bytes in
 * one block when connectEvent is raised.
 */
#include "net/NetShortTCPClient.h"

#include "hotpatch/Hotfix.h"

NetShortTCPClient::NetShortTCPClient(int maxMsgSize, int sendbufSize, int maxsendsize, int cacheSize)
    : NetTCPClient(maxMsgSize, sendbufSize, maxsendsize), m_cacheSize(cacheSize) {
    connectEvent.Subscribe(this, &NetShortTCPClient::sendCache);
    HOTFIX_CTOR(maxMsgSize, sendbufSize, maxsendsize, cacheSize);
}

bool NetShortTCPClient::connect() {
    HOTFIX(connect);
    return connected();
}

bool NetShortTCPClient::send(std::span<const std::uint8_t> bytes) {
    HOTFIX(send, bytes);
    if (connected()) return NetTCPClient::send(bytes);
    // Nothing of the frame is stored here, so the caller can undo its encoding.
    if (m_cache.size() + bytes.size() > static_cast<std::size_t>(m_cacheSize)) return false;
    // Must precede connect, which may succeed at once and raise connectEvent.
    m_cache.insert(m_cache.end(), bytes.begin(), bytes.end());
    return NetTCPClient::connect();
}

void NetShortTCPClient::sendCache() {
    HOTFIX(sendCache);
    // Taken out first, because a failing send calls do_disconnect, which clears m_cache.
    auto bytes = std::exchange(m_cache, {});
    if (!bytes.empty()) NetTCPClient::send(bytes);
}

void NetShortTCPClient::do_disconnect(const std::string& reason, bool triggerevent) {
    HOTFIX(do_disconnect, reason, triggerevent);
    // Cleared before the event, whose subscribers may already store frames for the next
    // connection.
    m_cache.clear();
    NetTCPClient::do_disconnect(reason, triggerevent);
}
