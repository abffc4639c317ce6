/*
 * Keeps a map of small values in memory and carries it to and from a checksummed JSON file. The
 * constructor loads the newest file or, failing that, the ".last" one; reads and writes then work
 * on the map alone until save() writes it out. Two flags steer saving: isChanged_ says whether
 * there is anything to write, and isNewestGood_ whether the file at path_ may become the new
 * ".last". Without files, everything stays in memory and save() reports success.
 */
#include "engine/services/preferences.h"

#include "engine/services/files.h"
#include "engine/values/log.h"

#include <limits>

#include <fmt/format.h>

namespace engine {

namespace {

// A file is one line with the checksum of the rest, then a JSON object.
std::uint64_t checksum(std::string_view text) {
    std::uint64_t sum = 0xcbf29ce484222325; // FNV-1a
    for (char unit : text) {
        // Without the cast a char from 0x80 up could be negative, and its sign would spread over
        // the upper bits of the sum.
        sum = (sum ^ static_cast<unsigned char>(unit)) * 0x100000001b3;
    }
    return sum;
}

std::optional<JsonMap> parseValues(std::string_view file) {
    std::size_t end = file.find('\n');
    if (end == std::string_view::npos) {
        return std::nullopt;
    }
    std::string_view text = file.substr(end + 1);
    // The first line must match exactly, with 16 lowercase digits and leading zeros, as
    // writeValues() makes it. Text cut short fails here before it is parsed.
    if (file.substr(0, end) != fmt::format("{:016x}", checksum(text))) {
        return std::nullopt;
    }
    JsonValue parsed = parseJson(text);
    const JsonValue::Map* values = parsed.as<JsonValue::Map>();
    // JSON that is whole but no object, such as a list, counts as damaged too.
    return values ? std::optional(**values) : std::nullopt;
}

std::string writeValues(const JsonMap& values) {
    std::string text = writeJson(JsonValue(std::make_shared<JsonMap>(values)));
    return fmt::format("{:016x}\n{}", checksum(text), text);
}

std::optional<double> numberIn(const JsonValue& value) {
    return std::visit(
        [](const auto& held) -> std::optional<double> {
            using Held = std::decay_t<decltype(held)>;
            // A bool is arithmetic in C++, so it is shut out by name; otherwise true would be read
            // as 1.
            if constexpr (std::is_arithmetic_v<Held> && !std::is_same_v<Held, bool>) {
                return static_cast<double>(held);
            } else {
                return std::nullopt;
            }
        },
        value.variant());
}

} // namespace

Preferences::Preferences(std::shared_ptr<Files> files, std::string path)
    : files_(std::move(files)), path_(std::move(path)) {
    load();
}

void Preferences::load() {
    std::string last = path_ + ".last";
    isNewestGood_ = readFile(path_);
    if (isNewestGood_) {
        return;
    }
    // The newest file is missing or damaged here, and isNewestGood_ stays false even when ".last"
    // can be read. So the next save leaves ".last" alone instead of replacing it with nothing or
    // with a damaged file.
    keepAside(path_);
    if (!readFile(last)) {
        keepAside(last);
    }
}

bool Preferences::readFile(const std::string& path) {
    // Stands outside the try, so a failure to read leaves the constructor instead of passing for
    // damage. A missing file returns false without a log entry, and values_ changes on success
    // alone.
    OptionalText file = files_->read(path);
    if (!file) {
        return false;
    }
    try {
        if (std::optional<JsonMap> values = parseValues(*file)) {
            values_ = std::move(*values);
            return true;
        }
    } catch (const JsonError& failure) {
        logFailure(failure);
    }
    logError(fmt::format("Preferences are damaged: {}", path));
    return false;
}

void Preferences::keepAside(const std::string& path) {
    try {
        if (files_->exists(path)) {
            files_->rename(path, path + ".damaged");
            logError(fmt::format("Kept for a later look: {}.damaged", path));
        }
    } catch (const std::exception& failure) {
        logFailure(failure);
    }
}

std::optional<int> Preferences::readInt(std::string_view key) const {
    auto found = values_.find(key);
    std::optional<double> number = found == values_.end() ? std::nullopt : numberIn(found->second);
    // The range is checked before the cast, because casting a double that doesn't fit an int is
    // undefined. NaN fails both comparisons. A fraction is cut off: 2.9 is read as 2.
    bool fits = number && *number >= std::numeric_limits<int>::min() &&
                *number <= std::numeric_limits<int>::max();
    return fits ? std::optional(static_cast<int>(*number)) : std::nullopt;
}

std::optional<float> Preferences::readFloat(std::string_view key) const {
    auto found = values_.find(key);
    std::optional<double> number = found == values_.end() ? std::nullopt : numberIn(found->second);
    return number ? std::optional(static_cast<float>(*number)) : std::nullopt;
}

OptionalText Preferences::readText(std::string_view key) const {
    auto found = values_.find(key);
    const std::string* text = found == values_.end() ? nullptr : found->second.as<std::string>();
    return text ? OptionalText(*text) : std::nullopt;
}

void Preferences::writeInt(std::string_view key, int value) {
    write(key, JsonValue(std::int32_t(value)));
}

void Preferences::writeFloat(std::string_view key, float value) { write(key, JsonValue(value)); }

void Preferences::writeText(std::string_view key, std::string value) {
    write(key, JsonValue(std::move(value)));
}

void Preferences::write(std::string_view key, JsonValue value) {
    values_.set(key, std::move(value));
    isChanged_ = true;
}

// The |= keeps an earlier unsaved change pending when this key isn't there.
void Preferences::remove(std::string_view key) { isChanged_ |= values_.erase(key); }

bool Preferences::save() {
    if (!files_ || !isChanged_) {
        return true;
    }
    try {
        std::string written = path_ + ".new";
        files_->write(written, writeValues(values_));
        if (isNewestGood_) {
            // Cleared before the renames, so that a failure between them is remembered. The good
            // file may then be at ".last" already, and a second attempt must not try to move path_
            // there again. If the process ends between the renames, load() finds no newest file
            // and reads ".last".
            isNewestGood_ = false;
            files_->rename(path_, path_ + ".last");
        }
        files_->rename(written, path_);
        isNewestGood_ = true;
        files_->syncFolder(path_);
        // Reached when every step has worked. After an exception the flag stays set, so the next
        // call writes everything again.
        isChanged_ = false;
    } catch (const std::exception& failure) {
        logError(fmt::format("Preferences can't be saved: {}", failure.what()));
    }
    return !isChanged_;
}

} // namespace engine
