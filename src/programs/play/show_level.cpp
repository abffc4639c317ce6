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

void act(ShuffleMatch3Core& game, const std::string& action) {
    Point a;
    Point b;
    char booster[16] = "";
    if (std::sscanf(action.c_str(), "%d,%d %d,%d", &a.x, &a.y, &b.x, &b.y) == 4) {
        game.swipe.swipe(a, b);
    } else if (std::sscanf(action.c_str(), "%15[A-Za-z] %d,%d", booster, &a.x, &a.y) == 3) {
        game.boosters.useBooster(enumValue<Booster>(booster).value());
        game.input.click(a);
    } else if (!game.findMoves.moves.empty()) {
        GameMove best = game.findMoves.moves.front();
        game.swipe.swipe(best.swipe, best.to);
    }
}

bool isMoving() {
    auto* board = Object::findAnywhere<BasicAnimation>();
    return board && board->animation_running;
}

// As soon as the board has come to rest.
Task<> actFirst(std::string action, bool& isActing) {
    LevelScene* scene = SolverApi::lastScene();
    while (!scene || !scene->game() || !scene->game()->gameRunner.game_started || isMoving()) {
        co_await nextFrame();
        scene = SolverApi::lastScene();
    }
    act(*scene->game(), action);
    isActing = true;
}

// Whoever tries a level may use every booster, and go on when it is lost.
void makeRich() {
    SolverApi::unlockAllCollections();
    Player& player = Api::Instance().currentPlayer();
    player.coins = 100'000;
    player.boosters.assign(enumMembers<Booster>().size(), 99);
    CoinsManager::Instance().init();
    BoosterManager::Instance().init();
}

} // namespace

int showLevel(ShowOptions options) {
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
        if (!options.action.empty()) {
            actFirst(options.action, isActing);
        }
    });
}
