#pragma once

#include "game/shops/player_balance.h"

#include <cstdint>
#include <optional>

namespace game {

class CrystalsManager : public PlayerBalance<CrystalsManager> {
public:
    CrystalsManager();

    int crystalsQuantity() const { return quantity_; }
    SignalInt& signalOnCrystalsUpdated = signalUpdated_;

    // What it costs to finish at once what still takes so many milliseconds. Nothing when the farm's
    // rules name no prices: then it can't be bought.
    static std::optional<int> getCrystalsQuantityByTime(std::int64_t timeRemainingMs);
};

} // namespace game
