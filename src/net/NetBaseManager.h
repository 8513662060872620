#pragma once
#include <set>

#include "core/json/JsonData.h"
#include "net/NetTCPClient.h"

// A session with a server: one request at a time, and what the player sees while it waits for the answer.
class NetBaseManager : public Object {
    FIELDS(NetBaseManager, void)
    OPTIONAL_FIELDS(NetBaseManager, m_connecting, m_connecttimeout, m_waittimeout, m_waiting)
public:
    bool iswaiting() const;
    void registerWaitid(std::uint16_t id);  // sending it blocks further requests until something is answered
    void connect();
    virtual void tick();
    Owned<NetTCPClient> m_client;

protected:
    enum Waiting { Idle, AwaitsAnswer, TimedOut };
    explicit NetBaseManager(Owned<NetTCPClient> client);
    void init(const std::string& host, int port);  // once: a message has one handler
    void send(JsonDoc data);
    bool sendwaitmsg();
    void setwaiting(bool waiting);
    void _back();

    virtual void doWhenConnected();
    virtual void doWhenDisconnect();
    virtual void doWhenTimeout();
    virtual void doWhenMsg(std::uint16_t msgid);
    virtual void RegisterAllDelegate();
    virtual void RegisterAllWaitid();

private:
    std::set<std::uint16_t> m_ids;
    JsonDoc m_waitmsg;
    bool m_connecting = false;
    double m_connecttimeout = 30, m_waittimeout = 15;  // seconds
    Waiting m_waiting = Idle;
};
