#pragma once

#include "engine/objects/component.h"
#include "game/fwd.h"

namespace game {

// Turns its object, once in four seconds.
class RotateForever final : public Component {
    void onStart() override;
};

} // namespace game
