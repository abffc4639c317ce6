#pragma once

namespace game {

// Drops what this device remembers of a farm that is gone. Its settings stay, what the player has rated, and
// that he has had the free moves, which come once.
void forgetFarm();

} // namespace game
