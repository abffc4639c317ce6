#pragma once

#include "engine/ui/touch.h"
#include "engine/values/ref.h"
#include "game/board_view/fwd.h"
#include "match3/board/host/user_input.h"
#include "match3/board/model/point.h"

#include <memory>
#include <optional>
#include <vector>

namespace game {

// Turns touches of the board into taps and swaps. A drag becomes a swap as soon as it has left its
// cell, wherever it is by then: quick fingers are far beyond the next cell, or beyond the board.
//
// While a move is computed and played, nothing counts. But a finger that has come down meanwhile, and
// is still there when the board comes to rest, counts from where it is then. The one whose move was
// played doesn't: it would move again unasked.
//
// The object's origin and scale are those of the board's zones.
class MouseInput final : public ShuffleMatch3Input, public TouchReceiver {
public:
    // The only cells that can be touched, while a tutorial says so.
    std::optional<std::vector<Point>> only_swipe_points;

    void init(AnimationInterface* newAnimation) override;
    void setGameManager(ShuffleMatch3Core* newManager) override;
    void startTrackingTouch() override;
    void stopTrackingTouch() override;
    void disableSwipe() override { only_click = true; }
    void enableSwipe() override { only_click = false; }
    void destroy(); // of no more use: the game may go

    std::shared_ptr<ShuffleMatch3Core> game() const { return manager.lock(); }
    bool isTrackingTouch() const { return is_tracking_touch; }

    void onPress(bool pressed) override;
    void onDrag(Vec2 pixels) override;

private:
    struct Early {
        int finger;
        Vec2 position;
    };
    struct Press {
        int finger;
        Vec2 position;
        Point cell;
    };

    void onAnimationStart();
    void onAnimationEnd();
    void begin(const Early& touch);
    std::optional<Press> endPress();
    Point stepTowards(Vec2 way) const;
    Vec2 touchPosition() const;
    bool canTouch(Point p) const;

    Ref<AnimationInterface> animation_;
    Ref<BasicAnimation> view_; // if it is the one on screen
    std::weak_ptr<ShuffleMatch3Core> manager;
    bool is_tracking_touch = false;
    bool allow_tracking_touch = false; // the end of an animation may resume it
    bool only_click = false;
    std::optional<Press> press_;
    std::optional<Early> early_; // came down while nothing counted
};

} // namespace game
