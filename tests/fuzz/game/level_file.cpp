#include "engine/objects/object.h"
#include "engine/values/log.h"
#include "engine/values/random.h"
#include "framework/time/each_second.h"
#include "game/devtools/solver/console_input.h"
#include "game/devtools/solver/generic_solver_function.h"
#include "game/devtools/solver/solver_algorithm.h"
#include "game/devtools/solver/solver_api.h"
#include "match3/board/core/shuffle_match3_core.h"
#include "match3/board/level/level_info.h"
#include "match3/features/match3_config.h"

#include <cstdint>

using namespace game;

// A level file is refused or can be played: here, for six moves.
extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size) {
    LogCapture log;
    [[maybe_unused]] static const bool ready = (Match3Config::init(), true);
    static auto solver =
        std::make_shared<const SolverAlgorithm>(&GenericSolverFunction::getMoveScore, 1);
    seedGlobalRandom(1);
    auto level = SolverApi::getLevelTask({reinterpret_cast<const char*>(data), size},
                                         LevelAssistanceType::None)
                     .level;
    if (!level) {
        return 0;
    }
    std::shared_ptr<ShuffleMatch3Core> game = ShuffleMatch3Core::createGame(*level);
    auto& view = EachSecond::Instance().object().findOrAdd<ConsoleAnimation>();
    game->gameRunner.setAnimation(&view);
    game->startGame();
    game->gameRunner.startGame();
    for (int i = 0; i < 6 && !game->findMoves.moves.empty(); ++i) {
        GameMove best = game->findMoves.moves.front();
        if (!game->swipe.swipe(best.swipe, best.to)) {
            break;
        }
    }
    return 0;
}
