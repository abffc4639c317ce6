#include "programs/play/find_level.h"

#include "engine/values/log.h"
#include "engine/values/text.h"
#include "game/devtools/solver/shipped_level.h"
#include "game/devtools/solver/solver_api.h"

#include <fmt/format.h>

#include <fstream>
#include <iterator>
#include <stdexcept>

using namespace game;

std::shared_ptr<const ILevelInfoExtra> findLevel(const std::string& name) {
    LogCapture log;
    std::shared_ptr<const ILevelInfoExtra> found;
    if (name.find_first_not_of("0123456789") != std::string::npos) {
        std::ifstream file(name);
        if (!file) {
            throw std::runtime_error(fmt::format("There is no file \"{}\"", name));
        }
        std::string code(std::istreambuf_iterator<char>(file), {});
        found = SolverApi::getLevelTask(code, LevelAssistanceType::None);
    } else {
        found = findShippedLevel(parseNumber<int>(name).value_or(0));
    }
    if (!found) {
        auto lines = log.lines();
        throw std::runtime_error(lines.empty() ? fmt::format("Level {} can't be played", name)
                                               : lines.back().text);
    }
    return found;
}
