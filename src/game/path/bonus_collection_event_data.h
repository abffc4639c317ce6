#pragma once

#include "game/shops/bonus_gift.h"

#include <cstdint>
#include <vector>

namespace game {

// The settings of a path of prizes, as the server sends them.
struct BonusCollectionEventData : JSONSupport {
    int refillPrice = 0;             // in coins, for new lives at once
    std::int64_t refillDuration = 0; // from the last loss to new lives for nothing
    std::vector<int> levels;         // of the collections, in the order of the path
    std::vector<BonusGift> prizes;

    void fromJSON(const JSONObject& json) override;
    JSONObject toJSON() const override;
};

} // namespace game
