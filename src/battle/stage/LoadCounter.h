#pragma once
#include <vector>

#include "platform/base/Fields.h"
#include "platform/base/Object.h"

// Knows when a group of loads has ended, with all groups below it.
//
//     LoadCounter::Group group(all);      // joins those that `all` waits for, until it goes
//     LoadCounter::Load load(group.Counter());     // one load, from here until it goes
//     co_await Until([&] { return all->IsEndOfLoading(); });
class LoadCounter {
    FIELDS(LoadCounter, void)
public:
    LoadCounter& operator+(const Shared<LoadCounter>& child);  // joins
    LoadCounter& operator-(const Shared<LoadCounter>& child);  // has ended
    LoadCounter& operator++();
    LoadCounter& operator--();

    bool IsEndOfLoading() const;  // also when nothing was ever started
    void GetProgress(int& current, int& total) const;  // adds the loads under way, and all
    float GetProgress() const;  // 0..1
    void Reset();

    // What others wait for ends also when the routine that loads fails or is stopped.
    class Group {
    public:
        explicit Group(Shared<LoadCounter> parent) : m_parent(std::move(parent)), m_counter(std::make_shared<LoadCounter>()) {
            *m_parent + m_counter;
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
    int _currentCount = 0, _totalCount = 0;
    std::vector<Shared<LoadCounter>> _currentCounters, _totalCounters;
};
