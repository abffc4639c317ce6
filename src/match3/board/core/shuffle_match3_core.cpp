/*
 * Builds a game and connects its stages. createGame copies the level, lets the algorithm create
 * this core as one of its extensions, and adds status and boosters. init then gives each stage its
 * pointers, and startGame sets the aims and the runner going before the view. Later calls from the
 * host are passed on to the stages concerned.
 */
#include "match3/board/core/shuffle_match3_core.h"

namespace match3 {

ShuffleMatch3Core::ShuffleMatch3Core() = default;

std::shared_ptr<ShuffleMatch3Core>
ShuffleMatch3Core::createGame(const ILevelInfoExtra& fullLevel,
                              std::vector<Booster> starting_boosters) {
    std::shared_ptr<LevelInfo> level = fullLevel.levelInfo()->clone();
    auto status = std::make_shared<GameStatus>();
    status->setLevelInfo(*level);

    auto game = std::make_shared<Algorithm>(level->table.get(),
                                            ExtendedLevelInfo{level, fullLevel.assistanceType()});
    // Shares ownership with the algorithm but points at the extension inside it, so holding the
    // core keeps the whole game alive.
    std::shared_ptr<ShuffleMatch3Core> core(game, game->getExtension<ShuffleMatch3Core>());
    // Weak, because a shared pointer to itself would keep the game from ever being freed.
    core->self = core;
    core->game_status = std::move(status);
    core->boosters.setStartingBooster(std::move(starting_boosters));
    return core;
}

void ShuffleMatch3Core::init() {
    // Set before the stages are initialised, so that an init which looks at the level through the
    // core finds it.
    level_info = algorithm->levelInfo;
    extension_level_info =
        level_info->getExtensionInfo<ShuffleMatch3Core_LevelInfo>(ShuffleMatch3Core_LevelInfo::ID);

    // init isn't virtual: calling it on the member's own type is what selects a stage's own
    // version. Each stage takes its algorithm pointer from the core here and can't be used
    // earlier.
    swipe.init(this);
    detonation.init(this);
    fruitSpawn.init(this);
    boosters.init(this);
    input.init(this);
    gameRunner.init(this);
    shuffle.init(this);
    findMoves.init(this);
    fallDown.init(this);
    findFigures.init(this);
    calculateDetonation.init(this);
    aims.init(this);
    solver.init(this);
    fruitPlacement.init(this);
}

void ShuffleMatch3Core::startGame() {
    aims.startGame();
    gameRunner.prepareForGame();
    // A game may run without a view; then there is nothing to initialise.
    if (AnimationInterface* view = algorithm->animation.get()) {
        view->init();
    }
}

void ShuffleMatch3Core::onAnimationCalculationEnded() {
    // Boosters go first, so their part is finished before the runner decides what comes next.
    boosters.onAnimationCalculationEnded();
    gameRunner.onAnimationCalculationEnded();
}

Effects ShuffleMatch3Core::getAnimationExtensions() {
    return {SwipeEffect(),    FallDownEffect(), ScoreEffect(),
            EndLevelEffect(), ShuffleEffect(),  AimsEffect()};
}

std::vector<TimedCallback> ShuffleMatch3Core::hooksBeforeAnimationStart() {
    return {member<&Core_Aims::hookBeforeAnimationStart>(&aims)};
}

void ShuffleMatch3Core::setUserInput(UserInput* user_input) {
    // Input of another kind, null, or no longer alive is ignored, and the present input stays.
    auto* touch = dynamic_cast<ShuffleMatch3Input*>(user_input);
    if (touch && touch->isAlive()) {
        input.setUserInput(touch);
    }
}

} // namespace match3
