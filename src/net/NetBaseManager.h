#pragma once
#include <limits>
#include <set>

#include "core/json/JsonData.h"
#include "net/NetTCPClient.h"

// A session with a server. It sends one request at a time, and shows an overlay while it waits for the response.
//
// | state          | request                                       | message | timeout                                         |
// |----------------|-----------------------------------------------|---------|-------------------------------------------------|
// | Idle           | sent; if not connected, kept while connecting |         |                                                 |
// | AwaitsResponse | dropped                                       | Idle    | connected: reconnects, once; otherwise TimedOut |
// | TimedOut       | dropped                                       |         | the player chooses to reconnect or to go back   |
class NetBaseManager : public Object {
    FIELDS(NetBaseManager, void)
    OPTIONAL_FIELDS(NetBaseManager, m_connecting, m_connecttimeout, m_waittimeout)
public:
    bool iswaiting() const;
    void registerWaitid(std::uint16_t id);  // sending it blocks further requests until a message arrives
    void connect();
    void disconnect();  // without raising the disconnect event
    int port() const;  // 0: no server has been set yet
    virtual void tick();

protected:
    enum Waiting { Idle, AwaitsResponse, TimedOut };
    explicit NetBaseManager(Owned<NetTCPClient> client);
    void init(const std::string& host, int port);  // may be called only once, as each message can have only one handler
    void send(JsonDoc data);
    bool sendwaitmsg();  // sends the request that was kept, if any; returns whether the session now waits
    bool haswaitmsg() const;  // whether a request is kept until there is a connection
    void dropwaitmsg();
    void acceptrequests();  // accepts requests again, but keeps the overlay visible
    void setwaiting(bool waiting);
    void connectingTimeout();  // stops connecting, and asks the player whether to try again
    void _back();  // restarts the client
    void OnEnd() override;

    virtual void doWhenConnected();
    virtual void doBeforeSending(const JsonDoc& request, bool blocks);
    virtual void doWhenDisconnect();
    virtual void doWhenTimeout();
    virtual void doWhenMsg(std::uint16_t msgid);
    virtual void doWhenHandlerFailed();
    virtual bool isresponse(std::uint16_t msgid) const;  // whether this message may be the awaited response
    virtual void RegisterAllDelegate();
    virtual void RegisterAllWaitid();

    Owned<NetTCPClient> m_client;
    double m_connecttimeout = 30;  // seconds until connecting fails; infinite: never
    double m_waittimeout = 15;  // seconds until the session reconnects, as the response is probably lost

private:
    void _connecDelegate();
    void _disconnectDelegate();
    void _msgDelegate(NetTCPClient& client, JsonData& msg);
    void waitingTimeout();
    void tryconnect();

    static constexpr double s_never = -std::numeric_limits<double>::infinity();
    static constexpr double connectInterval = 2;  // seconds between two attempts to connect
    std::set<std::uint16_t> m_ids;  // messages that block further requests
    JsonDoc m_waitmsg;  // to be sent once the connection is established
    Waiting m_waiting = Idle;
    bool m_connecting = false;
    int m_failures = 0;  // failures since the last response; a timeout counts more than a lost connection
    double m_connecttime = s_never;  // when the last attempt to connect began
    double m_waittime = s_never;  // when the session began to wait, or last connected
};
