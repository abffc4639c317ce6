#include "game/farm/story/task_pop_up.h"

#include "engine/drawing/camera.h"
#include "engine/frame/clock.h"
#include "engine/objects/field_kinds.h"
#include "engine/objects/object.h"
#include "engine/ui/grid.h"
#include "engine/ui/label.h"
#include "engine/ui/progress_bar.h"
#include "engine/ui/sprite_widget.h"
#include "engine/values/smooth.h"
#include "framework/device/sound_manager.h"
#include "framework/texts/translation.h"
#include "framework/tweens/tween_manager.h"
#include "game/ads/task_rewarded_video_route.h"
#include "game/analytics/analytics_manager.h"
#include "game/analytics/first_session.h"
#include "game/farm/map/map_config.h"
#include "game/farm/story/star_fly_animation.h"
#include "game/farm/story/task_book.h"
#include "game/farm/story/task_manager.h"
#include "game/farm/story/task_pop_up_one_row.h"
#include "game/farm/story/task_scenes.h"
#include "game/farm/story/tasks_action_viewer.h"
#include "game/farm/world/world_holder.h"
#include "game/hub/choose_level_scene.h"
#include "game/hub/play_button.h"
#include "game/player/api.h"
#include "game/player/level_manager.h"
#include "game/player/player.h"
#include "game/scenes/pop_up_background.h"
#include "game/scenes/widgets/gg_button.h"
#include "game/videos/rewarded_video_manager.h"

#include <fmt/format.h>

#include <algorithm>
#include <cmath>
#include <iterator>
#include <utility>

