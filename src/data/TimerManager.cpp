#include "data/TimerManager.h"

#include "hotpatch/Hotfix.h"
#include "platform/base/Clock.h"

// ---- Countdowns
void TimerManager::SetTimer(std::int64_t id, std::int64_t current, TimerCallback cb) {
    HOTFIX(SetTimer, id, current, cb);
    Timer& timer = allUITimer[id];
    timer.id = id;
    timer.curTime = current;
    if (cb) timer.cb = cb;
    timer.changed = true;
    doCb(timer);
}

void TimerManager::SetTimer(std::int64_t id, TimerCallback cb) {
    HOTFIX(SetTimer, id, cb);
    auto found = allUITimer.find(id);
    if (found == allUITimer.end()) return;
    found->second.changed = true;
    found->second.cb = cb;
    doCb(found->second);
}

void TimerManager::Detach(std::int64_t id, const Object& owner) {
    HOTFIX(Detach, id, owner);
    auto found = allUITimer.find(id);
    if (found != allUITimer.end() && found->second.cb.Owner().self == owner.self) found->second.cb.Clear();
}

std::int64_t TimerManager::GetTime(std::int64_t id) const {
    HOTFIX(GetTime, id);
    auto found = allUITimer.find(id);
    return found == allUITimer.end() ? 0 : found->second.curTime;
}

void TimerManager::NotifyAll() {
    HOTFIX(NotifyAll);
    for (auto& [id, timer] : allUITimer) doCb(timer);
}

void TimerManager::doCb(Timer& timer) {
    HOTFIX_STATIC(TimerManager, doCb, timer);
    if (battle) return;
    const bool notify = timer.curTime != 0 || timer.changed;
    if (timer.curTime == 0) timer.changed = false;
    if (notify) Guarded([&] { timer.cb.Call(timer.curTime, timer.id); });
}

// ---- Repeating timers
void TimerManager::SetEventTimer(std::int64_t id, float duration, Slot<> cb) {
    HOTFIX(SetEventTimer, id, duration, cb);
    if (!cb) return;
    TimerEvent& timer = allEventTimer[id];
    timer.duration = duration;
    timer.cb = cb;
    doCb(timer);
}

void TimerManager::doCb(TimerEvent& timer) {
    HOTFIX_STATIC(TimerManager, doCb, timer);
    timer.curTime = timer.duration;
    if (!battle) Guarded([&] { timer.cb.Call(); });
}

// ---- Updates in every frame. Callbacks may start timers: existing entries stay in place, and new ones are appended.
void TimerManager::tick() {
    HOTFIX(tick);
    StepTimers();
    StepEventTimers();
}

void TimerManager::StepTimers() {
    HOTFIX(StepTimers);
    if (allUITimer.empty()) return;
    m_ReduceTime -= Clock::realDelta;
    if (m_ReduceTime > 0) return;
    for (auto& [id, timer] : allUITimer) {
        if (timer.curTime >= 1) --timer.curTime;
        doCb(timer);
    }
    m_ReduceTime = 1;  // drops any excess time, so that two updates are never less than a second apart
}

void TimerManager::StepEventTimers() {
    HOTFIX(StepEventTimers);
    for (auto& [id, timer] : allEventTimer) {
        timer.curTime -= Clock::realDelta;
        if (timer.curTime <= 0) doCb(timer);
    }
}
