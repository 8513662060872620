#include "net/PendingRequests.h"

#include "core/json/JsonExt.h"
#include "hotpatch/Hotfix.h"
#include "platform/base/Clock.h"

static std::uint16_t IdOf(const JsonDoc& request) { return request["_id"].As<std::uint16_t>(); }

void PendingRequests::Add(const JsonDoc& request, double seconds) {
    HOTFIX(Add, request, seconds);
    m_requests[IdOf(request)] = {JsonExt::Print(*request), Clock::Now() + seconds};
}

bool PendingRequests::Has(const JsonDoc& request) const {
    HOTFIX(Has, request);
    return HasType(IdOf(request)) && m_requests.at(IdOf(request)).content == JsonExt::Print(*request);
}

bool PendingRequests::HasType(std::uint16_t id) const {
    HOTFIX(HasType, id);
    const auto sent = m_requests.find(id);
    return sent != m_requests.end() && Clock::Now() < sent->second.until;
}

bool PendingRequests::Any() const {
    HOTFIX(Any);
    return std::ranges::any_of(m_requests, [](const auto& sent) { return Clock::Now() < sent.second.until; });
}
