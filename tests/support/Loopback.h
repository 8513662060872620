#pragma once
#include <memory>
#include <string>
#include <string_view>

// A host name that fails to resolve without any network traffic: labels are limited to 63 characters.
inline const std::string kNowhere = "a-name-that-nobody-can-have-because-it-is-longer-than-any-may-be.invalid";

// The test's end of a connection with the client. Every call times out after five seconds.
class Peer {
public:
    explicit Peer(int socket);
    Peer(Peer&& other) noexcept;
    Peer& operator=(Peer&& other) noexcept;
    ~Peer() { Close(); }
    bool Ready() const;  // true if Read would not block
    std::string Read(std::size_t count);  // returns fewer bytes if the client closes the connection or the call times out
    std::string ReadUntil(std::string_view end);
    void Send(std::string_view bytes);
    void Close();
    void Reset();  // aborts the connection, so that the client's next call fails

private:
    int m_socket;
};

// A listening socket on a free port of the loopback interface.
class Loopback {
public:
    explicit Loopback(bool ipv6 = false, int receiveBuffer = 0);
    ~Loopback();
    Loopback(const Loopback&) = delete;
    Loopback& operator=(const Loopback&) = delete;
    int Port() const { return m_port; }
    Peer Accept();
    bool Pending() const;  // true if a connection is waiting to be accepted

private:
    int m_socket, m_port = 0;
};
