#pragma once
#include "net/NetJsonMsg.h"
#include "platform/net/Socket.h"

// A server's end of a client's connection, with the ways in which a real line misbehaves.
struct ServerConnection {
    ServerConnection(Socket called, int itsKind) : socket(std::move(called)), kind(itsKind) {}

    JsonDoc Next();  // the next message that has arrived; none: wait. Closes when the client did, or sent nonsense
    void Send(JsonData& msg);
    void Flush();  // what the line takes now

    Socket socket;
    int kind;
    NetJsonMsg codec{NetJsonMsg::maxBodySize, NetSpecial::Server};
    bool bytewise = false;  // one byte a step
    int cutAfter = -1;  // closes once so many more bytes are sent

private:
    void Receive();
    std::vector<std::uint8_t> m_received;
    std::string m_leaving;
};
