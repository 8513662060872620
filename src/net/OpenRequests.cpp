#include "net/OpenRequests.h"

#include "core/json/JsonExt.h"
#include "hotpatch/Hotfix.h"
#include "platform/base/Clock.h"

static std::uint16_t IdOf(const JsonDoc& request) { return request["_id"].As<std::uint16_t>(); }

void OpenRequests::Sent(const JsonDoc& request, double seconds) {
    HOTFIX(Sent, request, seconds);
    if (seconds > 0) m_sent[IdOf(request)] = {JsonExt::Print(*request), Clock::Now() + seconds};
}
bool OpenRequests::Has(const JsonDoc& request) const {
    HOTFIX(Has, request);
    return HasKind(IdOf(request)) && m_sent.at(IdOf(request)).content == JsonExt::Print(*request);
}
bool OpenRequests::HasKind(std::uint16_t id) const {
    HOTFIX(HasKind, id);
    const auto sent = m_sent.find(id);
    return sent != m_sent.end() && Clock::Now() < sent->second.until;
}
bool OpenRequests::Any() const {
    HOTFIX(Any);
    return std::ranges::any_of(m_sent, [](const auto& sent) { return Clock::Now() < sent.second.until; });
}
