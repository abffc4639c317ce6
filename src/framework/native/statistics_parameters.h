#pragma once

#include "engine/values/enum_names.h"
#include "engine/values/ordered_map.h"
#include "engine/values/text.h"
#include "framework/fwd.h"
#include "framework/json/json_object.h"

#include <cstdint>
#include <initializer_list>
#include <optional>
#include <string>
#include <string_view>
#include <type_traits>
#include <utility>
#include <variant>

namespace framework {

// The parameters of one analytics event: whole numbers and texts, in the order in which they were
// first set.
class StatisticsParameters {
public:
    // Flags travel as 1 or 0, members of enumerations by their names.
    class Value {
    public:
        Value(std::int32_t number) : held_(number) {}
        Value(bool flag) : held_(flag ? 1 : 0) {}
        Value(std::string text) : held_(std::move(text)) {}
        Value(const char* text) : held_(std::string(text)) {}
        template <class E>
            requires std::is_enum_v<E> Value(E member) : held_(std::string(enumName(member))) {}

            const std::int32_t* number() const { return std::get_if<std::int32_t>(&held_); }
            const std::string* text() const { return std::get_if<std::string>(&held_); }
            std::string toString() const { return text() ? *text() : std::to_string(*number()); }

        private:
            std::variant<std::int32_t, std::string> held_;
    };
    using Values = OrderedMap<std::string, std::optional<Value>>;

    StatisticsParameters() = default;
    StatisticsParameters(std::initializer_list<std::pair<std::string_view, Value>> pairs);

    // A key that is already there keeps its place.
    void set(std::string_view key, Value value);
    void appendTo(StatisticsParameters& other) const;
    const Values& values() const { return values_; }

    // What a provider may sum over all events, such as the coins spent on a level. It isn't appended.
    std::optional<Value> accumulatedValue;

    // One pair as the plug-in takes it: {"key", "type", "value"}.
    static JSONObject toJson(std::string_view key, const Value& value);
    JSONArray toJsonArray() const;
    // Empty without parameters.
    static OrderedMap<std::string, std::string>
    toStringDictionary(const StatisticsParameters* parameters);
    // For logs; "NONE" without parameters.
    static std::string convertToString(const StatisticsParameters* parameters);

private:
    Values values_;
};

} // namespace framework
