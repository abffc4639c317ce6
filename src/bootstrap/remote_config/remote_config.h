#pragma once

#include "bootstrap/fwd.h"
#include "framework/time/time_utils.h"

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

namespace bootstrap {

// The game's values that its server may change, for everybody or for the players of a test:
//
//     int price = RemoteConfig::getInt("spade", "price", 20);
//
// The default serves until the package has come (see RemoteConfigManager), and wherever it says 0 or an
// empty text, which mean "not set". What the package doesn't list in this type is logged as an error
// whenever it is asked for, also if a test's other variant has it: so list every value there, and let the
// game come with a package for its first start without a network.
struct RemoteConfig {
    static std::int32_t getInt(std::string_view id, std::string_view key,
                               std::int32_t defaultValue = 0);
    static float getFloat(std::string_view id, std::string_view key, float defaultValue = 0);
    static std::string getString(std::string_view id, std::string_view key,
                                 std::string defaultValue = {});
    static bool getBool(std::string_view id, std::string_view key);
    // By the player's watch. Throws for a text that is no date and time.
    static LocalTime getTime(std::string_view id, std::string_view key, LocalTime defaultValue);

    // The numbers under "levels[0]", "levels[1]" and so on, up to the first that isn't set.
    static std::vector<std::int32_t> getIntEntryArray(std::string_view id,
                                                      std::string_view baseKey);
    // "a,,b" has three parts.
    static std::vector<std::string> readStringCommaSeparatedArray(std::string_view id,
                                                                  std::string_view key);
};

} // namespace bootstrap
