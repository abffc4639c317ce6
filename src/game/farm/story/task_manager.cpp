#include "game/farm/story/task_manager.h"

#include "framework/json/json_extensions.h"
#include "framework/storage/secured_key_value.h"
#include "framework/texts/translation.h"
#include "framework/time/time_utils.h"
#include "framework/values/random.h"
#include "game/farm/story/approve_task_action.h"
#include "game/farm/story/finish_day_action.h"
#include "game/farm/story/task_book.h"
#include "game/farm/world/ser_group.h"
#include "game/farm/world/world_holder.h"
#include "game/player/api.h"
#include "game/player/api_pending_actions.h"

#include <algorithm>
#include <array>
#include <functional>
#include <utility>

namespace game {

namespace {

const SerAllTasks& book() { return WorldHolder::Instance().tasks(); }

} // namespace

std::int64_t TimerInfo::getTimeTillEnd() const { return finishedAtTime - TimeUtilsMS::Now(); }

void TaskManager::init() {
    Api& api = Api::Instance();
    api.signalPlayerUpdated.AddListener(bind(std::ref(*this), &TaskManager::onPlayerUpdated));
    onPlayerUpdated(api.currentPlayer());
}

void TaskManager::onPlayerUpdated(const Player& player) {
    done_ = createDoneMap(player.completedTasks);
    currentDay_ = findCurrentDay(done_);
    int spent = 0;
    for (const CompletedTask& record : player.completedTasks) {
        if (const SerTask* task = book().getTaskById(record.taskId)) {
            spent += task->stars;
        }
    }
    int left = std::max(0, static_cast<int>(player.level.size()) - spent);
    if (std::exchange(stars_, left) != left) {
        signalStarsChanged.Invoke(left);
    }
}

bool TaskManager::canFinishTask(const SerTask& task) const { return stars_ >= task.stars; }

const SerTaskDay* TaskManager::findCurrentDay(const DoneTasks& done) {
    for (const auto& day : book().days) {
        for (const auto& task : day->tasks) {
            if (!done.contains(task->taskId)) {
                return day.get();
            }
        }
    }
    return nullptr;
}

int TaskManager::getCurrentDayId() const {
    if (overrideDayId >= 0) {
        return overrideDayId;
    }
    if (currentDay_) {
        return currentDay_->dayId;
    }
    return book().days.empty() ? 0 : book().days.back()->dayId;
}

TaskManager::DoneTasks TaskManager::createDoneMap(const std::vector<CompletedTask>& tasks) {
    DoneTasks done;
    for (const CompletedTask& task : tasks) {
        if (task.isDone()) {
            done.insert(task.taskId);
        }
    }
    return done;
}

bool TaskManager::doesTaskDependenciesFinished(const SerTask& task) const {
    return std::all_of(task.dependencies.begin(), task.dependencies.end(),
                       [this](int taskId) { return isTaskDone(taskId); });
}

std::vector<const SerTask*> TaskManager::getActiveTasks() const {
    std::vector<const SerTask*> active;
    if (currentDay_) {
        for (const auto& task : currentDay_->tasks) {
            if (!isTaskDone(task->taskId) && doesTaskDependenciesFinished(*task)) {
                active.push_back(task.get());
            }
        }
    }
    return active;
}

std::optional<TimerInfo> TaskManager::getTaskTimer(const SerTask& task) const {
    const CompletedTask* record = Api::Instance().currentPlayer().getCompletedTaskById(task.taskId);
    if (!record || record->isDone()) {
        return std::nullopt;
    }
    std::int64_t now = TimeUtilsMS::Now();
    TimerInfo info{record->endTime, task.getTimerTime(), 0, false, &task};
    if (info.duration > 0 && info.duration < info.finishedAtTime - now) {
        // The device's clock was set back: nobody waits longer than the whole timer.
        info.finishedAtTime = now + info.duration;
        approveTask(task.taskId, record->serverId, info.duration);
    }
    refreshTimerInfo(info);
    return info;
}

void TaskManager::refreshTimerInfo(TimerInfo& info) {
    std::int64_t left = info.getTimeTillEnd();
    info.finished = left < 0;
    info.coinsToFinish = getCoinsForTime(left);
}

int TaskManager::getCoinsForTime(std::int64_t milliseconds) {
    using T = TimeUtilsMS;
    if (milliseconds >= T::hours(1)) {
        return static_cast<int>(milliseconds / T::hours(1)) * 100 + 100;
    }
    return milliseconds >= T::minutes(20) ? 100 : milliseconds >= T::minutes(5) ? 75 : 50;
}

void TaskManager::approveTask(int taskId, int serverId, std::int64_t duration) {
    ApproveTaskAction action;
    action.taskId = taskId;
    action.serverId = serverId;
    action.timerDuration = duration;
    ApiPendingActions::Instance().addAction(std::move(action));
}

void ShownTasksState::fromJSON(const JSONObject& json) {
    dayPercents = json.getFloat("dayPercents");
    visibleTasks = JsonExtensions::readArrayInt(json, "tasks");
}

JSONObject ShownTasksState::toJSON() const {
    JSONObject json;
    json.set("dayPercents", dayPercents);
    JsonExtensions::set(json, "tasks", visibleTasks);
    return json;
}

ShownTasksState TaskManager::getShownTasksState() {
    return SecuredKeyValue::read<ShownTasksState>("taskpopup.state").value_or(ShownTasksState());
}

void TaskManager::saveShownTasksState(const ShownTasksState& state) {
    SecuredKeyValue::write("taskpopup.state", state);
}

bool TaskManager::hasNewTasks() const {
    std::vector<int> shown = getShownTasksState().visibleTasks;
    std::vector<const SerTask*> active = getActiveTasks();
    return std::any_of(active.begin(), active.end(), [&](const SerTask* task) {
        if (std::find(shown.begin(), shown.end(), task->taskId) == shown.end()) {
            return true;
        }
        std::optional<TimerInfo> timer = getTaskTimer(*task);
        return timer ? timer->finished : canFinishTask(*task);
    });
}

std::optional<NewDayInfo> TaskManager::getNewDayInfo() const {
    if (!currentDay_ || Api::Instance().currentPlayer().finishedDay >= currentDay_->dayId - 1) {
        return std::nullopt;
    }
    FinishDayAction finished;
    finished.dayId = currentDay_->dayId - 1;
    finished.gift = getFinishDayGift(finished.dayId);
    return NewDayInfo{currentDay_, std::make_shared<FinishDayAction>(std::move(finished))};
}

void TaskManager::finishDay(const NewDayInfo& info) {
    ApiPendingActions::Instance().addAction(*info.finishDayAction);
    signalOnNewDay.Invoke(info.newDay->dayId);
}

// Whoever closes the game over it finds the same one when he comes back.
BonusGift TaskManager::getFinishDayGift(int dayId) {
    SeededRandom draw(std::hash<std::string>()(Api::Instance().currentPlayer().playerId) +
                      static_cast<std::uint64_t>(dayId));
    GlobalRandomScope scope(draw);
    using enum Booster;
    BonusGift gift;
    gift.coins = 550;
    gift.title = Translation::_("Coins");
    gift.boosters.set(
        URandom::getArrayRandomElement(std::array{Start_BombStripe, Start_Moves5, Start_Super}), 2);
    gift.boosters.set(URandom::getArrayRandomElement(std::array{Bomb, Stripes}), 1);
    return gift;
}

const SerTask* TaskManager::getChangeVariationTask(const SerObject& object) const {
    for (const SerGroup* group = object.parent; group; group = group->parent) {
        if (!group->statesGroupId.empty()) {
            const SerTask* task = book().getVariationTaskForGroup(group->statesGroupId);
            return task && isTaskDone(task->taskId) ? task : nullptr;
        }
    }
    return nullptr;
}

} // namespace game
