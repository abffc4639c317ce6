#pragma once

namespace game {

// Drops what this device remembers of a farm that is gone. Its settings stay, and what the player has rated.
void forgetFarm();

} // namespace game
