#pragma once
#include <cstdint>
#include <map>
#include <string>

struct JsonDoc;

// Requests that have not been answered yet. They are not sent again until then: any message from the server unblocks the player's
// buttons, and a second press could pay twice, or show an error although the first press succeeded.
class PendingRequests {
public:
    void Add(const JsonDoc& request, double seconds);  // after `seconds` the response counts as lost
    bool Remove(std::uint16_t id) { return m_requests.erase(id) > 0; }  // false if it is unknown or was answered before
    void Clear() { m_requests.clear(); }
    bool Has(const JsonDoc& request) const;
    bool HasType(std::uint16_t id) const;
    bool Any() const;

private:
    struct Request {
        std::string content;
        double until = 0;
    };
    std::map<std::uint16_t, Request> m_requests;
};
