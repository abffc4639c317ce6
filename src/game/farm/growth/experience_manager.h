#pragma once

#include "game/shops/player_balance.h"

namespace game {

class ExperienceManager : public PlayerBalance<ExperienceManager, &Player::experience> {
public:
    int experienceQuantity() const { return quantity_; }
    SignalInt& signalOnExperienceUpdated = signalUpdated_;
};

} // namespace game
