/*
 * Reads the tasks of the farm from JSON and answers lookups in them. SerAllTasks::fromJSON reads
 * the days, which read their tasks, which read their steps; then it builds the indexes by task id,
 * group and custom id. The first two hold plain pointers to objects that `days` owns, so these are
 * valid only as long as `days` keeps them. Custom tasks are owned by their own index.
 */
#include "game/farm/story/task_book.h"

#include "framework/json/json_extensions.h"

#include <algorithm>

namespace game {

namespace {

// Each element gets its own heap object, so its address stays the same when the vector moves or
// loses entries. The plain pointers in the indexes rely on that.
template <class T>
std::vector<std::shared_ptr<const T>> readShared(const std::optional<JSONArray>& array) {
    return JSONArray::readAny<std::shared_ptr<const T>>(
        array, [](const JSONArray& from, std::int32_t index) {
            return std::make_shared<const T>(JSONObject::read<T>(from.getObject(index)));
        });
}

// An element that isn't an object is read as an empty one, so it gives a record of default values
// and isn't skipped.
template <class Record, class Read>
std::vector<Record> readRecords(const JSONObject& json, std::string_view key, Read read) {
    return JSONArray::readAny<Record>(json.getArray(key),
                                      [&](const JSONArray& from, std::int32_t index) {
                                          return read(from.getObject(index).value_or(JSONObject()));
                                      });
}

// Gives a copy of the value, or a value-initialised one if the key is missing: a null pointer, or
// a Place with two nulls. That is why the lookups below can take a member of the result without a
// check.
template <class Map, class Key> auto findIn(const Map& map, const Key& key) {
    auto found = map.find(key);
    return found == map.end() ? typename Map::Entry::second_type{} : found->second;
}

} // namespace

const std::string* SerTask::getStateByServerId(int serverId) const {
    for (const Pair& pair : serverIds) {
        if (pair.serverId == serverId) {
            return &pair.stateId;
        }
    }
    return nullptr;
}

int SerTask::getServerIdByState(std::string_view stateId) const {
    for (const Pair& pair : serverIds) {
        if (pair.stateId == stateId) {
            return pair.serverId;
        }
    }
    return -1;
}

// 0 stands for an id without a price as well as for a listed price of 0.
int SerTask::getPriceForServerId(int serverId) const {
    for (const PricePair& pair : paidDecorPrices) {
        if (pair.serverId == serverId) {
            return pair.price;
        }
    }
    return 0;
}

// Gives the first step of that type. The pointer leads into `actions` and holds only while that
// vector isn't changed.
const SerTaskAction* SerTask::findAction(TaskActionType type) const {
    auto found = std::find_if(actions.begin(), actions.end(),
                              [&](const SerTaskAction& action) { return action.type == type; });
    return found == actions.end() ? nullptr : &*found;
}

std::int64_t SerTask::getTimerTime() const {
    const SerTaskAction* timer = findAction(TaskActionType::ChangeStateWithTimer);
    // Widened before the multiplication, as the product may not fit an int: 3,000,000 seconds are
    // 3,000,000,000 milliseconds.
    return timer ? std::int64_t{timer->timerTime()} * 1000 : 0;
}

void SerTask::fromJSON(const JSONObject& json) {
    taskId = json.getInt("ti");
    title = json.getText("t");
    icon = json.getText("i");
    stars = json.getInt("s");
    timerHeroIcon = json.getText("thi");
    // The key's presence alone makes a task one of several parts. Without it, the defaults of 2
    // parts and 0 done stay.
    isMultiPart = json.hasKey("tp");
    if (isMultiPart) {
        totalParts = json.getInt("tp");
        doneParts = json.getInt("dp");
    }
    groupId = json.getText("gi");
    serverIds = readRecords<Pair>(json, "si", [](const JSONObject& pair) {
        return Pair{pair.getText("st"), pair.getInt("se")};
    });
    paidDecorPrices = readRecords<PricePair>(json, "pdp", [](const JSONObject& pair) {
        return PricePair{pair.getInt("se"), pair.getInt("pr")};
    });
    paidDecorOrder = JsonExtensions::readArrayInt(json, "pdo");
    dependencies = JsonExtensions::readArrayInt(json, "d");
    actions = JsonExtensions::readArray<SerTaskAction>(json, "a");
}

// Here "ti" is a text and not a number. Only the name and the steps are read, so taskId stays 0
// and the other fields keep their defaults.
void SerCustomTask::fromJSON(const JSONObject& json) {
    customId = json.getText("ti");
    actions = JsonExtensions::readArray<SerTaskAction>(json, "a");
}

SerTaskSpawningPoint SerTaskSpawningPoint::read(const JSONObject& json) {
    // "ut" is read only for a temporary point; a lasting one has 0 there, whatever the JSON says.
    bool isTemporary = json.getInt("tp") == 1;
    return {json.getText("i"), json.getText("h"), json.getInt("t"), isTemporary,
            isTemporary ? json.getInt("ut") : 0};
}

void SerTaskDay::fromJSON(const JSONObject& json) {
    dayId = json.getInt("di");
    name = json.getText("n");
    dayIcon = json.getText("ic");
    isDebug = json.getBool("d");
    tasks = readShared<SerTask>(json.getArray("t"));
    spawningPoints = readRecords<SerTaskSpawningPoint>(json, "sp", SerTaskSpawningPoint::read);
}

const SerTask* SerAllTasks::getTaskById(int taskId) const { return findIn(tasks_, taskId).task; }

const SerTaskDay* SerAllTasks::getTaskDay(int taskId) const { return findIn(tasks_, taskId).day; }

const SerCustomTask* SerAllTasks::getCustomTaskById(std::string_view customId) const {
    // The pointer outlives the shared_ptr it is taken from, because the index keeps its own
    // reference.
    return findIn(customTasks_, customId).get();
}

const SerTask* SerAllTasks::getVariationTaskForGroup(std::string_view groupId) const {
    return findIn(variationTasks_, groupId);
}

// Goes by dayId and not by the place in the list: for day 2, all days with an id up to 2 count. A
// task with a choice of decor gets the server id of the chosen look, any other gets Done. A look
// other than 1 or 2 takes the third.
std::vector<CompletedTask> SerAllTasks::getTasksDoneAfterDay(int day, int look) const {
    auto chosen = [look](const SerTaskAction& choice) {
        return look == 1 ? choice.serverId1() : look == 2 ? choice.serverId2() : choice.serverId3();
    };
    std::vector<CompletedTask> done;
    for (const auto& known : days) {
        for (const auto& task : known->tasks) {
            if (known->dayId <= day) {
                const SerTaskAction* choice = task->getVariationTask();
                done.push_back({.taskId = task->taskId,
                                .serverId = choice ? chosen(*choice) : CompletedTask::Done});
            }
        }
    }
    return done;
}

void SerAllTasks::fromJSON(const JSONObject& json) {
    days = readShared<SerTaskDay>(json.getArray("d"));
    // Before the indexes are built, so that they neither find tasks of these days nor point to
    // days already released. The indexes are only added to here and not cleared, so an object is
    // to be filled once.
    std::erase_if(days, [](const auto& day) { return day->isDebug; });
    for (const auto& day : days) {
        for (const auto& task : day->tasks) {
            tasks_.set(task->taskId, {task.get(), day.get()});
            // A choice without a group can't be asked for by group, so it is found by its task id
            // only.
            if (task->isVariationTask() && !task->groupId.empty()) {
                variationTasks_.set(task->groupId, task.get());
            }
        }
    }
    auto customDays = json.getArray("cd");
    for (std::int32_t i = 0; customDays && i < customDays->Count(); ++i) {
        // A custom day only holds tasks together and isn't kept itself. Its tasks don't enter
        // tasks_, so getTaskById doesn't find them, and one without a name is dropped, as nothing
        // could ask for it.
        JSONObject day = customDays->getObject(i).value_or(JSONObject());
        for (auto& task : readShared<SerCustomTask>(day.getArray("t"))) {
            if (!task->customId.empty()) {
                customTasks_.set(task->customId, task);
            }
        }
    }
}

} // namespace game
