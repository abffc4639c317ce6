#pragma once

#include "framework/json/json_object.h"
#include "game/player/player.h"

#include <string>

namespace backend {

// A player's record for comparing. Each side has its own clock, so the times are left out.
inline std::string withoutTimes(game::Player player) {
    for (game::CompletedTask& task : player.completedTasks) {
        task.endTime = 0;
    }
    for (game::PlayerField& field : player.builder.fields) {
        field.time = 0;
    }
    for (game::PlayerFactory& factory : player.builder.factories) {
        factory.activeProductTime = 0;
    }
    for (game::PlayerAnimalHouse& house : player.builder.animalHouses) {
        for (std::int64_t& fed : house.times) {
            fed = fed == 0 ? 0 : 1;
        }
    }
    for (std::optional<game::PlayerOrder>& order : player.builder.orders) {
        if (order) {
            order->canceledTime = order->canceledTime == 0 ? 0 : 1;
        }
    }
    player.bonusCollection.lastLose = 0;
    for (game::PlayerField& field : player.builder.fields) {
        field.time = 0;
    }
    for (game::PlayerFactory& factory : player.builder.factories) {
        factory.activeProductTime = 0;
    }
    for (game::PlayerAnimalHouse& house : player.builder.animalHouses) {
        house.times.assign(house.times.size(), 0);
    }
    framework::JSONObject json = player.toJSON();
    for (const char* key :
         {"name", "localTime", "serverNow", "answers", "created", "prev_launch",
          "lastRewardedVideoWatch", "ulives_st", "piggyStart", "growUpEventStart"}) {
        json.set(key, 0);
    }
    return json.ToString();
}

} // namespace backend
