#pragma once

#include "engine/values/json.h"
#include "engine/values/text.h"
#include "framework/fwd.h"

#include <concepts>
#include <cstdint>
#include <functional>
#include <iterator>
#include <optional>
#include <stdexcept>
#include <string>
#include <string_view>
#include <type_traits>
#include <utility>
#include <vector>

// The JSON object model of every file, request and stored record.
//
// The wrappers are values that share what they wrap: a change through one is seen through every
// other wrapper and parent of the same map. Getters forgive: a missing key gives 0, false or
// nothing, so a record reads what is there and keeps its defaults for the rest. A record never
// serialises itself by magic; it lists its keys in toJSON and fromJSON, or once for both: see
// json_fields.h.

namespace framework {

// Raised when a value can't be read as the wanted kind. It names no value, which may be a secret.
class JSONConversionError : public std::runtime_error {
public:
    using std::runtime_error::runtime_error;
};

struct IJsonSupportRead {
    virtual ~IJsonSupportRead() = default;
    virtual void fromJSON(const JSONObject& json) = 0;
};

struct IJsonSupportWrite {
    virtual ~IJsonSupportWrite() = default;
    virtual JSONObject toJSON() const = 0;
};

template <class T>
concept JsonRecord =
    std::derived_from<T, IJsonSupportRead> || std::derived_from<T, IJsonSupportWrite>;

// What `set` and the array writers take besides records: stored exactly as given, so a 32-bit
// integer stays one. Text literals are texts, never booleans.
template <class T> JsonValue toJsonValue(const T& value) {
    if constexpr (std::same_as<T, JsonValue>) {
        return value;
    } else if constexpr (std::same_as<T, OptionalText>) {
        return value ? JsonValue(*value) : JsonValue();
    } else if constexpr (std::convertible_to<const T&, std::string_view>) {
        return JsonValue(std::string(std::string_view(value)));
    } else if constexpr (std::same_as<T, bool> || std::floating_point<T>) {
        return JsonValue(value);
    } else if constexpr (std::integral<T> && sizeof(T) <= 4 && !std::same_as<T, std::uint32_t>) {
        return JsonValue(static_cast<std::int32_t>(value));
    } else if constexpr (std::integral<T>) {
        return JsonValue(static_cast<std::int64_t>(value));
    } else if constexpr (std::derived_from<T, IJsonSupportWrite>) {
        return JsonValue(value.toJSON().root());
    } else {
        return JsonValue(value.root());
    }
}

// A sequence over the elements of an array that can be walked once. Elements appended meanwhile are
// visited too.
template <class T> class JsonEnumerable {
public:
    using Accessor = std::function<T(std::int32_t)>;

    JsonEnumerable(JsonValue::List list, Accessor accessor)
        : list_(std::move(list)), accessor_(std::move(accessor)) {}

    class Iterator {
    public:
        explicit Iterator(JsonEnumerable& walked) : walked_(&walked) { ++*this; }
        T operator*() const { return walked_->accessor_(index_); }
        Iterator& operator++() {
            index_ = walked_->next();
            return *this;
        }
        bool operator==(std::default_sentinel_t) const { return index_ < 0; }

    private:
        JsonEnumerable* walked_;
        std::int32_t index_ = 0;
    };
    Iterator begin() { return Iterator(*this); }
    std::default_sentinel_t end() const { return {}; }

private:
    // The next index, or -1 from the end on.
    std::int32_t next() {
        if (next_ >= 0 && static_cast<std::size_t>(next_) < list_->size()) {
            return next_++;
        }
        return next_ = -1;
    }

    JsonValue::List list_;
    Accessor accessor_;
    std::int32_t next_ = 0;
};

class JSONObject {
public:
    JSONObject();
    explicit JSONObject(JsonValue::Map map) : root_(std::move(map)) {}
    // An empty object when the text is malformed or no object.
    explicit JSONObject(std::string_view text);
    static JSONObject createEmpty() { return JSONObject(); }
    static JSONObject createFromString(std::string_view text) { return JSONObject(text); }

    const JsonValue::Map& root() const { return root_; }
    std::vector<std::string> Keys() const;
    bool hasKey(std::string_view key) const { return root_->contains(key); }

    std::optional<JSONType> get(std::string_view key) const;
    std::optional<JSONObject> getObject(std::string_view key) const;
    std::optional<JSONArray> getArray(std::string_view key) const;
    OptionalText getString(std::string_view key) const;
    std::string getText(std::string_view key) const { return getString(key).value_or(""); }
    std::int32_t getInt(std::string_view key) const;
    // These three throw JSONConversionError when the value is there but is no number or boolean.
    std::int64_t getLong(std::string_view key) const;
    float getFloat(std::string_view key) const;
    bool getBool(std::string_view key) const;

    template <class T> void set(std::string_view key, const T& value) {
        root_->set(key, toJsonValue(value));
    }
    template <JsonRecord T> void set(std::string_view key, const std::vector<T>& records);

