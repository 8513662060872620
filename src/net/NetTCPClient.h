#pragma once
#include "net/NetJsonHandler.h"
#include "platform/net/NameLookup.h"
#include "platform/net/Socket.h"

// A connection to a server. Its session steps it once per frame; nothing in it waits.
class NetTCPClient : public Object {
    FIELDS(NetTCPClient, void)
    OPTIONAL_FIELDS(NetTCPClient, m_sendbufSize, m_maxMsgSize, m_recvbufSize, m_host, m_port, m_connected, m_bufferlen,
                    m_bufferoffset, m_serverinfo)
public:
    static constexpr int s_hbTimeout = 240000, s_connectTimeout = 10000;  // ms
    static constexpr int s_sendbufSize = 524288, s_maxMsgSize = 524288;

    Event<NetTCPClient&> connectEvent;
    Event<NetTCPClient&, const std::string&> disconnectEvent;  // with the reason
    Event<NetTCPClient&, JsonData&> msgEvent;  // before the message's own handler

    void init(const std::string& host, int port);  // where the next connect goes
    void tick();
    void disconnect();  // on purpose: nobody is told
    // Ends the connection or the attempt. Whatever was under way is forgotten, also when there was neither.
    virtual void do_disconnect(const std::string& reason, bool triggerevent);

    // False when it failed at once. Whatever fails later, also finding the host, is told by the disconnect event.
    virtual bool connect();
    virtual bool sendmsg(JsonData& msg);
    virtual bool send(std::span<const std::uint8_t> bytes);  // all of it, or the connection is closed
    void registerDelegate(std::uint16_t id, executeDelegate handler);
    void registerHandler(std::uint16_t id, const std::string& className);  // nothing where there is no such handler
    void triggerMsg(JsonData& msg);
    static JsonDoc WithId(int id, JsonDoc data);  // the request as it is sent

    bool connected() const;
    int connection() const;  // another number for each connection
    std::string host() const;
    int port() const;

    // For a caller that must know now. A host that takes longer than a moment to find counts as there.
    static bool CheckDomainHostEnable(const std::string& host, int port);

protected:
    NetTCPClient(int maxMsgSize, int sendbufSize, int maxsendsize);
    virtual void heartbeat();
    virtual int handle(std::span<std::uint8_t> received);
    void OnEnd() override;

    NetJsonHandler m_handler;

private:
    bool resolvehost();
    bool open();
    void do_connected();
    void tickConnect();
    void receive();
    void consume();

    int m_sendbufSize, m_maxMsgSize, m_recvbufSize;
    std::string m_host;
    int m_port = 0;
    bool m_connected = false;
    double m_time = 0;  // Clock::Now of the attempt's start, then of the last sign of life sent
    std::vector<std::uint8_t> m_buffer;
    int m_bufferlen = 0, m_bufferoffset = 0;
    std::string m_serverinfo;  // the host's address, once found
    NameLookup m_lookup;
    Socket m_socket;
    bool m_underway = false;  // looking up, connecting or connected
    int m_connection = 0;
};
