/*
 * Binds the shared balance code to the player's experience field.
 */
#include "game/farm/growth/experience_manager.h"

#include "game/player/player.h"

namespace game {

ExperienceManager::ExperienceManager() : PlayerBalance(&Player::experience) {}

} // namespace game
