#pragma once
#include "net/NetJsonHandler.h"
#include "platform/net/NameLookup.h"
#include "platform/net/Socket.h"

// A non-blocking connection to a server. Its session updates it once per frame.
class NetTCPClient : public Object {
    FIELDS(NetTCPClient, void)
    OPTIONAL_FIELDS(NetTCPClient, m_sendbufSize, m_maxMsgSize, m_recvbufSize, m_host, m_port, m_connected, m_bufferlen,
                    m_bufferoffset, m_serverinfo)
public:
    static constexpr int s_hbTimeout = 240'000;  // milliseconds without sending anything, after which a heartbeat is sent
    static constexpr int s_connectTimeout = 10'000;  // milliseconds
    static constexpr int s_sendbufSize = 512 * 1024;
    static constexpr int s_maxMsgSize = 512 * 1024;

    Event<NetTCPClient&> connectEvent;
    Event<NetTCPClient&, const std::string&> disconnectEvent;  // with the reason for the disconnection
    Event<NetTCPClient&, JsonData&> msgEvent;  // raised before the message's handler is called
    Event<> handlerErrorEvent;  // raised when the handler of the last message has thrown, for example as a member was missing

    void init(const std::string& host, int port);  // sets the address for the next connect
    void tick();
    void disconnect();  // without raising the disconnect event
    // Closes the connection, or stops connecting. Even if there was none, discards a partly received message and restores the
    // initial scrambling tables.
    virtual void do_disconnect(const std::string& reason, bool triggerevent);

    // Returns false if it fails immediately. Later failures, such as an unknown host, are reported by disconnectEvent.
    virtual bool connect();
    virtual bool sendmsg(JsonData& msg);
    virtual bool send(std::span<const std::uint8_t> bytes);  // sends everything; if that is impossible, closes the connection
    void registerDelegate(std::uint16_t id, executeDelegate handler);
    void registerHandler(std::uint16_t id, const std::string& className);  // does nothing if there is no such handler
    void triggerMsg(JsonData& msg);
    static JsonDoc WithId(int id, JsonDoc data);  // adds the message id to a request

    bool connected() const;
    int connectionId() const;
    std::string host() const;
    int port() const;

    // For callers that need an immediate result. If resolving the host takes longer than a moment, the host counts as available.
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
    double m_time = 0;  // Clock::Now at the start of connecting, then when data was last sent
    std::vector<std::uint8_t> m_buffer;  // received data
    int m_bufferlen = 0;  // end of the data in the buffer
    int m_bufferoffset = 0;  // start of the data that has not been handled yet
    std::string m_serverinfo;  // the address of the host, once it has been resolved
    NameLookup m_lookup;
    Socket m_socket;
    bool m_active = false;  // resolving, connecting or connected
    int m_connectionId = 0;
};
