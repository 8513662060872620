#pragma once
#include "core/json/JsonData.h"
#include "net/NetShortTCPClient.h"

// A session that opens with a handshake and may then send at any time. It repeats the handshake when the connection is lost
// before the answer, and asks the player when that takes too long.
class NetShortManager : public Object {
    FIELDS(NetShortManager, void)
    OPTIONAL_FIELDS(NetShortManager, m_bfinish, m_istimeout, m_sending)
public:
    static constexpr double maxTimeout = 15, sendInterval = 1;  // seconds

    void init(const std::string& host, int port);
    void start();
    void finish();
    bool isFinish() const;
    void tick();
    Owned<NetShortTCPClient> m_client;

protected:
    explicit NetShortManager(Owned<NetShortTCPClient> client);
    virtual void do_start();
    virtual void RegisterAllDelegate();

private:
    void _disconnectDelegate();
    void timeout();

    bool m_bfinish = false, m_istimeout = true, m_sending = false;
    double m_startTime = 0, m_sendTime = 0;  // Clock::Now
};
