#pragma once

#include "framework/signals/signals.h"
#include "framework/values/singleton.h"
#include "game/farm/completed_task.h"
#include "game/farm/fwd.h"
#include "game/player/fwd.h"
#include "game/shops/fwd.h"

#include <cstdint>
#include <memory>
#include <optional>
#include <set>
#include <vector>

namespace game {

struct FinishDayAction;
class SerAllTasks;
class SerTaskDay;

// What is shown of a task's running timer.
struct TimerInfo {
    std::int64_t finishedAtTime = 0;
    std::int64_t duration = 0; // of the whole timer
    int coinsToFinish = 0;
    bool finished = false;
    const SerTask* task = nullptr;

    std::int64_t getTimeTillEnd() const; // negative once it has passed
};

// What the list of tasks showed last.
class ShownTasksState final : public JSONSupport {
public:
    float dayPercents = 0; // from 0 to 1
    std::vector<int> visibleTasks;

    void fromJSON(const JSONObject& json) override;
    JSONObject toJSON() const override;
};

struct NewDayInfo {
    const SerTaskDay* newDay;
    std::shared_ptr<const FinishDayAction> finishDayAction; // with the gift for the day before
};

// The player's progress through the quest line. It follows from the player's record, which only
// actions change: stars are spent as soon as a task has an entry there.
class TaskManager : public Singleton<TaskManager> {
public:
    using DoneTasks = std::set<int>;

    // Two of the server ids that tell how far a task is: its timer runs, or it is done.
    static constexpr int ServerID_Timer = 1;
    static constexpr int ServerID_Done = CompletedTask::Done;

    // With each login.
    void init();
    void onPlayerUpdated(const Player& player);

    int stars() const { return stars_; }
    bool canFinishTask(const SerTask& task) const;
    SignalInt signalStarsChanged;

    // The first day that has something left to do; null when all is done.
    static const SerTaskDay* findCurrentDay(const DoneTasks& done);
    const SerTaskDay* getCurrentDay() const { return currentDay_; }
    int getCurrentDayId() const; // when all is done, that of the last day
    int overrideDayId = -1;      // for developers; -1 is none
    SignalInt signalOnNewDay;

    static DoneTasks createDoneMap(const std::vector<CompletedTask>& tasks);
    bool isTaskDone(int taskId) const { return done_.contains(taskId); }
    bool doesTaskDependenciesFinished(const SerTask& task) const;
    // What can be begun or is under way on the current day.
    std::vector<const SerTask*> getActiveTasks() const;

    std::optional<TimerInfo> getTaskTimer(const SerTask& task) const;
    static void refreshTimerInfo(TimerInfo& info);
    static int getCoinsForTime(std::int64_t milliseconds);
    static void approveTask(int taskId, int serverId, std::int64_t duration);

    // Whether the list of tasks has something to tell that it hasn't told yet.
    bool hasNewTasks() const;
    static ShownTasksState getShownTasksState();
    static void saveShownTasksState(const ShownTasksState& state);

    // Nothing unless a day was finished whose gift the player hasn't got.
    std::optional<NewDayInfo> getNewDayInfo() const;
    void finishDay(const NewDayInfo& info);
    static BonusGift getFinishDayGift(int dayId);

    // The task whose decor may be chosen anew at this thing; null when there is none.
    const SerTask* getChangeVariationTask(const SerObject& object) const;

private:
    int stars_ = 0;
    DoneTasks done_;
    const SerTaskDay* currentDay_ = nullptr;
};

} // namespace game
