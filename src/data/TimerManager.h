#pragma once
#include <cstdint>
#include "platform/base/OrderedMap.h"

#include "platform/base/Event.h"

using TimerCallback = Slot<std::int64_t, std::int64_t>;  // the seconds left, the id

// The countdowns that the servers start and the windows show, all stepped together once a real second, and the windows'
// repeating timers. During a battle they run on without a word.
class TimerManager : public Object {
    FIELDS(TimerManager, void)
    OPTIONAL_FIELDS(TimerManager, m_ReduceTime)
public:
    static inline Ref<Object> fight;  // while it lasts nobody is told; what has ended meanwhile is told after it

    // Starts it, or starts it anew; without cb whoever shows it stays.
    void SetTimer(std::int64_t id, std::int64_t current, TimerCallback cb = {});
    void SetTimer(std::int64_t id, TimerCallback cb);  // shows a countdown that was started; without cb nobody does
    void Detach(std::int64_t id, const Object& owner);  // unless another owner shows it by now
    void SetEventTimer(std::int64_t id, float duration, Slot<> cb);  // calls at once, then again and again while cb's owner lives
    std::int64_t GetTime(std::int64_t id) const;  // the seconds left; 0 for one never started
    void TellAll();  // now, not only with the next second
    void tick();

private:
    struct Timer {
        std::int64_t id = 0, curTime = 0;
        TimerCallback cb;
        bool changed = false;  // its 0 has not been told yet
    };
    struct TimerEvent {
        float duration = 0, curTime = 0;
        Slot<> cb;
    };
    static void doCb(Timer& timer);
    static void doCb(TimerEvent& timer);
    void StepTimers();
    void StepEventTimers();

    OrderedMap<std::int64_t, Timer> m_uiTimers;
    OrderedMap<std::int64_t, TimerEvent> m_eventTimers;
    float m_ReduceTime = 1;
};
