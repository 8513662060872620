#include "platform/scene/NodePool.h"

Ref<NodePool> NodePool::Make(const std::string& name, Ref<Node> parent) { return Node::Make(name, parent)->Add<NodePool>(); }

void NodePool::Add(Ref<Template> what, Limits limits) {
    auto [kind, isNew] = m_kinds.try_emplace(what, Kind{limits, {}});
    if (isNew) Call([this, k = &kind->second] { Trim(*k); }, limits.every, limits.every);
}
void NodePool::Trim(Kind& kind) {
    for (int gone = 0; gone < kind.limits.perPass && std::ssize(kind.idle) > kind.limits.idle; ++gone) {
        if (kind.idle.back()) kind.idle.back()->Destroy();
        kind.idle.pop_back();
    }
}
Ref<Node> NodePool::Take(Ref<Template> what) {
    Add(what);  // no-op for a known template, which keeps its limits
    Kind& kind = m_kinds.at(what);
    Ref<Node> taken;
    while (!taken && !kind.idle.empty()) {
        taken = kind.idle.back();
        kind.idle.pop_back();
    }
    if (taken) taken->SetActive(true);
    else taken = what->Make(node());
    std::erase_if(m_taken, [](const auto& one) { return !one.first; });
    m_taken[taken] = what;
    return taken;
}
void NodePool::Return(Ref<Node> node) {
    auto taken = m_taken.find(node);
    if (!node || taken == m_taken.end()) return;
    node->SetActive(false);
    m_kinds.at(taken->second).idle.push_back(node);
    m_taken.erase(taken);
}
