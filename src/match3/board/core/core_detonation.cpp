/*
 * Works out the reaction to an action on the board model, in plain calls that return when nothing
 * more goes off. startDetonation runs passes through detonateEverything; each pass,
 * detonateAndFallDown, alternates hits with falls and leaves in atRest whether another pass is
 * worth running. currentIteration, cycles and somethingFell carry the progress of the action
 * across these calls, so prepareForDetonation has to come first. Only after the last pass are
 * moves searched, the board checked and the animation started.
 */
#include "match3/board/core/core_detonation.h"

#include "engine/values/log.h"
#include "match3/board/core/board_check.h"
#include "match3/board/core/shuffle_match3_core.h"
#include "match3/board/model/assertion.h"

#include <fmt/format.h>

#include <algorithm>

namespace match3 {

// Joins a calculation that is already active instead of starting a second one. The reset matters
// because a normal start expects currentIteration to be 1, while the previous action leaves it
// higher after any detonation.
void Core_Detonation::prepareForDetonation() {
    if (!core->gameRunner.calculationActive) {
        core->gameRunner.startAnimationCalculation();
    }
    currentIteration = 1;
}

bool Core_Detonation::startDetonation(const DetonationOptions& options) {
    // A start from 2 or later makes from_swipe false in the very first pass, so its figures get
    // the start delay of 50 instead of 0.
    if (options.startFromIteration != 0) {
        currentIteration = options.startFromIteration;
    }
    notifyDetonationStart(options.userInitiated);
    bool detonated = detonateEverything(std::max(options.startFromIteration, 1));
    if (options.swipeFrom && options.swipeTo && !detonated && !options.allowNotMatchingMoves) {
        core->swipe.swipeBack(*options.swipeFrom, *options.swipeTo);
        // What rested at a portal has gone on with this action, so other pieces may stand there now.
        if (somethingFell) {
            detonateAndFallDownMatching();
        }
    }
    // The listeners are asked once; what they wanted runs until it detonates nothing.
    if (notifyDetonationFinished(detonated)) {
        detonateAndFallDownMatching();
    }
    core->findMoves.findPossibleMoves();
    checkBoard();
    if (options.userInitiated) {
        core->gameRunner.onUserAction();
    }
    if (!options.noAnimationAutoStart) {
        algorithm->startAnimation();
    }
    // Here detonated covers the main reaction only: what the finish listeners set off afterwards
    // doesn't cost a move. noMoveSubtracting outweighs forceSubtractMove.
    if ((detonated || options.forceSubtractMove) && !options.noMoveSubtracting) {
        core->gameRunner.useMove();
    }
    return true;
}

bool Core_Detonation::detonateEverything(int start_iteration) {
    if (start_iteration == 1 && currentIteration != 1) {
        logError("prepareDetonation not called");
        currentIteration = 1;
    }
    bool detonated = false;
    while (detonateAndFallDown(currentIteration == 1)) {
        detonated = true;
        ++currentIteration;
        // The pass has already ended with a cycle in which nothing went off or fell, so the search
        // of one more pass is spared.
        if (atRest) {
            break;
        }
    }
    return detonated;
}

// The result says whether something went off in this pass, atRest whether its last cycle was idle.
// A match that is followed by falls and then by an idle cycle gives true for both, and
// detonateEverything stops after one pass.
bool Core_Detonation::detonateAndFallDown(bool from_swipe) {
    PointList delayed;
    bool detonated = false;
    int fallen = 0;
    atRest = false;
    do {
        // Once the limit is reached, the next pass breaks here at once and returns false, which
        // ends the loops of the callers too.
        if (isCutShort()) {
            break;
        }
        // The points were collected after the last fall, so they have to be hit before anything
        // moves again. The fall that follows fills their holes before figures are searched.
        bool now = detonateDelayedPoints(delayed);
        if (now) {
            core->fallDown.fallDown();
        }
        now |= detonate(from_swipe);
        now |= detonateConditionalFruits();
        if (now) {
            // The listeners hear of a pass once, at its first detonating cycle, however many
            // cycles follow.
            if (!detonated) {
                notifyDetonationStep(currentIteration);
            }
            detonated = true;
            // The test is for equality, so that an endless board is logged once and not on each
            // further cycle.
            if (++cycles == MaxCycles) {
                logError(fmt::format("Level {} doesn't come to rest", core->level_info->levelId));
            }
        }
        fallen = core->fallDown.fallDown();
        somethingFell |= fallen > 0;
        delayed = getDelayedDetonationPoints();
        // Only the first cycle can be the direct result of the swap; figures made by falling
        // pieces get the other start delay.
        from_swipe = false;
        atRest = !now && fallen == 0;
    } while (fallen > 0 || !delayed.empty());
    // A conditional piece may answer differently next time though the board hasn't changed, so its
    // presence keeps the passes going until one detonates nothing.
    atRest = atRest && !hasConditionalFruit();
    return detonated;
}

void Core_Detonation::detonateAndFallDownMatching() {
    while (detonateAndFallDown(false) && !atRest) {
    }
}

// Both kinds are tried, the combo first, while the swap is still known. Clearing it afterwards
// keeps later cycles from setting off the same combo again.
bool Core_Detonation::detonate(bool from_swipe) {
    bool detonated = detonateSwipeCombo();
    detonated |= findAndDetonateFigures(from_swipe);
    core->swipe.clearLastSwipeInfo();
    return detonated;
}

namespace {

SwipeInfo lookAt(const Algorithm& algorithm, SwipedPlaces places) {
    return {places, algorithm.table->getCell(places.swipe), algorithm.table->getCell(places.to)};
}

// Two normal pieces are nobody's combo. Nearly all swaps and pairs are such, so nobody is asked.
bool mayBeCombo(const SwipeInfo& swipe) {
    auto isSpecial = [](const Cell* cell) {
        return cell->fruit && cell->fruit->type != FruitType::Normal;
    };
    return isSpecial(swipe.swipeCell) || isSpecial(swipe.toCell);
}

// Processors are asked in order until one answers true. With detonate false they are only asked,
// with true the one that answers sets the combo off.
bool isCombo(const Algorithm& algorithm, const SwipeInfo& swipe, bool detonate) {
    const auto& processors = algorithm.swipeComboProcessors;
    return mayBeCombo(swipe) &&
           std::any_of(processors.begin(), processors.end(),
                       [&](const auto& processor) { return processor(swipe, detonate); });
}

} // namespace

bool Core_Detonation::detonateSwipeCombo() {
    const SwipedPlaces* swiped = core->swipe.getLastSwipeInfo();
    return swiped && isCombo(*algorithm, lookAt(*algorithm, *swiped), true);
}

bool Core_Detonation::isMatchingCombo(Point a, Point b) const {
    SwipeInfo swipe = lookAt(*algorithm, {a, b});
    // The swipe checks come first, so that isCombo looks only at cells whose pieces can be
    // swapped.
    return Cell::canSwipeCell(swipe.swipeCell) && Cell::canSwipeCell(swipe.toCell) &&
           isCombo(*algorithm, swipe, false);
}

bool Core_Detonation::findAndDetonateFigures(bool from_swipe) {
    Figures figures = core->findFigures.findFigures();
    core->calculateDetonation.detonateMultipleFiguresAndAnimate(
        figures, 0, from_swipe ? DetonationStartDelay_Swipe : DetonationStartDelay_Other);
    // Figures that were found count as a detonation even if no calculator removed a piece, which
    // is how a board can reach MaxCycles.
    return !figures.empty();
}

bool Core_Detonation::isConditionalCell(const Cell* cell) const {
    return Cell::hasFruit(cell) && cell->fruit->isConditionalFruit;
}

// Such a piece may go off for a reason that lies outside the board.
bool Core_Detonation::hasConditionalFruit() const {
    const auto& cells = algorithm->table->cells();
    return !algorithm->calculatorConditionalFruit.empty() &&
           std::any_of(cells.begin(), cells.end(),
                       [this](const Cell& cell) { return isConditionalCell(&cell); });
}

bool Core_Detonation::detonateConditionalFruits() {
    if (algorithm->calculatorConditionalFruit.empty()) {
        return false;
    }
    bool detonated = false;
    // The walk changes the board as it goes, so each cell is tested when its turn comes, not
    // beforehand.
    algorithm->table->forEach([&](Cell* cell, Point p) {
        if (isConditionalCell(cell)) {
            detonated |= core->calculateDetonation.detonateConditionalPoint(
                0, p, cell, false, DetonationStartDelay_Other);
        }
    });
    return detonated;
}

PointList Core_Detonation::getDelayedDetonationPoints() const {
    PointList delayed;
    const auto& cells = algorithm->table->cells();
    // This scan stops at the first hit and spares a board without such pieces the full walk below.
    if (std::none_of(cells.begin(), cells.end(),
                     [](const Cell& cell) { return Cell::isDelayedDetonation(&cell); })) {
        return delayed;
    }
    algorithm->table->forEach([&](const Cell* cell, Point p) {
        if (Cell::isDelayedDetonation(cell)) {
            delayed.push_back(p);
        }
    });
    return delayed;
}

bool Core_Detonation::detonateDelayedPoints(const PointList& list) {
    core->calculateDetonation.detonateDelayedPoints(list, 0);
    return !list.empty();
}

void Core_Detonation::notifyDetonationStart(bool user_initiated) {
    for (const auto& callback : algorithm->callbacksDetonationStart) {
        callback(user_initiated);
    }
}

void Core_Detonation::notifyDetonationStep(int iteration) {
    for (const auto& callback : algorithm->callbacksDetonationStep) {
        callback(iteration);
    }
}

bool Core_Detonation::notifyDetonationFinished(bool has_something_detonated) {
    bool more = false;
    for (const auto& callback : algorithm->callbacksDetonationFinish) {
        // The call stands on the right of the assignment so that each listener is called, even
        // after one has asked for more.
        more |= callback(has_something_detonated);
    }
    return more;
}

void Core_Detonation::addBonusScore() {
    core->gameRunner.startAnimationCalculation();
    if (hookAddBonusScore) {
        hookAddBonusScore();
    }
    checkBoard();
    algorithm->startAnimation();
}

void Core_Detonation::checkBoard() const {
#ifndef NDEBUG
    // An action that was cut short may leave matches or holes behind, which would be reported here
    // as faults.
    if (!isCutShort()) {
        std::string fault = findBoardFault(*core);
        Assert::that(fault.empty(), fault);
    }
#endif
}

void Core_Detonation::addFruitColorsIfFew() {
    if (hookAddFruitColorsIfFew) {
        hookAddFruitColorsIfFew();
    }
}

} // namespace match3
