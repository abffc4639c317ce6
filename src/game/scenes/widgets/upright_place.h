#pragma once

#include "engine/objects/component.h"
#include "engine/ui/rectangle.h"
#include "engine/values/vector.h"
#include "game/fwd.h"

#include <optional>

namespace game {

bool isWindowUpright();

// Where a widget lies in an upright window, if that is elsewhere than in a wide one. What isn't said here
// stays as it is, but for anchors: there it has no others.
class UprightPlace final : public Component {
public:
    static void describe(ComponentClass& c);

    // Each follows the window by itself; this is for whoever must know at once where things are. Also
    // what is hidden below `top` moves.
    static void arrange(Object& top);

private:
    void onStart() override { follow(); } // before it is drawn for the first time
    void onLateUpdate() override { follow(); }
    void follow();

    std::optional<Vec3> position_;
    std::optional<Vec3> widePosition_; // before anything has moved it
    // Of the place that it doesn't take now.
    std::optional<Vec2> size_;
    std::optional<float> scale_;
    engine::Anchor left_;
    engine::Anchor right_;
    engine::Anchor bottom_;
    engine::Anchor top_;
    bool movesThere_ = false;
    bool isTaken_ = false;
};

} // namespace game
