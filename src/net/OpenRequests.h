#pragma once
#include <cstdint>
#include <map>
#include <string>

struct JsonDoc;

// Requests whose own answer is still on its way. Any message frees the player's buttons, so that a second press would pay twice
// or put an error over the success: the same content is not sent again meanwhile.
class OpenRequests {
public:
    void Sent(const JsonDoc& request, double seconds);  // for so long at most: an answer may be lost
    bool Answered(std::uint16_t id) { return m_sent.erase(id) > 0; }  // false: nobody has asked, or it was answered before
    void Clear() { m_sent.clear(); }
    bool Has(const JsonDoc& request) const;
    bool HasKind(std::uint16_t id) const;
    bool Any() const;

private:
    struct Request {
        std::string content;
        double until = 0;
    };
    std::map<std::uint16_t, Request> m_sent;
};
