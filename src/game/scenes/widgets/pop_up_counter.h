#pragma once

#include "engine/objects/component.h"
#include "game/fwd.h"

namespace game {

// The counter of a pop-up. It goes while another one that lies above shows the same, which would cover half
// of it.
class PopUpCounter final : public Component {
    void onUpdate() override;

    bool isCovered_ = false;
};

} // namespace game
