#include "backend/change_player.h"

#include "framework/json/json_resource.h"
#include "game/farm/story/task_book.h"

#include <algorithm>

namespace backend {

namespace {

constexpr int UsualScore = 60;

JSONArray wonLevels(int count) {
    return JSONArray::toArray(
        std::vector<int>(static_cast<std::size_t>(std::max(count, 0)), UsualScore));
}

void goToDay(Player& player, int day) {
    player.finishedDay = std::max(day - 1, 0);
    player.completedTasks =
        JsonResource::readResourceFromFile<SerAllTasks>("tasks").getTasksDoneAfterDay(
            player.finishedDay);
}

} // namespace

std::string changePlayer(Account& account, const std::string& changes) {
    JSONObject wanted(changes);
    if (wanted.Keys().empty()) {
        return "That is no JSON object: " + changes;
    }
    JSONObject record = account.record();
    for (const auto& [key, value] : *wanted.root()) {
        if (!record.hasKey(key) || key == "playerId") {
            return "No \"" + key + "\" can be changed. There are: " + record.ToString();
        }
        record.set(key, value);
    }
    if (!wanted.getArray("level") && wanted.hasKey("level")) {
        record.set("level", wonLevels(wanted.getInt("level")));
    }
    account.player = JSONObject::read<Player>(record);
    if (wanted.hasKey("day")) {
        goToDay(account.player, wanted.getInt("day"));
    }
    return account.isTooLong() ? "No game makes a record as long as that" : "";
}

} // namespace backend
