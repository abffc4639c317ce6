#pragma once

#include "framework/json/json_extensions.h"

namespace framework {

// Reads or writes the values of a record, which names each of them once for both:
//
//     void describe(JsonFields& fields) override {
//         fields("coins", coins);
//         fields("friends", friends);
//     }
class JsonFields {
public:
    static JsonFields reading(JSONObject json) { return {std::move(json), true}; }
    // Behind what is there.
    static JsonFields writing(JSONObject json = {}) { return {std::move(json), false}; }

    template <class T> void operator()(std::string_view key, T& value) {
        if (reads_) {
            read(key, value);
        } else {
            json_.set(key, written(value));
        }
    }
    // Left out when it is 0.
    void optional(std::string_view key, std::int32_t& value) {
        if (reads_ || value != 0) {
            (*this)(key, value);
        }
    }
    // A record whose keys stand among the others.
    void merge(JSONSupport& record);

    const JSONObject& json() const { return json_; }

private:
    JsonFields(JSONObject json, bool reads) : json_(std::move(json)), reads_(reads) {}

    template <class T> static const T& written(const T& value) { return value; }
    template <class T> static JSONArray written(const std::vector<T>& values) {
        return JSONArray::toArray(values);
    }

    void read(std::string_view key, bool& value) { value = json_.getBool(key); }
    void read(std::string_view key, std::int32_t& value) { value = json_.getInt(key); }
    void read(std::string_view key, std::int64_t& value) { value = json_.getLong(key); }
    void read(std::string_view key, std::string& value) { value = json_.getText(key); }
    void read(std::string_view key, std::vector<std::int32_t>& values) {
        values = JsonExtensions::readArrayInt(json_, key);
    }
    void read(std::string_view key, std::vector<std::string>& values) {
        values = JSONArray::readAny<std::string>(json_.getArray(key),
                                                 [](const JSONArray& array, std::int32_t index) {
                                                     return array.getString(index).value_or("");
                                                 });
    }
    template <JsonRecord T> void read(std::string_view key, T& record) {
        record = JsonExtensions::readKey<T>(json_, key);
    }
    template <JsonRecord T> void read(std::string_view key, std::vector<T>& records) {
        records = JsonExtensions::readArray<T>(json_, key);
    }

    JSONObject json_;
    bool reads_;
};

// A record that writes just what it reads.
class DescribedRecord : public JSONSupport {
public:
    void fromJSON(const JSONObject& json) override;
    JSONObject toJSON() const override;

private:
    virtual void describe(JsonFields& fields) = 0;
};

} // namespace framework
