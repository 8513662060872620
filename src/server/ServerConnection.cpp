#include "server/ServerConnection.h"

#include <algorithm>

#include "platform/base/Log.h"

void ServerConnection::Receive() {
    char some[16384];
    int count;
    while (socket && (count = socket.Receive(some)) != Socket::WouldBlock) {
        if (count <= 0) return socket.Close();
        m_received.insert(m_received.end(), some, some + count);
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
    auto body = codec.EncodeBody(msg), head = codec.EncodeHead(static_cast<int>(body.size()));
    m_leaving.append(head.begin(), head.end());
    m_leaving.append(body.begin(), body.end());
}
void ServerConnection::Flush() {
    if (!socket) return;
    std::size_t most = bytewise ? 1 : m_leaving.size();
    if (cutAfter >= 0) most = std::min(most, static_cast<std::size_t>(cutAfter));
    if (most) {
        int sent = socket.Send(std::string_view(m_leaving).substr(0, most));
        if (sent == Socket::Error) return socket.Close();
        sent = std::max(sent, 0);
        m_leaving.erase(0, static_cast<std::size_t>(sent));
        if (cutAfter >= 0) cutAfter -= sent;
    }
    if (cutAfter == 0) socket.Close();
}
