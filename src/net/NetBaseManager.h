#pragma once
#include <limits>
#include <set>

#include "core/json/JsonData.h"
#include "net/NetTCPClient.h"

// A session with a server: one request at a time, and what the player sees while it waits for the answer.
//
// | state        | request                               | message | too long                                       |
// |--------------|---------------------------------------|---------|------------------------------------------------|
// | Idle         | sent; or kept, and it connects        |         |                                                |
// | AwaitsAnswer | dropped                               | Idle    | connected: connects anew, once; else TimedOut  |
// | TimedOut     | dropped                               |         | the player chooses: connect again, or go back  |
class NetBaseManager : public Object {
    FIELDS(NetBaseManager, void)
    OPTIONAL_FIELDS(NetBaseManager, m_connecting, m_connecttimeout, m_waittimeout)
public:
    bool iswaiting() const;
    void registerWaitid(std::uint16_t id);  // sending it blocks further requests until something is answered
    void connect();
    void disconnect();  // on purpose: nobody is told
    int port() const;  // 0: it has no server yet
    virtual void tick();

protected:
    enum Waiting { Idle, AwaitsAnswer, TimedOut };
    explicit NetBaseManager(Owned<NetTCPClient> client);
    void init(const std::string& host, int port);  // once: a message has one handler
    void send(JsonDoc data);
    bool sendwaitmsg();
    bool haswaitmsg() const;
    void dropwaitmsg();
    void takerequests();  // again, and leaves the overlay to the one that follows
    void setwaiting(bool waiting);
    void _back();
    void OnEnd() override;

    virtual void doWhenConnected();
    virtual void doWhenSent(const JsonDoc& request, bool waits);
    virtual void doWhenDisconnect();
    virtual void doWhenTimeout();
    virtual void doWhenMsg(std::uint16_t msgid);
    virtual bool endswaiting(std::uint16_t msgid) const;  // whether that message may be what it waits for
    virtual void RegisterAllDelegate();
    virtual void RegisterAllWaitid();

    Owned<NetTCPClient> m_client;
    double m_connecttimeout = 30, m_waittimeout = 15;  // seconds

private:
    void _connecDelegate();
    void _disconnectDelegate();
    void _msgDelegate(NetTCPClient& client, JsonData& msg);
    void waitingTimeout();
    void connectingTimeout();
    void attempt();

    static constexpr double s_never = -std::numeric_limits<double>::infinity(), connectInterval = 2;
    std::set<std::uint16_t> m_ids;
    JsonDoc m_waitmsg;  // until the connection is there
    Waiting m_waiting = Idle;
    bool m_connecting = false;
    int m_silences = 0;  // connections in a row that were made and left again without an answer
    double m_connecttime = s_never, m_waittime = s_never;
};
