#pragma once

#include "bootstrap/fwd.h"
#include "engine/values/ordered_map.h"
#include "framework/json/json_object.h"
#include "framework/time/time_utils.h"

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

// What the server sends about a game's values and its tests. A value is found by its entry and its key
// there:
//
//     {"entries": [{"key": "spade", "configLines": [{"key": "price", "dataType": 1, "intValue": 20}]}],
//      "activeTests": [{"audience": 1, "testId": "cheap_spade", "maxAudience": 50, "variants": [
//          {"variantId": "as_before"},
//          {"variantId": "half", "entries": [{"key": "spade", "configLines": [
//              {"key": "price", "dataType": 1, "intValue": 10}]}]}]}],
//      "finishedTests": ["blue_spade"]}
//
// `dataType` and `audience` are the numbers of RemoteConfigDataType and AbTestAudience. What can't count,
// such as a value without a type, is left out, and the log names it.

namespace bootstrap {

enum class RemoteConfigDataType { Unknown, Integer, String, Float, DeviceDate };

struct RemoteConfigLine final : IJsonSupportRead {
    static constexpr double INT_TO_FLOAT = 0.001;

    std::string key;
    RemoteConfigDataType dataType = RemoteConfigDataType::Unknown;
    std::int32_t intValue = 0; // thousandths of a Float
    std::string stringValue;

    float floatValue() const { return static_cast<float>(intValue * INT_TO_FLOAT); }
    // Written as 2026-05-13T07:00:00.0000000, by the player's watch, or with Z or +02:00 behind it. Throws
    // for other texts, but not for none.
    LocalTime dateValue() const;

    std::string ToString() const; // for testers
    void fromJSON(const JSONObject& json) override;
};

struct RemoteConfigEntry final : IJsonSupportRead {
    std::string id;
    OrderedMap<std::string, RemoteConfigLine> configLines;

    // Takes over the lines of `other`, also new ones, but none that would change the type of one.
    void overrideWith(const RemoteConfigEntry& other);
    void fromJSON(const JSONObject& json) override;
};

enum class AbTestAudience { Unknown, NewPlayersOnly, AllPlayers, StagedRollout };

struct RemoteAbTestVariant final : IJsonSupportRead {
    std::string variantId;
    std::vector<RemoteConfigEntry> entries; // what it changes

    void fromJSON(const JSONObject& json) override;
};

struct RemoteAbTest final : IJsonSupportRead {
    AbTestAudience audience = AbTestAudience::Unknown;
    std::string testId;
    std::int32_t maxAudience = 0; // the share of players in percent
    std::vector<RemoteAbTestVariant> variants;

    const RemoteAbTestVariant* getVariant(std::string_view id) const;
    void fromJSON(const JSONObject& json) override;
};

struct RemoteConfigPackage final : IJsonSupportRead {
    OrderedMap<std::string, RemoteConfigEntry> entries;
    std::vector<std::string> finishedTests;
    std::vector<RemoteAbTest> activeTests;

    RemoteConfigEntry& getOrCreate(std::string_view entryId);
    void fromJSON(const JSONObject& json) override;
};

} // namespace bootstrap
