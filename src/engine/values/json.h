#pragma once

#include "engine/values/ordered_map.h"

#include <cstdint>
#include <memory>
#include <stdexcept>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

namespace engine {

class JsonValue;
using JsonMap = OrderedMap<std::string, JsonValue>;
using JsonList = std::vector<JsonValue>;

// One JSON value. Maps and lists are shared, never copied: a change made through one holder is seen
// by every parent that holds the same map. Reading a text gives only 64-bit numbers; the narrow ones
// are there because what is set is stored exactly as given.
class JsonValue {
public:
    using Map = std::shared_ptr<JsonMap>;
    using List = std::shared_ptr<JsonList>;
    using Variant = std::variant<std::monostate, bool, std::int32_t, std::int64_t, float, double,
                                 std::string, Map, List>;

    // All in the .cpp file: every header that mentions JSON would otherwise make each file that reads
    // it compile the variant's copying anew.
    JsonValue();
    explicit JsonValue(bool value);
    explicit JsonValue(std::int32_t value);
    explicit JsonValue(std::int64_t value);
    explicit JsonValue(float value);
    explicit JsonValue(double value);
    explicit JsonValue(std::string value);
    explicit JsonValue(Map value);
    explicit JsonValue(List value);
    explicit JsonValue(const void*) = delete; // a pointer, such as a text literal, is no boolean
    JsonValue(const JsonValue& other);
    JsonValue(JsonValue&& other) noexcept;
    JsonValue& operator=(const JsonValue& other);
    JsonValue& operator=(JsonValue&& other) noexcept;
    ~JsonValue();

    bool isNothing() const { return std::holds_alternative<std::monostate>(value_); }
    // The alternative of that type, or nullptr.
    template <class T> const T* as() const { return std::get_if<T>(&value_); }
    const Variant& variant() const { return value_; }

private:
    Variant value_;
};

extern template class OrderedMap<std::string, JsonValue>; // in json.cpp

class JsonError : public std::runtime_error {
public:
    using std::runtime_error::runtime_error;
};

// Reads the first complete value; what follows it is ignored. Throws JsonError for malformed text and
// for more than `maxJsonDepth` nested maps and lists. Half a surrogate pair becomes U+FFFD, so that one
// odd name never costs a whole record.
constexpr int maxJsonDepth = 256;
JsonValue parseJson(std::string_view text);

// Compact text: no spaces, keys in the map's order, everything outside printable ASCII as \uXXXX.
std::string writeJson(const JsonValue& value);

} // namespace engine
