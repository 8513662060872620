#pragma once
#include <unordered_map>

#include "net/NetJsonMsg.h"
#include "platform/base/Event.h"

class NetTCPClient;

using executeDelegate = Slot<JsonData&>;

// The messages of one connection: each that arrives goes to the handler of its id, which reads it or takes parts out.
class NetJsonHandler {
public:
    static constexpr const char *msgid_key = "_id", *msghb = "_hb";

    NetJsonHandler(NetTCPClient& client, int sendSize);
    void addMsgDelegate(std::uint16_t id, executeDelegate handler);  // throws when the id has one already
    bool sendMsg(JsonData& msg);
    int handle(std::span<std::uint8_t> received);  // how much it used; -1 when the connection is not the same any more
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
