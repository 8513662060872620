/*
 * Runs one TCP connection from tick: it looks up the host, waits for the socket to connect, then
 * receives bytes and passes them to m_handler, which reports how many it has used. Lost
 * connections and failed attempts end in do_disconnect, which clears the state and changes the
 * connection id, so that code further up the stack notices that its connection is gone. m_time is
 * the start of the attempt at first, and later the time of the last successful send or heartbeat.
 */
#include "net/NetTCPClient.h"

#include "hotpatch/Hotfix.h"
#include "net/MessageHandler.h"
#include "platform/base/Clock.h"

NetTCPClient::NetTCPClient(int maxMsgSize, int sendbufSize, int maxsendsize)
    : m_handler(*this, maxsendsize),
      m_sendbufSize(sendbufSize),
      m_maxMsgSize(maxMsgSize),
      m_recvbufSize(2 * maxMsgSize),
      m_buffer(static_cast<std::size_t>(m_recvbufSize)) {
    HOTFIX_CTOR(maxMsgSize, sendbufSize, maxsendsize);
}

void NetTCPClient::OnEnd() {
    HOTFIX(OnEnd);
    disconnect();
}

void NetTCPClient::init(const std::string& host, int port) {
    HOTFIX(init, host, port);
    m_host = host;
    m_port = port;
    // Makes the next connect look up the new host instead of the address found earlier. A
    // connection that is already open stays.
    m_serverinfo.clear();
}

// ---- Connecting
bool NetTCPClient::connect() {
    HOTFIX(connect);
    // True means that a connection exists or is being attempted, not that it is established.
    if (m_active) return true;
    m_active = true;
    m_time = Clock::Now();
    m_lookup = NameLookup(m_serverinfo.empty() ? m_host : m_serverinfo);
    // tickConnect continues when the lookup is done.
    if (!m_lookup.Done()) return true;
    if (resolvehost()) return open();
    // The caller learns of this failure from the result. In tickConnect, where nobody waits for a
    // result, the same failure raises the event.
    do_disconnect("host not found", false);
    return false;
}

bool NetTCPClient::resolvehost() {
    HOTFIX(resolvehost);
    auto addresses = m_lookup.Addresses();
    if (addresses.empty()) return false;
    // Just the first address is tried, and later connects start from it until init is called.
    m_serverinfo = addresses.front();
    return true;
}

bool NetTCPClient::open() {
    HOTFIX(open);
    m_socket = Socket::Open(m_serverinfo, m_port, m_sendbufSize, m_recvbufSize);
    int result = m_socket ? m_socket.Connect() : Socket::Error;
    if (result == Socket::Error) do_disconnect(m_socket.ErrorText(), true);
    else if (result != Socket::WouldBlock) do_connected();
    return result != Socket::Error;
}

void NetTCPClient::do_connected() {
    HOTFIX(do_connected);
    // Set before the event, as send refuses to work without it and subscribers may send
    // immediately.
    m_connected = true;
    m_time = Clock::Now();
    connectEvent.Raise(*this);
}

void NetTCPClient::disconnect() {
    HOTFIX(disconnect);
    do_disconnect("user disconnect manual", false);
}

void NetTCPClient::do_disconnect(const std::string& reason, bool triggerevent) {
    HOTFIX(do_disconnect, reason, triggerevent);
    // Must come before the event: a subscriber may encode a message for the next connection, which
    // starts with the initial tables.
    m_handler.reset();
    if (!m_active) return;
    const std::string why = reason;  // a copy, as the text may belong to the socket
    m_socket = {};
    m_lookup = {};
    // Cleared before the event too, or a subscriber's call of connect would return without doing
    // anything.
    m_active = m_connected = false;
    m_bufferlen = m_bufferoffset = 0;
    // Lets sendMsg and handle detect the change even if a subscriber has opened a new connection
    // by the time they continue.
    ++m_connectionId;
    if (!triggerevent) return;
    Log::Info("the connection to port " + std::to_string(m_port) + " ended: " + why);
    disconnectEvent.Raise(*this, why);
}

// ---- Updates in every frame
void NetTCPClient::tick() {
    HOTFIX(tick);
    if (!m_active) return;
    if (m_connected) receive();
    else tickConnect();
    double now = Clock::Now();
    // m_connected is checked again because receive may have closed the connection. A successful
    // send restarts the interval, so a heartbeat is due only after a period without sending.
    if (!m_connected || (now - m_time) * 1000 <= s_hbTimeout) return;
    m_time = now;
    heartbeat();
}

void NetTCPClient::tickConnect() {
    HOTFIX(tickConnect);
    // The error is polled before writability, since on many systems a failed attempt also makes
    // the socket writable. The timeout counts from connect, so it includes the time for the
    // lookup.
    if (!m_socket && m_lookup.Done()) {
        if (resolvehost()) open();
        else do_disconnect("host not found", true);
    } else if (m_socket.Poll(Socket::Error)) do_disconnect("connect failed", true);
    else if (m_socket.Poll(Socket::Write)) do_connected();
    else if ((Clock::Now() - m_time) * 1000 > s_connectTimeout) do_disconnect("connect timeout", true);
}

