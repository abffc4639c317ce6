#include "framework/json/json_object.h"

#include "engine/values/log.h"

#include <algorithm>
#include <cctype>
#include <cmath>
#include <limits>

namespace framework {

namespace {

template <class Number> Number parsed(const std::string& text) {
    if (std::optional<Number> number = parseNumber<Number>(text)) {
        return *number;
    }
    throw JSONConversionError("a text where a number was expected");
}

std::int64_t toLong(const JsonValue& value) {
    return std::visit(
        [](const auto& held) -> std::int64_t {
            using Held = std::remove_cvref_t<decltype(held)>;
            if constexpr (std::same_as<Held, std::monostate>) {
                return 0;
            } else if constexpr (std::integral<Held>) {
                return held;
            } else if constexpr (std::floating_point<Held>) {
                double rounded = std::nearbyint(static_cast<double>(held));
                if (!(rounded >= -0x1p63 && rounded < 0x1p63)) {
                    throw JSONConversionError("number outside the range of integers");
                }
                return static_cast<std::int64_t>(rounded);
            } else if constexpr (std::same_as<Held, std::string>) {
                return parsed<std::int64_t>(held);
            } else {
                throw JSONConversionError("an object or array where a number was expected");
            }
        },
        value.variant());
}

std::int32_t toInt(const JsonValue& value) {
    std::int64_t wide = 0;
    try {
        wide = toLong(value);
    } catch (const JSONConversionError&) {
        return 0;
    }
    auto narrow = static_cast<std::int32_t>(wide);
    return narrow == wide ? narrow : 0;
}

float toFloat(const JsonValue& value) {
    return std::visit(
        [](const auto& held) -> float {
            using Held = std::remove_cvref_t<decltype(held)>;
            if constexpr (std::same_as<Held, std::monostate>) {
                return 0;
            } else if constexpr (std::is_arithmetic_v<Held>) {
                return static_cast<float>(held);
            } else if constexpr (std::same_as<Held, std::string>) {
                return parsed<float>(held);
            } else {
                throw JSONConversionError("an object or array where a number was expected");
            }
        },
        value.variant());
}

bool toBool(const JsonValue& value) {
    return std::visit(
        [](const auto& held) -> bool {
            using Held = std::remove_cvref_t<decltype(held)>;
            if constexpr (std::same_as<Held, std::monostate>) {
                return false;
            } else if constexpr (std::is_arithmetic_v<Held>) {
                return held != 0;
            } else if constexpr (std::same_as<Held, std::string>) {
                std::string word(trimmed(held));
                std::ranges::transform(word, word.begin(),
                                       [](unsigned char c) { return std::tolower(c); });
                if (word != "true" && word != "false") {
                    throw JSONConversionError("a text that is neither true nor false");
                }
                return word == "true";
            } else {
                throw JSONConversionError("an object or array where a boolean was expected");
            }
        },
        value.variant());
}

OptionalText toText(const JsonValue& value) {
    const std::string* text = value.as<std::string>();
    return text ? OptionalText(*text) : std::nullopt;
}

const JsonValue& valueAt(const JSONObject& object, std::string_view key) {
    static const JsonValue nothing;
    auto found = object.root()->find(key);
    return found == object.root()->end() ? nothing : found->second;
}

const JsonValue* elementAt(const JSONArray& array, std::int32_t index) {
    return index >= 0 && index < array.Count() ? &(*array.root())[static_cast<std::size_t>(index)]
                                               : nullptr;
}

JsonValue parsedOrNothing(std::string_view text) {
    if (text.empty()) {
        return JsonValue();
    }
    try {
        return parseJson(text);
    } catch (const JsonError& failure) {
        logFailure(failure);
        return JsonValue();
    }
}

// The pairs of an array, for the dictionary readers.
template <class Use> void forPairs(const std::optional<JSONArray>& array, Use use) {
    for (std::int32_t index = 0; array && index < array->Count(); ++index) {
        if (std::optional<JSONArray> pair = array->getArray(index); pair && pair->Count() >= 2) {
            use(*pair);
        }
    }
}

} // namespace

JSONObject::JSONObject() : root_(std::make_shared<JsonMap>()) {}
JSONObject::JSONObject(std::string_view text) : JSONObject() {
    JsonValue read = parsedOrNothing(text);
    if (const JsonValue::Map* map = read.as<JsonValue::Map>()) {
        root_ = *map;
    }
}

std::vector<std::string> JSONObject::Keys() const {
    std::vector<std::string> keys;
    for (const auto& [key, value] : *root_) {
        keys.push_back(key);
    }
    return keys;
}

std::optional<JSONType> JSONObject::get(std::string_view key) const {
    return hasKey(key) ? std::optional(JSONType(valueAt(*this, key))) : std::nullopt;
}
std::optional<JSONObject> JSONObject::getObject(std::string_view key) const {
    return JSONType::toObject(valueAt(*this, key));
}
std::optional<JSONArray> JSONObject::getArray(std::string_view key) const {
    return JSONType::toArray(valueAt(*this, key));
}
OptionalText JSONObject::getString(std::string_view key) const {
    return toText(valueAt(*this, key));
}
std::int32_t JSONObject::getInt(std::string_view key) const { return toInt(valueAt(*this, key)); }
std::int64_t JSONObject::getLong(std::string_view key) const { return toLong(valueAt(*this, key)); }
float JSONObject::getFloat(std::string_view key) const { return toFloat(valueAt(*this, key)); }
bool JSONObject::getBool(std::string_view key) const { return toBool(valueAt(*this, key)); }

JSONArray::JSONArray() : root_(std::make_shared<JsonList>()) {}
JSONArray::JSONArray(std::string_view text) : JSONArray() {
    JsonValue read = parsedOrNothing(text);
    if (const JsonValue::List* list = read.as<JsonValue::List>()) {
        root_ = *list;
    }
}

std::int32_t JSONArray::getInt(std::int32_t index) const {
    const JsonValue* element = elementAt(*this, index);
    return element ? toInt(*element) : 0;
}
std::int64_t JSONArray::getLong(std::int32_t index) const {
    const JsonValue* element = elementAt(*this, index);
    return element ? toLong(*element) : 0;
}
float JSONArray::getFloat(std::int32_t index) const {
    const JsonValue* element = elementAt(*this, index);
    return element ? toFloat(*element) : 0;
}
OptionalText JSONArray::getString(std::int32_t index) const {
    const JsonValue* element = elementAt(*this, index);
    return element ? toText(*element) : OptionalText("");
}
std::optional<JSONObject> JSONArray::getObject(std::int32_t index) const {
    const JsonValue* element = elementAt(*this, index);
    return element ? JSONType::toObject(*element) : std::nullopt;
}
std::optional<JSONArray> JSONArray::getArray(std::int32_t index) const {
    const JsonValue* element = elementAt(*this, index);
    return element ? JSONType::toArray(*element) : std::nullopt;
}

JsonEnumerable<std::int32_t> JSONArray::getIntEnumerator() const {
    return getEnumerator<std::int32_t>(std::bind_front(&JSONArray::getInt, *this));
}
JsonEnumerable<std::optional<JSONObject>> JSONArray::getObjectEnumerator() const {
    return getEnumerator<std::optional<JSONObject>>(std::bind_front(&JSONArray::getObject, *this));
}
JsonEnumerable<std::optional<JSONArray>> JSONArray::getArrayEnumerator() const {
    return getEnumerator<std::optional<JSONArray>>(std::bind_front(&JSONArray::getArray, *this));
}

std::vector<std::int32_t> JSONArray::readInt(const std::optional<JSONArray>& array) {
    return readAny<std::int32_t>(array, std::mem_fn(&JSONArray::getInt));
}
std::vector<std::int64_t> JSONArray::readLong(const std::optional<JSONArray>& array) {
    return readAny<std::int64_t>(array, std::mem_fn(&JSONArray::getLong));
}
std::vector<OptionalText> JSONArray::readString(const std::optional<JSONArray>& array) {
    return readAny<OptionalText>(array, std::mem_fn(&JSONArray::getString));
}

OrderedMap<std::int32_t, std::int32_t>
JSONArray::readDictionaryFromInts(const std::optional<JSONArray>& array) {
    OrderedMap<std::int32_t, std::int32_t> read;
    forPairs(array, [&](const JSONArray& pair) { read.set(pair.getInt(0), pair.getInt(1)); });
    return read;
}
OrderedMap<std::string, OptionalText>
JSONArray::readDictionaryFromStrings(const std::optional<JSONArray>& array) {
    OrderedMap<std::string, OptionalText> read;
    forPairs(array, [&](const JSONArray& pair) {
        if (OptionalText key = pair.getString(0)) {
            read.set(*key, pair.getString(1));
        }
    });
    return read;
}
OrderedMap<std::string, std::int32_t>
JSONArray::readDictionaryFromStringsInts(const std::optional<JSONArray>& array) {
    OrderedMap<std::string, std::int32_t> read;
    forPairs(array, [&](const JSONArray& pair) {
        if (OptionalText key = pair.getString(0)) {
            read.set(*key, pair.getInt(1));
        }
    });
    return read;
}
OrderedMap<std::string, float>
JSONArray::readDictionaryFromStringsFloats(const std::optional<JSONArray>& array) {
    OrderedMap<std::string, float> read;
    forPairs(array, [&](const JSONArray& pair) {
        if (OptionalText key = pair.getString(0)) {
            read.set(*key, pair.getFloat(1));
        }
    });
    return read;
}
OrderedMap<std::int32_t, std::vector<std::int32_t>>
JSONArray::readDictionaryFromIntPairList(const std::optional<JSONArray>& array) {
    OrderedMap<std::int32_t, std::vector<std::int32_t>> read;
    forPairs(array, [&](const JSONArray& pair) {
        if (pair.Count() == 2) {
            read[pair.getInt(0)].push_back(pair.getInt(1));
        }
    });
    return read;
}

JSONArray JSONArray::toIntPairArrayDictionary(
    const OrderedMap<std::int32_t, std::vector<std::int32_t>>& map) {
    JSONArray made;
    for (const auto& [key, values] : map) {
        for (std::int32_t value : values) {
            made.Add(toArray(std::vector{key, value}));
        }
    }
    return made;
}

std::optional<JSONObject> JSONType::toObject(const JsonValue& value) {
    const JsonValue::Map* map = value.as<JsonValue::Map>();
    return map ? std::optional(JSONObject(*map)) : std::nullopt;
}
std::optional<JSONArray> JSONType::toArray(const JsonValue& value) {
    const JsonValue::List* list = value.as<JsonValue::List>();
    return list ? std::optional(JSONArray(*list)) : std::nullopt;
}

} // namespace framework
