#include "platform/base/Routine.h"

#include "platform/base/Log.h"

// A linked list of all routines, in which StopOrphans finds those of ended objects.
static Routine::promise_type* g_first = nullptr;
static Routine::promise_type* g_walk = nullptr;  // the next routine that StopOrphans checks

void Routine::promise_type::Link() {
    next = g_first;
    if (next) next->previous = this;
    g_first = this;
}

Routine::promise_type::~promise_type() {
    if (g_walk == this) g_walk = next;
    (previous ? previous->next : g_first) = next;
    if (next) next->previous = previous;
}

Routine::Routine(std::coroutine_handle<promise_type> handle) : m_handle(handle) { handle.promise().owner = this; }

Routine::Routine(Routine&& other) noexcept : m_handle(std::exchange(other.m_handle, {})) {
    if (m_handle) m_handle.promise().owner = this;
}

Routine& Routine::operator=(Routine&& other) noexcept {
    if (this == &other) return *this;
    Stop();
    m_handle = std::exchange(other.m_handle, {});
    if (m_handle) m_handle.promise().owner = this;
    return *this;
}

void Routine::Stop() {
    if (!m_handle) return;
    if (m_handle.promise().running) {  // the routine stops itself: it still runs to its next wait
        m_handle.promise().stopRequested = true;
        return;
    }
    std::exchange(m_handle, {}).destroy();
}

bool Routine::Advance() {
    if (!m_handle) return false;
    auto handle = m_handle;
    promise_type& p = handle.promise();
    if (p.running) return true;
    if (!p.IsOrphan()) {
        if (p.wait && !p.wait->IsOver()) return true;
        if (!m_handle) return false;  // the wait has stopped this routine
    }
    if (p.IsOrphan()) {
        Stop();
        return false;
    }
    p.wait = nullptr;
    p.yielded = {};
    p.running = true;
    handle.resume();
    p.running = false;
    if (!handle.done() && !p.stopRequested) return true;
    std::exception_ptr error = p.error;
    if (p.owner) p.owner->m_handle = {};
    handle.destroy();
    if (error) std::rethrow_exception(error);
    return false;
}

Value Routine::Current() const {
    if (!m_handle) return {};
    const promise_type& p = m_handle.promise();
    return p.yielded || !p.wait ? p.yielded : p.wait->Current();
}

bool Routine::AtEndOfFrame() const { return m_handle && m_handle.promise().wait && m_handle.promise().wait->AtEndOfFrame(); }

void Routine::StopOrphans() {
    for (g_walk = g_first; g_walk;) {
        promise_type* p = g_walk;
        g_walk = p->next;
        if (p->IsOrphan() && !p->running && p->owner) p->owner->Stop();
    }
}

bool RoutineWait::Check() {
    try {
        return !m_routine.Advance();
    } catch (...) {
        m_error = std::current_exception();
        return true;
    }
}

bool RoutineRef::Run::Step() {
    if (stopped || stepping) return !stopped;
    stepping = true;
    bool more = false;
    Guarded([&] { more = routine.Advance(); });
    stepping = false;
    if (stopped) routine.Stop();
    return more && !stopped;
}

void RoutineRef::Run::Stop() {
    stopped = true;
    if (!stepping) routine.Stop();
}

static std::vector<std::shared_ptr<RoutineRef::Run>>& Runs() {
    static auto& runs = *new std::vector<std::shared_ptr<RoutineRef::Run>>;
    return runs;
}

RoutineRef Routines::Start(Routine routine, FunctionRef<void(const RoutineRef&)> onCreated) {
    auto run = std::make_shared<RoutineRef::Run>();
    run->routine = std::move(routine);
    onCreated(RoutineRef(run));
    if (run->Step()) Runs().push_back(run);
    return RoutineRef(run);
}

// Steps the routines for which `isDue` returns true, and removes all that have ended.
template <class F>
static void StepWhere(F isDue) {
    auto& runs = Runs();
    const std::size_t count = runs.size();  // excludes routines started meanwhile, which have already made their first step
    std::size_t kept = 0;
    for (std::size_t i = 0; i < count; ++i) {
        auto run = runs[i];
        const std::size_t before = runs.size();
        const bool goesOn = isDue(*run) ? run->Step() : !run->stopped;
        if (!goesOn) continue;
        if (runs.size() > before) runs.push_back(std::move(run));  // after those that it started: sees their end at once
        else runs[kept++] = std::move(run);
    }
    runs.erase(runs.begin() + static_cast<std::ptrdiff_t>(kept), runs.begin() + static_cast<std::ptrdiff_t>(count));
}

void Routines::Step() {
    StepWhere([](const RoutineRef::Run&) { return true; });
}

void Routines::StepEndOfFrame() {
    EndOfFrame::reached = true;
    StepWhere([](const RoutineRef::Run& run) { return run.routine.AtEndOfFrame(); });
    EndOfFrame::reached = false;
}

int Routines::Count() { return static_cast<int>(Runs().size()); }

void Routines::StopAll() {
    auto runs = Runs();
    for (const auto& run : runs) run->Stop();  // the next Step removes them
}
