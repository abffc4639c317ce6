#pragma once

#include "engine/values/ordered_map.h"
#include "framework/loading/loading_task.h"
#include "framework/signals/callbacks.h"
#include "framework/values/singleton.h"
#include "game/farm/completed_task.h"
#include "game/farm/fwd.h"

#include <memory>
#include <string>
#include <vector>

namespace game {

class IWorldStateInfo;
class SerAllDialogs;
class SerAllTasks;
class SerWorld;
struct TimerInfo;

// What the farm is made of, read once: its map, the task book and the dialogs. A missing or damaged
// file is told in the log and is an empty one. Also what follows from them for somebody's farm.
class WorldHolder : public Singleton<WorldHolder> {
public:
    WorldHolder();
    ~WorldHolder();

    // Does nothing for what is loaded already.
    LoadingTaskPtr getLoadingTask();
    // For whoever builds the farm: loads at once, and if he wants the map of "world_test" and the book of
    // "tasks_test". Where there is none, the game's own serves. Nothing may be drawn yet.
    void loadWorld(const CallbackVoid& callback, bool isDebug);
    bool isDebug() const { return isDebug_; }

    const SerWorld& world() const { return *world_; }
    const SerAllTasks& tasks() const { return *tasks_; }
    const SerAllDialogs& dialogs() const { return *dialogs_; }

    using States = OrderedMap<std::string, std::string>;
    // The state of each group that a task has changed.
    States getWorldState(const std::vector<CompletedTask>& completed) const;
    // A map for somebody who draws it, in these states.
    std::unique_ptr<SerWorld> createWorld(const std::vector<CompletedTask>& completed) const;
    // On which track each character stands.
    States getHeroSpawningPoints(const std::vector<CompletedTask>& completed) const;
    // The groups that wait for a task's timer.
    OrderedMap<std::string, TimerInfo>
    getTimerGroups(const std::vector<CompletedTask>& completed) const;

private:
    template <class T>
    LoadingTaskPtr load(const char* resource, std::unique_ptr<const T> WorldHolder::*place,
                        bool WorldHolder::*isLoaded);
    template <class T>
    void loadNow(const char* resource, std::unique_ptr<const T>& place, bool& isLoaded);
    std::string fileOf(const std::string& resource) const;

    std::unique_ptr<const SerWorld> world_;
    std::unique_ptr<const SerAllTasks> tasks_;
    std::unique_ptr<const SerAllDialogs> dialogs_;
    bool isDebug_ = false;
    bool hasWorld_ = false;
    bool hasTasks_ = false;
    bool hasDialogs_ = false;
};

} // namespace game
