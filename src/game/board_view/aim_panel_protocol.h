#pragma once

#include "engine/objects/component.h"
#include "engine/values/vector.h"
#include "game/board_view/fwd.h"

namespace game {

// Whoever shows the level's aims, as the board sees it. Slots are numbered from 0.
class AimPanelProtocol : public Component {
public:
    // With what was missing when it got its slot. Pieces may have come for it since.
    virtual void showAim(int slot, const AimPart& aim, int remaining) = 0;
    virtual void hideAim(int slot) = 0;
    // In the world.
    virtual Vec3 getAimPosition(int slot) const = 0;
    virtual Vec3 getScorePosition() const = 0;
};

} // namespace game
