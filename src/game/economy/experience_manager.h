/*
 * Gives the balance that PlayerBalance keeps for Player::experience its own getter and signal
 * name; the signal is a reference to the base's, so listeners on either are the same.
 */
#pragma once

#include "game/economy/player_balance.h"

namespace game {

class ExperienceManager : public PlayerBalance<ExperienceManager, &Player::experience> {
public:
    int experienceQuantity() const { return quantity_; }
    SignalInt& signalOnExperienceUpdated = signalUpdated_;
};

} // namespace game
