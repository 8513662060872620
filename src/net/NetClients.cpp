#include "net/NetClients.h"

#include "hotpatch/Hotfix.h"

NetGameClient::NetGameClient()
    : NetTCPClient(s_maxMsgSize, s_sendbufSize, maxsendsize), m_hb{{NetJsonHandler::msgid_key, NetJsonHandler::msghb}} {
    HOTFIX_CTOR();
}

void NetGameClient::heartbeat() {
    HOTFIX(heartbeat);
    sendmsg(m_hb);
}

void NetGameClient::change_earr(std::span<const std::uint8_t> table) {
    HOTFIX(change_earr, table);
    m_handler.change_earr(table);
}

void NetGameClient::change_darr(std::span<const std::uint8_t> table) {
    HOTFIX(change_darr, table);
    m_handler.change_darr(table);
}

NetLoginClient::NetLoginClient() : NetTCPClient(maxrecvsize, 2 * maxsendsize, maxsendsize) { HOTFIX_CTOR(); }

NetLaunchClient::NetLaunchClient() : NetShortTCPClient(maxrecvsize, 2 * maxsendsize, maxsendsize, 2 * maxsendsize) {
    HOTFIX_CTOR();
}
