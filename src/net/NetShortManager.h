#pragma once
#include <limits>

#include "core/json/JsonData.h"
#include "net/NetShortTCPClient.h"

// A session that starts with a handshake and can then send at any time. Repeats the handshake if the connection is lost before
// the response. If that takes too long, shows a message before trying again.
class NetShortManager : public Object {
    FIELDS(NetShortManager, void)
    OPTIONAL_FIELDS(NetShortManager, m_bfinish, m_istimeout, m_sending)
public:
    static constexpr double maxTimeout = 15;  // seconds until the player is told that there is no response
    static constexpr double sendInterval = 1;  // seconds between two attempts

    void init(const std::string& host, int port);
    void start();
    void finish();
    bool isFinish() const;
    void disconnect();  // without raising the disconnect event
    int port() const;  // 0: no server has been set yet
    void tick();

protected:
    explicit NetShortManager(Owned<NetShortTCPClient> client);
    virtual bool do_start();  // sends the handshake; returns false if that fails
    virtual void RegisterAllDelegate();
    void OnEnd() override;

    Owned<NetShortTCPClient> m_client;

private:
    void _disconnectDelegate();
    void timeout();

    static constexpr double s_never = -std::numeric_limits<double>::infinity();
    bool m_bfinish = false;  // the server has responded to the handshake
    bool m_istimeout = true;  // waits until `start` is called, by the player after a timeout
    bool m_sending = false;  // the handshake has been sent on the current connection
    double m_startTime = s_never;
    double m_sendTime = s_never;
};
