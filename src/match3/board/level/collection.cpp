/*
 * Holds the JSON of a collection's levels and builds a LevelInfo from it on first request.
 * fromJSON or setLevelJSON supplies the JSON, and getLevel caches what it makes of it.
 */
#include "match3/board/level/collection.h"

#include "engine/values/log.h"
#include "match3/board/level/level_info.h"

#include <fmt/format.h>

#include <string>

namespace match3 {

CollectionShort::CollectionShort(int id, std::string_view, int first_level, int last_level)
    : id(id), firstLevel(first_level), lastLevel(last_level) {}

void Collection::fromJSON(const JSONObject& obj) {
    auto texts = obj.getObject("levels");
    // The id range must be set before this runs: both ends are included, and keys outside it are
    // ignored.
    for (int level = firstLevel; texts && level <= lastLevel; ++level) {
        std::string key = std::to_string(level);
        if (texts->hasKey(key)) {
            levels.set(level, JSONObject(texts->getText(key)));
        }
    }
}

std::shared_ptr<LevelInfo> Collection::getLevel(int levelId) {
    // A cached null counts too, so a level that failed is neither built nor logged again.
    if (levelInfos.contains(levelId)) {
        return levelInfos.at(levelId);
    }
    std::shared_ptr<LevelInfo> level;
    if (levels.contains(levelId)) {
        level = std::make_shared<LevelInfo>(levelId, levels.at(levelId), id);
        if (!level->problem().empty()) {
            logError(fmt::format("Level {} can't be played: {}", levelId, level->problem()));
            level = nullptr;
        }
    } else {
        logInfo(fmt::format("Missing level={}", levelId));
    }
    levelInfos.set(levelId, level);
    return level;
}

std::optional<JSONObject> Collection::getLevelJSON(int levelId) const {
    return levels.contains(levelId) ? std::optional(levels.at(levelId)) : std::nullopt;
}

// Call it before the level's first getLevel, which goes on returning its cached result.
void Collection::setLevelJSON(int levelId, JSONObject obj) { levels.set(levelId, std::move(obj)); }

} // namespace match3
