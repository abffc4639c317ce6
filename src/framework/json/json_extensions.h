#pragma once

#include "engine/values/guid.h"
#include "framework/json/json_object.h"

namespace framework {

// Whole records, lists and identifiers under one key.
struct JsonExtensions {
    // Nothing when the key holds no object.
    template <JsonRecord T>
    static std::optional<T> readOptionalKey(const JSONObject& json, std::string_view key) {
        std::optional<JSONObject> nested = json.getObject(key);
        return nested ? std::optional(JSONObject::read<T>(nested)) : std::nullopt;
    }
    // A record with its defaults when the key holds no object.
    template <JsonRecord T> static T readKey(const JSONObject& json, std::string_view key) {
        return readOptionalKey<T>(json, key).value_or(T());
    }

    template <JsonRecord T>
    static std::vector<T> readArray(const JSONObject& json, std::string_view key) {
        return JSONArray::read<T>(json.getArray(key));
    }
    static std::vector<std::int32_t> readArrayInt(const JSONObject& json, std::string_view key) {
        return JSONArray::readInt(json.getArray(key));
    }
    static std::vector<OptionalText> readArrayString(const JSONObject& json, std::string_view key) {
        return JSONArray::readString(json.getArray(key));
    }
    static std::vector<Guid> readArrayGuid(const JSONObject& json, std::string_view key) {
        return JSONArray::readAny<Guid>(json.getArray(key), readGuid);
    }

    static Guid readGuid(const JSONArray& array, std::int32_t index) {
        return stringToGuid(array.getString(index));
    }
    static Guid getGuid(const JSONObject& json, std::string_view key) {
        return stringToGuid(json.getString(key));
    }
    static Guid stringToGuid(const OptionalText& text) {
        return text ? Guid::parse(*text) : Guid();
    }

    static void set(JSONObject& json, std::string_view key, const Guid& guid) {
        json.set(key, guid.toString());
    }
    // A missing record leaves the key as it is: neither written nor removed.
    template <JsonRecord T>
    static void set(JSONObject& json, std::string_view key, const std::optional<T>& record) {
        if (record) {
            json.set(key, *record);
        }
    }
    template <JsonRecord T>
    static void set(JSONObject& json, std::string_view key, const T& record) {
        json.set(key, record);
    }
    static void set(JSONObject& json, std::string_view key, const std::vector<std::int32_t>& list) {
        json.set(key, JSONArray::toArray(list));
    }
};

// A copy that shares nothing with the original, as objects of JSON in a plain copy would.
struct Clonner {
    template <JsonRecord T> static T DeepClone(const T& obj) {
        return JSONObject::read<T>(JSONObject(obj.toJSON().ToString()));
    }
};

} // namespace framework
