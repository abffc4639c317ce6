#include "game/farm/map/iso_input.h"

#include "engine/drawing/camera.h"
#include "engine/drawing/screen.h"
#include "engine/frame/clock.h"
#include "engine/input/picking.h"
#include "engine/objects/field_kinds.h"
#include "engine/objects/object.h"
#include "engine/ui/touch.h"
#include "engine/values/process_value.h"
#include "game/farm/world/isometric.h"
#include "game/scenes/block_gui.h"

#include <algorithm>
#include <cmath>
#include <utility>

namespace game {

namespace {

ProcessValue<Ref<IsoInput>> current;

} // namespace

void IsoInput::describe(ComponentClass& c) {
    c.optional("MinZoomIsoHeight", &IsoInput::MinZoomIsoHeight);
    c.optional("MaxZoomIsoHeight", &IsoInput::MaxZoomIsoHeight);
    c.optional("WheelZoomSpeed", &IsoInput::WheelZoomSpeed);
    c.optional("ZoomTime", &IsoInput::ZoomTime);
    c.optional("StartZoomLevel", &IsoInput::StartZoomLevel);
    c.optional("OverZoomMin", &IsoInput::OverZoomMin);
    c.optional("OverZoomMax", &IsoInput::OverZoomMax);
    c.optional("FingerZoomSpeed", &IsoInput::FingerZoomSpeed);
    c.optional("CameraTime", &IsoInput::CameraTime);
    c.optional("DragFlyCoef", &IsoInput::DragFlyCoef);
    c.optional("MaxFly", &IsoInput::MaxFly);
    c.optional("CameraOverDrag", &IsoInput::CameraOverDrag);
}

IsoInput* IsoInput::currentInput() { return current->get(); }

bool IsoInput::ignoreDrag() const { return BlockGUI::isScreenBlocked(); }

bool IsoInput::isClickAllowed(IsoTransform& target) const {
    return tutorialAllowClick ? tutorialAllowClick(target) : !BlockGUI::isScreenBlocked();
}

void IsoInput::onWake() {
    setScreen(screen().safeArea.size());
    initZoom();
}

void IsoInput::onEnable() { *current = this; }

void IsoInput::onDisable() {
    resetGestures();
    if (*current == this) {
        *current = nullptr;
    }
}

double IsoInput::now() const { return gameClock().gameTime(); }

void IsoInput::onUpdate() {
    setScreen(screen().safeArea.size());
    float seconds = gameClock().frameTime();
    if (gesture_ != Gesture::Zoom) {
        animateZoom(seconds);
    }
    if (gesture_ != Gesture::Drag) {
        animatePosition(seconds);
    }
    if (follow_) {
        resetGestures();
        updateFollow(false);
    } else {
        gesture(GroundTouches(uiTouches().onGround())); // what is tapped may end all touches
    }
    applyToCamera();
}

void IsoInput::gesture(const GroundTouches& now) {
    auto finger = std::ranges::find(now.held, finger_, &UiTouch::finger);
    bool holds = finger != now.held.end();
    bool pinches = now.held.size() > 1 && !ignoreZoom();
    switch (gesture_) {
    case Gesture::None:
        if (now.wheel != 0 && !ignoreZoom()) {
            setZoomLevel(nextZoomLevel() - now.wheel * WheelZoomSpeed, true);
        }
        if (pinches) {
            startZoom(now);
        } else if (now.held.size() == 1 && now.held.front().isNew) {
            startPress(now.held.front());
        }
        break;
    case Gesture::MouseDown:
        if (pinches) {
            startZoom(now);
        } else if (!holds) {
            if (std::ranges::count(now.tapped, finger_) > 0) {
                tap();
            }
            resetGestures();
        } else if (!ignoreDrag()) {
            drag(finger->position);
            Vec2 moved = (last_ - start_) * screenScale();
            if (std::max(std::abs(moved.x), std::abs(moved.y)) > MoveDiff) {
                gesture_ = Gesture::Drag;
                letGo();
            }
        }
        break;
    case Gesture::Drag:
        if (pinches) {
            startZoom(now);
        } else if (holds) {
            drag(finger->position);
        } else {
            resetGestures();
            letFly();
        }
        break;
    case Gesture::Zoom:
        if (now.held.size() > 1) {
            zoom(now);
        } else {
            resetGestures();
            if (!now.held.empty() && !ignoreDrag()) { // it may still pull, but taps nothing
                gesture_ = Gesture::Drag;
                finger_ = now.held.front().finger;
                last_ = before_ = now.held.front().position;
            }
        }
        break;
    }
}

void IsoInput::startPress(const UiTouch& touch) {
    gesture_ = Gesture::MouseDown;
    finger_ = touch.finger;
    start_ = last_ = before_ = touch.position;
    startTime_ = beforeTime_ = now();
    IsoTransform* target = transformAt(start_);
    if (target && isClickAllowed(*target)) {
        holding_ = target;
        target->handleClickStart();
    }
}

void IsoInput::drag(Vec2 to) {
    before_ = std::exchange(last_, to);
    beforeTime_ = now();
    if (last_ != before_) {
        setCameraPosition(getCameraPosition() - (last_ - before_) * (dragSpeed() * screenScale()),
                          false);
    }
}

void IsoInput::letFly() {
    auto passed = static_cast<float>(now() - beforeTime_);
    if (passed <= 0) {
        return;
    }
    Vec2 way = (last_ - before_) * (screenScale() * dragSpeed() * DragFlyCoef / passed);
    if (float length = way.length(); length > MaxFly) {
        way = way * (MaxFly / length);
    }
    fling(way);
}

void IsoInput::tap() {
    Claim answering = uiTouches().answer();
    IsoTransform* target = transformAt(last_);
    bool isAllowed = target && isClickAllowed(*target);
    bool isLong = now() - startTime_ > LongClick;
    if (!isAllowed || !(isLong ? target->handleLongClick() : target->handleClick())) {
        signalUnhadledClick.Invoke();
    }
}

void IsoInput::startZoom(const GroundTouches& now) {
    gesture_ = Gesture::Zoom;
    fingerDistance_ = distance(now.held[0].position, now.held[1].position);
}

void IsoInput::zoom(const GroundTouches& now) {
    Vec2 first = now.held[0].position;
    Vec2 second = now.held[1].position;
    float apart = distance(first, second);
    float spread = (apart - std::exchange(fingerDistance_, apart)) * screenScale() / ScreenHeight;
    float before = getCameraZoom();
    pinch(-FingerZoomSpeed * spread);
    if (spread > 0) { // what lies between the fingers stays there
        Vec2 center = (first + second) * 0.5f - screen().size * 0.5f;
        float change = getCameraZoom() - before;
        setCameraPosition(
            getCameraPosition() - center * (2 * change * screenScale() / ScreenHeight), false);
    }
}

void IsoInput::resetGestures() {
    gesture_ = Gesture::None;
    letGo();
}

void IsoInput::letGo() {
    if (Ref<IsoTransform> held = std::exchange(holding_, nullptr)) {
        held->handleClickFinish();
    }
}

void IsoInput::centerCameraOn(const IsoTransform& target, bool animated) {
    setCameraPosition(Isometric::IsoToScreen(target.Position()).xy(), animated);
}

void IsoInput::moveCameraInDirection(Vec2 speed) {
    float perPixel = screenScale() * gameClock().frameTime() * dragSpeed() * ScreenHeight / 2;
    setCameraPosition(getCameraPosition() + speed * perPixel, false);
}

void IsoInput::followTransform(IsoTransform* target) {
    if (target) {
        setZoomLevel(0, true);
    }
    follow_ = target;
}

void IsoInput::updateFollow(bool immediate) {
    if (follow_) {
        centerCameraOn(*follow_, !immediate);
    }
}

Vec2 IsoInput::convertMapToScreenCoordinates(const IsoTransform& target,
                                             const Object& space) const {
    return placeOver(target.object(), space);
}

Object* IsoInput::getObjectAtCoordinates(Vec2 pixel, std::uint32_t layers) const {
    const Camera* camera = object().find<Camera>();
    return camera ? pickObject(*camera, pixel, layers) : nullptr;
}

IsoTransform* IsoInput::transformAt(Vec2 pixel) const {
    Object* found = getObjectAtCoordinates(pixel);
    return found ? found->find<IsoTransform>() : nullptr;
}

void IsoInput::applyToCamera() {
    if (Camera* camera = object().find<Camera>()) {
        camera->orthographicSize = getCameraZoom();
        if (Vec2 position = viewCentre(); object().localPosition().xy() != position) {
            object().setLocalPosition({position.x, position.y, object().localPosition().z});
        }
    }
}

} // namespace game