namespace game {

namespace {

using Step = FirstSessionEvent;

constexpr int MIN_LEVEL_TO_SHOW_VIDEO = 7;
constexpr std::size_t roomForTasks = 3;

constexpr int firstTask = 1;
// The steps are numbered as new players reach them, not as the tasks are.
constexpr Step::Info firstTaskSteps[] = {
    Step::Task1_Start, Step::Task6_Start, Step::Task2_Start, Step::Task4_Start, Step::Task5_Start,
    Step::Task8_Start, Step::Task7_Start, Step::Task9_Start, Step::Task3_Start,
};

void logTaskStart(int taskId) {
    AnalyticsManager::Instance().logStartTask(taskId);
    if (taskId >= 1 && taskId <= static_cast<int>(std::size(firstTaskSteps))) {
        FirstSession::logFirstSessionStep(firstTaskSteps[taskId - 1]);
    } else if (TaskManager::Instance().getCurrentDayId() == 2) {
        FirstSession::logFirstSessionStep(Step::Task10_Start);
    }
}

// How many tasks there are, and whether there are stars for one of them.
std::pair<int, int> countTasks() {
    const TaskManager& tasks = TaskManager::Instance();
    std::vector<const SerTask*> active = tasks.getActiveTasks();
    bool canDoTasks = std::ranges::any_of(
        active, [&](const SerTask* task) { return tasks.canFinishTask(*task); });
    return {static_cast<int>(active.size()), canDoTasks ? 1 : 0};
}

void logClose() {
    auto [tasks, canDoTasks] = countTasks();
    AnalyticsManager::Instance().logCloseTaskPopUp(tasks, canDoTasks);
}

} // namespace

void TaskPopUp::describe(ComponentClass& c) {
    PopUp::describe(c);
    c.required("tween", &TaskPopUp::tween_);
    c.required("currentDayIcon", &TaskPopUp::currentDayIcon_);
    c.required("currentDayTitle", &TaskPopUp::currentDayTitle_);
    c.required("currentDayPercentage", &TaskPopUp::currentDayPercentage_);
    c.required("currentDayPercentageProgress", &TaskPopUp::currentDayProgress_);
    c.required("noTasksTitle", &TaskPopUp::noTasksTitle_);
    c.required("itemList", &TaskPopUp::itemList_);
    c.required("tutorialArrow", &TaskPopUp::tutorialArrow_);
    c.required("rowPrefab", &TaskPopUp::rowPrefab_);
    c.required("rewardedRowPrefab", &TaskPopUp::rewardedRowPrefab_);
    c.required("playButton", &TaskPopUp::playButton_);
    c.required("guiStars", &TaskPopUp::guiStars_);
    c.required("starsQuantity", &TaskPopUp::starsQuantity_);
    c.required("starStartHolder", &TaskPopUp::starStartHolder_);
    c.required("starFlyAnimation", &TaskPopUp::starFlyAnimation_);
    c.optional("soundStartTask", &TaskPopUp::soundStartTask_);
}

void TaskPopUp::onStart() {
    const TaskManager& tasks = TaskManager::Instance();
    const SerTaskDay* day = tasks.getCurrentDay();
    auto [count, canDoTasks] = countTasks();
    AnalyticsManager::Instance().logOpenTaskPopUp(count, canDoTasks);
    signalOnClose.AddOnce(logClose);
    tutorialArrow_->setActive(showTutorialArrow_);
    guiStars_->setActive(false);
    playButton_->object().setActive(!showTutorialArrow_);
    if (TasksActionViewer* viewer = TasksActionViewer::Instance()) {
        viewer->signalOnTaskStarted.AddOnce(bind(this, &TaskPopUp::leaveForTask)); // one goes on
    }
    playButton_->signalOnLevelClick.AddListener([this](int) {
        if (!isClicksDisabled_) {
            answer(TasksChoice::NextLevel);
        }
    });
    noTasksTitle_->object().setActive(!day);
    currentDayProgress_->object().setActive(day != nullptr);
    if (!day) {
        currentDayTitle_->setText(Translation::_("Congratulations"));
        noTasksTitle_->setText(
            Translation::_("Congratulations. Looks like you have passed all the game levels. We "
                           "will add new levels very soon."));
        return;
    }
    currentDayTitle_->setText(
        Translation::_("Day {count}", {{"count", std::to_string(day->dayId)}}));
    currentDayIcon_->setSprite(MapConfig::taskSprite(day->dayIcon));

    ShownTasksState shown = TaskManager::getShownTasksState();
    nextPercents_ = dayShare();
    setDayPercents(std::min(shown.dayPercents, nextPercents_));

    std::vector<const SerTask*> active = tasks.getActiveTasks();
    auto isActive = [&](const SerTask* task) {
        return std::find(active.begin(), active.end(), task) != active.end();
    };
    if (std::ranges::find(active, firstTask, &SerTask::taskId) != active.end()) {
        FirstSession::logFirstSessionStep(Step::Task1_PopUpOpened);
    }
    float delay = 0.3f;
    std::vector<int> visible;
    for (int taskId : shown.visibleTasks) {
        const SerTask* task = WorldHolder::Instance().tasks().getTaskById(taskId);
        if (!task) {
            continue;
        }
        addRow(*task, 0, !isActive(task));
        if (isActive(task)) {
            visible.push_back(taskId);
        }
    }
    for (const SerTask* task : active) {
        if (std::find(visible.begin(), visible.end(), task->taskId) == visible.end()) {
            addRow(*task, delay, false);
            visible.push_back(task->taskId);
            delay += 0.8f;
        }
    }
    if (visible.size() < roomForTasks) {
        bool isChanged = shown.visibleTasks != visible;
        showVideoIfNecessary(isChanged ? delay + 1.5f : 0);
    }
    shown.visibleTasks = visible;
    shown.dayPercents = nextPercents_;
    TaskManager::saveShownTasksState(shown);
}

void TaskPopUp::addRow(const SerTask& task, float delay, bool isDone) {
    auto& row = rowPrefab_.create<TaskPopUpOneRow>(&itemList_->object());
    row.createRow(task, isDone, [this, &task, &row] { onTaskDoClick(task, row); });
    itemList_->reposition();
    UTweenable& node = row.object().findOrAdd<UTweenable>();
    if (isDone) {
        tween_->runAction(&node,
                          DelayTime(1)->then(FadeToWidget(0.5f, 0))->then(CallFunc([this, &row] {
                              row.object().setActive(false);
                              itemList_->reposition();
                          })));
    } else if (delay > 0) {
        node.setAlphaWidget(0);
        tween_->runAction(&node, DelayTime(delay)->then(FadeToWidget(0.6f, 1)));
    }
}

// Below the tasks, a video for coins. It waits until those that are done have gone.
void TaskPopUp::showVideoIfNecessary(float delay) {
    if (LevelManager::Instance().playerNextLevel() >= MIN_LEVEL_TO_SHOW_VIDEO &&
        Api::Instance().currentPlayer().allowRewardedVideo &&
        RewardedVideoManager::Instance().canShowRewardedVideoInTasksPopUp()) {
        tween_->delayTime(delay, bind(this, &TaskPopUp::showWatchVideo));
    }
}

void TaskPopUp::showWatchVideo() {
    if (hideStarted()) {
        return;
    }
    Object& row = rewardedRowPrefab_.create(&itemList_->object());
    row.findInChildren<GGButton>()->signalOnClick.AddListener(
        bind(this, &TaskPopUp::onWatchVideoClick));
    itemList_->reposition();
    UTweenable& node = row.findOrAdd<UTweenable>();
    node.setAlphaWidget(0);
    tween_->runAction(&node, FadeToWidget(0.6f, 1));
}

void TaskPopUp::onWatchVideoClick() {
    if (isClicksDisabled_ || hideStarted()) {
        return;
    }
    hideInitiated();
    TaskRewardedVideoRoute::startRewardedVideoRoute(
        RewardedVideoReferrer::Task, *parentScene(), [] {
            if (auto* hub = dynamic_cast<ChooseLevelScene*>(GameScene::activeScene())) {
                hub->openTasksPopUp();
            }
        });
}

// By stars. A day that costs none is done as soon as it comes.
float TaskPopUp::dayShare() const {
    int all = 0;
    int done = 0;
    for (const auto& task : TaskManager::Instance().getCurrentDay()->tasks) {
        all += task->stars;
        done += TaskManager::Instance().isTaskDone(task->taskId) ? task->stars : 0;
    }
    return all > 0 ? static_cast<float>(done) / static_cast<float>(all) : 1;
}

void TaskPopUp::setDayPercents(float share) {
    shownPercents_ = share;
    currentDayProgress_->setValue(share);
    currentDayPercentage_->setText(fmt::format("{}%", std::lrint(share * 100)));
}

void TaskPopUp::onUpdate() {
    if (nextPercents_ - shownPercents_ > 0.001f) {
        setDayPercents(followSmoothly(shownPercents_, nextPercents_, percentsVelocity_, 0.5f,
                                      gameClock().frameTime()));
    }
}

void TaskPopUp::onTaskDoClick(const SerTask& task, TaskPopUpOneRow& row) {
    if (isClicksDisabled_ || hideStarted()) {
        return;
    }
    TaskManager& tasks = TaskManager::Instance();
    std::optional<TimerInfo> timer = tasks.getTaskTimer(task);
    if (timer && !timer->finished) {
        isClicksDisabled_ = true;
        speedUpTask(*timer, [self = Ref<TaskPopUp>(this)](bool) {
            if (self) {
                self->isClicksDisabled_ = false;
            }
        });
        return;
    }
    if (timer) {
        leaveForTask();
        continueTaskAnimation(task, [](bool) {});
        return;
    }
    if (!tasks.canFinishTask(task)) {
        answer(TasksChoice::MoreStars);
    } else if (task.stars > 0) {
        payStars(task, &row);
    } else {
        startTask(task);
    }
}

// The stars are the player's until the scene takes them: nothing is lost when the game ends meanwhile.
Task<> TaskPopUp::payStars(const SerTask& task, Ref<TaskPopUpOneRow> row) {
    isClicksDisabled_ = true;
    hideOnBlackOverlayClick = false;
    popUpBackground->hideCloseButton();
    Task<> flying = flyStars(task.stars, row->starPlace());
    co_await flying;
    Task<> paying = row->showSubtractedStars();
    co_await paying;
    startTask(task);
}

Task<> TaskPopUp::flyStars(int count, const Object& aim) {
    guiStars_->setActive(true);
    starsQuantity_->setText(std::to_string(TaskManager::Instance().stars()));
    starFlyAnimation_->signalOnStarStartFlying.AddListener([this](int index) {
        starsQuantity_->setText(std::to_string(TaskManager::Instance().stars() - index - 1));
    });
    TaskSource<> landed;
    starFlyAnimation_->signalOnPartOfStarsFinishedFlying.AddListener([landed](int percent) {
        if (percent == 100) {
            landed.complete();
        }
    });
    const Object& zone = starFlyAnimation_->object();
    starFlyAnimation_->fly({.startPos = placeOver(starStartHolder_->object(), zone),
                            .endPos = placeOver(aim, zone),
                            .startSize = starStartHolder_->height(),
                            .endSize = starStartHolder_->height(),
                            .depth = 1,
                            .starsCount = count});
    return landed.task();
}

void TaskPopUp::startTask(const SerTask& task) {
    leaveForTask();
    SoundManager::playEffect(soundStartTask_);
    startTaskAnimation(task, [id = task.taskId](bool isPlayed) {
        if (isPlayed) {
            AnalyticsManager::Instance().logFinishTask(id);
        }
    });
    logTaskStart(task.taskId);
}

} // namespace game
