#include "engine/ui/scroll_view.h"

#include "engine/drawing/camera.h"
#include "engine/frame/clock.h"
#include "engine/objects/field_kinds.h"
#include "engine/ui/collider.h"
#include "engine/ui/drag_item.h"

#include <algorithm>
#include <cmath>
#include <stdexcept>

namespace engine {

namespace {

constexpr float homeStrength = 13;   // of the spring that brings the content back
constexpr float swingFriction = 5;   // the share of its speed that it loses in a second
constexpr float beyondShare = 0.5f;  // how much the content follows a finger out of its bounds
constexpr float wheelDistance = 120; // units for a notch
constexpr float smallestStep = 0.5f;

} // namespace

void ScrollView::describe(ComponentClass& c) {
    c.optional("movement", &ScrollView::movement);
    c.optional("contentPivot", &ScrollView::contentPivot);
    c.optional("onDragStarted", &ScrollView::dragStarted);
    c.optional("onDragFinished", &ScrollView::dragFinished);
    c.needs<Panel>();
}

void ScrollView::onStart() {
    object().findOrAdd<BoxCollider>(); // for a finger that comes down between two rows
    object().findOrAdd<DragScroll>();
    // Grids inside set their cells when they start, which is later.
    layOutLater(bind(this, &ScrollView::resetPosition));
}

Panel& ScrollView::panel() const {
    Panel* panel = object().find<Panel>();
    return panel ? *panel
                 : throw std::logic_error("the scroll view " + object().name() + " has no panel");
}

Vec2 ScrollView::allowed(Vec2 distance) const {
    return {canMoveHorizontally() ? distance.x : 0, canMoveVertically() ? distance.y : 0};
}

bool ScrollView::shouldMove() const {
    Box content = contentBounds();
    Box window = panel().box();
    return (canMoveHorizontally() && content.width() > window.width() + smallestStep) ||
           (canMoveVertically() && content.height() > window.height() + smallestStep);
}

Vec2 ScrollView::correction() const {
    Box content = contentBounds();
    Box window = panel().box();
    Vec2 share = shareOf(contentPivot);
    auto along = [](float low, float high, float windowLow, float windowHigh, float side) {
        if (high - low <= windowHigh - windowLow) {
            return std::lerp(windowLow, windowHigh, side) - std::lerp(low, high, side);
        }
        return low > windowLow ? windowLow - low : high < windowHigh ? windowHigh - high : 0.0f;
    };
    return allowed({along(content.left, content.right, window.left, window.right, share.x),
                    along(content.bottom, content.top, window.bottom, window.top, share.y)});
}

void ScrollView::resetPosition() {
    stopSpring();
    swing_ = {};
    Vec2 share = shareOf(contentPivot);
    moveRelative(allowed(panel().box().at(share) - contentBounds().at(share)));
}

void ScrollView::moveRelative(Vec2 distance) {
    object().setLocalPosition(object().localPosition() + distance);
    panel().setClipOffset(panel().clipOffset() - distance);
}

bool ScrollView::restrictWithinBounds(bool instantly) {
    Vec2 back = correction();
    if (std::abs(back.x) < smallestStep && std::abs(back.y) < smallestStep) {
        return false;
    }
    if (instantly) {
        stopSpring();
        moveRelative(back);
    } else {
        springTo(object().localPosition().xy() + back, homeStrength);
    }
    return true;
}

void ScrollView::springTo(Vec2 position, float strength, Delegate<bool> finished) {
    stopSpring();
    swing_ = {};
    spring_ = Spring{position, strength, std::move(finished)};
}

void ScrollView::stopSpring() {
    if (std::optional<Spring> stopped = std::exchange(spring_, std::nullopt);
        stopped && stopped->finished) {
        stopped->finished(false);
    }
}

void ScrollView::press(bool pressed) {
    pressed_ = pressed;
    if (pressed) {
        stopSpring();
        swing_ = movedInFrame_ = {};
        return;
    }
    // Also without a drag: the press may have stopped it on its way back.
    if (restrictWithinBounds(false)) {
        swing_ = {};
    }
    if (std::exchange(dragging_, false)) {
        dragFinished.Invoke();
    }
}

bool ScrollView::takesDrag(Vec2 pixels) const {
    bool fits = movement == Movement::Free ||
                canMoveHorizontally() == (std::abs(pixels.x) > std::abs(pixels.y));
    return fits && enabled() && shouldMove();
}

void ScrollView::drag(Vec2 pixels) {
    if (!enabled() || !shouldMove()) {
        return;
    }
    if (const Object* pressed = uiTouches().current().pressed.get()) {
        uiTouches().preventClick(*pressed);
    }
    const Camera* camera = Camera::ofLayer(object().layer());
    Vec3 way = camera ? pixels / camera->pixelsPerUnit() : pixels;
    const Object* parent = object().parent();
    Vec2 distance = allowed((parent ? parent->directionToLocal(way) : way).xy());
    Vec2 beyond = correction();
    distance = {beyond.x != 0 ? distance.x * beyondShare : distance.x,
                beyond.y != 0 ? distance.y * beyondShare : distance.y};
    moveRelative(distance);
    movedInFrame_ += distance;
    if (!std::exchange(dragging_, true)) {
        dragStarted.Invoke();
    }
}

void ScrollView::turnWheel(float notches) {
    if (enabled() && shouldMove()) {
        float distance = notches * wheelDistance;
        moveRelative(canMoveVertically() ? Vec2{0, -distance} : Vec2{distance, 0});
        restrictWithinBounds(true);
    }
}

void ScrollView::onUpdate() {
    float passed = gameClock().frameTime();
    const Panel* panel = object().find<Panel>();
    if (passed <= 0 || !panel) {
        return;
    }
    Vec2 size = panel->box().size();
    if (size != std::exchange(windowSize_, size)) { // as the screen's
        restrictWithinBounds(true);
    }
    if (pressed_) {
        // Smoothed, because fingers come to rest unevenly.
        swing_ = swing_ * 0.5f + movedInFrame_ / passed * 0.5f;
        movedInFrame_ = {};
    } else if (spring_) {
        Vec2 way = spring_->target - object().localPosition().xy();
        bool arrived = way.length() < smallestStep;
        moveRelative(arrived ? way : way * (1 - std::exp(-spring_->strength * passed)));
        if (arrived) {
            Delegate<bool> finished = std::move(spring_->finished);
            spring_.reset();
            if (finished) {
                finished(true);
            }
        }
    } else if (swing_ != Vec2()) {
        moveRelative(swing_ * passed);
        swing_ = swing_ * std::exp(-swingFriction * passed);
        if (restrictWithinBounds(false) || swing_.length() < 10) {
            swing_ = {};
        }
    }
}

void ScrollView::onDisable() {
    stopSpring();
    swing_ = {};
    pressed_ = dragging_ = false;
}

void DragScroll::describe(ComponentClass& c) { c.optional("scrollView", &DragScroll::scrollView); }

std::vector<ScrollView*> DragScroll::views() const {
    std::vector<ScrollView*> found;
    ScrollView* next = scrollView ? scrollView.get() : object().findInParents<ScrollView>();
    while (next) {
        found.push_back(next);
        const Object* above = next->object().parent();
        next = above ? above->findInParents<ScrollView>() : nullptr;
    }
    return found;
}

void DragScroll::onPress(bool pressed) {
    pressed_ = pressed;
    dragged_ = nullptr;
    for (ScrollView* view : views()) {
        view->press(pressed);
    }
}

// Without the row under the finger, nobody would tell the list of the release.
void DragScroll::onDisable() {
    if (pressed_) {
        onPress(false);
    }
}

void DragScroll::onDrag(Vec2 pixels) {
    const DragItem* item = object().find<DragItem>();
    if (item && item->isDragging()) {
        return;
    }
    if (!dragged_) {
        std::vector<ScrollView*> found = views();
        auto fits = std::find_if(found.begin(), found.end(),
                                 [&](const ScrollView* view) { return view->takesDrag(pixels); });
        // Fingers begin a little askew.
        auto first = std::find_if(found.begin(), found.end(),
                                  [](const ScrollView* view) { return view->shouldMove(); });
        dragged_ = fits != found.end() ? *fits : first != found.end() ? *first : nullptr;
    }
    if (dragged_) {
        dragged_->drag(pixels);
    }
}

void DragScroll::onWheel(float notches) {
    for (ScrollView* view : views()) {
        if (view->enabled() && view->shouldMove()) {
            view->turnWheel(notches);
            return;
        }
    }
}

} // namespace engine
