#include "game/farm/map/map_camera.h"

#include "engine/values/smooth.h"
#include "game/farm/world/isometric.h"

#include <algorithm>
#include <cmath>
#include <utility>

namespace game {

float MapCamera::overZoomed(float level) const {
    return std::clamp(level, -OverZoomMin, 1 + OverZoomMax);
}

void MapCamera::initZoom() {
    auto sizeFor = [](float isoHeight) { return Isometric::IsoToScreen({0, isoHeight, 0}).y / 2; };
    widest_ = sizeFor(MinZoomIsoHeight);
    nearest_ = sizeFor(MaxZoomIsoHeight);
    applyZoomLevel(StartZoomLevel);
    nextZoomLevel_ = zoomLevel_;
}

// A window that is turned shows more on two sides, where the land may end.
void MapCamera::setScreen(Vec2 safeArea) {
    if (std::exchange(screen_, safeArea) != safeArea && hasBorders_) {
        position_ = fixPosition(position_, false);
        next_ = fixPosition(aim_, false);
    }
}

Box MapCamera::getCameraSize() const {
    Vec2 centre = viewCentre();
    return {centre.x - half().x, centre.y - half().y, centre.x + half().x, centre.y + half().y};
}

Vec2 MapCamera::fixPosition(Vec2 position, bool allowsOvershoot) const {
    constexpr float uncovered = 0.92f; // by what the view is lifted for
    Vec2 seen = half();
    if (lifts_.exist()) {
        seen.y *= uncovered;
    }
    return borders_.fixPosition(position, seen, allowsOvershoot ? size_ * CameraOverDrag : 0);
}

void MapCamera::setCameraPosition(Vec2 position, bool animate, CallbackVoid callback) {
    if (!hasBorders_) {
        position_ = next_ = aim_ = position;
        if (callback) {
            callback();
        }
        return;
    }
    bool isThere = animate && distance(position_, fixPosition(position, false)) < Arrived;
    moveTo(position, animate);
    bool isDone = isThere || !animate;
    CallbackVoid replaced = std::exchange(callback_, isDone ? CallbackVoid() : callback);
    if (replaced) {
        replaced(); // and may begin another move
    }
    if (isDone && callback) {
        callback();
    }
}

bool MapCamera::showAbove(const Box& land, float lowest, float edge) {
    constexpr float step = 0.05f;
    for (float level = temporaryZoomLevel_.value_or(nextZoomLevel_); level >= 0; level -= step) {
        Vec2 seen = half(sizeAt(level));
        // From where all of it can be seen.
        Box places{land.right - edge * seen.x, land.top - edge * seen.y, land.left + edge * seen.x,
                   land.bottom - lowest * seen.y};
        if (places.left > places.right || places.bottom > places.top) {
            return false;
        }
        // The nearest one that the borders allow lies between both.
        Vec2 middle = aim_;
        for (int tries = 0; tries < 8; ++tries) {
            middle = borders_.fixPosition(middle, seen, 0);
            middle = {std::clamp(middle.x, places.left, places.right),
                      std::clamp(middle.y, places.bottom, places.top)};
        }
        if (distance(borders_.fixPosition(middle, seen, 0), middle) < Arrived) {
            if (temporaryZoomLevel_) {
                temporaryZoomLevel_ = level;
            } else if (level < nextZoomLevel_) {
                setZoomLevel(level, true);
            }
            setCameraPosition(middle, true);
            return true;
        }
    }
    return false;
}

void MapCamera::moveTo(Vec2 position, bool animate) {
    aim_ = position;
    next_ = fixPosition(position, false);
    if (!animate) {
        position_ = fixPosition(position, true);
    }
}

void MapCamera::arrive() {
    if (CallbackVoid callback = std::exchange(callback_, {})) {
        callback();
    }
}

void MapCamera::fling(Vec2 distance) {
    velocity_ = distance * -1;
    if (hasBorders_) {
        moveTo(position_ - distance, true);
    }
}

void MapCamera::setDay(int day) {
    borders_.setDay(cameraBorder_, day);
    if (!std::exchange(hasBorders_, true)) {
        moveTo(position_, false);
    }
}

void MapCamera::applyZoomLevel(float level) {
    zoomLevel_ = overZoomed(level);
    size_ = sizeAt(zoomLevel_);
    if (hasBorders_) {
        next_ = fixPosition(aim_, false);
    }
}

void MapCamera::setZoomLevel(float level, bool animated) {
    if (animated) {
        zoomVelocity_ = 0;
        nextZoomLevel_ = overZoomed(level);
    } else {
        applyZoomLevel(level);
        nextZoomLevel_ = std::clamp(level, 0.0f, 1.0f);
    }
}

void MapCamera::setTemporaryZoomLevel(float level) {
    if (!temporaryZoomLevel_) {
        previousZoomLevel_ = nextZoomLevel_; // where it may still be on its way
    }
    temporaryZoomLevel_ = level;
    zoomVelocity_ = 0;
}

void MapCamera::removeTemporaryZoomLevel() {
    if (std::exchange(temporaryZoomLevel_, std::nullopt)) {
        zoomVelocity_ = 0;
        nextZoomLevel_ = overZoomed(previousZoomLevel_);
    }
}

void MapCamera::pinch(float change) {
    applyZoomLevel(zoomLevel_ + change);
    nextZoomLevel_ = std::clamp(zoomLevel_, 0.0f, 1.0f);
}

void MapCamera::animateZoom(float seconds) {
    float target = temporaryZoomLevel_.value_or(nextZoomLevel_);
    if (target == zoomLevel_) {
        zoomVelocity_ = 0;
        return;
    }
    // Its last bit would take seconds, in which all that is seen is drawn anew for nothing.
    float least = SlowestZoom * seconds;
    float next = followSmoothly(zoomLevel_, target, zoomVelocity_, ZoomTime, seconds);
    if (std::abs(next - zoomLevel_) < least) {
        next = std::clamp(target, zoomLevel_ - least, zoomLevel_ + least);
    }
    applyZoomLevel(next);
}

void MapCamera::animatePosition(float seconds) {
    constexpr float stillZooming = 0.01f;
    constexpr float liftTime = 0.6f;
    if (float lift = lifts_.exist() ? 1.0f : 0.0f; std::abs(lift - lift_) > 0.001f) {
        lift_ = followSmoothly(lift_, lift, liftVelocity_, liftTime, seconds);
    }
    if (distance(position_, next_) < Arrived) {
        if (std::abs(temporaryZoomLevel_.value_or(nextZoomLevel_) - zoomLevel_) < stillZooming) {
            next_ = aim_ = position_;
            arrive();
            return;
        }
        arrive();
    }
    next_ = hasBorders_ ? fixPosition(aim_, false) : aim_;
    position_ = followSmoothly(position_, next_, velocity_, CameraTime, seconds);
}

} // namespace game
