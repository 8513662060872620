#pragma once
#include <span>
#include <string>
#include <string_view>

// A TCP socket. Its methods never block and never raise a signal.
class Socket {
public:
    enum Status { Error = -2, WouldBlock = -1, Read = 1, Write = 2 };
    static constexpr int kAcknowledgementTimeout = 10'000;  // ms within which sent data must be acknowledged

    Socket() = default;
    // Prepares a connection to a numeric address, IPv4 or IPv6; Connect makes it. If this fails, the result converts to false and
    // ErrorText gives the reason.
    static Socket Open(const std::string& address, int port, int sendBuffer, int receiveBuffer);
    static Socket Listen(int port = 0);  // accepts connections from this machine only; 0: any free port
    Socket Accept();  // the next incoming connection, or an empty socket
    int Port() const;  // the port on which it listens
    Socket(Socket&& other) noexcept;
    Socket& operator=(Socket&& other) noexcept;
    ~Socket() { Close(); }
    explicit operator bool() const { return m_socket >= 0; }

    // Starts to connect; call it only once. Returns 0 if connected at once, WouldBlock or Error. After WouldBlock, the socket is
    // connected when Poll(Write) returns true and Poll(Error) does not.
    int Connect();
    int Send(std::string_view bytes);  // the number of bytes sent, WouldBlock or Error
    int Receive(std::span<char> buffer);  // the number of bytes received, 0 if the peer has closed, WouldBlock or Error
    bool Poll(Status status) const;  // whether there is an error, or whether reading or writing is possible now
    void Close();
    const std::string& ErrorText() const { return m_error; }

private:
    int Result(long result);  // returns the result of a system call, or WouldBlock or Error if it has failed
    int m_socket = -1;
    std::string m_address, m_error;
    int m_port = 0;
};
