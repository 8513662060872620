#pragma once
#include <limits>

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
    void disconnect();  // on purpose: nobody is told
    int port() const;  // 0: it has no server yet
    void tick();

protected:
    explicit NetShortManager(Owned<NetShortTCPClient> client);
    virtual bool do_start();  // whether the handshake is on its way
    virtual void RegisterAllDelegate();
    void OnEnd() override;

    Owned<NetShortTCPClient> m_client;

private:
    void _disconnectDelegate();
    void timeout();

    static constexpr double s_never = -std::numeric_limits<double>::infinity();
    bool m_bfinish = false, m_istimeout = true, m_sending = false;
    double m_startTime = s_never, m_sendTime = s_never;
};
