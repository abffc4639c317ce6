#pragma once

#include "engine/objects/component.h"
#include "engine/values/vector.h"
#include "game/fwd.h"

#include <memory>

namespace game {

// Something to be dragged that a hand can show.
class HandLoad {
public:
    virtual std::shared_ptr<const Sprite> pictureInHand() const = 0;

protected:
    ~HandLoad() = default;
};

// A hand that shows, again and again, from where to where something is to be dragged.
class BuilderTutorialShowDrag final : public Component {
public:
    static constexpr float MOVE_SPEED = 350;

    static void describe(ComponentClass& c);

    void setMouseLoad(const std::shared_ptr<const Sprite>& sprite);
    // Each pass looks anew where both are. To ask for the same again changes nothing, unless the window has
    // been turned.
    void startNewAnimation(const Object& from, const Object& to);
    void stopAnimation();

private:
    void onWake() override { stopAnimation(); }
    void showOnce();

    Ref<UTweenManager> tween_;
    Ref<UTweenable> highlightNode_; // a ring where the way begins
    Ref<UTweenable> mouseNode_;
    Ref<SpriteWidget> mouseLoadIcon_;
    Ref<const Object> from_;
    Ref<const Object> to_;
    Vec2 shownIn_; // the window's size
};

} // namespace game
