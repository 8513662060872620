#include "platform/scene/Frame.h"

#include <typeindex>

#include "platform/scene/Node.h"

namespace {
enum Hook { FixedUpdate, Update, LateUpdate, OnGui, HookCount };
constexpr int kPendingStart = HookCount;  // one more list: the components whose Start has not been called yet

struct TypeTraits {
    int order = 0;
    bool known = false;
    std::array<bool, HookCount> has{};  // true for each hook that the class overrides
};

struct Modules {
    struct Entry {
        int order;
        Frame::Work work;
    };

    std::array<std::vector<Entry>, Frame::StepCount> steps;
};
}  // namespace

static std::unordered_map<std::type_index, TypeTraits>& Traits() {
    static std::unordered_map<std::type_index, TypeTraits> traits;
    return traits;
}

static Modules& GetModules() {
    static Modules modules;
    return modules;
}

// The running components whose class overrides one hook, sorted by the update order of their classes. Components that are added
// during a walk are first called in the next one.
struct Frame::HookList {
    struct Entry {
        int order;
        Component* component;
        std::shared_ptr<Object*> alive;
    };

    std::vector<Entry> entries, added;
    unsigned char bit = 0;

    void Add(Component& component, int order) {
        if (component.m_listed & bit) return;
        component.m_listed |= bit;
        added.push_back({order, &component, component.self});
    }

    template <class F>
    void ForEach(F call) {
        for (Entry& entry : std::exchange(added, {})) {
            auto position = std::upper_bound(entries.begin(), entries.end(), entry.order,
                                             [](int order, const Entry& other) { return order < other.order; });
            entries.insert(position, std::move(entry));
        }
        std::erase_if(entries, [&](const Entry& entry) {
            if (!*entry.alive) return true;
            if (!entry.component->Running()) entry.component->m_listed &= static_cast<unsigned char>(~bit);
            return !entry.component->Running();
        });
        for (std::size_t i = 0; i < entries.size(); ++i)
            if (*entries[i].alive && entries[i].component->Running()) Guarded([&] { call(*entries[i].component); });
    }
};

Frame::HookList& Frame::List(int hook) {  // a Hook or kPendingStart
    static std::array<HookList, kPendingStart + 1> lists = [] {
        std::array<HookList, kPendingStart + 1> made;
        for (std::size_t i = 0; i < made.size(); ++i) made[i].bit = static_cast<unsigned char>(1 << i);
        return made;
    }();
    return lists[static_cast<std::size_t>(hook)];
}

bool SetUpdateOrder(const std::type_info& type, int order) {
    Traits()[type].order = order;
    return true;
}

static const TypeTraits& TraitsOf(Component& component) {
    TypeTraits& traits = Traits()[typeid(component)];
    if (traits.known) return traits;
    traits.known = true;
#ifdef __clang__
    traits.has.fill(true);
#else
    // A GCC extension: a member function pointer that is bound to an object converts to the function that a virtual call reaches.
#pragma GCC diagnostic push
#pragma GCC diagnostic ignored "-Wpmf-conversions"
    static Component plain;
#define OVERRIDES(hook) (reinterpret_cast<void*>(component.*&Component::hook) != reinterpret_cast<void*>(plain.*&Component::hook))
    traits.has = {OVERRIDES(FixedUpdate), OVERRIDES(Update), OVERRIDES(LateUpdate), OVERRIDES(OnGui)};
#undef OVERRIDES
#pragma GCC diagnostic pop
#endif
    return traits;
}

bool Frame::Add(Step step, Work work, int order) {
    auto& entries = GetModules().steps[step];
    auto position =
        std::upper_bound(entries.begin(), entries.end(), order, [](int o, const Modules::Entry& e) { return o < e.order; });
    entries.insert(position, {order, work});
    return true;
}

static void RunModules(Frame::Step step) {
    for (const auto& entry : GetModules().steps[step]) Guarded(entry.work);
}

void Frame::Register(Component& component) {
    const TypeTraits& traits = TraitsOf(component);
    if (!component.m_started) List(kPendingStart).Add(component, traits.order);
    for (int i = 0; i < HookCount; ++i)
        if (traits.has[static_cast<std::size_t>(i)]) List(i).Add(component, traits.order);
}

void StepLoads();  // Bundle.cpp
void StepTimedCalls();  // Component.cpp

void Frame::Run() {
    Clock::NextFrame();
    RunModules(Inputs);
    List(kPendingStart).ForEach([](Component& c) {
        if (!std::exchange(c.m_started, true)) c.Start();
    });
    for (const auto& entry : std::exchange(List(kPendingStart).entries, {}))  // Start is only called once
        if (*entry.alive) entry.component->m_listed &= static_cast<unsigned char>(~List(kPendingStart).bit);
    static double fixedTime = 0;  // game time that has passed since the last FixedUpdate
    fixedTime += static_cast<double>(Clock::delta);
    while (fixedTime >= static_cast<double>(Clock::fixedStep)) {
        List(FixedUpdate).ForEach([](Component& c) { c.FixedUpdate(); });
        fixedTime -= static_cast<double>(Clock::fixedStep);
    }
    List(Update).ForEach([](Component& c) { c.Update(); });
    StepLoads();  // before the routines, which may wait for assets that were requested in Update
    StepTimedCalls();
    Routines::Step();
    RunModules(Tweens);
    RunModules(Animation);
    List(LateUpdate).ForEach([](Component& c) { c.LateUpdate(); });
    RunModules(Drawing);
    List(OnGui).ForEach([](Component& c) { c.OnGui(); });
    RunModules(Presenting);
    Routines::StepEndOfFrame();
    RunModules(Removals);
    Routine::StopOrphans();
    Object::FreeEnded();
}
