#pragma once

#include "engine/objects/component.h"
#include "game/fwd.h"

namespace game {

// Hops twice in place, and rests.
class HopForever final : public Component {
    void onStart() override;
};

} // namespace game
