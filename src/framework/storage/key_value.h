#pragma once

#include "engine/values/text.h"
#include "framework/signals/signals.h"

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <utility>

namespace framework {

// Small values that stay between runs. Every key gets the product's prefix: "auth.token" is kept as
// "tillowmere.auth.token". What was written is on the disk after `flush`, or when the application
// has been paused.
//
// A missing key, or a value of another kind, reads as the given default.
class KeyValue {
public:
    // The start-up sets it before anything is read.
    static void setPrefix(const std::string& prefix);
    static bool flush(); // whether the disk has everything

    static std::int32_t readInt(std::string_view key, std::int32_t default_value = 0);
    static std::int64_t readLong(std::string_view key, std::int64_t default_value = 0);
    static bool readBool(std::string_view key) { return readInt(key) != 0; }
    static std::string readString(std::string_view key, std::string default_value = {});
    static OptionalText readString(std::string_view key, std::nullopt_t default_value);

    static void writeInt(std::string_view key, std::int32_t value);
    static void writeLong(std::string_view key, std::int64_t value);
    static void writeBool(std::string_view key, bool value) { writeInt(key, value ? 1 : 0); }
    static void writeString(std::string_view key, std::string value);

    static void deleteKey(std::string_view key);

    // Raised on pause, after everybody else has heard of it and right before the storage is saved:
    // whoever has a write on its way stores it now.
    static SignalVoid& signalFinishWrites();

private:
    static void init();
};

// One stored value, read once and then remembered until `refresh`. Setting it stores a changed
// value at once.
template <class T> class KeyValueReader {
public:
    explicit KeyValueReader(std::string key) : key_(std::move(key)) {}
    virtual ~KeyValueReader() = default;

    const T& value() {
        if (!currentValue_) {
            currentValue_ = read(key_);
        }
        return *currentValue_;
    }
    void setValue(T value) {
        if (!shouldRewrite(this->value(), value)) {
            return;
        }
        currentValue_ = std::move(value);
        write(key_, *currentValue_);
    }
    void refresh() { currentValue_.reset(); }

private:
    virtual T read(const std::string& key) = 0;
    virtual void write(const std::string& key, const T& value) = 0;
    virtual bool shouldRewrite(const T& current, const T& changed) { return !(current == changed); }

    std::string key_;
    std::optional<T> currentValue_;
};

class KeyValueReaderInt final : public KeyValueReader<std::int32_t> {
public:
    using KeyValueReader::KeyValueReader;

private:
    std::int32_t read(const std::string& key) override { return KeyValue::readInt(key); }
    void write(const std::string& key, const std::int32_t& value) override {
        KeyValue::writeInt(key, value);
    }
};

class KeyValueReaderLong final : public KeyValueReader<std::int64_t> {
public:
    using KeyValueReader::KeyValueReader;

private:
    std::int64_t read(const std::string& key) override { return KeyValue::readLong(key); }
    void write(const std::string& key, const std::int64_t& value) override {
        KeyValue::writeLong(key, value);
    }
};

class KeyValueReaderBool final : public KeyValueReader<bool> {
public:
    using KeyValueReader::KeyValueReader;

private:
    bool read(const std::string& key) override { return KeyValue::readBool(key); }
    void write(const std::string& key, const bool& value) override {
        KeyValue::writeBool(key, value);
    }
};

class KeyValueReaderString final : public KeyValueReader<std::string> {
public:
    using KeyValueReader::KeyValueReader;

private:
    std::string read(const std::string& key) override { return KeyValue::readString(key); }
    void write(const std::string& key, const std::string& value) override {
        KeyValue::writeString(key, value);
    }
};

// Developers' switches: their keys have no prefix.
class GameTestReaderBool final : public KeyValueReader<bool> {
public:
    using KeyValueReader::KeyValueReader;

private:
    bool read(const std::string& key) override; // a negative number is false here
    void write(const std::string& key, const bool& value) override;
};

class GameTestReaderInt final : public KeyValueReader<std::int32_t> {
public:
    using KeyValueReader::KeyValueReader;

private:
    std::int32_t read(const std::string& key) override;
    void write(const std::string& key, const std::int32_t& value) override;
};

class GameTestReaderString final : public KeyValueReader<std::string> {
public:
    using KeyValueReader::KeyValueReader;

private:
    std::string read(const std::string& key) override;
    void write(const std::string& key, const std::string& value) override;
};

} // namespace framework
