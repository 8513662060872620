#pragma once
#include "net/NetTCPClient.h"

// Connects automatically when there is something to send, and stores it until the connection is established.
class NetShortTCPClient : public NetTCPClient {
    FIELDS(NetShortTCPClient, NetTCPClient)
public:
    bool connect() override;  // does not connect, as `send` does that
    bool send(std::span<const std::uint8_t> bytes) override;
    void do_disconnect(const std::string& reason, bool triggerevent) override;

protected:
    NetShortTCPClient(int maxMsgSize, int sendbufSize, int maxsendsize, int cacheSize);

private:
    void sendCache();

    std::vector<std::uint8_t> m_cache;  // complete frames, scrambled for the next connection
    int m_cacheSize;
};
