#pragma once
#include <memory>
#include <string>
#include <string_view>

// A host that no network is asked for: a part of a name has 63 characters at most.
inline const std::string kNowhere = "a-name-that-nobody-can-have-because-it-is-longer-than-any-may-be.invalid";

// The other end of a connection, in a test. Every call gives up after five seconds.
class Peer {
public:
    explicit Peer(int socket);
    Peer(Peer&& other) noexcept;
    Peer& operator=(Peer&& other) noexcept;
    ~Peer() { Close(); }
    bool Ready() const;  // something can be read
    std::string Read(std::size_t count);  // fewer when the client closed or was silent
    std::string ReadUntil(std::string_view end);
    void Send(std::string_view bytes);
    void Close();
    void Reset();  // vanishes: the client's next call fails

private:
    int m_socket;
};

// A server's ear on a free port of this machine.
class Loopback {
public:
    explicit Loopback(bool ipv6 = false, int receiveBuffer = 0);
    ~Loopback();
    Loopback(const Loopback&) = delete;
    Loopback& operator=(const Loopback&) = delete;
    int Port() const { return m_port; }
    Peer Accept();
    bool Pending() const;  // somebody waits to be accepted

private:
    int m_socket, m_port = 0;
};
