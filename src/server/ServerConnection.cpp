/*
 * Moves messages between a socket and two byte buffers. Next drains the socket into one buffer and
 * decodes a single message from its front, so several waiting messages need several calls. Send
 * only queues encoded bytes, and Flush passes them to the socket.
 */
#include "server/ServerConnection.h"

#include <algorithm>

#include "platform/base/Log.h"

void ServerConnection::Receive() {
    char bytes[16 * 1024];
    while (socket) {
        const int count = socket.Receive(bytes);
        if (count == Socket::WouldBlock) return;
        // Bytes that came before the end stay in m_received, so Next can still decode them.
        if (count <= 0) return socket.Close();
        m_received.insert(m_received.end(), bytes, bytes + count);
    }
}

JsonDoc ServerConnection::Next() {
    Receive();
    int size = 0;
    JsonDoc msg;
    if (!Guarded([&] { msg = codec.Decode(m_received, size); })) {
        m_received.clear();
        socket.Close();
        return {};
    }
    m_received.erase(m_received.begin(), m_received.begin() + size);
    return msg;
}

void ServerConnection::Send(JsonData& msg) {
    auto body = codec.EncodeBody(msg);
    auto head = codec.EncodeHead(static_cast<int>(body.size()));
    m_sendBuffer.append(head.begin(), head.end());
    m_sendBuffer.append(body.begin(), body.end());
}

void ServerConnection::Flush() {
    if (!socket) return;
    std::size_t size = bytewise ? 1 : m_sendBuffer.size();
    // With 10 bytes queued and a limit of 4, at most 4 are sent. Once the limit has counted down
    // to 0, the socket closes and the rest is never sent.
    if (closeAfterBytes >= 0) size = std::min(size, static_cast<std::size_t>(closeAfterBytes));
    if (size) {
        int sent = socket.Send(std::string_view(m_sendBuffer).substr(0, size));
        if (sent == Socket::Error) return socket.Close();
        sent = std::max(sent, 0);
        m_sendBuffer.erase(0, static_cast<std::size_t>(sent));
        if (closeAfterBytes >= 0) closeAfterBytes -= sent;
    }
    if (closeAfterBytes == 0) socket.Close();
}
