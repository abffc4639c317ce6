/*
 * Reads and writes the player's tasks and bought decor as short arrays of numbers, told apart by
 * position alone. Both lists are read through readPairs(), which passes over elements that can't
 * be an entry. A task is written without its trailing zeros, so it takes two, three or four
 * numbers, and each of these lengths is accepted when reading.
 */
#include "game/farm/completed_task.h"

#include "game/player/player.h"

namespace game {

namespace {

JSONArray asArray(std::vector<std::int64_t> numbers) { return JSONArray::toArray(numbers); }

// Each element that is an array of two numbers or more.
template <class Item, class Read>
std::vector<Item> readPairs(const std::optional<JSONArray>& array, Read read) {
    std::vector<Item> items;
    // A missing array ends the loop at once and gives an empty list. An element that is no array
    // or is too short is skipped, and the ones after it are still read.
    for (int index = 0; array && index < array->Count(); ++index) {
        if (std::optional<JSONArray> item = array->getArray(index); item && item->Count() >= 2) {
            items.push_back(read(*item));
        }
    }
    return items;
}

} // namespace

// Replaces endTime in place, so a second call would convert a time that is already converted.
void CompletedTask::convertToLocalTime(std::int64_t serverTime, std::int64_t localTime) {
    endTime = Player::convertTime(endTime, serverTime, localTime);
}

std::vector<CompletedTask> CompletedTask::readList(const std::optional<JSONArray>& array) {
    return readPairs<CompletedTask>(array, [](const JSONArray& task) {
        return CompletedTask{task.getInt(0), task.getInt(1), task.getLong(2), task.getInt(3)};
    });
}

JSONArray CompletedTask::writeList(const std::vector<CompletedTask>& tasks) {
    JSONArray array;
    for (const CompletedTask& task : tasks) {
        JSONArray written = asArray({task.taskId, task.serverId});
        // The end time is written even when it is 0 if a prize follows, to keep the prize in
        // fourth place. Task 5 at 10 with 20 coins becomes [5, 10, 0, 20], and without coins just
        // [5, 10].
        if (task.endTime != 0 || task.coinsPrize != 0) {
            written.Add(task.endTime);
        }
        if (task.coinsPrize != 0) {
            written.Add(task.coinsPrize);
        }
        array.Add(written);
    }
    return array;
}

std::vector<TaskPaidDecorItem> TaskPaidDecorItem::readList(const std::optional<JSONArray>& array) {
    return readPairs<TaskPaidDecorItem>(array, [](const JSONArray& item) {
        return TaskPaidDecorItem{item.getInt(0), item.getInt(1)};
    });
}

JSONArray TaskPaidDecorItem::writeList(const std::vector<TaskPaidDecorItem>& items) {
    JSONArray array;
    for (const TaskPaidDecorItem& item : items) {
        array.Add(asArray({item.taskId, item.serverId}));
    }
    return array;
}

} // namespace game
