/*
 * Turns an outgoing message into one block of header and scrambled body, and cuts received bytes
 * back into messages for the registered handlers. Both directions share one parser, whose
 * scrambling tables advance with each body, so a body that was encoded but not sent has to be
 * undone. An exception while encoding or decoding closes the connection, whereas a failing handler
 * is reported through handlerErrorEvent.
 */
#include "net/NetJsonHandler.h"

#include "hotpatch/Hotfix.h"
#include "net/NetTCPClient.h"

NetJsonHandler::NetJsonHandler(NetTCPClient& client, int sendSize) : m_parser(sendSize), m_client(client) {
    m_sendbuffer.reserve(static_cast<std::size_t>(sendSize) + NetJsonMsg::MAX_HEADER_LENGTH);
    HOTFIX_CTOR(client, sendSize);
}

void NetJsonHandler::addMsgDelegate(std::uint16_t id, executeDelegate handler) {
    HOTFIX(addMsgDelegate, id, handler);
    if (!m_handlers.emplace(id, std::move(handler)).second)
        throw std::invalid_argument("message " + std::to_string(id) + " has a handler already");
}

bool NetJsonHandler::sendMsg(JsonData& msg) {
    HOTFIX(sendMsg, msg);
    try {
        auto body = m_parser.EncodeBody(msg);
        // The head contains the length of the serialized body, so it is encoded second although it
        // is sent first.
        auto head = m_parser.EncodeHead(static_cast<int>(body.size()));
        m_sendbuffer.assign(head.begin(), head.end());
        m_sendbuffer.insert(m_sendbuffer.end(), body.begin(), body.end());
    } catch (const std::exception& error) {
        m_client.do_disconnect("send msg meet exception : " + std::string(error.what()), true);
        return false;
    }
    const int connectionId = m_client.connectionId();
    if (m_client.send(m_sendbuffer)) return true;
    // A send that closed the connection has already reset the tables, and undoing would put those
    // of the old connection into the new one. With the same id, the body was merely refused, for
    // instance by a full cache.
    if (m_client.connectionId() == connectionId) m_parser.UndoEncode();
    return false;
}

int NetJsonHandler::handle(std::span<std::uint8_t> received) {
    HOTFIX(handle, received);
    // A handler may close the connection and open a new one, which must not receive the remaining bytes of the old one.
    const int connectionId = m_client.connectionId();
    int used = 0;
    while (m_client.connected() && m_client.connectionId() == connectionId) {
        int size = 0;
        JsonDoc msg;
        try {
            msg = m_parser.Decode(received.subspan(static_cast<std::size_t>(used)), size);
        } catch (const std::exception& error) {
            m_client.do_disconnect("handle msg meet exception : " + std::string(error.what()), true);
            return -1;
        }
        // The rest is an incomplete frame, which the client passes again later. After frames of 10
        // and 20 bytes and 5 bytes of a third, this returns 30.
        if (!msg) return used;
        used += size;
        Guarded([&] { dispatch(*msg); });
    }
    return -1;
}

void NetJsonHandler::dispatch(JsonData& msg) {
    HOTFIX(dispatch, msg);
    auto handler = m_handlers.find(msg[msgid_key].As<std::uint16_t>());
    // The message is skipped before msgEvent is raised, but it has been decoded, so the tables
    // stay in step with the server.
    if (handler == m_handlers.end()) return;
    m_client.triggerMsg(msg);
    if (!Guarded([&] { handler->second.Call(msg); })) m_client.handlerErrorEvent.Raise();
}

void NetJsonHandler::reset() {
    HOTFIX(reset);
    m_parser.Reset();
}

void NetJsonHandler::change_earr(std::span<const std::uint8_t> table) {
    HOTFIX(change_earr, table);
    m_parser.change_earr(table);
}

void NetJsonHandler::change_darr(std::span<const std::uint8_t> table) {
    HOTFIX(change_darr, table);
    m_parser.change_darr(table);
}
