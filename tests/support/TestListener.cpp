#include "support/TestListener.h"

#include <netinet/in.h>
#include <poll.h>
#include <sys/socket.h>
#include <unistd.h>

#include <utility>

static constexpr int kTimeoutSeconds = 5;

static bool Wait(int socket, short events, int seconds) {
    pollfd request{socket, events, 0};
    return ::poll(&request, 1, seconds * 1000) > 0;
}

TestConnection::TestConnection(int socket) : m_socket(socket) {}
TestConnection::TestConnection(TestConnection&& other) noexcept : m_socket(std::exchange(other.m_socket, -1)) {}

TestConnection& TestConnection::operator=(TestConnection&& other) noexcept {
    std::swap(m_socket, other.m_socket);
    return *this;
}

bool TestConnection::CanRead() const { return Wait(m_socket, POLLIN, 0); }

std::string TestConnection::Read(std::size_t count) {
    std::string bytes(count, '\0');
    std::size_t total = 0;
    while (total < count && Wait(m_socket, POLLIN, kTimeoutSeconds)) {
        ssize_t received = ::recv(m_socket, bytes.data() + total, count - total, 0);
        if (received <= 0) break;
        total += static_cast<std::size_t>(received);
    }
    bytes.resize(total);
    return bytes;
}

std::string TestConnection::ReadUntil(std::string_view end) {
    std::string bytes, next;
    while (!bytes.ends_with(end) && !(next = Read(1)).empty()) bytes += next;
    return bytes;
}

void TestConnection::Send(std::string_view bytes) {
    while (!bytes.empty() && Wait(m_socket, POLLOUT, kTimeoutSeconds)) {
        ssize_t sent = ::send(m_socket, bytes.data(), bytes.size(), MSG_NOSIGNAL);
        if (sent <= 0) return;
        bytes.remove_prefix(static_cast<std::size_t>(sent));
    }
}

void TestConnection::Close() {
    if (m_socket >= 0) ::close(std::exchange(m_socket, -1));
}

void TestConnection::Reset() {
    const linger discardUnsentData{.l_onoff = 1, .l_linger = 0};
    ::setsockopt(m_socket, SOL_SOCKET, SO_LINGER, &discardUnsentData, sizeof discardUnsentData);
    Close();
}

TestListener::TestListener(bool ipv6, int receiveBuffer)
    : m_socket(::socket(ipv6 ? AF_INET6 : AF_INET, SOCK_STREAM | SOCK_CLOEXEC, 0)) {
    if (receiveBuffer > 0) ::setsockopt(m_socket, SOL_SOCKET, SO_RCVBUF, &receiveBuffer, sizeof receiveBuffer);
    sockaddr_in6 ipv6Address{};
    ipv6Address.sin6_family = AF_INET6;
    ipv6Address.sin6_addr = in6addr_loopback;
    sockaddr_in ipv4Address{};
    ipv4Address.sin_family = AF_INET;
    ipv4Address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
    auto* address = ipv6 ? reinterpret_cast<sockaddr*>(&ipv6Address) : reinterpret_cast<sockaddr*>(&ipv4Address);
    socklen_t size = ipv6 ? sizeof ipv6Address : sizeof ipv4Address;
    if (::bind(m_socket, address, size) != 0 || ::listen(m_socket, 16) != 0) return;
    ::getsockname(m_socket, address, &size);
    m_port = ntohs(ipv6 ? ipv6Address.sin6_port : ipv4Address.sin_port);
}

TestListener::~TestListener() { ::close(m_socket); }

TestConnection TestListener::Accept() {
    return TestConnection(Wait(m_socket, POLLIN, kTimeoutSeconds) ? ::accept4(m_socket, nullptr, nullptr, SOCK_CLOEXEC) : -1);
}

bool TestListener::HasConnection() const { return Wait(m_socket, POLLIN, 0); }
