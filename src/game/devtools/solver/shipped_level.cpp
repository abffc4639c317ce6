/*
 * Looks a level up by its id: GeneratedScore names the collection, whose JSON is then read and
 * searched.
 */
#include "game/devtools/solver/shipped_level.h"

#include "engine/services/platform.h"
#include "engine/services/resources.h"
#include "engine/values/log.h"
#include "framework/json/json_resource.h"
#include "game/level/main_level_info_extra.h"
#include "game/player/generated_score.h"

#include <fmt/format.h>

namespace game {

std::shared_ptr<const ILevelInfoExtra> findShippedLevel(int id) {
    const CollectionShort* header = GeneratedScore::collectionOf(id);
    std::string resource = header ? fmt::format("collections/json/col{}", header->id) : "";
    // Without a header there is no resource to read, so that is tested first.
    if (!header || !platform().resources->readText(resource)) {
        logError(fmt::format("There is no level {}", id));
        return nullptr;
    }
    Collection collection(*header);
    JsonResource::readResourceFromFile(resource, collection);
    std::shared_ptr<LevelInfo> level = collection.getLevel(id);
    // A collection that doesn't yield the level gives null too.
    return level ? std::make_shared<MainLevelInfoExtra>(level, LevelAssistanceType::None) : nullptr;
}

} // namespace game
