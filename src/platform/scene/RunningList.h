#pragma once
#include "platform/scene/Component.h"

// Lists the running components of one class, for work that each of them needs in every frame. Components add themselves in
// OnEnable; Each() removes those that are no longer running.
template <class T>
class RunningList {
public:
    void Add(T& component) {
        if (std::find(m_all.begin(), m_all.end(), Ref<T>(component)) == m_all.end()) m_all.emplace_back(component);
    }
    template <class F>
    void Each(F work) {
        std::erase_if(m_all, [](const Ref<T>& component) { return !component || !component->Running(); });
        for (std::size_t i = 0; i < m_all.size(); ++i)
            if (m_all[i]) Guarded([&] { work(*m_all[i]); });
    }

private:
    std::vector<Ref<T>> m_all;
};
