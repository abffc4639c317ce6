/*
 * Follows one finger at a time and hands the game a click or a swipe. press_ holds the touch that
 * counts, early_ one that came down while tracking was off, and startTrackingTouch turns the
 * second into the first through begin. The signals of the animation switch tracking off and on.
 * init must come before setGameManager, which listens to the animation that init stored, and
 * destroy undoes both. The game is held weakly, so it may go first.
 */
#include "game/board_view/mouse_input.h"

#include "engine/objects/object.h"
#include "game/board_view/basic_animation.h"
#include "match3/board/core/shuffle_match3_core.h"
#include "match3/board/host/animation_interface.h"

#include <algorithm>
#include <cmath>
#include <utility>

namespace game {

void MouseInput::init(AnimationInterface* newAnimation) {
    animation_ = newAnimation;
    // Null for another kind of animation: then no piece is lifted, but taps and swaps still work.
    view_ = dynamic_cast<BasicAnimation*>(newAnimation);
}

void MouseInput::setGameManager(ShuffleMatch3Core* newManager) {
    manager = newManager->self;
    animation_->signalAnimationStarted.AddListener(bind(this, &MouseInput::onAnimationStart));
    animation_->signalAnimationFinished.AddListener(bind(this, &MouseInput::onAnimationEnd));
}

void MouseInput::destroy() {
    // Must come first, while view_ is still set, so that a lifted piece is put down again.
    stopTrackingTouch();
    if (animation_) {
        animation_->signalAnimationStarted.RemoveListener(
            bind(this, &MouseInput::onAnimationStart));
        animation_->signalAnimationFinished.RemoveListener(bind(this, &MouseInput::onAnimationEnd));
    }
    animation_ = nullptr;
    view_ = nullptr;
    manager.reset();
}

void MouseInput::startTrackingTouch() {
    is_tracking_touch = !manager.expired();
    allow_tracking_touch = true;
    // The early touch is taken out as it is used, so it can begin only one press. Without a game
    // it stays where it is.
    if (std::optional<Early> touch = is_tracking_touch ? std::exchange(early_, {}) : std::nullopt) {
        begin(*touch);
    }
}

void MouseInput::stopTrackingTouch() {
    is_tracking_touch = false;
    endPress();
}

void MouseInput::onAnimationStart() {
    // The press is dropped and not kept as an early one, so this finger has to come down anew. A
    // restriction to clicks also ends here.
    stopTrackingTouch();
    enableSwipe();
}

void MouseInput::onAnimationEnd() {
    // Until startTrackingTouch has been called once, the end of an animation doesn't open the
    // board.
    if (allow_tracking_touch) {
        startTrackingTouch();
    }
}

void MouseInput::begin(const Early& touch) {
    // While one finger holds a cell, a second is ignored.
    if (Point p = animation_->getTouchPoint(touch.position); !press_ && canTouch(p)) {
        press_ = Press{touch.finger, touch.position, p};
        if (view_) {
            view_->liftPiece(p, true);
        }
    }
}

std::optional<MouseInput::Press> MouseInput::endPress() {
    if (press_ && view_) {
        view_->liftPiece(press_->cell, false);
    }
    return std::exchange(press_, std::nullopt);
}

void MouseInput::onPress(bool pressed) {
    Early touch{uiTouches().current().finger, touchPosition()};
    if (pressed && is_tracking_touch) {
        begin(touch);
    } else if (pressed) {
        early_ = touch;
    } else if (early_ && early_->finger == touch.finger) {
        early_.reset();
    } else if (press_ && press_->finger == touch.finger) {
        // The finger may have left its cell without a drag being told. If this makes a swipe,
        // press_ is empty afterwards and no tap follows.
        onDrag({});
        // Of a press that was broken off nothing lies below.
        if (std::optional<Press> tapped = endPress();
            tapped && uiTouches().objectBelow() == &object() &&
            animation_->getTouchPoint(touchPosition()) == tapped->cell) {
            manager.lock()->input.click(tapped->cell);
        }
    }
}

// Quick fingers are far away before the first drag is told, perhaps beyond the board. What counts is
// the neighbour on the side to which the finger has gone.
void MouseInput::onDrag(Vec2) {
    if (early_ && early_->finger == uiTouches().current().finger) {
        early_->position = touchPosition();
    }
    if (!press_ || press_->finger != uiTouches().current().finger || only_click) {
        return;
    }
    Vec2 position = touchPosition();
    if (animation_->getTouchPoint(position) == press_->cell) {
        return;
    }
    Point start = press_->cell;
    Point target = start + stepTowards(position - press_->position);
    // A neighbour that can't be touched leaves the press alive, so the finger may still turn to
    // another one.
    if (canTouch(target)) {
        endPress();
        manager.lock()->swipe.swipe(start, target);
    }
}

// The view knows how the board is turned.
Point MouseInput::stepTowards(Vec2 way) const {
    constexpr float farAway = 1e5f;
    // The longer part of the way decides, and a tie goes to x. A way of (30,-12) becomes a point
    // far along x from the press; if that falls in cell (9,4) and the press was in (3,4), the step
    // is (1,0). The way must not be zero, as its length divides.
    Vec2 side = std::abs(way.x) >= std::abs(way.y) ? Vec2{way.x, 0} : Vec2{0, way.y};
    Point edge = animation_->getTouchPoint(press_->position + side * (farAway / side.length()));
    auto sign = [](int difference) { return (difference > 0) - (difference < 0); };
    return {sign(edge.x - press_->cell.x), sign(edge.y - press_->cell.y)};
}

Vec2 MouseInput::touchPosition() const {
    return object().pointToLocal(uiTouches().worldPoint()).xy();
}

bool MouseInput::canTouch(Point p) const {
    std::shared_ptr<ShuffleMatch3Core> game = manager.lock();
    // No list allows all cells, an empty list none.
    return game && game->input.canClickOnPoint(p) &&
           (!only_swipe_points || std::find(only_swipe_points->begin(), only_swipe_points->end(),
                                            p) != only_swipe_points->end());
}

} // namespace game
