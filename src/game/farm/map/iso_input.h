#pragma once

#include "engine/objects/component.h"
#include "framework/signals/signals.h"
#include "game/farm/map/iso_transform.h"
#include "game/farm/map/map_camera.h"
#include "game/fwd.h"

#include <cstdint>
#include <functional>

namespace engine {
struct GroundTouches;
struct UiTouch;
} // namespace engine

namespace game {

// The fingers on the farm's map, and the camera that they move. It stands on that camera.
//
// A press that is released where it was is a tap, or a long one after 0.4 seconds; what was tapped
// answers it. A press that moves becomes a drag, and two fingers pinch. Which of them are meant for the
// map, UiTouches knows.
class IsoInput final : public Component, public MapCamera {
public:
    static void describe(ComponentClass& c);

    using CameraBorder = CameraBorders::CameraBorder;
    using AllowClick = std::function<bool(IsoTransform&)>;

    static IsoInput* currentInput();

    float WheelZoomSpeed = 0.1f;
    float FingerZoomSpeed = 0.5f;
    float DragFlyCoef = 0.5f; // the share of a finger's speed that a released view keeps
    float MaxFly = 5;         // units of the map

    // While the screen is blocked the view stands still, and only what a lesson allows can be tapped.
    bool ignoreDrag() const;
    bool ignoreZoom() const { return ignoreDrag(); }
    bool isClickAllowed(IsoTransform& target) const;
    AllowClick tutorialAllowClick;

    SignalVoid signalUnhadledClick; // nothing there wanted the tap

    using MapCamera::setCameraPosition;
    void centerCameraOn(const IsoTransform& target, bool animated);
    // In pixels a second; for things that are dragged to the edge of the screen.
    void moveCameraInDirection(Vec2 speed);
    // Null ends it.
    void followTransform(IsoTransform* target);
    IsoTransform* getFollowingTransform() const { return follow_.get(); }
    void updateFollow(bool immediate);

    Vec2 convertMapToScreenCoordinates(const IsoTransform& target, const Object& space) const;
    Object* getObjectAtCoordinates(Vec2 pixel, std::uint32_t layers = ~0u) const;
    void resetGestures();

private:
    static constexpr float MoveDiff = 30; // reference pixels that a tap may move
    static constexpr float LongClick = 0.4f;

    enum class Gesture { None, MouseDown, Drag, Zoom };
    void onWake() override;
    void onEnable() override;
    void onDisable() override;
    void onUpdate() override;

    void gesture(const GroundTouches& now);
    void startPress(const UiTouch& touch);
    void startZoom(const GroundTouches& now);
    void letGo(); // of the thing that was pressed
    void drag(Vec2 to);
    void tap();
    void letFly();
    void zoom(const GroundTouches& now);
    void applyToCamera();
    IsoTransform* transformAt(Vec2 pixel) const;
    double now() const;

    Gesture gesture_ = Gesture::None;
    int finger_ = 0;
    Vec2 start_; // of the press, in pixels
    double startTime_ = 0;
    Vec2 last_;
    Vec2 before_;
    double beforeTime_ = 0;
    float fingerDistance_ = 0;
    Ref<IsoTransform> holding_;
    Ref<IsoTransform> follow_;
};

} // namespace game
