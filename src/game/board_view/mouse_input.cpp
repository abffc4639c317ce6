#include "game/board_view/mouse_input.h"

#include "engine/objects/object.h"
#include "match3/board/core/shuffle_match3_core.h"
#include "match3/board/host/animation_interface.h"

#include <algorithm>
#include <cmath>
#include <utility>

namespace game {

void MouseInput::setGameManager(ShuffleMatch3Core* newManager) {
    manager = newManager->self;
    animation_->signalAnimationStarted.AddListener(bind(this, &MouseInput::onAnimationStart));
    animation_->signalAnimationFinished.AddListener(bind(this, &MouseInput::onAnimationEnd));
}

void MouseInput::destroy() {
    stopTrackingTouch();
    if (animation_) {
        animation_->signalAnimationStarted.RemoveListener(
            bind(this, &MouseInput::onAnimationStart));
        animation_->signalAnimationFinished.RemoveListener(bind(this, &MouseInput::onAnimationEnd));
    }
    animation_ = nullptr;
    manager.reset();
}

void MouseInput::startTrackingTouch() {
    is_tracking_touch = !manager.expired();
    allow_tracking_touch = true;
}

void MouseInput::stopTrackingTouch() {
    is_tracking_touch = false;
    press_.reset();
}

void MouseInput::onAnimationStart() {
    stopTrackingTouch();
    enableSwipe();
}

void MouseInput::onAnimationEnd() {
    if (allow_tracking_touch) {
        startTrackingTouch();
    }
}

void MouseInput::onPress(bool pressed) {
    int finger = uiTouches().current().finger;
    if (pressed && is_tracking_touch && !press_) {
        Vec2 position = touchPosition();
        if (Point p = animation_->getTouchPoint(position); canTouch(p)) {
            press_ = Press{finger, position, p};
        }
    } else if (!pressed && press_ && press_->finger == finger) {
        onDrag({});
        // Of a press that was broken off nothing lies below.
        if (std::optional<Press> tapped = std::exchange(press_, std::nullopt);
            tapped && uiTouches().objectBelow() == &object() &&
            animation_->getTouchPoint(touchPosition()) == tapped->cell) {
            manager.lock()->input.click(tapped->cell);
        }
    }
}

// Quick fingers are far away before the first drag is told, perhaps beyond the board. What counts is
// the neighbour on the side to which the finger has gone.
void MouseInput::onDrag(Vec2) {
    if (!press_ || press_->finger != uiTouches().current().finger || only_click) {
        return;
    }
    Vec2 position = touchPosition();
    if (animation_->getTouchPoint(position) == press_->cell) {
        return;
    }
    Point start = press_->cell;
    Point target = start + stepTowards(position - press_->position);
    if (canTouch(target)) {
        press_.reset();
        manager.lock()->swipe.swipe(start, target);
    }
}

// The view knows how the board is turned.
Point MouseInput::stepTowards(Vec2 way) const {
    constexpr float farAway = 1e5f;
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
    return game && game->input.canClickOnPoint(p) &&
           (!only_swipe_points || std::find(only_swipe_points->begin(), only_swipe_points->end(),
                                            p) != only_swipe_points->end());
}

} // namespace game
