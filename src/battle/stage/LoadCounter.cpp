/*
 * Tracks loads by number and subgroups by list, once for those pending and once for the total.
 * Finishing one reduces only the pending side, so progress can be computed from the two. Loading
 * has ended when nothing is left on the pending side.
 */
#include "battle/stage/LoadCounter.h"

#include <algorithm>
#include <cmath>

#include "hotpatch/Hotfix.h"

LoadCounter& LoadCounter::operator+(const Shared<LoadCounter>& child) {
    _isStart = true;
    // Adding a known subgroup again does not make it pending again, even if it has finished.
    if (std::find(_totalCounters.begin(), _totalCounters.end(), child) == _totalCounters.end()) {
        _currentCounters.push_back(child);
        _totalCounters.push_back(child);
    }
    return *this;
}

LoadCounter& LoadCounter::operator-(const Shared<LoadCounter>& child) {
    std::erase(_currentCounters, child);
    return *this;
}

LoadCounter& LoadCounter::operator++() {
    _isStart = true;
    ++_currentCount;
    ++_totalCount;
    return *this;
}

LoadCounter& LoadCounter::operator--() {
    --_currentCount;
    return *this;
}

bool LoadCounter::IsEndOfLoading() const {
    HOTFIX(IsEndOfLoading);
    // Subgroups are not asked whether they have ended; they count until operator- removes them.
    return !_isStart || (_currentCount == 0 && _currentCounters.empty());
}

void LoadCounter::GetProgress(int& current, int& total) const {
    HOTFIX(GetProgress, current, total);
    for (const auto& child : _totalCounters) child->GetProgress(current, total);
    current += _currentCount;
    total += _totalCount;
}

float LoadCounter::GetProgress() const {
    HOTFIX(GetProgress);
    int current = 0, total = 0;
    GetProgress(current, total);
    // With 1 of 4 loads pending this gives 0.75; without loads it gives 1.
    return total ? static_cast<float>(total - current) / static_cast<float>(total) : 1;
}

void LoadCounter::Reset() {
    HOTFIX(Reset);
    for (const auto& child : _totalCounters) child->Reset();
    _isStart = false;
    _currentCount = _totalCount = 0;
    _currentCounters.clear();
    _totalCounters.clear();
}
