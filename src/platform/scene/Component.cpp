/*
 * Keeps each component's running state in step with its node, and holds one list of timed calls
 * for all components. Enabling, activation and destruction all end in UpdateRunning, which
 * compares the wanted state with m_running and calls OnEnable or OnDisable only if they differ.
 * CallAwake has to come first, as a component that is not awake never counts as running. Timed
 * calls wait in g_calls until StepTimedCalls, once per frame, runs those that are due and removes
 * the cancelled ones.
 */
#include "platform/scene/Component.h"

#include <algorithm>

#include "platform/scene/Frame.h"
#include "platform/scene/Node.h"
#include "platform/ui/Layout.h"

template struct Registered<Component>;

Component::Component() = default;
Component::~Component() = default;

Node& Component::node() const {
    if (!m_node || m_node->Ended()) ThrowNullReference(typeid(Node));
    return *m_node;
}

Layout& Component::layout() const {
    if (Layout* layout = node().GetLayout()) return *layout;
    ThrowNullReference(typeid(Layout));
}

void Component::SetActive(bool active) { node().SetActive(active); }

void Component::SetEnabled(bool enabled) {
    m_enabled = enabled;
    if (m_node && !m_node->Ended()) UpdateRunning();
}

void Component::CallAwake() {
    if (!std::exchange(m_awake, true)) Guarded([this] { Awake(); });
}

void Component::UpdateRunning() {
    bool wanted = m_enabled && m_awake && !Ended() && m_node->m_activeInScene && !m_node->m_destroying;
    if (wanted == m_running) return;
    // Changed before the hooks, so a hook that calls SetEnabled is compared with the new state.
    m_running = wanted;
    if (wanted) {
        Frame::Register(*this);
        Guarded([this] { OnEnable(); });
    } else Guarded([this] { OnDisable(); });
}

RoutineRef Component::StartRoutine(Routine routine) {
    if (!m_node || m_node->Ended() || !m_node->ActiveInScene()) {
        Log::Error("a routine was started on the inactive node " + (m_node ? m_node->name : "?") + " (" +
                   Demangle(typeid(*this)) + ")");
        return {};
    }
    std::erase_if(m_routines, [](const RoutineRef& r) { return r.Done(); });
    return Routines::Start(std::move(routine), [this](const RoutineRef& started) { m_routines.push_back(started); });
}

void Component::StopRoutines() {
    // The list is emptied first, so whatever happens while a routine stops cannot disturb this
    // loop.
    for (const RoutineRef& routine : std::exchange(m_routines, {})) routine.Stop();
}

// ---- Timed calls
namespace {
struct TimedCall {
    Component* component;
    std::shared_ptr<Object*> alive;
    std::string key;
    std::function<void()> f;
    double due, period;
    bool cancelled = false;
};
}  // namespace

static std::vector<std::shared_ptr<TimedCall>> g_calls;

void Component::Call(std::string_view method, double first, double period) {
    std::string name(method);
    AddCall(
        method,
        [this, name] {
            if (!CallNamed(*this, name, {})) Log::Error("no method " + name + " to call on " + Demangle(typeid(*this)));
        },
        first, period);
}

void Component::AddCall(std::string_view key, std::function<void()> f, double first, double period) {
    g_calls.push_back(
        std::make_shared<TimedCall>(TimedCall{this, self, std::string(key), std::move(f), Clock::time + first, period}));
}

void Component::CancelCalls(std::string_view key) {
    // Only marked, not erased: a timed call may cancel others while StepTimedCalls is still
    // walking the list by index.
    for (const auto& call : g_calls)
        if (call->alive == self && call->key == key) call->cancelled = true;
}

bool Component::HasCall(std::string_view key) const {
    return std::any_of(g_calls.begin(), g_calls.end(),
                       [&](const auto& call) { return call->alive == self && call->key == key && !call->cancelled; });
}

void StepTimedCalls() {
    // The count is fixed here, so calls that are added during the walk wait for the next frame.
    for (std::size_t i = 0, count = g_calls.size(); i < count; ++i) {
        auto call = g_calls[i];
        if (!*call->alive) call->cancelled = true;
        if (call->cancelled || call->due > Clock::time) continue;
        // Limits catching up after a long frame: with due 10, period 1 and time 15, the next due
        // time is 14, not 11, so the calls for 11 to 13 are dropped.
        if (call->period > 0) call->due = std::max(call->due + call->period, Clock::time - call->period);
        else call->cancelled = true;  // done before the call, which may schedule the same method again
        Guarded(call->f);
    }
    std::erase_if(g_calls, [](const auto& call) { return call->cancelled; });
}
