#pragma once

#include "engine/values/vector.h"
#include "game/scenes/fwd.h"

#include <vector>

namespace game {

struct ShownButton {
    GGButton* button;
    Vec2 pixel;            // its middle
    const Object* touched; // what a finger would reach there
};

// All in the window that are switched on, also those that lie under something.
std::vector<ShownButton> shownButtons();

// Whether whatever covers it can't be seen, so that the player wonders why it does nothing.
bool isSecretlyCovered(const ShownButton& shown);

// Whether it looks like a button, and nobody listens to it.
bool isDeaf(const ShownButton& shown);

// Nobody presses that by chance.
bool erasesProgress(const GGButton& button);

} // namespace game
