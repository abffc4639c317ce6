#pragma once

#include "engine/objects/component.h"
#include "engine/values/vector.h"
#include "game/fwd.h"

#include <vector>

namespace game {

// Makes what lies along the hub's edges smaller where it has no room. In an upright window the counters
// stand in a row of their own, below the player's picture: beside it, nothing could be read or hit.
class HubRows final : public Component {
public:
    static void describe(ComponentClass& c);

private:
    void onEnable() override;
    void onStart() override { onLateUpdate(); } // before it is drawn for the first time
    void onLateUpdate() override;

    std::vector<Ref<engine::AnchoredRectangle>>
        lowered_; // the counters, and what stands below them
    bool areLowered_ = false;
    Vec2 fittedTo_; // the screen's size
};

} // namespace game
