#pragma once
#include <string>
#include <vector>

class JsonView;

// A value that changes over time, eased between its keys. It is constant before the first key and after the last one.
class Curve {
public:
    void Add(float time, float value);  // no-op if there already is a key at that time
    int Count() const { return static_cast<int>(m_keys.size()); }
    float KeyTime(int i) const { return m_keys.at(static_cast<std::size_t>(i)).time; }
    float At(float time) const;  // 0 if there are no keys

    void ReadJson(const JsonView& from);  // [[time, value], …]
    void PrintJson(std::string& to) const;

private:
    struct Key {
        float time = 0, value = 0;
    };
    std::vector<Key> m_keys;  // sorted by time
};
