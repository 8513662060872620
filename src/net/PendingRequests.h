#pragma once
#include <cstdint>
#include <map>
#include <string>

struct JsonDoc;

// Requests that have not been answered yet. Any message from the server unblocks the player's buttons, and a second press could
// pay twice, or show an error although the first press succeeded. That is why the same request is not sent again for a while.
class PendingRequests {
public:
    // The same request is blocked for `blocked` seconds. After `timeout` seconds the response counts as lost.
    void Add(const JsonDoc& request, double blocked, double timeout);
    bool Remove(std::uint16_t id) { return m_requests.erase(id) > 0; }  // false if it is unknown or was answered before
    void Clear() { m_requests.clear(); }
    bool IsBlocked(const JsonDoc& request) const;
    bool AnyBlocked() const;
    bool Any() const;  // whether a response is still expected
    bool HasType(std::uint16_t id) const;

private:
    struct Request {
        std::string content;
        double blockedUntil = 0, lostAt = 0;
    };
    std::map<std::uint16_t, Request> m_requests;  // the last one of each type
};
