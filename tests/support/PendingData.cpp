#include "support/PendingData.h"

#include <linux/tcp.h>
#include <netinet/in.h>
#include <sys/socket.h>

#include <algorithm>
#include <chrono>
#include <thread>
#include <vector>

namespace {
struct Endpoint {  // one end of a TCP connection
    int localPort, remotePort;
    std::uint64_t sent, received;
};
}  // namespace

template <auto GetName>
static int PortOf(int socket) {
    sockaddr_in address{};
    socklen_t size = sizeof address;
    return GetName(socket, reinterpret_cast<sockaddr*>(&address), &size) == 0 ? address.sin_port : 0;
}

static std::vector<Endpoint> Endpoints() {
    constexpr int kMaxFiles = 128;  // tests have about forty files open
    std::vector<Endpoint> endpoints;
    for (int file = 3; file < kMaxFiles; ++file) {
        tcp_info info{};
        socklen_t size = sizeof info;
        if (::getsockopt(file, IPPROTO_TCP, TCP_INFO, &info, &size) != 0) continue;
        const int localPort = PortOf<::getsockname>(file), remotePort = PortOf<::getpeername>(file);
        if (remotePort != 0)
            endpoints.push_back(
                {localPort, remotePort, info.tcpi_bytes_sent - info.tcpi_bytes_retrans, info.tcpi_bytes_received});
    }
    return endpoints;
}

static bool HaveArrived() {
    const std::vector<Endpoint> endpoints = Endpoints();
    return std::ranges::none_of(endpoints, [&](const Endpoint& from) {
        return std::ranges::any_of(endpoints, [&](const Endpoint& to) {
            return to.localPort == from.remotePort && to.remotePort == from.localPort && to.received < from.sent;
        });
    });
}

void WaitForPendingData() {
    using namespace std::chrono;
    const auto deadline = steady_clock::now() + seconds(1);
    while (!HaveArrived() && steady_clock::now() < deadline) std::this_thread::sleep_for(microseconds(50));
}
