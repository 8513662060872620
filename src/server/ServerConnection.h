#pragma once
#include "net/NetJsonMsg.h"
#include "platform/net/Socket.h"

// The server's end of a connection to a client. Can simulate slow and interrupted connections.
struct ServerConnection {
    ServerConnection(Socket called, int itsKind) : socket(std::move(called)), kind(itsKind) {}

    JsonDoc Next();  // the next complete message, if any; closes the socket if the client has closed it or sent invalid data
    void Send(JsonData& msg);
    void Flush();  // sends as much as the socket accepts

    Socket socket;
    int kind;
    NetJsonMsg codec{NetJsonMsg::maxBodySize, NetSpecial::Server};
    bool bytewise = false;  // sends one byte per step
    int closeAfterBytes = -1;  // -1: never

private:
    void Receive();
    std::vector<std::uint8_t> m_received;
    std::string m_sendBuffer;
};
