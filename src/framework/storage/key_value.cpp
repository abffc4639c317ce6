/*
 * Reads and writes the platform's preferences under keys with a common prefix, and saves them on
 * the pause signal. setPrefix also sees to it, through init, that saveOnPause listens; that lets
 * the listeners of signalFinishWrites write what they still hold and then flushes. The
 * GameTestReader types use the same preferences, but with the key as given, without the prefix.
 */
#include "framework/storage/key_value.h"

#include "engine/services/platform.h"
#include "engine/services/preferences.h"
#include "engine/values/log.h"
#include "engine/values/process_value.h"
#include "framework/time/each_second.h"

#include <exception>

namespace framework {

namespace {

struct State {
    std::string prefix;
    bool isInitDone = false;
    SignalVoid signalFinishWrites;
};
ProcessValue<State> state;

Preferences& preferences() { return *platform().preferences; }

// With the prefix "p1." the key "level" becomes "p1.level"; until setPrefix was called, the key
// stays as it is.
std::string prefixed(std::string_view key) { return state->prefix + std::string(key); }

void saveOnPause() {
    // A failing listener must not keep the values already written from being saved.
    try {
        state->signalFinishWrites.Invoke();
    } catch (...) {
        logFailure(std::current_exception());
    }
    KeyValue::flush();
}

} // namespace

void KeyValue::setPrefix(const std::string& prefix) {
    // Applies to later calls only: values stored under an earlier prefix stay there but are no
    // longer found.
    state->prefix = prefix + ".";
    init();
}

void KeyValue::init() {
    // setPrefix may be called again; a second listener would save twice on each pause.
    if (std::exchange(state->isInitDone, true)) {
        return;
    }
    EachSecond::Instance().signalAfterPause.AddListener(saveOnPause);
}

bool KeyValue::flush() { return preferences().save(); }

SignalVoid& KeyValue::signalFinishWrites() { return state->signalFinishWrites; }

std::int32_t KeyValue::readInt(std::string_view key, std::int32_t default_value) {
    return preferences().readInt(prefixed(key)).value_or(default_value);
}

std::int64_t KeyValue::readLong(std::string_view key, std::int64_t default_value) {
    // writeLong stores decimal text, so this parses it; text that yields no number gives the
    // default.
    return parseNumber<std::int64_t>(readString(key)).value_or(default_value);
}

std::string KeyValue::readString(std::string_view key, std::string default_value) {
    return preferences().readText(prefixed(key)).value_or(std::move(default_value));
}

OptionalText KeyValue::readString(std::string_view key, std::nullopt_t) {
    return preferences().readText(prefixed(key));
}

void KeyValue::writeInt(std::string_view key, std::int32_t value) {
    preferences().writeInt(prefixed(key), value);
}

void KeyValue::writeLong(std::string_view key, std::int64_t value) {
    writeString(key, std::to_string(value));
}

void KeyValue::writeString(std::string_view key, std::string value) {
    preferences().writeText(prefixed(key), std::move(value));
}

void KeyValue::deleteKey(std::string_view key) { preferences().remove(prefixed(key)); }

bool GameTestReaderBool::read(const std::string& key) {
    // A missing key, zero and negative numbers all read as false.
    return preferences().readInt(key).value_or(0) > 0;
}
void GameTestReaderBool::write(const std::string& key, const bool& value) {
    preferences().writeInt(key, value ? 1 : 0);
}

std::int32_t GameTestReaderInt::read(const std::string& key) {
    return preferences().readInt(key).value_or(0);
}
void GameTestReaderInt::write(const std::string& key, const std::int32_t& value) {
    preferences().writeInt(key, value);
}

std::string GameTestReaderString::read(const std::string& key) {
    return preferences().readText(key).value_or("");
}
void GameTestReaderString::write(const std::string& key, const std::string& value) {
    preferences().writeText(key, value);
}

} // namespace framework
