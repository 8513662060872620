#pragma once
#include <memory>
#include <string>
#include <vector>

// Resolves a host name on a separate thread, so that a dead network never blocks a frame. Numeric addresses need no thread and
// are done at once.
class NameLookup {
public:
    NameLookup() = default;  // no lookup: done, without addresses
    explicit NameLookup(const std::string& host);
    bool Done() const;
    std::vector<std::string> Addresses() const;  // "10.0.0.1", "fe80::1"; empty while it runs, or if the host is unknown
    bool Wait(double seconds) const;  // blocks until the lookup is done, or for this time; returns whether it is done

private:
    struct Result;
    std::shared_ptr<Result> m_result;
};
