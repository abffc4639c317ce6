// Plays levels for the tool that designs them. Reads a line for each level,
//
//     RUNS SEED PLAYER JSON
//
// and answers with a line of numbers for each game and an empty one at the end. PLAYER is random,
// solver or careful. The numbers: moves up to the win (200: lost), shuffles in the opening and in
// all, pieces that the opening removed, possible moves on average, empty cells on average, the most
// moves in a row that achieved nothing, and nothing that was asked for, and for each aim the move that
// completed it (0: none did).
#include "engine/objects/object.h"
#include "engine/services/platform.h"
#include "engine/services/resources.h"
#include "engine/values/log.h"
#include "engine/values/random.h"
#include "framework/time/each_second.h"
#include "framework/values/random.h"
#include "game/devtools/solver/console_solver.h"
#include "game/devtools/solver/generic_solver_function.h"
#include "game/devtools/solver/solver_algorithm.h"
#include "game/devtools/solver/solver_api.h"
#include "match3/board/core/shuffle_match3_core.h"
#include "match3/board/timeline/core_states.h"
#include "match3/features/match3_config.h"
#include "match3/features/move_down.h"

#include <fmt/format.h>
#include <fmt/ranges.h>

#include <algorithm>
#include <iostream>
#include <set>
#include <string>
#include <utility>

using namespace game;

namespace {

class CountingView : public ConsoleAnimation {
public:
    int shuffles = 0;

    void addStateChange(const Shared<StateChange>& change) override {
        shuffles += change->newState == CoreStates::ShuffleInfo;
    }
};

std::optional<GameMove> choose(std::string_view player, ShuffleMatch3Core& game) {
    const GameMoves& moves = game.findMoves.moves;
    if (moves.empty()) {
        return std::nullopt;
    }
    if (player == "random") {
        return URandom::getArrayRandomElement(moves);
    }
    float quality = player == "careful" ? 1 : ConsoleSolver::SolverQuality;
    return SolverAlgorithm(&GenericSolverFunction::getMoveScore, quality).getNextMove(game);
}

std::set<int> piecesOn(const Table& table) {
    std::set<int> ids;
    table.forEach([&](const Cell* cell, Point) {
        if (cell->fruit) {
            ids.insert(cell->fruit->ID);
        }
    });
    return ids;
}

struct LeftToDo {
    int aims = 0;
    int layers = 0;
    int heights = 0; // of what has to come down
};

LeftToDo leftToDo(const AimList& aims, const Table& table) {
    LeftToDo left{.aims = -aims.scoreCollected};
    for (const auto& aim : aims.aimParts) {
        left.aims += std::max(0, aim->remaining);
    }
    table.forEach([&](const Cell* cell, Point p) {
        for (const auto& layer : cell->activeLayers) {
            left.layers += layer.second;
        }
        for (const MoveDownFeature* kind : {&MoveDown1Feature, &MoveDown2Feature}) {
            if (cell->fruit && cell->fruit->type == kind->config.fruit.fruitType) {
                left.heights += p.y;
            }
        }
    });
    return left;
}

// The most moves in a row that achieved nothing.
struct Wait {
    int now = 0;
    int longest = 0;

    void add(bool isOver) {
        now = isOver ? 0 : now + 1;
        longest = std::max(longest, now);
    }
};

int countEmpty(const Table& table) {
    int empty = 0;
    table.forEach([&](const Cell* cell, Point) {
        empty += cell->showable && !cell->fruit && !cell->blockMovement;
    });
    return empty;
}

std::string playOnce(const ILevelInfoExtra& level, std::string_view player) {
    std::shared_ptr<ShuffleMatch3Core> game = ShuffleMatch3Core::createGame(level);
    GameStatus& status = *game->game_status;
    status.setMoves(ConsoleSolver::Moves);
    Object& host = EachSecond::Instance().object();
    auto& view = host.findOrAdd<CountingView>();
    view.shuffles = 0;
    game->gameRunner.setAnimation(&view);
    game->algorithm->setUserInput(&host.findOrAdd<EmptyInput>());
    game->startGame();
    const Table& table = *game->algorithm->table;
    std::set<int> removed = piecesOn(table);
    game->gameRunner.startGame();
    std::set<int> opened = piecesOn(table);
    std::erase_if(removed, [&](int id) { return opened.contains(id); });
    int openingShuffles = view.shuffles;

    const auto& aims = status.tasks->aimParts;
    std::vector<int> done(aims.size());
    int choices = 0;
    int empty = 0;
    int moves = 0;
    LeftToDo left = leftToDo(*status.tasks, table);
    Wait forAnything;
    Wait forAims;
    while (moves < ConsoleSolver::Moves && !status.isTaskDone() && status.moves() > 0) {
        choices += static_cast<int>(game->findMoves.moves.size());
        std::optional<GameMove> move = choose(player, *game);
        if (!move || !game->swipe.swipe(move->swipe, move->to)) {
            break;
        }
        ++moves;
        empty += countEmpty(table);
        LeftToDo before = std::exchange(left, leftToDo(*status.tasks, table));
        bool isNearer = left.aims < before.aims || left.heights < before.heights;
        forAims.add(isNearer);
        forAnything.add(isNearer || left.layers < before.layers);
        for (std::size_t i = 0; i < aims.size(); ++i) {
            if (done[i] == 0 && aims[i]->isFinished()) {
                done[i] = moves;
            }
        }
    }
    double played = std::max(1, moves);
    return fmt::format("{} {} {} {} {:.1f} {:.1f} {} {} {}\n",
                       status.isTaskDone() ? moves : SolverLevelResult::LostMoves, openingShuffles,
                       view.shuffles, removed.size(), choices / played, empty / played,
                       forAnything.longest, forAims.longest, fmt::join(done, " "));
}

} // namespace

int main() {
    platform().resources = std::make_shared<Resources>();
    Match3Config::init();
    int runs = 0;
    std::uint64_t seed = 0;
    std::string player;
    std::string code;
    while (std::cin >> runs >> seed >> player && std::getline(std::cin, code)) {
        LogCapture log; // each game says how many features it has
        auto level = SolverApi::getLevelTask(code, LevelAssistanceType::None).level;
        if (!level) {
            std::cerr << log.lines().back().text << '\n';
        }
        for (int run = 0; level && run < runs; ++run) {
            seedGlobalRandom(seed + static_cast<std::uint64_t>(run));
            std::cout << playOnce(*level, player);
        }
        std::cout << std::endl;
    }
}
