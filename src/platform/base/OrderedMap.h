#pragma once
#include <list>
#include <map>
#include <stdexcept>
#include <utility>

// A map that iterates in insertion order. Adding or removing an entry does not invalidate references to other entries.
template <class K, class V>
class OrderedMap {
    using Entries = std::list<std::pair<const K, V>>;

public:
    using key_type = K;
    using mapped_type = V;
    using value_type = std::pair<const K, V>;
    using iterator = typename Entries::iterator;
    using const_iterator = typename Entries::const_iterator;

    OrderedMap() = default;
    OrderedMap(std::initializer_list<value_type> entries) {
        for (const auto& [key, value] : entries) emplace(key, value);
    }
    OrderedMap(const OrderedMap& other) {
        for (const auto& [key, value] : other) emplace(key, value);
    }
    OrderedMap(OrderedMap&& other) noexcept { swap(other); }
    OrderedMap& operator=(OrderedMap other) noexcept {
        swap(other);
        return *this;
    }
    void swap(OrderedMap& other) noexcept {
        m_entries.swap(other.m_entries);
        m_index.swap(other.m_index);
    }

    iterator begin() { return m_entries.begin(); }
    iterator end() { return m_entries.end(); }
    const_iterator begin() const { return m_entries.begin(); }
    const_iterator end() const { return m_entries.end(); }
    std::size_t size() const { return m_entries.size(); }
    bool empty() const { return m_entries.empty(); }
    void clear() {
        m_index.clear();
        m_entries.clear();
    }

    iterator find(const auto& key) {
        auto found = m_index.find(key);
        return found == m_index.end() ? end() : found->second;
    }
    const_iterator find(const auto& key) const {
        auto found = m_index.find(key);
        return found == m_index.end() ? end() : const_iterator(found->second);
    }
    bool contains(const auto& key) const { return m_index.contains(key); }
    V& at(const auto& key) { return const_cast<V&>(std::as_const(*this).at(key)); }
    const V& at(const auto& key) const {
        auto found = m_index.find(key);
        if (found == m_index.end()) throw std::out_of_range("no such key in the map");
        return found->second->second;
    }

    V& operator[](const K& key) { return emplace(key).first->second; }
    template <class... A>
    std::pair<iterator, bool> emplace(const K& key, A&&... value) {  // leaves an existing entry unchanged
        auto [found, isNew] = m_index.try_emplace(key);
        if (!isNew) return {found->second, false};
        try {
            m_entries.emplace_back(std::piecewise_construct, std::forward_as_tuple(key),
                                   std::forward_as_tuple(std::forward<A>(value)...));
        } catch (...) {
            m_index.erase(found);
            throw;
        }
        found->second = std::prev(m_entries.end());
        return {found->second, true};
    }
    std::size_t erase(const K& key) {
        auto found = m_index.find(key);
        if (found == m_index.end()) return 0;
        erase(found->second);
        return 1;
    }
    iterator erase(iterator entry) {
        m_index.erase(m_index.find(entry->first));
        return m_entries.erase(entry);
    }

private:
    Entries m_entries;
    std::map<K, iterator, std::less<>> m_index;
};
