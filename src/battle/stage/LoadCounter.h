#pragma once
#include <vector>

#include "platform/base/Fields.h"
#include "platform/base/Object.h"

// Counts the pending loads of a group and its subgroups.
//
//     LoadCounter::Group group(all);               // `all` waits for this group while it exists
//     LoadCounter::Load load(group.Counter());     // counts as one load while it exists
//     co_await Until([&] { return all->IsEndOfLoading(); });
class LoadCounter {
    FIELDS(LoadCounter, void)
public:
    LoadCounter& operator+(const Shared<LoadCounter>& child);  // adds a subgroup
    LoadCounter& operator-(const Shared<LoadCounter>& child);  // marks a subgroup as finished
    LoadCounter& operator++();
    LoadCounter& operator--();

    bool IsEndOfLoading() const;  // also true if nothing was started
    void GetProgress(int& current, int& total) const;  // adds the number of pending loads to `current`, of all loads to `total`
    float GetProgress() const;  // 0..1
    void Reset();

    // Ends the group or load even if the routine that is loading fails or is stopped.
    class Group {
    public:
        explicit Group(Shared<LoadCounter> parent) : m_parent(std::move(parent)), m_counter(std::make_shared<LoadCounter>()) {
            *m_parent + m_counter;  // adds the group
        }
        Group(const Group&) = delete;
        ~Group() { *m_parent - m_counter; }
        const Shared<LoadCounter>& Counter() const { return m_counter; }

    private:
        Shared<LoadCounter> m_parent, m_counter;
    };

    class Load {
    public:
        explicit Load(Shared<LoadCounter> counter) : m_counter(std::move(counter)) { ++*m_counter; }
        Load(const Load&) = delete;
        ~Load() { --*m_counter; }

    private:
        Shared<LoadCounter> m_counter;
    };

private:
    bool _isStart = false;
    int _currentCount = 0;  // pending loads
    int _totalCount = 0;  // all loads
    std::vector<Shared<LoadCounter>> _currentCounters;  // pending subgroups
    std::vector<Shared<LoadCounter>> _totalCounters;  // all subgroups
};