void NetTCPClient::receive() {
    HOTFIX(receive);
    // New bytes go behind those already stored. m_bufferlen is the end of the data, m_bufferoffset
    // the start of what has not been used.
    int count = m_socket.Receive(
        {reinterpret_cast<char*>(m_buffer.data()) + m_bufferlen, m_buffer.size() - static_cast<std::size_t>(m_bufferlen)});
    if (count == Socket::WouldBlock) return;
    if (count == Socket::Error) return do_disconnect(m_socket.ErrorText(), true);
    // consume leaves free space in the buffer, so 0 bytes mean that the other side has closed the
    // connection.
    if (count == 0) return do_disconnect("connection is closed by server", true);
    m_bufferlen += count;
    consume();
}

void NetTCPClient::consume() {
    HOTFIX(consume);
    int used = handle(std::span(m_buffer.data() + m_bufferoffset, m_buffer.data() + m_bufferlen));
    if (used < 0) return;  // closed and perhaps reopened by a handler: the buffer belongs to the new connection
    m_bufferoffset += used;
    int left = m_bufferlen - m_bufferoffset;
    // A single incomplete frame fills the whole buffer, so the rest of it could never be received.
    if (left == m_recvbufSize) return do_disconnect("recvBuffer is full", true);
    if (m_bufferlen <= m_maxMsgSize) return;  // there is enough space behind the data for another message
    // Moves the incomplete frame to the front. If messages may have 1000 bytes, the buffer has
    // 2000: with 1200 received and 900 used, the remaining 300 are moved, whereas with 800
    // received nothing is. The parser counts header bytes from the start of the frame, so its
    // progress stays valid.
    std::copy_n(m_buffer.begin() + m_bufferoffset, left, m_buffer.begin());
    m_bufferlen = left;
    m_bufferoffset = 0;
}

void NetTCPClient::heartbeat() { HOTFIX(heartbeat); }

// ---- Messages
int NetTCPClient::handle(std::span<std::uint8_t> received) {
    HOTFIX(handle, received);
    return m_handler.handle(received);
}

bool NetTCPClient::sendmsg(JsonData& msg) {
    HOTFIX(sendmsg, msg);
    return m_handler.sendMsg(msg);
}

bool NetTCPClient::send(std::span<const std::uint8_t> bytes) {
    HOTFIX(send, bytes);
    if (!m_connected) return false;
    int sent = m_socket.Send({reinterpret_cast<const char*>(bytes.data()), bytes.size()});
    if (sent == static_cast<int>(bytes.size())) {
        m_time = Clock::Now();
        return true;
    }
    // Part of a frame may have been sent, and the rest is not kept. The server would take the next
    // message for the missing part, so the connection has to end.
    if (sent >= 0) do_disconnect("socket send buffer have not enough space", true);
    else if (sent == Socket::WouldBlock) do_disconnect("socket send buffer is full", true);
    else do_disconnect(m_socket.ErrorText(), true);
    return false;
}

void NetTCPClient::registerDelegate(std::uint16_t id, executeDelegate handler) {
    HOTFIX(registerDelegate, id, handler);
    m_handler.addMsgDelegate(id, std::move(handler));
}

void NetTCPClient::registerHandler(std::uint16_t id, const std::string& className) {
    HOTFIX(registerHandler, id, className);
    // For an unknown class nothing is registered, and dispatch then skips messages with this id.
    if (MessageHandler* handler = MessageHandlers::Find(className)) registerDelegate(id, {handler, &MessageHandler::Execute});
}

JsonDoc NetTCPClient::WithId(int id, JsonDoc data) {
    HOTFIX_STATIC(NetTCPClient, WithId, id, data);
    if (!data || (data->IsArray() && data->Count() == 0)) data = JsonData::Create();  // a patch's {} arrives as an array
    data->Set(NetJsonHandler::msgid_key, id);
    return data;
}

void NetTCPClient::triggerMsg(JsonData& msg) {
    HOTFIX(triggerMsg, msg);
    // Raised before the handler is called, so subscribers see the message while it is still whole.
    msgEvent.Raise(*this, msg);
}

// ---- State
bool NetTCPClient::connected() const {
    HOTFIX(connected);
    return m_connected;
}

int NetTCPClient::connectionId() const {
    HOTFIX(connectionId);
    // Changes when a connection or an attempt ends, not when one begins, so it stays the same from
    // connect to do_disconnect.
    return m_connectionId;
}

std::string NetTCPClient::host() const {
    HOTFIX(host);
    return m_host;
}

int NetTCPClient::port() const {
    HOTFIX(port);
    return m_port;
}

bool NetTCPClient::CheckDomainHostEnable(const std::string& host, int port) {
    HOTFIX_STATIC(NetTCPClient, CheckDomainHostEnable, host, port);
    NameLookup lookup(host);
    // A lookup that is still running counts as success, so false means that it finished without
    // finding an address.
    return !lookup.Wait(0.1) || !lookup.Addresses().empty();
}
