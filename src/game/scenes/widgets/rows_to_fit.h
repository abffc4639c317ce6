#pragma once

#include "engine/objects/component.h"
#include "engine/values/vector.h"
#include "game/fwd.h"

#include <vector>

namespace game {

// Makes what lies along a scene's edges smaller where it has no room. In an upright window a part of the
// upper row stands in a row of its own, below the rest: beside it, nothing could be read or hit.
class RowsToFit final : public Component {
public:
    static void describe(ComponentClass& c);

private:
    void onEnable() override;
    void onStart() override { onLateUpdate(); } // before it is drawn for the first time
    void onLateUpdate() override;

    // The second row, and what stands below it.
    std::vector<Ref<engine::AnchoredRectangle>> lowered_;
    float neededWidth_ = 0;
    float neededInTwoRows_ = 0;
    bool areLowered_ = false;
    Vec2 fittedTo_; // the screen's size
};

} // namespace game
