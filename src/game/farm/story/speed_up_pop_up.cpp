/*
 * Shows the time left for a task with the price of ending it now. init fills the widgets and
 * connects the signals: a click starts the payment, the end of the time continues the task, and a
 * task that starts in the viewer closes the pop-up. isPaying_ stands between the first two, so
 * that the time running out during a payment doesn't continue the task as well.
 */
#include "game/farm/story/speed_up_pop_up.h"

#include "engine/objects/field_kinds.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite_widget.h"
#include "engine/values/log.h"
#include "framework/texts/translation.h"
#include "game/farm/map/map_config.h"
#include "game/farm/story/task_book.h"
#include "game/farm/story/task_scenes.h"
#include "game/farm/story/tasks_action_viewer.h"
#include "game/scenes/game_scene.h"
#include "game/scenes/widgets/backward_timer.h"
#include "game/scenes/widgets/candy_button.h"

#include <fmt/format.h>

#include <utility>

namespace game {

void SpeedUpPopUp::describe(ComponentClass& c) {
    PopUp::describe(c);
    c.required("speedUpButton", &SpeedUpPopUp::speedUpButton_);
    c.required("taskLabel", &SpeedUpPopUp::taskLabel_);
    c.required("timerLabel", &SpeedUpPopUp::timerLabel_);
    c.required("taskHeroSprite", &SpeedUpPopUp::taskHeroSprite_);
}

void SpeedUpPopUp::createPopUp(GameScene& parent, const TimerInfo& info) {
    // info is captured by value, so init doesn't depend on how long the caller's object lives.
    openPopUp<SpeedUpPopUp>(parent, "SpeedUpPopUp",
                            [info](SpeedUpPopUp& popUp) { popUp.init(info); });
}

void SpeedUpPopUp::init(const TimerInfo& info) {
    info_ = info;
    taskLabel_->setText(Translation::_(info.task->title));
    taskHeroSprite_->setSprite(MapConfig::taskSprite(info.task->timerHeroIcon));
    speedUpButton_->setCoinsQuantity(info.coinsToFinish);
    speedUpButton_->signalOnClick.AddListener(bind(this, &SpeedUpPopUp::onSpeedUpClick));
    if (TasksActionViewer* viewer = TasksActionViewer::Instance()) {
        viewer->signalOnTaskStarted.AddOnce(bind(this, &SpeedUpPopUp::hide)); // the task goes on
    }
    timerLabel_->signalOnTimeUp.AddListener(bind(this, &SpeedUpPopUp::onTimeIsUp));
    // Started after the listener is added, so an end that already lies in the past can't be
    // missed.
    timerLabel_->startTimer(info.finishedAtTime);
}

void SpeedUpPopUp::onTimeIsUp() {
    if (!isPaying_ && !hideStarted()) {
        continueTaskAnimation(*info_.task, [](bool isPlayed) {
            logInfo(fmt::format("Task auto competition result {}", isPlayed ? "True" : "False"));
        });
        hide();
    }
}

void SpeedUpPopUp::onSpeedUpClick() {
    // Sets the flag and tests its old value in one go, so a second click during a payment does
    // nothing.
    if (std::exchange(isPaying_, true)) {
        return;
    }
    // When it is paid, isPaying_ stays set and later clicks and the timer's end are ignored. When
    // it isn't, the flag must be cleared before the timer starts again, or onTimeIsUp would ignore
    // that signal too.
    speedUpTask(info_, [self = Ref<SpeedUpPopUp>(this)](bool isPaid) {
        if (self && !isPaid) {
            self->isPaying_ = false;
            // It may have ended meanwhile.
            self->timerLabel_->startTimer(self->info_.finishedAtTime);
        }
    });
}

} // namespace game
