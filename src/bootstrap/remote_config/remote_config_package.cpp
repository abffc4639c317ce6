/*
 * Turns the server's JSON into values and tests, and logs a warning about what lacks a key or a
 * type instead of failing. Reading runs from the outside in: the package reads its entries and
 * tests, these read their own parts, and every fromJSON replaces what its object held before.
 * Entries and lines are kept by name for lookup, while a variant's entries stay a plain list whose
 * items overrideWith can lay over others. Dates remain text until dateValue is asked, so a
 * malformed one shows up there and not while reading.
 */
#include "bootstrap/remote_config/remote_config_package.h"

#include "engine/values/enum_names.h"
#include "engine/values/log.h"
#include "framework/json/json_extensions.h"

#include <algorithm>
#include <chrono>
#include <optional>
#include <regex>
#include <stdexcept>

#include <fmt/format.h>

namespace bootstrap {

namespace {

// Those without a name are left out, and of two with the same one the later counts.
template <class T>
OrderedMap<std::string, T> readByName(const JSONObject& json, std::string_view list,
                                      std::string T::*name) {
    OrderedMap<std::string, T> read;
    for (T& element : JsonExtensions::readArray<T>(json, list)) {
        // The key is copied first, because the element, its name included, is moved into the map
        // right after.
        if (std::string key = element.*name; !key.empty()) {
            read.set(key, std::move(element));
        } else {
            logWarning(fmt::format("[Remote config] One of the {} has no key", list));
        }
    }
    return read;
}

std::optional<LocalTime> readDate(const std::string& text) {
    // Seven digits of fraction are required, but only the first three are read, as milliseconds:
    // .1239999 gives 123. The zone is optional, and nothing may stand before or after the date.
    static const std::regex pattern(R"((\d{4})-(\d\d)-(\d\d)T(\d\d):(\d\d):(\d\d)\.(\d{3})\d{4})"
                                    R"((Z|([+-])(\d\d):(\d\d))?)");
    std::smatch found;
    if (!std::regex_match(text, found, pattern)) {
        return std::nullopt;
    }
    // Groups that took no part in the match count as 0, so Z ends up as an offset of 0 hours and 0
    // minutes.
    auto number = [&](std::size_t part) {
        return found[part].matched ? std::stoi(found[part].str()) : 0;
    };
    std::chrono::year_month_day date(std::chrono::year(number(1)),
                                     std::chrono::month(static_cast<unsigned>(number(2))),
                                     std::chrono::day(static_cast<unsigned>(number(3))));
    // The pattern only counts digits, so 2026-02-30 or an hour of 24 gets this far and is turned
    // down here.
    if (!date.ok() || number(4) > 23 || number(5) > 59 || number(6) > 59) {
        return std::nullopt;
    }
    LocalTime written = std::chrono::local_days(date) + std::chrono::hours(number(4)) +
                        std::chrono::minutes(number(5)) + std::chrono::seconds(number(6)) +
                        std::chrono::milliseconds(number(7));
    if (!found[8].matched) {
        return written;
    }
    // The offset says how far the written clock is ahead of UTC, so + is taken off and - is added:
    // 07:00+02:00 is 05:00 UTC, and 07:00-02:00 is 09:00 UTC. That moment is then converted to
    // local time.
    std::int64_t ahead = TimeUtilsMS::hours(number(10)) + TimeUtilsMS::minutes(number(11));
    std::int64_t utc = written.time_since_epoch().count() + (found[9] == "-" ? ahead : -ahead);
    return TimeUtilsMS::getLocalTime(utc);
}

} // namespace

LocalTime RemoteConfigLine::dateValue() const {
    if (stringValue.empty()) {
        return {};
    }
    if (std::optional<LocalTime> date = readDate(stringValue)) {
        return *date;
    }
    throw std::invalid_argument("\"" + stringValue + "\" in " + key + " is no date and time");
}

std::string RemoteConfigLine::ToString() const {
    switch (dataType) {
    case RemoteConfigDataType::Integer:
        return fmt::format("{} (int)", intValue);
    case RemoteConfigDataType::String:
        return stringValue + " (string)";
    case RemoteConfigDataType::Float:
        return fmt::format("{} (float)", floatValue());
    case RemoteConfigDataType::DeviceDate:
        // A date that can't be read is shown as its error text, so a bad line can still be
        // displayed.
        try {
            std::int64_t time = TimeUtilsMS::getTime(dateValue());
            return TimeUtilsMS::getDateAndTimeString(time).substr(0, 16) + " (DateTime)";
        } catch (const std::invalid_argument& failure) {
            return failure.what();
        }
    default:
        return fmt::format("??? ({})", static_cast<int>(dataType));
    }
}

void RemoteConfigLine::fromJSON(const JSONObject& json) {
    key = json.getText("key");
    dataType = static_cast<RemoteConfigDataType>(json.getInt("dataType"));
    intValue = json.getInt("intValue");
    stringValue = json.getText("stringValue");
    // The cast accepts any number, so one outside the enum is noticed by its missing name. This
    // only warns; the line keeps what was read.
    if (enumName(dataType).empty() || dataType == RemoteConfigDataType::Unknown) {
        logWarning(fmt::format("[Remote config] {} has no dataType that is known", key));
    }
}

void RemoteConfigEntry::overrideWith(const RemoteConfigEntry& other) {
    for (const auto& [key, line] : other.configLines) {
        auto mine = configLines.find(key);
        // With a price of Integer 20 here, an Integer 10 replaces it, while a String leaves the
        // 20. A key that isn't here yet is added with whatever type it brings.
        if (mine == configLines.end() || mine->second.dataType == line.dataType) {
            configLines.set(key, line);
        } else {
            logWarning(
                fmt::format("[Remote config] A test can't change the type of {}/{}", id, key));
        }
    }
}

void RemoteConfigEntry::fromJSON(const JSONObject& json) {
    id = json.getText("key");
    configLines = readByName(json, "configLines", &RemoteConfigLine::key);
}

void RemoteAbTestVariant::fromJSON(const JSONObject& json) {
    variantId = json.getText("variantId");
    entries = JsonExtensions::readArray<RemoteConfigEntry>(json, "entries");
}

// Gives the first variant with this id, or null. The pointer leads into `variants`, so it must not
// outlive the test or a change to that vector.
const RemoteAbTestVariant* RemoteAbTest::getVariant(std::string_view id) const {
    auto found = std::ranges::find(variants, id, &RemoteAbTestVariant::variantId);
    return found == variants.end() ? nullptr : &*found;
}

void RemoteAbTest::fromJSON(const JSONObject& json) {
    audience = static_cast<AbTestAudience>(json.getInt("audience"));
    testId = json.getText("testId");
    maxAudience = json.getInt("maxAudience");
    variants = JsonExtensions::readArray<RemoteAbTestVariant>(json, "variants");
    if (testId.empty()) {
        logWarning("[Remote config] A test has no testId");
    }
}

RemoteConfigEntry& RemoteConfigPackage::getOrCreate(std::string_view entryId) {
    RemoteConfigEntry& entry = entries[entryId];
    // An entry made just now has an empty id; setting it keeps the id equal to the key in the map.
    entry.id = entryId;
    return entry;
}

void RemoteConfigPackage::fromJSON(const JSONObject& json) {
    entries = readByName(json, "entries", &RemoteConfigEntry::id);
    // The loop below appends, so without this a second read would add to the first.
    finishedTests.clear();
    for (OptionalText& testId : JsonExtensions::readArrayString(json, "finishedTests")) {
        // An element without text becomes an empty string, so the list keeps its length.
        finishedTests.push_back(std::move(testId).value_or(""));
    }
    activeTests = JsonExtensions::readArray<RemoteAbTest>(json, "activeTests");
}

} // namespace bootstrap
