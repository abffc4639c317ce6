/*
 * Turns taps into swaps or booster uses, and forwards touch control to the input object when there
 * is one. An armed booster takes precedence over the selection, and selection changes here go
 * through setClickPoint, which keeps the field, the view and the hook in step.
 */
#include "match3/board/core/core_input.h"

#include "match3/board/core/shuffle_match3_core.h"

#include <cstdlib>

namespace match3 {

void Core_Input::setUserInput(ShuffleMatch3Input* input) {
    user_input = input;
    // The input gets the view that is set at this moment; one set later isn't passed on from here.
    input->init(algorithm->animation.get());
    input->setGameManager(core);
}

void Core_Input::click(Point point) {
    if (core->boosters.hasNextBooster) {
        core->boosters.applyBoosterToPointIfCan(point);
        setClickPoint(std::nullopt);
    } else if (click_point) {
        if (canClickOnPoint(point) && isPointsNearBy(*click_point, point)) {
            core->swipe.swipe(*click_point, point);
        } else {
            // A tap elsewhere only drops the selection; selecting the new cell takes another tap.
            setClickPoint(std::nullopt);
        }
    } else if (canClickOnPoint(point)) {
        setClickPoint(point);
    }
}

void Core_Input::setClickPoint(PointPtr point) {
    click_point = point;
    if (AnimationInterface* view = algorithm->animation.get()) {
        view->setClickPoint(point);
    }
    if (hook_setClickPoint) {
        hook_setClickPoint(point);
    }
}

bool Core_Input::canClickOnPoint(Point t_p) const {
    const Cell* cell = algorithm->table->getCell(t_p);
    return core->boosters.hasNextBooster ? core->boosters.canApplyBooster(cell)
                                         : Cell::canSwipeCell(cell);
}

bool Core_Input::isPointsNearBy(Point a, Point b) {
    // Counts steps along both axes: (2,3) and (3,3) give 1, the diagonal (3,4) gives 2, and the
    // same cell gives 0.
    return std::abs(a.x - b.x) + std::abs(a.y - b.y) == 1;
}

void Core_Input::enableSwipe() {
    if (auto* input = user_input.get()) {
        input->enableSwipe();
    }
}

void Core_Input::disableSwipe() {
    if (auto* input = user_input.get()) {
        input->disableSwipe();
    }
}

void Core_Input::startTrackingTouch() {
    if (auto* input = user_input.get()) {
        input->startTrackingTouch();
    }
}

void Core_Input::stopTrackingTouch() {
    if (auto* input = user_input.get()) {
        input->stopTrackingTouch();
    }
}

} // namespace match3
