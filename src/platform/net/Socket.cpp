/*
 * Wraps non-blocking TCP sockets, for connections to numeric addresses and for a listener on this
 * machine. Open creates and configures a socket, Connect starts the connection and Poll tells when
 * it is ready; Send and Receive then move as much as the system can handle at the moment. Failures
 * of these calls go through Result, which separates "try again later" from real errors and keeps
 * the reason for ErrorText. Each object owns its descriptor and closes it when destroyed.
 */
#include "platform/net/Socket.h"

#include <fcntl.h>
#include <netdb.h>
#include <netinet/in.h>
#include <netinet/tcp.h>
#include <poll.h>
#include <sys/socket.h>
#include <unistd.h>

#include <cerrno>
#include <cstring>
#include <memory>
#include <utility>

using AddressList = std::unique_ptr<addrinfo, decltype(&freeaddrinfo)>;

// The numeric flags keep getaddrinfo from asking a name server, which could block. The result is
// null if the address cannot be parsed.
static AddressList Parse(const std::string& address, int port) {
    addrinfo hints{}, *found = nullptr;
    hints.ai_flags = AI_NUMERICHOST | AI_NUMERICSERV;
    hints.ai_socktype = SOCK_STREAM;
    if (getaddrinfo(address.c_str(), std::to_string(port).c_str(), &hints, &found) != 0) found = nullptr;
    return {found, freeaddrinfo};
}

// Without this, a small message waits until the previous one has been acknowledged, which takes up to 40 ms.
static void DisableSendDelay(int socket) {
    int on = 1;
    ::setsockopt(socket, IPPROTO_TCP, TCP_NODELAY, &on, sizeof on);
}

// A connection may break without notice, for example when the player changes networks. By default the system reports that after
// about 15 minutes, during which all requests would be lost.
static void LimitAcknowledgementTime(int socket) {
    ::setsockopt(socket, IPPROTO_TCP, TCP_USER_TIMEOUT, &Socket::kAcknowledgementTimeout, sizeof Socket::kAcknowledgementTimeout);
}

// The buffer sizes are applied before Connect, because TCP agrees on its window scaling while
// connecting.
Socket Socket::Open(const std::string& address, int port, int sendBuffer, int receiveBuffer) {
    Socket made;
    made.m_address = address;
    made.m_port = port;
    AddressList target = Parse(address, port);
    if (!target) {
        made.m_error = "no address: " + address + " port " + std::to_string(port);
        return made;
    }
    made.m_socket = ::socket(target->ai_family, SOCK_STREAM | SOCK_NONBLOCK | SOCK_CLOEXEC, 0);
    // Must come directly after the failed call, as the calls below would overwrite errno.
    if (made.m_socket < 0) made.Result(-1);
    ::setsockopt(made.m_socket, SOL_SOCKET, SO_SNDBUF, &sendBuffer, sizeof sendBuffer);
    ::setsockopt(made.m_socket, SOL_SOCKET, SO_RCVBUF, &receiveBuffer, sizeof receiveBuffer);
    DisableSendDelay(made.m_socket);
    LimitAcknowledgementTime(made.m_socket);
    return made;
}

Socket Socket::Listen(int port) {
    Socket made;
    AddressList target = Parse("127.0.0.1", port);
    made.m_socket = ::socket(AF_INET, SOCK_STREAM | SOCK_NONBLOCK | SOCK_CLOEXEC, 0);
    // Lets a restarted program bind the port again while old connections on it are still timing
    // out.
    int reuse = 1;
    ::setsockopt(made.m_socket, SOL_SOCKET, SO_REUSEADDR, &reuse, sizeof reuse);
    if (::bind(made.m_socket, target->ai_addr, target->ai_addrlen) < 0 || ::listen(made.m_socket, 8) < 0) {
        // Reads errno before Close, which may change it.
        made.Result(-1);
        made.Close();
    }
    return made;
}

Socket Socket::Accept() {
    Socket made;
    // On Linux the new socket does not inherit the non-blocking mode of the listener, so it is
    // requested again here.
    made.m_socket = ::accept4(m_socket, nullptr, nullptr, SOCK_NONBLOCK | SOCK_CLOEXEC);
    if (made) DisableSendDelay(made.m_socket);
    return made;
}

int Socket::Port() const {
    // An IPv4 structure is enough, since Listen creates only IPv4 sockets. After Listen(0) this is
    // how to learn which port the system chose.
    sockaddr_in address{};
    socklen_t size = sizeof address;
    if (::getsockname(m_socket, reinterpret_cast<sockaddr*>(&address), &size) < 0) return 0;
    return ntohs(address.sin_port);
}

Socket::Socket(Socket&& other) noexcept { *this = std::move(other); }

Socket& Socket::operator=(Socket&& other) noexcept {
    // Swapping hands the old descriptor to `other`, whose destructor closes it. A move into a new
    // object leaves `other` empty.
    std::swap(m_socket, other.m_socket);
    std::swap(m_address, other.m_address);
    std::swap(m_error, other.m_error);
    std::swap(m_port, other.m_port);
    return *this;
}

int Socket::Result(long result) {
    if (result >= 0) return static_cast<int>(result);
    // EINPROGRESS is the normal answer of a non-blocking connect. After EINTR, too, the caller
    // just tries again later.
    if (errno == EAGAIN || errno == EWOULDBLOCK || errno == EINPROGRESS || errno == EINTR) return WouldBlock;
    m_error = std::strerror(errno);
    return Error;
}

int Socket::Connect() {
    AddressList target = Parse(m_address, m_port);
    return target ? Result(::connect(m_socket, target->ai_addr, target->ai_addrlen)) : Error;
}

// Without MSG_NOSIGNAL, sending to a closed connection would raise SIGPIPE, which ends the process
// by default.
int Socket::Send(std::string_view bytes) { return Result(::send(m_socket, bytes.data(), bytes.size(), MSG_NOSIGNAL)); }
int Socket::Receive(std::span<char> buffer) { return Result(::recv(m_socket, buffer.data(), buffer.size(), 0)); }

bool Socket::Poll(Status status) const {
    // For Error no events are requested, because poll reports POLLERR and POLLNVAL in any case.
    pollfd request{m_socket, 0, 0};
    if (status == Read) request.events = POLLIN;
    if (status == Write) request.events = POLLOUT;
    if (m_socket < 0 || ::poll(&request, 1, 0) <= 0) return false;
    if (status == Error) return (request.revents & (POLLERR | POLLNVAL)) != 0;
    return request.revents != 0;  // also true for closed and failed sockets: Receive then reports the reason
}

void Socket::Close() {
    // Resetting the member makes a second Close harmless, such as the destructor's; the system may
    // have given the number to another file by then.
    if (m_socket >= 0) ::close(std::exchange(m_socket, -1));
}
