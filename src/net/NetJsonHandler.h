#pragma once
#include <unordered_map>

#include "net/NetJsonMsg.h"
#include "platform/base/Event.h"

class NetTCPClient;

using executeDelegate = Slot<JsonData&>;

// Sends and receives the messages of a connection. Each received message is passed to the handler of its id, which may move parts
// out of the message.
class NetJsonHandler {
public:
    static constexpr const char* msgid_key = "_id";  // the member that contains the message's id
    static constexpr const char* msghb = "_hb";  // the id of heartbeats

    NetJsonHandler(NetTCPClient& client, int sendSize);
    void addMsgDelegate(std::uint16_t id, executeDelegate handler);  // throws if the id already has a handler
    bool sendMsg(JsonData& msg);
    int handle(std::span<std::uint8_t> received);  // returns the number of bytes used; -1: the connection was closed or replaced
    void reset();
    void change_earr(std::span<const std::uint8_t> table);
    void change_darr(std::span<const std::uint8_t> table);

private:
    void dispatch(JsonData& msg);

    std::unordered_map<std::uint16_t, executeDelegate> m_handlers;
    NetJsonMsg m_parser;
    NetTCPClient& m_client;
    std::vector<std::uint8_t> m_sendbuffer;
};
