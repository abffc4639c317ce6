#pragma once

#include "framework/json/json_object.h"
#include "game/farm/fwd.h"

#include <cstdint>
#include <optional>
#include <vector>

namespace game {

// A task of the quest line that the player has begun or done.
struct CompletedTask {
    static constexpr int Done = 10;

    int taskId = 0;
    int serverId = 0;         // how far it is; from `Done` on it tells the chosen decor
    std::int64_t endTime = 0; // of its timer
    int coinsPrize = 0;       // coins that it brought

    bool isDone() const { return serverId >= Done; }
    void convertToLocalTime(std::int64_t serverTime, std::int64_t localTime);

    static std::vector<CompletedTask> readList(const std::optional<JSONArray>& array);
    static JSONArray writeList(const std::vector<CompletedTask>& tasks);
};

// A variant of decor that the player has bought.
struct TaskPaidDecorItem {
    int taskId = 0;
    int serverId = 0;

    static std::vector<TaskPaidDecorItem> readList(const std::optional<JSONArray>& array);
    static JSONArray writeList(const std::vector<TaskPaidDecorItem>& items);
};

} // namespace game
