#pragma once

#include "framework/signals/signals.h"
#include "match3/board/core/core_aims.h"
#include "match3/board/core/core_boosters.h"
#include "match3/board/core/core_calculate_detonation.h"
#include "match3/board/core/core_detonation.h"
#include "match3/board/core/core_fall_down.h"
#include "match3/board/core/core_find_figures.h"
#include "match3/board/core/core_find_moves.h"
#include "match3/board/core/core_fruit_placement.h"
#include "match3/board/core/core_fruit_spawn.h"
#include "match3/board/core/core_game_runner.h"
#include "match3/board/core/core_input.h"
#include "match3/board/core/core_shuffle.h"
#include "match3/board/core/core_solver.h"
#include "match3/board/core/core_swipe.h"
#include "match3/board/core/game_status.h"
#include "match3/board/host/algorithm.h"
#include "match3/board/level/core_level_info.h"
#include "match3/fwd.h"

#include <memory>
#include <string>
#include <vector>

namespace match3 {

inline const Effect<> SwipeEffect{"Swipe"};
inline const Effect<> FallDownEffect{"FallDown"};
inline const Effect<> ScoreEffect{"Score"};
inline const Effect<> EndLevelEffect{"EndLevel"};
inline const Effect<> ShuffleEffect{"Shuffle"};
inline const Effect<> AimsEffect{"Aims"};

// The rules of every game, and its face to the level scene.
//
// An action (a swap, a booster, the opening, a shuffle, the bonus) is computed whole inside one
// call: the board is changed at once, and everything that is to be seen becomes a list of timed
// records, which the view plays later. One swap runs through the stages like this:
//
//     input -> swipe
//           -> detonation ( findFigures -> calculateDetonation -> fallDown -> fruitSpawn )*
//           -> findMoves ( -> shuffle ) -> the timeline is closed -> gameRunner uses up a move
//
// When the view has played it, it calls gameRunner back, which decides what comes next. The stages
// know no feature: what pieces and layers do is answered by the hooks that the extensions of the
// game have brought along.
class ShuffleMatch3Core : public AlgorithmExtension {
public:
    static inline const int ID = assignExtensionID();

    ShuffleMatch3Core();

    // A new game on a copy of the level. It lives as long as somebody holds its core.
    static std::shared_ptr<ShuffleMatch3Core>
    createGame(const ILevelInfoExtra& fullLevel, std::vector<Booster> starting_boosters = {});

    // For callbacks that may outlive the game.
    std::weak_ptr<ShuffleMatch3Core> self;

    SignalVoid signalSwipe; // the player has acted
    SignalVoid signalWin;
    SignalVoid signalLose;            // out of moves
    SignalVoid signalLoseNoMoves;     // the board is dead
    SignalVoid signalBonusScoreAdded; // the bonus has been played

    std::shared_ptr<GameStatus> game_status;
    LevelInfo* level_info = nullptr;
    ShuffleMatch3Core_LevelInfo* extension_level_info = nullptr;

    Core_Swipe swipe{this};
    Core_Detonation detonation{this};
    Core_FruitSpawn fruitSpawn{this};
    Core_Boosters boosters{this};
    Core_Input input{this};
    Core_GameRunner gameRunner{this};
    Core_Shuffle shuffle;
    Core_FindMoves findMoves;
    Core_FallDown fallDown{this};
    Core_FindFigures findFigures;
    Core_CalculateDetonation calculateDetonation{this};
    Core_Aims aims{this};
    Core_FruitPlacement fruitPlacement;
    Core_Solver solver;

    void startGame();
    std::string serializeTable() const { return fruitSpawn.serializeTable(); }

    int getId() const override { return ID; }
    void init() override;
    void onAnimationCalculationEnded() override;
    Effects getAnimationExtensions() override;
    std::vector<TimedCallback> hooksBeforeAnimationStart() override;
    void setUserInput(UserInput* user_input) override;
};

} // namespace match3
