#pragma once

#include "engine/drawing/clip.h"
#include "engine/values/claims.h"
#include "framework/signals/callbacks.h"
#include "game/farm/map/camera_borders.h"
#include "game/fwd.h"

namespace game {

// Where the map's camera looks, and from how near. It knows no screen: whoever shows the map tells it
// the shape of the screen and lets its time pass.
//
// A zoom level is 0 at the nearest view and 1 at the widest. Both ends give way a little under the
// fingers. A position is the middle of the view, in the plane that Isometric projects to.
class MapCamera {
public:
    static constexpr float ScreenHeight = 1080; // for which speeds and distances are meant

    // Settings. The heights are those of something that fills half the widest and the nearest view.
    float MinZoomIsoHeight = 25;
    float MaxZoomIsoHeight = 7;
    float StartZoomLevel = 0.7f;
    float OverZoomMin = 0.1f; // how many levels the fingers may go beyond the nearest view
    float OverZoomMax = 0.1f; // and beyond the widest
    float ZoomTime = 1.5f;
    float CameraTime = 0.3f;
    // How far a dragged view leaves the land, in shares of its half height.
    float CameraOverDrag = 0.1f;

    // Takes the settings.
    void initZoom();
    void setScreen(Vec2 safeArea);
    // The screen's height in reference pixels for one of its own.
    float screenScale() const { return ScreenHeight / screen_.y; }

    Vec2 getCameraPosition() const { return position_; }
    float getCameraZoom() const { return size_; } // half of the height that is seen
    Vec2 viewCentre() const { return position_ - Vec2{0, lift_ * size_ / 2}; }
    Box getCameraSize() const; // all that is seen
    // Units of the map for a reference pixel.
    float dragSpeed() const { return size_ / ScreenHeight * 2; }

    // The borders keep it over the land. The callback comes once, when it has arrived or when another
    // place was asked for. Until the borders are known, this is where it will begin.
    void setCameraPosition(Vec2 position, bool animate, CallbackVoid callback = {});
    // Moves as little as it must until the land can be seen above `lowest` and within `edge`: from the
    // middle of the view, in shares of its half size. Near the border it comes nearer for that. False when
    // the land is too large to be seen at once.
    bool showAbove(const Box& land, float lowest, float edge);
    // Lets a released view glide on.
    void fling(Vec2 distance);
    void setBorders(std::vector<SerCameraBorderInfo> borders) {
        cameraBorder_ = std::move(borders);
    }
    void setDay(int day);

    float zoomLevel() const { return zoomLevel_; }
    float nextZoomLevel() const { return nextZoomLevel_; }
    void setZoomLevel(float level, bool animated);
    // At which so much lies above the middle of the view.
    float zoomLevelFor(float halfHeight) const {
        return (halfHeight - nearest_) / (widest_ - nearest_);
    }
    // While something covers the lower part of the screen, what is looked at stands a quarter of the
    // screen higher.
    [[nodiscard]] Claim lift() { return lifts_.add(); }
    // For a scene on the map: until it is removed, and then back.
    void setTemporaryZoomLevel(float level);
    void removeTemporaryZoomLevel();
    // While fingers pinch: at once, with some way beyond both ends, from which it returns.
    void pinch(float change);

    void animateZoom(float seconds);
    void animatePosition(float seconds);

private:
    static constexpr float Arrived = 0.13f;
    static constexpr float SlowestZoom = 0.04f; // levels a second

    float overZoomed(float level) const;
    void applyZoomLevel(float level);
    float sizeAt(float level) const { return nearest_ + level * (widest_ - nearest_); }
    Vec2 half(float size) const { return {size * screen_.x / screen_.y, size}; }
    Vec2 half() const { return half(size_); }
    Vec2 fixPosition(Vec2 position, bool allowsOvershoot) const;
    void moveTo(Vec2 position, bool animate);
    void arrive();

    Vec2 screen_{1920, 1080};
    CameraBorders borders_;
    std::vector<SerCameraBorderInfo> cameraBorder_;
    bool hasBorders_ = false;

    Vec2 position_;
    Vec2 next_;
    Vec2 aim_; // what was asked for; while the view comes nearer, the borders let `next_` follow
    Vec2 velocity_;
    CallbackVoid callback_;

    Claims lifts_;
    float lift_ = 0;
    float liftVelocity_ = 0;

    float widest_ = 5;
    float nearest_ = 3;
    float size_ = 5;
    float zoomLevel_ = 1;
    float nextZoomLevel_ = 1;
    float zoomVelocity_ = 0;
    std::optional<float> temporaryZoomLevel_;
    float previousZoomLevel_ = 0;
};

} // namespace game
