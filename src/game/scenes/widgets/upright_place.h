#pragma once

#include "engine/objects/component.h"
#include "engine/ui/label.h"
#include "engine/values/box.h"
#include "engine/values/vector.h"
#include "game/fwd.h"

#include <optional>

namespace game {

bool isWindowUpright();

// How an object lies in an upright window, where that differs from a wide one:
//
//     "SpriteWidget": { "width": 470, "height": 880 },
//     "UprightPlace": { "position": [0, 0], "size": [1050, 340] }
//
// Its fields are named as those of the object and of the components beside it. What isn't said stays as
// it is, but for anchors: there it has no others. It follows each turn of the window by itself. What also
// depends on a state has its place there in the StateLayout.
class UprightPlace final : public Component {
public:
    static void describe(ComponentClass& c);

    // For whoever must know in the middle of a turn where things are. Also what is hidden below `top` moves.
    static void arrange(Object& top);

    // Of the object at rest. For whoever lets it grow for a moment.
    float scale() const { return isTaken_ && scale_ ? *scale_ : wideScale_.x; }

private:
    void onEnable() override { follow(); } // before anybody asks where it is
    void onLateUpdate() override { follow(); }
    void follow();

    std::optional<Vec3> position_;
    std::optional<float> rotation_;
    std::optional<float> scale_;
    // Before anything has moved it.
    std::optional<Vec3> widePosition_;
    Vec3 wideRotation_;
    Vec3 wideScale_{1, 1, 1};

    // These change places with those of the components.
    std::optional<Vec2> size_;
    engine::Anchor left_;
    engine::Anchor right_;
    engine::Anchor bottom_;
    engine::Anchor top_;
    std::optional<Alignment> alignment_;
    std::optional<Box> clipRegion_;
    std::optional<float> cellWidth_;
    std::optional<float> cellHeight_;
    std::optional<int> cellsInLine_;
    std::optional<float> neededWidth_;

    bool isAnchored_ = false;
    bool isTaken_ = false;
};

} // namespace game
