#pragma once

#include "engine/frame/task.h"
#include "engine/values/event.h"
#include "game/devtools/solver/solver_level_result.h"
#include "game/fwd.h"
#include "match3/board/host/user_input.h"

#include <memory>

namespace game {

class SolverAlgorithm;

// The solver in the place of the player's finger. Without a screen it plays the whole level inside
// the call that starts it; on one it makes a move whenever the last has been shown, and a pause.
class ConsoleInput : public ShuffleMatch3Input {
public:
    static constexpr int MaxMoves = 100;
    static constexpr float SecondsBetweenMoves = 1.5F;

    Event<const GameMove&> signalMoveMade; // the board has reacted to it

    // Before each game; the callback is called once, at its end.
    void resetInput(std::shared_ptr<const SolverAlgorithm> newSolver, bool isInteractive,
                    CallbackSolver end);
    void startCalculations();
    std::shared_ptr<ShuffleMatch3Core> game() const { return manager.lock(); } // being played

    void setGameManager(ShuffleMatch3Core* core) override;
    void init(AnimationInterface* view) override;
    void startTrackingTouch() override { startCalculations(); }

private:
    bool nextMove();
    void planNextMove();
    Task<> moveAfterPause();
    void onAnimationStarted() { showing_ = true; }
    void onEndOfSwipe();
    void endGame();

    std::shared_ptr<const SolverAlgorithm> solver;
    std::weak_ptr<ShuffleMatch3Core> manager;
    Ref<AnimationInterface> view_;
    CallbackSolver endGameCallback;
    Task<> planned_; // the next move on a screen: there is never more than one
    bool showing_ = false;
    int moves_made = 0;
    bool interactive = false;
    bool started = false;
    bool ended = false;
};

} // namespace game
