#pragma once
#include <memory>
#include <string>
#include <string_view>

// A host name that fails to resolve without any network traffic: labels are limited to 63 characters.
inline const std::string kUnknownHost = "a-name-that-nobody-can-have-because-it-is-longer-than-any-may-be.invalid";

// The test's end of a connection with the client. Every call times out after five seconds.
class TestConnection {
public:
    explicit TestConnection(int socket);
    TestConnection(TestConnection&& other) noexcept;
    TestConnection& operator=(TestConnection&& other) noexcept;
    ~TestConnection() { Close(); }
    bool CanRead() const;  // true if Read would not block
    std::string Read(std::size_t count);  // returns fewer bytes if the client closes the connection or the call times out
    std::string ReadUntil(std::string_view end);
    void Send(std::string_view bytes);
    void Close();
    void Reset();  // aborts the connection, so that the client's next call fails

private:
    int m_socket;
};

// A listening socket on a free port of the loopback interface.
class TestListener {
public:
    explicit TestListener(bool ipv6 = false, int receiveBuffer = 0);
    ~TestListener();
    TestListener(const TestListener&) = delete;
    TestListener& operator=(const TestListener&) = delete;
    int Port() const { return m_port; }
    TestConnection Accept();
    bool HasConnection() const;  // true if a connection is waiting to be accepted

private:
    int m_socket;
    int m_port = 0;
};
