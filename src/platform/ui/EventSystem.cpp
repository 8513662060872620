#include "platform/ui/EventSystem.h"

template struct Registered<PointerEvents>;
template struct Registered<EventSystem>;

static Ref<EventSystem>& Latest() {
    static Ref<EventSystem> latest;
    return latest;
}
Ref<EventSystem> EventSystem::Current() {
    if (!Latest()) {
        Ref<Node> node = Node::Make("EventSystem");
        node->KeepAcrossScenes();
        node->Add<EventSystem>();
    }
    return Latest();
}
void EventSystem::Awake() { Latest() = *this; }

std::vector<Ref<Node>> EventSystem::HitsAt(Vec2) { return {}; }

bool EventSystem::Deliver(Ref<Node> node, Pointer::Kind kind, PointerData& data) {
    if (!node || !node->ActiveInScene()) return false;
    std::vector<Ref<Component>> takers;
    for (Component* c : node->Components())
        if (c->Running() && c->Takes(kind)) takers.emplace_back(c);
    data.node = node;
    for (const Ref<Component>& c : takers)
        if (c) Guarded([&] { c->OnPointer(kind, data); });
    return !takers.empty();
}
