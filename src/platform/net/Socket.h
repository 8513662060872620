#pragma once
#include <span>
#include <string>
#include <string_view>

// A TCP connection. Nothing here blocks or raises a signal.
class Socket {
public:
    enum Sign { Error = -2, WouldBlock = -1, Read = 1, Write = 2 };

    Socket() = default;
    // A numeric address, IPv4 or 6. False when it could not be opened: ErrorText tells why.
    static Socket Open(const std::string& address, int port, int sendBuffer, int receiveBuffer);
    static Socket Listen(int port = 0);  // on this machine only; 0: any free port
    Socket Accept();  // empty when nobody has called
    int Port() const;  // the one that it listens on
    Socket(Socket&& other) noexcept;
    Socket& operator=(Socket&& other) noexcept;
    ~Socket() { Close(); }
    explicit operator bool() const { return m_socket >= 0; }

    int Connect();  // 0: connected; WouldBlock: under way; or Error
    int Send(std::string_view bytes);  // how many it took, WouldBlock or Error
    int Receive(std::span<char> room);  // how many came, 0 when the other side has closed, WouldBlock or Error
    bool Poll(Sign sign) const;  // whether it failed, can be read from or written to, now
    void Close();
    const std::string& ErrorText() const { return m_error; }

private:
    int Result(long result);
    int m_socket = -1;
    std::string m_address, m_error;
    int m_port = 0;
};
