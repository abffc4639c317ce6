/*
 * Gives the game static access to the values of RemoteConfigManager. The single getters pass
 * straight through to it, and the two array readers build lists from several numbered lines or
 * from one text.
 */
#include "bootstrap/remote_config/remote_config.h"

#include "bootstrap/remote_config/remote_config_manager.h"

#include <algorithm>

#include <fmt/format.h>

namespace bootstrap {

namespace {

RemoteConfigManager& manager() { return RemoteConfigManager::Instance(); }

} // namespace

std::int32_t RemoteConfig::getInt(std::string_view id, std::string_view key,
                                  std::int32_t defaultValue) {
    return manager().getInt(id, key, defaultValue);
}

float RemoteConfig::getFloat(std::string_view id, std::string_view key, float defaultValue) {
    return manager().getFloat(id, key, defaultValue);
}

std::string RemoteConfig::getString(std::string_view id, std::string_view key,
                                    std::string defaultValue) {
    return manager().getString(id, key, std::move(defaultValue));
}

bool RemoteConfig::getBool(std::string_view id, std::string_view key) {
    return manager().getBool(id, key);
}

LocalTime RemoteConfig::getTime(std::string_view id, std::string_view key, LocalTime defaultValue) {
    return manager().getTime(id, key, defaultValue);
}

std::vector<std::int32_t> RemoteConfig::getIntEntryArray(std::string_view id,
                                                         std::string_view baseKey) {
    std::vector<std::int32_t> numbers;
    for (;;) {
        std::string key = fmt::format("{}[{}]", baseKey, numbers.size());
        // `hasInt` doesn't log, so looking past the end leaves no error. A 0 ends the list as
        // well: 3, 5, 0, 8 gives only 3 and 5.
        if (!manager().hasInt(id, key)) {
            return numbers;
        }
        numbers.push_back(manager().getInt(id, key, 0));
    }
}

std::vector<std::string> RemoteConfig::readStringCommaSeparatedArray(std::string_view id,
                                                                     std::string_view key) {
    std::string text = getString(id, key);
    std::vector<std::string> parts;
    for (std::size_t from = 0; !text.empty() && from <= text.size();) {
        // Without another comma the part runs to the end of the text. For "a,,b" the parts start
        // at 0, 2 and 3, and the next start, 5, is past the size of 4. "a," gives "a" and an empty
        // part, while an empty text gives no parts.
        std::size_t end = std::min(text.find(',', from), text.size());
        parts.push_back(text.substr(from, end - from));
        from = end + 1;
    }
    return parts;
}

} // namespace bootstrap
