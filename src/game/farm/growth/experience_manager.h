/*
 * Gives a PlayerBalance names of its own for experience.
 */
#pragma once

#include "game/shops/player_balance.h"

namespace game {

class ExperienceManager : public PlayerBalance<ExperienceManager> {
public:
    ExperienceManager();

    int experienceQuantity() const { return quantity_; }
    // A reference to the base's signal, so listeners added here hear signalUpdated_ itself.
    SignalInt& signalOnExperienceUpdated = signalUpdated_;
};

} // namespace game
