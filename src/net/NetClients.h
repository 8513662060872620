#pragma once
#include "net/NetShortTCPClient.h"

// The connection to the game server.
class NetGameClient : public NetTCPClient {
    FIELDS(NetGameClient, NetTCPClient)
public:
    enum { maxsendsize = 5 * 1024 };
    NetGameClient();
    // Replace the tables that scramble this connection, beginning with the next message.
    void change_earr(std::span<const std::uint8_t> table);
    void change_darr(std::span<const std::uint8_t> table);

protected:
    void heartbeat() override;

private:
    JsonDoc m_hb;
};

// The connection to the login server.
class NetLoginClient : public NetTCPClient {
    FIELDS(NetLoginClient, NetTCPClient)
public:
    enum { maxsendsize = 2 * 1024, maxrecvsize = 10 * 1024 };
    NetLoginClient();
};

// The connection to the launch server.
class NetLaunchClient : public NetShortTCPClient {
    FIELDS(NetLaunchClient, NetShortTCPClient)
public:
    enum { maxsendsize = 128 * 1024, maxrecvsize = 10 * 1024 };
    NetLaunchClient();
};
