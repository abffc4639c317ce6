#pragma once

#include "engine/objects/component.h"
#include "engine/sound/sound_clip.h"
#include "engine/ui/touch.h"
#include "framework/signals/signals.h"
#include "game/scenes/fwd.h"

#include <memory>
#include <vector>

namespace game {

// A wheel of eight prizes that follows the finger. A quick flick or a press lets it spin, and however it
// was started it comes to rest on the prize that was drawn beforehand.
//
// Sectors count clockwise from the top, and the wheel turns under a pointer that stands there: at an
// angle of 45 c to 45 c + 45 degrees, sector c lies below it. Between two sectors sits a peg, which kicks
// the pointer with a tick.
class Wheel final : public Component, public TouchReceiver {
public:
    static constexpr int WHEEL_SECTIONS = 8;

    static void describe(ComponentClass& c);

    int category = 0; // the sector on which it will rest
    // Whoever wants to spin it is only heard, once, while this is set.
    bool skipClick = false;
    SignalVoid signalOnSkipFirstClick;
    SignalVoid signalOnAnimationStarted;
    SignalVoid signalOnWheelEnd; // the player has seen where it rests

    // Once: a wheel gives one prize.
    void startWheelAnimation();
    bool isStarted() const { return isStarted_; }
    // A wheel that can't be spun is pale, and doesn't follow the finger.
    void setClickable(bool isClickable);

    float angle() const;
    static int getSector(float angle);

private:
    void onPress(bool pressed) override;
    void onDrag(Vec2 pixels) override;
    void onClick() override;
    void onUpdate() override;

    Vec2 fingerPlace() const;
    void measureSpeed(float turned, float seconds);
    void runOut(float seconds);
    void kickPointer();
    void lightLamps(float seconds);
    void onWheelStop();

    Ref<UTweenManager> tween_;
    Ref<UTweenable> wheelBackground_;
    Ref<UTweenable> spinner_; // the pointer
    std::vector<Ref<UTweenable>> categoryIcons_;
    std::vector<Ref<Object>> lamps_; // those that shine, around the wheel
    std::shared_ptr<const SoundClip> spinnerSound_;
    std::shared_ptr<const SoundClip> categorySelectSound_;

    bool isClickable_ = true;
    bool isHeld_ = false;
    bool isStarted_ = false;
    bool isTurning_ = false;
    bool isSkipTold_ = false;
    Vec2 finger_;
    float before_ = 0;                // its angle in the last frame
    float speed_ = 0;                 // degrees a second, to the left at the top
    int direction_ = -1;              // in which it was moved last
    int sector_ = WHEEL_SECTIONS - 1; // that has passed the pointer last
    float lampTime_ = 0;
};

} // namespace game
