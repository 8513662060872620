/*
 * Hands out copies of templates and takes them back for reuse. Take prefers an idle copy and makes
 * a new one only if there is none; Return puts a node on its template's idle list, which a
 * repeating Trim shortens.
 */
#include "platform/scene/NodePool.h"

Ref<NodePool> NodePool::Make(const std::string& name, Ref<Node> parent) { return Node::Make(name, parent)->Add<NodePool>(); }

void NodePool::Add(Ref<Template> source, Limits limits) {
    auto [kind, isNew] = m_kinds.try_emplace(source, Kind{limits, {}});
    // The pointer stays valid while other templates are added, because a std::map does not move
    // its entries.
    if (isNew) Call([this, k = &kind->second] { Trim(*k); }, limits.interval, limits.interval);
}

void NodePool::Trim(Kind& kind) {
    // With the default limits, 12 idle copies shrink to 9, then 6, then 5.
    for (int destroyed = 0; destroyed < kind.limits.maxPerPass && std::ssize(kind.idle) > kind.limits.maxIdle; ++destroyed) {
        if (kind.idle.back()) kind.idle.back()->Destroy();
        kind.idle.pop_back();
    }
}

Ref<Node> NodePool::Take(Ref<Template> source) {
    Add(source);  // no-op for a known template, which keeps its limits
    Kind& kind = m_kinds.at(source);
    Ref<Node> taken;
    // An idle node may have been destroyed in the meantime; its empty Ref is dropped and the next
    // one tried.
    while (!taken && !kind.idle.empty()) {
        taken = kind.idle.back();
        kind.idle.pop_back();
    }
    if (taken) taken->SetActive(true);
    else taken = source->Make(node());
    std::erase_if(m_taken, [](const auto& entry) { return !entry.first; });
    m_taken[taken] = source;
    return taken;
}

void NodePool::Return(Ref<Node> node) {
    auto taken = m_taken.find(node);
    if (!node || taken == m_taken.end()) return;
    node->SetActive(false);
    m_kinds.at(taken->second).idle.push_back(node);
    m_taken.erase(taken);
}
