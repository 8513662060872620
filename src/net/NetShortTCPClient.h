#pragma once
#include "net/NetTCPClient.h"

// Connects by itself when there is something to send, and keeps that until the connection is there.
class NetShortTCPClient : public NetTCPClient {
    FIELDS(NetShortTCPClient, NetTCPClient)
public:
    bool connect() override;  // nothing: sending does it
    bool send(std::span<const std::uint8_t> bytes) override;
    void do_disconnect(const std::string& reason, bool triggerevent) override;

protected:
    NetShortTCPClient(int maxMsgSize, int sendbufSize, int maxsendsize, int cacheSize);

private:
    void sendCache();

    std::vector<std::uint8_t> m_cache;  // whole frames, scrambled for the coming connection
    int m_cacheSize;
};
