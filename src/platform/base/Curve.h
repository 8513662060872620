#pragma once
#include <string>
#include <vector>

class JsonView;

// A value over time, eased from key to key; before the first and after the last it stands still.
class Curve {
public:
    void Add(float time, float value);  // a key that is there already at that time stays
    int Count() const { return static_cast<int>(m_keys.size()); }
    float KeyTime(int i) const { return m_keys.at(static_cast<std::size_t>(i)).time; }
    float At(float time) const;  // 0 without keys

    void ReadJson(const JsonView& from);  // [[time, value], …]
    void PrintJson(std::string& to) const;

private:
    struct Key {
        float time = 0, value = 0;
    };
    std::vector<Key> m_keys;  // by time
};
