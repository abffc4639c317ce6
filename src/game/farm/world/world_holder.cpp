#include "game/farm/world/world_holder.h"

#include "engine/frame/thread_pool.h"
#include "engine/services/platform.h"
#include "engine/services/resources.h"
#include "engine/values/log.h"
#include "framework/loading/loading_task_list.h"
#include "game/farm/story/dialog_file.h"
#include "game/farm/story/task_book.h"
#include "game/farm/story/task_manager.h"
#include "game/farm/world/ser_world.h"
#include "game/player/api.h"

#include <fmt/format.h>

namespace game {

namespace {

template <class T> std::unique_ptr<const T> read(const JSONObject& json) {
    auto made = std::make_unique<T>();
    made->fromJSON(json);
    return made;
}

template <class T>
std::unique_ptr<const T> readResource(const char* name, const OptionalText& text) {
    try {
        return read<T>(JSONType(parseJson(text.value())).toObject().value());
    } catch (const std::exception& failure) {
        logError(fmt::format("The farm goes on without its \"{}\": {}", name, failure.what()));
        return read<T>(JSONObject());
    }
}

} // namespace

WorldHolder::WorldHolder()
    : world_(read<SerWorld>(JSONObject())), tasks_(std::make_unique<SerAllTasks>()),
      dialogs_(std::make_unique<SerAllDialogs>()) {}

WorldHolder::~WorldHolder() = default;

template <class T>
LoadingTaskPtr WorldHolder::load(const char* resource, std::unique_ptr<const T> WorldHolder::*place,
                                 bool WorldHolder::*isLoaded) {
    return LoadingTaskCoroutineSimple::create([=, this]() -> Task<> {
        if (std::exchange(this->*isLoaded, true)) {
            co_return;
        }
        Task<std::unique_ptr<const T>> reading =
            runOnPool([=, file = fileOf(resource), resources = platform().resources] {
                return readResource<T>(resource, resources->readText(file));
            });
        this->*place = std::move(co_await reading);
    });
}

LoadingTaskPtr WorldHolder::getLoadingTask() {
    return std::make_shared<LoadingTaskParallel>(
        load("world", &WorldHolder::world_, &WorldHolder::hasWorld_),
        std::make_shared<LoadingTaskParallel>(
            load("tasks", &WorldHolder::tasks_, &WorldHolder::hasTasks_),
            load("dialogs", &WorldHolder::dialogs_, &WorldHolder::hasDialogs_)));
}

template <class T>
void WorldHolder::loadNow(const char* resource, std::unique_ptr<const T>& place, bool& isLoaded) {
    if (!std::exchange(isLoaded, true)) {
        place = readResource<T>(resource, platform().resources->readText(fileOf(resource)));
    }
}

void WorldHolder::loadWorld(const CallbackVoid& callback, bool isDebug) {
    bool isOther = std::exchange(isDebug_, isDebug) != isDebug;
    if (isOther) {
        hasWorld_ = hasTasks_ = false;
    }
    loadNow("world", world_, hasWorld_);
    loadNow("tasks", tasks_, hasTasks_);
    loadNow("dialogs", dialogs_, hasDialogs_);
    if (isOther) { // it remembers a day of the book that has gone
        TaskManager::Instance().onPlayerUpdated(Api::Instance().currentPlayer());
    }
    if (callback) {
        callback();
    }
}

std::string WorldHolder::fileOf(const std::string& resource) const {
    std::string test = resource + "_test";
    bool hasTest = isDebug_ && resource != "dialogs" && platform().resources->readText(test);
    return hasTest ? test : resource;
}

WorldHolder::States WorldHolder::getWorldState(const std::vector<CompletedTask>& completed) const {
    States states;
    for (const CompletedTask& record : completed) {
        const SerTask* task = tasks_->getTaskById(record.taskId);
        const std::string* state = task ? task->getStateByServerId(record.serverId) : nullptr;
        if (state && !task->groupId.empty()) {
            states.set(task->groupId, *state);
        }
    }
    return states;
}

std::unique_ptr<SerWorld>
WorldHolder::createWorld(const std::vector<CompletedTask>& completed) const {
    std::unique_ptr<SerWorld> made = world_->clone();
    for (const auto& [id, state] : getWorldState(completed)) {
        if (auto group = made->stateGroups.find(id); group != made->stateGroups.end()) {
            group->second->currentState = state;
        }
    }
    return made;
}

WorldHolder::States
WorldHolder::getHeroSpawningPoints(const std::vector<CompletedTask>& completed) const {
    States points;
    TaskManager::DoneTasks done = TaskManager::createDoneMap(completed);
    const SerTaskDay* today = TaskManager::findCurrentDay(done);
    for (const auto& day : tasks_->days) {
        if (today && day->dayId >= today->dayId) {
            break;
        }
        for (const SerTaskSpawningPoint& point : day->spawningPoints) {
            if (!point.isTemporary) {
                points.set(point.heroId, point.trackId);
            }
        }
    }
    if (today) {
        for (const SerTaskSpawningPoint& point : today->spawningPoints) {
            bool hasCome = point.taskId == 0 || done.contains(point.taskId);
            bool hasGone = point.isTemporary && done.contains(point.spawnUntilTaskId);
            if (hasCome && !hasGone) {
                points.set(point.heroId, point.trackId);
            }
        }
    }
    return points;
}

OrderedMap<std::string, TimerInfo>
WorldHolder::getTimerGroups(const std::vector<CompletedTask>& completed) const {
    OrderedMap<std::string, TimerInfo> timers;
    for (const CompletedTask& record : completed) {
        const SerTask* task = record.serverId == TaskManager::ServerID_Timer
                                  ? tasks_->getTaskById(record.taskId)
                                  : nullptr;
        if (task && !task->groupId.empty()) {
            if (auto timer = TaskManager::Instance().getTaskTimer(*task)) {
                timers.set(task->groupId, *timer);
            }
        }
    }
    return timers;
}

} // namespace game
