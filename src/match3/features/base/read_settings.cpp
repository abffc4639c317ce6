/*
 * Guards the reading of a feature's optional settings, so that a level with malformed ones still
 * loads without them.
 */
#include "match3/features/base/read_settings.h"

#include "engine/values/log.h"
#include "match3/board/level/level_info.h"

#include <fmt/format.h>

namespace match3 {

bool readSettings(const LevelInfo& level, const JSONObject& level_info, std::string_view key,
                  const std::function<void(const JSONObject&)>& read) {
    if (!level_info.hasKey(key)) {
        return false;
    }
    try {
        auto settings = level_info.getObject(key);
        if (!settings) {
            throw JSONConversionError("it is no object");
        }
        // There is no way back: what `read` stored before a JSONConversionError stays stored,
        // although the result is false. Exceptions of other types pass through to the caller.
        read(*settings);
        return true;
    } catch (const JSONConversionError& failure) {
        logWarning(fmt::format("Level {}: {} skipped: {}", level.levelId, key, failure.what()));
        return false;
    }
}

} // namespace match3
