#include "support/Loopback.h"

#include <netinet/in.h>
#include <poll.h>
#include <sys/socket.h>
#include <unistd.h>

#include <utility>

static constexpr int kPatience = 5;  // seconds

static bool Wait(int socket, short what, int seconds) {
    pollfd asked{socket, what, 0};
    return ::poll(&asked, 1, seconds * 1000) > 0;
}

Peer::Peer(int socket) : m_socket(socket) {}
Peer::Peer(Peer&& other) noexcept : m_socket(std::exchange(other.m_socket, -1)) {}
Peer& Peer::operator=(Peer&& other) noexcept {
    std::swap(m_socket, other.m_socket);
    return *this;
}
bool Peer::Ready() const { return Wait(m_socket, POLLIN, 0); }
std::string Peer::Read(std::size_t count) {
    std::string bytes(count, '\0');
    std::size_t have = 0;
    while (have < count && Wait(m_socket, POLLIN, kPatience)) {
        ssize_t came = ::recv(m_socket, bytes.data() + have, count - have, 0);
        if (came <= 0) break;
        have += static_cast<std::size_t>(came);
    }
    bytes.resize(have);
    return bytes;
}
std::string Peer::ReadUntil(std::string_view end) {
    std::string bytes, next;
    while (!bytes.ends_with(end) && !(next = Read(1)).empty()) bytes += next;
    return bytes;
}
void Peer::Send(std::string_view bytes) {
    while (!bytes.empty() && Wait(m_socket, POLLOUT, kPatience)) {
        ssize_t sent = ::send(m_socket, bytes.data(), bytes.size(), MSG_NOSIGNAL);
        if (sent <= 0) return;
        bytes.remove_prefix(static_cast<std::size_t>(sent));
    }
}
void Peer::Close() {
    if (m_socket >= 0) ::close(std::exchange(m_socket, -1));
}
void Peer::Reset() {
    linger atOnce{1, 0};
    ::setsockopt(m_socket, SOL_SOCKET, SO_LINGER, &atOnce, sizeof atOnce);
    Close();
}

Loopback::Loopback(bool ipv6, int receiveBuffer) : m_socket(::socket(ipv6 ? AF_INET6 : AF_INET, SOCK_STREAM | SOCK_CLOEXEC, 0)) {
    if (receiveBuffer > 0) ::setsockopt(m_socket, SOL_SOCKET, SO_RCVBUF, &receiveBuffer, sizeof receiveBuffer);
    sockaddr_in6 six{};
    six.sin6_family = AF_INET6;
    six.sin6_addr = in6addr_loopback;
    sockaddr_in four{};
    four.sin_family = AF_INET;
    four.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
    auto* address = ipv6 ? reinterpret_cast<sockaddr*>(&six) : reinterpret_cast<sockaddr*>(&four);
    socklen_t size = ipv6 ? sizeof six : sizeof four;
    if (::bind(m_socket, address, size) != 0 || ::listen(m_socket, 16) != 0) return;
    ::getsockname(m_socket, address, &size);
    m_port = ntohs(ipv6 ? six.sin6_port : four.sin_port);
}
Loopback::~Loopback() { ::close(m_socket); }
Peer Loopback::Accept() {
    return Peer(Wait(m_socket, POLLIN, kPatience) ? ::accept4(m_socket, nullptr, nullptr, SOCK_CLOEXEC) : -1);
}
bool Loopback::Pending() const { return Wait(m_socket, POLLIN, 0); }
