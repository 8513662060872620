#pragma once
#include <cstdint>

#include "platform/base/Event.h"
#include "platform/base/OrderedMap.h"

using TimerCallback = Slot<std::int64_t, std::int64_t>;  // the remaining seconds, the id

// Manages the countdowns that the servers start and the windows display. All of them are updated together, once per second of
// real time. Also manages the windows' repeating timers. During a battle, time continues but no callback is called.
class TimerManager : public Object {
    FIELDS(TimerManager, void)
    OPTIONAL_FIELDS(TimerManager, m_ReduceTime)
public:
    // Exists during a battle. Callbacks for countdowns that end meanwhile are called afterwards.
    static inline Ref<Object> battle;

    // Starts or restarts a countdown, and calls its callback at once. Without cb, it keeps its previous callback.
    void SetTimer(std::int64_t id, std::int64_t current, TimerCallback cb = {});
    // Replaces the callback of a started countdown and calls the new one at once. An empty cb removes the callback.
    void SetTimer(std::int64_t id, TimerCallback cb);
    void Detach(std::int64_t id, const Object& owner);  // removes the callback if it still belongs to this owner
    void SetEventTimer(std::int64_t id, float duration, Slot<> cb);  // calls cb now and repeatedly, until its owner is destroyed
    std::int64_t GetTime(std::int64_t id) const;  // the remaining seconds; 0 if it was never started
    void NotifyAll();  // calls all callbacks now, without waiting for the next second
    void tick();

private:
    struct Timer {
        std::int64_t id = 0, curTime = 0;
        TimerCallback cb;
        bool changed = false;  // the callback has not been called for the end yet
    };
    struct TimerEvent {
        float duration = 0, curTime = 0;
        Slot<> cb;
    };
    static void doCb(Timer& timer);
    static void doCb(TimerEvent& timer);
    void StepTimers();
    void StepEventTimers();

    OrderedMap<std::int64_t, Timer> allUITimer;
    OrderedMap<std::int64_t, TimerEvent> allEventTimer;
    float m_ReduceTime = 1;
};
