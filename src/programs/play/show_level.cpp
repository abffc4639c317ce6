#include "programs/play/show_level.h"

#include "engine/frame/task.h"
#include "engine/objects/object.h"
#include "engine/scenes/template.h"
#include "engine/values/enum_names.h"
#include "engine/values/random.h"
#include "framework/texts/translation.h"
#include "game/board_view/basic_animation.h"
#include "game/boosters/booster_manager.h"
#include "game/components.h"
#include "game/devtools/solver/find_level.h"
#include "game/devtools/solver/solver_api.h"
#include "game/devtools/solver/tried_level.h"
#include "game/player/api.h"
#include "game/player/player.h"
#include "game/shops/coins_manager.h"
#include "match3/board/core/shuffle_match3_core.h"
#include "match3/features/match3_config.h"

#include <cstdio>
#include <functional>
#include <optional>
#include <stdexcept>

using namespace game;

namespace {

void openLevel(const ShowOptions& options) {
    LevelScene::Params level = findLevel(options.level);
    if (options.isWatched) {
        SolverApi::openSolverScene(std::move(level));
    } else {
        SolverApi::openLevelScene(std::move(level));
    }
}

using Act = std::function<void(ShuffleMatch3Core&)>;

Act readAct(const std::string& text) {
    Point a;
    Point b;
    char name[16] = "";
    if (text == "best") {
        return [](ShuffleMatch3Core& game) {
            if (!game.findMoves.moves.empty()) {
                GameMove best = game.findMoves.moves.front();
                game.swipe.swipe(best.swipe, best.to);
            }
        };
    }
    if (std::sscanf(text.c_str(), "%d,%d %d,%d", &a.x, &a.y, &b.x, &b.y) == 4) {
        return [=](ShuffleMatch3Core& game) { game.swipe.swipe(a, b); };
    }
    if (std::sscanf(text.c_str(), "%15[A-Za-z] %d,%d", name, &a.x, &a.y) == 3) {
        if (std::optional<Booster> booster = enumValue<Booster>(name)) {
            return [=](ShuffleMatch3Core& game) {
                game.boosters.useBooster(*booster);
                game.input.click(a);
            };
        }
    }
    throw std::invalid_argument("\"" + text +
                                "\" is no move, as \"3,4 3,5\", \"Bomb 3,4\" or \"best\" are");
}

bool isMoving() {
    auto* board = Object::findAnywhere<BasicAnimation>();
    return board && board->animation_running;
}

// As soon as the board has come to rest.
Task<> actFirst(Act act, bool& isActing) {
    LevelScene* scene = SolverApi::lastScene();
    while (!scene || !scene->game() || !scene->game()->gameRunner.game_started || isMoving()) {
        co_await nextFrame();
        scene = SolverApi::lastScene();
    }
    act(*scene->game());
    isActing = true;
}

// Whoever tries a level may use every booster, and go on when it is lost.
void makeRich() {
    SolverApi::unlockAllCollections();
    Player& player = Api::Instance().playerBypassingActions();
    player.coins = 100'000;
    player.boosters.assign(enumMembers<Booster>().size(), 99);
    CoinsManager::Instance().init();
    BoosterManager::Instance().init();
}

} // namespace

int showLevel(ShowOptions options) {
    Act act = options.action.empty() ? Act() : readAct(options.action);
    bool isActing = false;
    options.window.title = options.level;
    options.window.isFilming = [&] { return isActing && isMoving(); };
    return runInWindow(options.window, [&] {
        Match3Config::init();
        registerAllComponents();
        framework::Translation::Instance().init();
        Template::named("GlobalIconStorage").create();
        makeRich();
        seedGlobalRandom(static_cast<std::uint64_t>(options.seed));
        TriedLevel::leadTo([options] { openLevel(options); }); // once more
        openLevel(options);
        if (act) {
            actFirst(act, isActing);
        }
    });
}
