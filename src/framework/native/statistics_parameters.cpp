/*
 * Holds named values, each a number or a text, and writes them out as a typed JSON list, as a map
 * of plain texts or as one JSON text.
 */
#include "framework/native/statistics_parameters.h"

namespace framework {

StatisticsParameters::StatisticsParameters(
    std::initializer_list<std::pair<std::string_view, Value>> pairs) {
    for (const auto& [key, value] : pairs) {
        set(key, value);
    }
}

void StatisticsParameters::set(std::string_view key, Value value) {
    values_.set(key, std::move(value));
}

void StatisticsParameters::appendTo(StatisticsParameters& other) const {
    for (const auto& [key, value] : values_) {
        other.set(key, *value);
    }
}

// The number 7 under "level" becomes key "level", type 1, value 7; a text gets type 2. number() is
// null for a text, so the else branch relies on a value being one of the two.
JSONObject StatisticsParameters::toJson(std::string_view key, const Value& value) {
    JSONObject pair;
    pair.set("key", key);
    if (const std::int32_t* number = value.number()) {
        pair.set("type", 1);
        pair.set("value", *number);
    } else {
        pair.set("type", 2);
        pair.set("value", *value.text());
    }
    return pair;
}

JSONArray StatisticsParameters::toJsonArray() const {
    JSONArray pairs;
    for (const auto& [key, value] : values_) {
        pairs.Add(toJson(key, *value));
    }
    return pairs;
}

// Null gives an empty map. The types are lost here, as each value becomes its text.
OrderedMap<std::string, std::string>
StatisticsParameters::toStringDictionary(const StatisticsParameters* parameters) {
    OrderedMap<std::string, std::string> texts;
    if (parameters) {
        for (const auto& [key, value] : parameters->values_) {
            texts.set(key, value->toString());
        }
    }
    return texts;
}

// Null gives NONE, whereas an object without values is still written as a list.
std::string StatisticsParameters::convertToString(const StatisticsParameters* parameters) {
    return parameters ? writeJson(JsonValue(parameters->toJsonArray().root())) : "NONE";
}

} // namespace framework
