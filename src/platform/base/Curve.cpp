#include "platform/base/Curve.h"

#include <algorithm>

#include "platform/base/Fields.h"

void Curve::Add(float time, float value) {
    auto position = std::lower_bound(m_keys.begin(), m_keys.end(), time, [](const Key& key, float t) { return key.time < t; });
    if (position == m_keys.end() || position->time != time) m_keys.insert(position, {time, value});
}

float Curve::At(float time) const {
    if (m_keys.empty()) return 0;
    auto after = std::upper_bound(m_keys.begin(), m_keys.end(), time, [](float t, const Key& key) { return t < key.time; });
    if (after == m_keys.begin()) return m_keys.front().value;
    if (after == m_keys.end()) return m_keys.back().value;
    const Key& before = *(after - 1);
    const float share = (time - before.time) / (after->time - before.time);
    // Slow at both keys, fast between them.
    return before.value + (after->value - before.value) * share * share * (3 - 2 * share);
}

void Curve::ReadJson(const JsonView& from) {
    m_keys.clear();
    from.Items([this](JsonView key) {
        Vec2 pair(0);
        ReadPlain(std::span<float>(&pair.x, 2), key);
        Add(pair.x, pair.y);
    });
}

void Curve::PrintJson(std::string& to) const {
    to += '[';
    for (const Key& key : m_keys) {
        if (&key != &m_keys.front()) to += ',';
        const float pair[] = {key.time, key.value};
        PrintPlain(std::span<const float>(pair), to);
    }
    to += ']';
}
