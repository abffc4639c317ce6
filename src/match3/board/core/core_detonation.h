#pragma once

#include "framework/signals/callbacks.h"
#include "match3/board/core/core_stage.h"
#include "match3/board/host/in_play.h"
#include "match3/board/model/point.h"
#include "match3/fwd.h"

namespace match3 {

struct DetonationInPlay {
    int currentIteration = 1;   // the detonate-and-fall pass of the action, from 1
    int cycles = 0;             // of the action, in which something went off
    bool somethingFell = false; // in the action
    bool atRest = false;        // another pass would change nothing
};

// How an action runs.
struct DetonationOptions {
    bool allowNotMatchingMoves = false;
    bool noMoveSubtracting = false;
    bool noAnimationAutoStart = false;
    PointPtr swipeFrom; // both cells of a swap, or none
    PointPtr swipeTo;
    bool userInitiated = false;
    bool forceSubtractMove = false;
    int startFromIteration = 0;
};

// The whole reaction to one action, in one call: combos and figures go off, pieces fall and enter,
// and so on until the board rests; then the features may ask for more, the next moves are searched
// and the animation starts.
//
// A pass repeats its cycles until nothing falls; an action repeats passes until one detonates
// nothing. Some boards would never rest (one colour only, pieces that match and are removed by
// nobody): after `MaxCycles` detonating cycles the action is logged and ends normally.
class Core_Detonation : public CoreStage, public InPlay<DetonationInPlay> {
public:
    static constexpr int DetonationStartDelay_Swipe = 0;
    static constexpr int DetonationStartDelay_Other = 50;
    static constexpr int MaxCycles = 1000;

    using InPlay::InPlay;

    CallbackVoid hookAddBonusScore;
    CallbackVoid hookAddFruitColorsIfFew;

    void onCalculationStarted() {
        cycles = 0;
        somethingFell = false;
    }
    // The action has run too long: nothing goes off or falls any more.
    bool isCutShort() const { return cycles >= MaxCycles; }

    void prepareForDetonation(); // before every action
    bool startDetonation(const DetonationOptions& options);

    bool detonateEverything(int start_iteration);
    bool detonateAndFallDown(bool from_swipe); // one pass
    void detonateAndFallDownMatching();

    // Whether a swap of the two pieces would be a combo.
    bool isMatchingCombo(Point a, Point b) const;
    bool isConditionalCell(const Cell* cell) const;

    void addBonusScore();
    void addFruitColorsIfFew();

private:
    bool detonate(bool from_swipe);
    bool detonateSwipeCombo();
    bool findAndDetonateFigures(bool from_swipe);
    bool hasConditionalFruit() const;
    bool detonateConditionalFruits();
    PointList getDelayedDetonationPoints() const;
    bool detonateDelayedPoints(const PointList& list);

    void notifyDetonationStart(bool user_initiated);
    void notifyDetonationStep(int iteration);
    bool notifyDetonationFinished(bool has_something_detonated);
    void checkBoard() const; // debug builds only
};

} // namespace match3
