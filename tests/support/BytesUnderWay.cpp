#include "support/BytesUnderWay.h"

#include <linux/tcp.h>
#include <netinet/in.h>
#include <sys/socket.h>

#include <algorithm>
#include <chrono>
#include <thread>
#include <vector>

namespace {
struct End {  // one end of a TCP connection
    int here, there;  // local and remote port
    std::uint64_t sent, received;
};
}  // namespace

template <auto Ask>
static int PortOf(int socket) {
    sockaddr_in address{};
    socklen_t size = sizeof address;
    return Ask(socket, reinterpret_cast<sockaddr*>(&address), &size) == 0 ? address.sin_port : 0;
}
static std::vector<End> Ends() {
    constexpr int kMostFiles = 128;  // tests have about forty files open
    std::vector<End> ends;
    for (int file = 3; file < kMostFiles; ++file) {
        tcp_info info{};
        socklen_t size = sizeof info;
        if (::getsockopt(file, IPPROTO_TCP, TCP_INFO, &info, &size) != 0) continue;
        const int here = PortOf<::getsockname>(file), there = PortOf<::getpeername>(file);
        if (there != 0) ends.push_back({here, there, info.tcpi_bytes_sent - info.tcpi_bytes_retrans, info.tcpi_bytes_received});
    }
    return ends;
}
static bool HaveArrived() {
    const std::vector<End> ends = Ends();
    return std::ranges::none_of(ends, [&](const End& from) {
        return std::ranges::any_of(
            ends, [&](const End& to) { return to.here == from.there && to.there == from.here && to.received < from.sent; });
    });
}
void AwaitBytesUnderWay() {
    using namespace std::chrono;
    const auto longest = steady_clock::now() + seconds(1);
    while (!HaveArrived() && steady_clock::now() < longest) std::this_thread::sleep_for(microseconds(50));
}
