#pragma once

#include "engine/values/ordered_map.h"
#include "framework/json/json_object.h"
#include "game/shops/fwd.h"
#include "match3/board/host/booster.h"

#include <cstdint>
#include <string>

namespace game {

// What the player is given: by tasks, events, videos, and with what he buys.
class BonusGift : public JSONSupport {
public:
    int coins = 0;
    int crystals = 0;
    OrderedMap<Booster, int> boosters; // how many of each
    std::int64_t unlimitedLivesTime = 0;
    std::string title; // where it is shown; not stored

    void fromJSON(const JSONObject& json) override;
    JSONObject toJSON() const override; // only what there is
};

} // namespace game