    // A missing object reads as an empty one, so that no record ever has to read from nothing.
    template <class T> static T read(const std::optional<JSONObject>& json) {
        T record;
        record.fromJSON(json ? *json : JSONObject());
        return record;
    }

    std::string ToString() const { return writeJson(JsonValue(root_)); }

private:
    JsonValue::Map root_;
};

class JSONArray {
public:
    JSONArray();
    explicit JSONArray(JsonValue::List list) : root_(std::move(list)) {}
    // An empty array when the text is malformed or no array.
    explicit JSONArray(std::string_view text);

    const JsonValue::List& root() const { return root_; }
    std::int32_t Count() const { return static_cast<std::int32_t>(root_->size()); }

    // Past the end: 0, the empty text (not nothing) and no object or array.
    std::int32_t getInt(std::int32_t index) const;
    std::int64_t getLong(std::int32_t index) const;
    float getFloat(std::int32_t index) const;
    OptionalText getString(std::int32_t index) const;
    std::optional<JSONObject> getObject(std::int32_t index) const;
    std::optional<JSONArray> getArray(std::int32_t index) const;

    template <class T> using IndexAccessor = std::function<T(std::int32_t)>;
    template <class T> JsonEnumerable<T> getEnumerator(IndexAccessor<T> accessor) const {
        return JsonEnumerable<T>(root_, std::move(accessor));
    }
    JsonEnumerable<std::int32_t> getIntEnumerator() const;
    JsonEnumerable<std::optional<JSONObject>> getObjectEnumerator() const;
    JsonEnumerable<std::optional<JSONArray>> getArrayEnumerator() const;

    template <class T> void Add(const T& value) { root_->push_back(toJsonValue(value)); }
    std::string ToString() const { return writeJson(JsonValue(root_)); }

    // Readers: no array reads as an empty collection.
    static std::vector<std::int32_t> readInt(const std::optional<JSONArray>& array);
    static std::vector<std::int64_t> readLong(const std::optional<JSONArray>& array);
    static std::vector<OptionalText> readString(const std::optional<JSONArray>& array);
    template <class T, class Reader>
    static std::vector<T> readAny(const std::optional<JSONArray>& array, Reader reader) {
        std::vector<T> read;
        for (std::int32_t index = 0; array && index < array->Count(); ++index) {
            read.push_back(reader(*array, index));
        }
        return read;
    }
    template <JsonRecord T> static std::vector<T> read(const std::optional<JSONArray>& array) {
        return readAny<T>(array, [](const JSONArray& from, std::int32_t index) {
            return JSONObject::read<T>(from.getObject(index));
        });
    }

    // A dictionary travels as an array of pairs. Elements that are no pair are skipped.
    static OrderedMap<std::int32_t, std::int32_t>
    readDictionaryFromInts(const std::optional<JSONArray>& array);
    static OrderedMap<std::string, OptionalText>
    readDictionaryFromStrings(const std::optional<JSONArray>& array);
    static OrderedMap<std::string, std::int32_t>
    readDictionaryFromStringsInts(const std::optional<JSONArray>& array);
    static OrderedMap<std::string, float>
    readDictionaryFromStringsFloats(const std::optional<JSONArray>& array);
    // Pairs with the same key gather in its list.
    static OrderedMap<std::int32_t, std::vector<std::int32_t>>
    readDictionaryFromIntPairList(const std::optional<JSONArray>& array);

    // Records are written by their toJSON, plain values as they are.
    template <class List> static JSONArray toArray(const List& elements) {
        JSONArray made;
        for (const auto& element : elements) {
            made.Add(element);
        }
        return made;
    }
    template <class Map> static JSONArray toArrayDictionary(const Map& map) {
        JSONArray made;
        for (const auto& [key, value] : map) {
            JSONArray pair;
            pair.Add(key);
            pair.Add(value);
            made.Add(pair);
        }
        return made;
    }
    static JSONArray
    toIntPairArrayDictionary(const OrderedMap<std::int32_t, std::vector<std::int32_t>>& map);

private:
    JsonValue::List root_;
};

// A value of which the caller doesn't know yet whether it is an object or an array.
class JSONType {
public:
    explicit JSONType(JsonValue value) : root_(std::move(value)) {}
    static JSONType createEmptyObject() { return JSONType(JsonValue(JSONObject().root())); }

    std::optional<JSONObject> toObject() const { return toObject(root_); }
    std::optional<JSONArray> toArray() const { return toArray(root_); }
    static std::optional<JSONObject> toObject(const JsonValue& value);
    static std::optional<JSONArray> toArray(const JsonValue& value);

private:
    JsonValue root_;
};

// The base of every stored or transmitted record.
class JSONSupport : public IJsonSupportRead, public IJsonSupportWrite {
public:
    JSONObject toJSON() const override { return JSONObject(); }
    void fromJSON(const JSONObject&) override {}
};

template <JsonRecord T> void JSONObject::set(std::string_view key, const std::vector<T>& records) {
    set(key, JSONArray::toArray(records));
}

} // namespace framework
