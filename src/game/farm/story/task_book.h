#pragma once

#include "engine/values/ordered_map.h"
#include "framework/json/json_object.h"
#include "game/farm/completed_task.h"
#include "game/farm/fwd.h"
#include "game/farm/story/ser_task_action.h"

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

// The quest line of the farm, from the resource "tasks": days, their tasks, and what happens on the
// map when a task is done. A task changes one group of the map, whose state the player's record keeps
// as a server id: 1 while its timer runs, 2 to 9 on the way, and from 10 on it is done. 11 to 13 are
// the free variants of a decor, all above them are paid ones.
//
// Texts are empty when the file has none.
namespace game {

class SerTask : public IJsonSupportRead {
public:
    struct Pair {
        std::string stateId;
        int serverId;
    };
    struct PricePair {
        int serverId;
        int price;
    };

    int taskId = 0;
    std::string title; // a key of the translations
    std::string icon;
    int stars = 0;             // what it costs
    std::string timerHeroIcon; // who is shown while its timer runs
    bool isMultiPart = false;
    int totalParts = 2;
    int doneParts = 0; // before this task
    std::string groupId;
    std::vector<Pair> serverIds;
    std::vector<PricePair> paidDecorPrices;
    std::vector<int> paidDecorOrder;
    std::vector<int> dependencies; // tasks that must be done before
    std::vector<SerTaskAction> actions;

    const std::string* getStateByServerId(int serverId) const;
    int getServerIdByState(std::string_view stateId) const; // or -1
    int getPriceForServerId(int serverId) const;
    std::int64_t getTimerTime() const; // milliseconds; 0 without a timer
    const SerTaskAction* findAction(TaskActionType type) const;
    const SerTaskAction* getVariationTask() const {
        return findAction(TaskActionType::ChangeStateChoose);
    }
    bool isVariationTask() const { return getVariationTask() != nullptr; }

    void fromJSON(const JSONObject& json) override;
};

// A scene that is played by its name instead of being paid.
class SerCustomTask final : public SerTask {
public:
    std::string customId;

    void fromJSON(const JSONObject& json) override;
};

// Where somebody stands.
struct SerTaskSpawningPoint {
    std::string trackId;
    std::string heroId;
    int taskId = 0; // after which he comes; 0 is the day's start
    bool isTemporary = false;
    int spawnUntilTaskId = 0; // of a temporary point

    static SerTaskSpawningPoint read(const JSONObject& json);
};

class SerTaskDay final : public IJsonSupportRead {
public:
    int dayId = 0;
    std::string name; // a key of the translations
    std::string dayIcon;
    bool isDebug = false;
    std::vector<std::shared_ptr<const SerTask>> tasks;
    std::vector<SerTaskSpawningPoint> spawningPoints;

    void fromJSON(const JSONObject& json) override;
};

class SerAllTasks final : public IJsonSupportRead {
public:
    std::vector<std::shared_ptr<const SerTaskDay>> days; // without those for developers

    // These are null for what the book doesn't have.
    const SerTask* getTaskById(int taskId) const;
    const SerTaskDay* getTaskDay(int taskId) const;
    const SerCustomTask* getCustomTaskById(std::string_view customId) const;
    const SerTask* getVariationTaskForGroup(std::string_view groupId) const;
    // In the record of a player who has just finished that day; of each choice of decor he took the
    // first, or another `look` up to 3.
    std::vector<CompletedTask> getTasksDoneAfterDay(int day, int look = 1) const;

    void fromJSON(const JSONObject& json) override;

private:
    struct Place {
        const SerTask* task;
        const SerTaskDay* day;
    };
    OrderedMap<int, Place> tasks_;
    OrderedMap<std::string, const SerTask*> variationTasks_;
    OrderedMap<std::string, std::shared_ptr<const SerCustomTask>> customTasks_;
};

} // namespace game
