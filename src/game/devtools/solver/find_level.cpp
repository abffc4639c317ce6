/*
 * Turns what was typed into the parameters of a level scene. A name of digits alone is looked up
 * among the collections, any other is opened as a file and its text handed to SolverApi. Both ways
 * report failure by a null level and a line in the log, which findLevel turns into an exception.
 */
#include "game/devtools/solver/find_level.h"

#include "engine/services/platform.h"
#include "engine/services/resources.h"
#include "engine/values/log.h"
#include "engine/values/text.h"
#include "framework/json/json_resource.h"
#include "game/devtools/solver/solver_api.h"
#include "game/devtools/solver/tried_level.h"
#include "game/player/generated_score.h"

#include <fmt/format.h>

#include <fstream>
#include <iterator>
#include <stdexcept>

namespace game {

std::shared_ptr<const LevelDescriptor> findShippedLevel(int id) {
    const CollectionShort* header = GeneratedScore::collectionOf(id);
    std::string resource = header ? fmt::format("collections/json/col{}", header->id) : "";
    // The header is tested first, since without one the resource name is empty.
    if (!header || !platform().resources->readText(resource)) {
        logError(fmt::format("There is no level {}", id));
        return nullptr;
    }
    Collection collection(*header);
    JsonResource::readResourceFromFile(resource, collection);
    std::shared_ptr<LevelInfo> level = collection.getLevel(id);
    return level ? std::make_shared<TriedLevel>(level, LevelAssistanceType::None) : nullptr;
}

LevelScene::Params findLevel(const std::string& name) {
    // Has to exist before the lookup, to catch the reason that is logged there.
    LogCapture log;
    LevelScene::Params found{.noTaskPopUp = true};
    if (name.find_first_not_of("0123456789") != std::string::npos) {
        std::ifstream file(name);
        if (!file) {
            throw std::runtime_error(fmt::format("There is no file \"{}\"", name));
        }
        std::string code(std::istreambuf_iterator<char>(file), {});
        found = SolverApi::getLevelTask(code, LevelAssistanceType::None);
    } else {
        // Digits that give no int, such as none at all, stand for level 0.
        found.level = findShippedLevel(parseNumber<int>(name).value_or(0));
    }
    if (!found.level) {
        // The last captured line becomes the exception's text; the general sentence serves only
        // when nothing was logged.
        auto lines = log.lines();
        throw std::runtime_error(lines.empty() ? fmt::format("Level {} can't be played", name)
                                               : lines.back().text);
    }
    return found;
}

} // namespace game
