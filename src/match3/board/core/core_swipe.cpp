/*
 * Carries out a player's swap and, when asked, the reverse swap. A swap first plans the view's
 * records for both halves, then exchanges the pieces in the table, and finally hands over to the
 * detonation stage. The places of the last accepted swap are kept in lastSwipeInfo, which tells
 * swipe whether the detonation may know of a swap at all.
 */
#include "match3/board/core/core_swipe.h"

#include "match3/board/core/shuffle_match3_core.h"
#include "match3/board/model/assertion.h"
#include "match3/board/timeline/core_states.h"
#include "match3/board/timeline/movements.h"

#include <utility>

namespace match3 {

namespace {

Shared<StateChange> halfOfSwipe(int state, Point from, Point to, const Cell* cell,
                                bool isSwipeFrom) {
    auto argument = make<SwipeTaskArgument>();
    argument->isSwipeFrom = isSwipeFrom;
    argument->swipeToPointPtr = to;
    return StateChange::create(state, from, CoreDurations::Swipe, 0, cell->fruit->ID,
                               std::move(argument), true);
}

} // namespace

bool Core_Swipe::swipe(Point table_first, Point table_second) {
    // The click point is cleared even when the game has ended, so a selection doesn't survive a
    // refused swap.
    bool ended = core->gameRunner.isGameEnd();
    core->input.setClickPoint(std::nullopt);
    if (ended) {
        return false;
    }
    core->detonation.prepareForDetonation();
    swipeAction(table_first, table_second);
    DetonationOptions options{.userInitiated = true};
    // A refused swap must not be undone, even when pieces fall into its cells now.
    if (lastSwipeInfo) {
        options.swipeFrom = table_first;
        options.swipeTo = table_second;
    }
    core->detonation.startDetonation(options);
    return true;
}

void Core_Swipe::swipeAction(Point t1, Point t2) {
    // Forgetting the previous swap first means that a refused one leaves lastSwipeInfo empty,
    // which is how swipe recognises the refusal.
    clearLastSwipeInfo();
    Cell* cell1 = algorithm->table->getCell(t1);
    Cell* cell2 = algorithm->table->getCell(t2);
    if (Cell::canSwipeCell(cell1) && Cell::canSwipeCell(cell2)) {
        planSwipe(CoreStates::SwipeForward, t1, t2, cell1, cell2);
        _swipeFruits(cell1, cell2);
        lastSwipeInfo = SwipedPlaces{t1, t2};
    }
}

// Leaves lastSwipeInfo as it is: only a forward swap sets it.
void Core_Swipe::swipeBack(Point t1, Point t2) {
    Cell* cell1 = algorithm->table->getCell(t1);
    Cell* cell2 = algorithm->table->getCell(t2);
    if (Cell::canSwipeCell(cell1) && Cell::canSwipeCell(cell2)) {
        planSwipe(CoreStates::SwipeBackward, t1, t2, cell1, cell2);
        _swipeFruits(cell1, cell2);
    }
}

// Must run before _swipeFruits, because each half takes the piece ID from its cell at this moment.
// After the exchange both records would name the wrong piece. Both halves go to the planner
// together, with one common start delay.
void Core_Swipe::planSwipe(int state, Point t1, Point t2, Cell* cell1, Cell* cell2) {
    StateChanges halves{halfOfSwipe(state, t1, t2, cell1, true),
                        halfOfSwipe(state, t2, t1, cell2, false)};
    TaskPlanner& planner = algorithm->taskPlanner;
    planner.addTasksWithDelayAsLastTimeframe(planner.getMinStartDelay(halves, 0), halves);
}

void Core_Swipe::_swipeFruits(Cell* cell1, Cell* cell2) {
    Assert::that(cell1->fruit && cell2->fruit);
    std::swap(cell1->fruit, cell2->fruit);
}

} // namespace match3
