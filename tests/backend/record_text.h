#pragma once

#include "framework/json/json_object.h"
#include "game/player/player.h"

#include <map>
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
        house.times.assign(house.times.size(), 0);
    }
    for (std::optional<game::PlayerOrder>& order : player.builder.orders) {
        if (order) {
            order->canceledTime = order->canceledTime == 0 ? 0 : 1;
        }
    }
    player.bonusCollection.lastLose = 0;
    framework::JSONObject json = player.toJSON();
    for (const char* key :
         {"name", "localTime", "serverNow", "answers", "created", "prev_launch",
          "lastRewardedVideoWatch", "ulives_st", "piggyStart", "growUpEventStart"}) {
        json.set(key, 0);
    }
    return json.ToString();
}

// What differs between two of them: its keys, each with both values.
inline std::map<std::string, std::string> differences(const std::string& one,
                                                      const std::string& other) {
    framework::JSONObject first(one);
    framework::JSONObject second(other);
    auto textOf = [](const framework::JSONObject& record, const std::string& key) {
        framework::JSONObject part;
        if (auto found = record.root()->find(key); found != record.root()->end()) {
            part.set(key, found->second);
        }
        return part.ToString();
    };
    std::map<std::string, std::string> found;
    for (const std::string& key : first.Keys()) {
        std::string mine = textOf(first, key);
        std::string theirs = textOf(second, key);
        if (mine != theirs) {
            found[key] = mine + " / " + theirs;
        }
    }
    return found;
}

} // namespace backend
