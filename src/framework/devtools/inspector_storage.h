#pragma once

#include "engine/objects/field_kinds.h"
#include "engine/values/log.h"
#include "engine/values/ordered_map.h"
#include "framework/fwd.h"

#include <algorithm>
#include <optional>
#include <string>
#include <type_traits>
#include <utility>
#include <vector>

namespace framework {

// A table that somebody fills in by hand, in a layout. The pairs are what is kept. They are looked up in a
// dictionary, which is made of them when it is first needed; of several of one name the last counts.
template <class Key, class Value> class InspectorStorage {
public:
    using Dictionary = OrderedMap<Key, Value>;
    struct IconPair {
        static void describe(FieldList& f) {
            f.required("name", &IconPair::name);
            f.required("value", &IconPair::value);
        }
        Key name{};
        Value value{};
    };
    static void describe(FieldList& f) { f.optional("items", &InspectorStorage::items_); }

    void set(const Key& id, const Value& value) {
        lookup().set(id, value);
        auto pair = std::ranges::find(items_, id, &IconPair::name);
        if (pair == items_.end()) {
            items_.push_back({id, value});
        } else {
            pair->value = value;
        }
    }
    std::optional<Value> get(const std::optional<Key>& id) {
        if (id && !hasKey(id)) {
            logWarning("Key is missing " + textOf(*id));
        }
        return hasKey(id) ? std::optional(lookup().at(*id)) : std::nullopt;
    }
    std::optional<Value> tryGetValue(const std::optional<Key>& key) {
        return isThere(key) && hasKey(key) ? std::optional(lookup().at(*key)) : std::nullopt;
    }
    // The pair stays: after `resetCache` the value is back.
    bool tryRemoveValue(const std::optional<Key>& key) {
        return isThere(key) && lookup().erase(*key);
    }
    bool hasKey(const std::optional<Key>& id) { return id && lookup().contains(*id); }

    void clear() {
        resetCache();
        items_.clear();
    }
    void resetCache() { dictionary_.reset(); }

    const std::vector<IconPair>& textures() const { return items_; }
    const Dictionary& dictionary() { return lookup(); }

private:
    Dictionary& lookup() {
        if (!dictionary_) {
            dictionary_.emplace();
            for (const IconPair& pair : items_) {
                dictionary_->set(pair.name, pair.value);
            }
        }
        return *dictionary_;
    }
    static bool isThere(const std::optional<Key>& key) {
        if (!key) {
            logError("[Caught][InspectorStorage] key is null");
        }
        return key.has_value();
    }
    static std::string textOf(const Key& key) {
        if constexpr (std::is_arithmetic_v<Key>) {
            return std::to_string(key);
        } else {
            return std::string(key);
        }
    }

    std::vector<IconPair> items_;
    std::optional<Dictionary> dictionary_;
};

} // namespace framework
