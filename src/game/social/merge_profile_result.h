#pragma once

#include "framework/json/json_object.h"
#include "game/social/fwd.h"

#include <optional>
#include <string>

namespace game {

// One of the two players between which somebody must choose whose social account has both.
struct MergeProfileDiff : JSONSupport {
    std::string playerId;
    int coins = 0;
    int crystals = 0;
    int level = 0;

    void fromJSON(const JSONObject& json) override {
        playerId = json.getText("id");
        coins = json.getInt("coins");
        crystals = json.getInt("crystals");
        level = json.getInt("level");
    }
};

// What the server says to a social account that plays on another device too.
struct MergeProfileResult : JSONSupport {
    bool merge = false; // done; otherwise the player must choose
    std::string mergedPlayerId;
    std::optional<MergeProfileDiff> currentPlayer;
    std::optional<MergeProfileDiff> previousPlayer;

    void fromJSON(const JSONObject& json) override {
        merge = json.getBool("merge");
        mergedPlayerId = json.getText("mergedPlayerId");
        for (auto [key, profile] : {std::pair("currentPlayer", &currentPlayer),
                                    std::pair("previousPlayer", &previousPlayer)}) {
            if (std::optional<JSONObject> found = json.getObject(key)) {
                *profile = JSONObject::read<MergeProfileDiff>(found);
            }
        }
    }
};

} // namespace game
