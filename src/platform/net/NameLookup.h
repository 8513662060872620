#pragma once
#include <memory>
#include <string>
#include <vector>

// Asks for the addresses of a host on a thread of its own, so that a dead network never holds up a frame. What is a
// number already is done at once.
class NameLookup {
public:
    NameLookup() = default;  // nothing: done, without an address
    explicit NameLookup(const std::string& host);
    bool Done() const;
    std::vector<std::string> Addresses() const;  // "10.0.0.1", "fe80::1"; none while it runs, or when there is no such host
    bool Wait(double seconds) const;  // for a caller that must know now; whether it is done

private:
    struct Answer;
    std::shared_ptr<Answer> m_answer;
};
