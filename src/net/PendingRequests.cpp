#include "net/PendingRequests.h"

#include "core/json/JsonExt.h"
#include "hotpatch/Hotfix.h"
#include "platform/base/Clock.h"

static std::uint16_t IdOf(const JsonDoc& request) { return request["_id"].As<std::uint16_t>(); }

void PendingRequests::Add(const JsonDoc& request, double blocked, double timeout) {
    HOTFIX(Add, request, blocked, timeout);
    m_requests[IdOf(request)] = {JsonExt::Print(*request), Clock::Now() + blocked, Clock::Now() + timeout};
}

bool PendingRequests::IsBlocked(const JsonDoc& request) const {
    HOTFIX(IsBlocked, request);
    const auto sent = m_requests.find(IdOf(request));
    return sent != m_requests.end() && Clock::Now() < sent->second.blockedUntil &&
           sent->second.content == JsonExt::Print(*request);
}

bool PendingRequests::AnyBlocked() const {
    HOTFIX(AnyBlocked);
    return std::ranges::any_of(m_requests, [](const auto& sent) { return Clock::Now() < sent.second.blockedUntil; });
}

bool PendingRequests::Any() const {
    HOTFIX(Any);
    return std::ranges::any_of(m_requests, [](const auto& sent) { return Clock::Now() < sent.second.lostAt; });
}

bool PendingRequests::HasType(std::uint16_t id) const {
    HOTFIX(HasType, id);
    const auto sent = m_requests.find(id);
    return sent != m_requests.end() && Clock::Now() < sent->second.lostAt;
}
