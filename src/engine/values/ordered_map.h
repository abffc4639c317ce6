/*
 * Keeps entries in insertion order and finds them by position. Lookups, insertions and erasing by
 * key go through indexOf, which answers entries_.size() for an absent key. Up to walkedSize
 * entries buckets_ stays empty, and that emptiness is what tells indexOf to walk. Beyond that
 * buckets_ holds positions in entries_, with collisions moved on to the next free bucket, so
 * whatever shifts entries must also renew the index.
 */
#pragma once

#include <algorithm>
#include <cstddef>
#include <cstdint>
#include <functional>
#include <initializer_list>
#include <stdexcept>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace engine {

// A map that enumerates in the order in which its keys were first added. Overwriting a value keeps
// its place and erasing keeps the order of the rest: weighted picks, JSON texts and placeholders
// depend on it.
//
// Entries lie in one array. Most maps here hold a handful of keys, for which a walk is the quickest
// search; beyond that a hash index is kept beside the array. Adding a key may move the values, so
// hold no reference across it.
template <class K, class V> class OrderedMap {
public:
    using Key = std::conditional_t<std::is_same_v<K, std::string>, std::string_view, K>;
    using Entry = std::pair<K, V>;
    using value_type = Entry;
    using iterator = typename std::vector<Entry>::iterator;
    using const_iterator = typename std::vector<Entry>::const_iterator;

    OrderedMap() = default;
    // A key given twice keeps its first place and takes its last value: a=1, b=2, a=3 becomes a=3,
    // b=2.
    OrderedMap(std::initializer_list<Entry> entries) {
        for (const Entry& entry : entries) {
            set(entry.first, entry.second);
        }
    }

    // Entries are handed out with a changeable key, but only the value may be changed: the index
    // would go on looking for the old key.
    iterator begin() { return entries_.begin(); }
    iterator end() { return entries_.end(); }
    const_iterator begin() const { return entries_.begin(); }
    const_iterator end() const { return entries_.end(); }
    std::size_t size() const { return entries_.size(); }
    bool empty() const { return entries_.empty(); }

    iterator find(const Key& key) {
        return entries_.begin() + static_cast<std::ptrdiff_t>(indexOf(key));
    }
    const_iterator find(const Key& key) const {
        return entries_.begin() + static_cast<std::ptrdiff_t>(indexOf(key));
    }
    bool contains(const Key& key) const { return indexOf(key) != entries_.size(); }

    V& operator[](const Key& key);
    const V& at(const Key& key) const;
    V& at(const Key& key) { return const_cast<V&>(std::as_const(*this).at(key)); }

    void set(const Key& key, V value);

    bool erase(const Key& key);
    iterator erase(const_iterator position);
    void clear() {
        entries_.clear();
        buckets_.clear();
    }
    void reserve(std::size_t size) { entries_.reserve(size); }

    // Order counts: the same pairs added in another order make an unequal map.
    friend bool operator==(const OrderedMap& a, const OrderedMap& b) {
        return a.entries_ == b.entries_;
    }

private:
    static constexpr std::size_t walkedSize = 12;
    // Marks an empty bucket, so positions of entries must stay below it.
    static constexpr std::uint32_t freeBucket = 0xffffffff;

    std::size_t indexOf(const Key& key) const;
    void append(K key, V value);
    void rebuildIndex();
    void addToIndex(std::uint32_t at);
    // Many hashes of the standard library are the number itself; the multiplication spreads runs.
    std::size_t firstBucket(const Key& key) const {
        // The product wraps at 64 bits and is then shifted, so that its better mixed upper bits
        // choose the bucket. buckets_ must not be empty here, or the remainder would divide by
        // zero.
        return (std::hash<Key>()(key) * 0x9e3779b97f4a7c15ull >> 17) % buckets_.size();
    }

    std::vector<Entry> entries_;
    std::vector<std::uint32_t> buckets_;
};

template <class K, class V> V& OrderedMap<K, V>::operator[](const Key& key) {
    std::size_t at = indexOf(key);
    if (at == entries_.size()) {
        append(K(key), V());
    }
    // For a new key `at` was the old size, which is just where append put the entry.
    return entries_[at].second;
}

template <class K, class V> const V& OrderedMap<K, V>::at(const Key& key) const {
    std::size_t at = indexOf(key);
    if (at == entries_.size()) {
        throw std::out_of_range("no such key in an ordered map");
    }
    return entries_[at].second;
}

template <class K, class V> void OrderedMap<K, V>::set(const Key& key, V value) {
    std::size_t at = indexOf(key);
    if (at == entries_.size()) {
        append(K(key), std::move(value));
    } else {
        entries_[at].second = std::move(value);
    }
}

template <class K, class V> bool OrderedMap<K, V>::erase(const Key& key) {
    std::size_t at = indexOf(key);
    if (at == entries_.size()) {
        return false;
    }
    erase(entries_.begin() + static_cast<std::ptrdiff_t>(at));
    return true;
}

template <class K, class V> auto OrderedMap<K, V>::erase(const_iterator position) -> iterator {
    iterator next = entries_.erase(position);
    // Every position behind the erased entry has moved down by one, so the whole index is stale.
    // Going from 13 entries to 12 leaves it empty and returns to walking; a larger map pays for a
    // full rebuild with each erasure.
    buckets_.clear();
    if (entries_.size() > walkedSize) {
        rebuildIndex();
    }
    return next;
}

template <class K, class V> std::size_t OrderedMap<K, V>::indexOf(const Key& key) const {
    if (buckets_.empty()) {
        std::size_t at = 0;
        while (at < entries_.size() && !(entries_[at].first == key)) {
            ++at;
        }
        return at;
    }
    // Ends because append keeps at least half of the buckets free. Reaching a free one proves the
    // key absent, as addToIndex would have used it.
    for (std::size_t bucket = firstBucket(key);; bucket = (bucket + 1) % buckets_.size()) {
        std::uint32_t at = buckets_[bucket];
        if (at == freeBucket) {
            return entries_.size();
        }
        if (entries_[at].first == key) {
            return at;
        }
    }
}

template <class K, class V> void OrderedMap<K, V>::append(K key, V value) {
    entries_.emplace_back(std::move(key), std::move(value));
    if (entries_.size() <= walkedSize) {
        return;
    }
    // The 13th entry finds no buckets and builds 52. These last through 26 entries; the 27th needs
    // 54 and so rebuilds with 108.
    if (buckets_.size() < entries_.size() * 2) {
        rebuildIndex();
    } else {
        addToIndex(static_cast<std::uint32_t>(entries_.size() - 1));
    }
}

template <class K, class V> void OrderedMap<K, V>::rebuildIndex() {
    buckets_.assign(entries_.size() * 4, freeBucket);
    for (std::uint32_t at = 0; at < entries_.size(); ++at) {
        addToIndex(at);
    }
}

// Doesn't look for an equal key: callers add only entries whose key isn't in the index yet.
template <class K, class V> void OrderedMap<K, V>::addToIndex(std::uint32_t at) {
    std::size_t bucket = firstBucket(entries_[at].first);
    while (buckets_[bucket] != freeBucket) {
        bucket = (bucket + 1) % buckets_.size();
    }
    buckets_[bucket] = at;
}

} // namespace engine
