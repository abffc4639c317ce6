#pragma once

#include "match3/board/memory/pool.h"

#include <cstddef>
#include <utility>

namespace match3 {

// A map of few keys for use in play. It enumerates in the order in which the keys were added;
// overwriting keeps a key's place. Adding a key may move the values.
template <class K, class V> class SmallMap {
public:
    using Entry = std::pair<K, V>;
    using value_type = Entry;
    using const_iterator = typename List<Entry>::const_iterator;

    auto begin() { return entries_.begin(); }
    auto end() { return entries_.end(); }
    auto begin() const { return entries_.begin(); }
    auto end() const { return entries_.end(); }
    std::size_t size() const { return entries_.size(); }
    bool empty() const { return entries_.empty(); }
    void clear() { entries_.clear(); }
    void reserve(std::size_t size) { entries_.reserve(size); }

    // The key's value, or null.
    V* find(K const& key) {
        for (Entry& entry : entries_) {
            if (entry.first == key) {
                return &entry.second;
            }
        }
        return nullptr;
    }
    V const* find(K const& key) const { return const_cast<SmallMap*>(this)->find(key); }
    bool contains(K const& key) const { return find(key) != nullptr; }

    // The key's value, or a default one.
    V get(K const& key) const {
        V const* value = find(key);
        return value ? *value : V();
    }
    V& operator[](K const& key) {
        V* value = find(key);
        return value ? *value : entries_.emplace_back(key, V()).second;
    }
    void add(K const& key, V value) { // a key that isn't there
        entries_.emplace_back(key, std::move(value));
    }
    void set(K const& key, V value) { (*this)[key] = std::move(value); }
    bool erase(K const& key) {
        V* value = find(key);
        if (!value) {
            return false;
        }
        auto* entry = entries_.data();
        while (&entry->second != value) {
            ++entry;
        }
        entries_.erase(entries_.begin() + (entry - entries_.data()));
        return true;
    }

    friend bool operator==(const SmallMap&, const SmallMap&) = default;

private:
    List<Entry> entries_;
};

} // namespace match3
