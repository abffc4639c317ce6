#include "game/farm/story/task_pop_up_one_row.h"

#include "engine/objects/field_kinds.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite_widget.h"
#include "framework/services/time_format.h"
#include "framework/services/translation.h"
#include "game/farm/map/map_config.h"
#include "game/farm/story/task_book.h"
#include "game/scenes/widgets/candy_button.h"

#include <fmt/format.h>

namespace game {

void TaskPopUpOneRow::describe(ComponentClass& c) {
    c.required("taskIcon", &TaskPopUpOneRow::taskIcon_);
    c.required("taskTitle", &TaskPopUpOneRow::taskTitle_);
    c.required("taskProgress", &TaskPopUpOneRow::taskProgress_);
    c.required("timerTitle", &TaskPopUpOneRow::timerTitle_);
    c.required("doItButton", &TaskPopUpOneRow::doItButton_);
    c.required("finishButtonforTimer", &TaskPopUpOneRow::finishButtonForTimer_);
    c.required("approveFinishForTimer", &TaskPopUpOneRow::approveFinishForTimer_);
    c.required("buttonsLayout", &TaskPopUpOneRow::buttonsLayout_);
}

void TaskPopUpOneRow::createRow(const SerTask& task, bool isDone, std::function<void()> onDoClick) {
    taskIcon_->setSprite(MapConfig::taskSprite(task.icon));
    taskTitle_->setText(Translation::_(task.title));
    taskProgress_->setText(
        task.isMultiPart ? fmt::format("{} / {}", task.doneParts, task.totalParts) : "");
    doItButton_->setButtonText(std::to_string(task.stars));
    for (const Ref<CandyButton>& button :
         {doItButton_, finishButtonForTimer_, approveFinishForTimer_}) {
        button->signalOnClick.AddListener(onDoClick);
    }
    if (isDone) {
        showMode(ButtonMode::Done);
        return;
    }
    timer_ = TaskManager::Instance().getTaskTimer(task);
    if (!timer_) {
        showMode(ButtonMode::DoIt);
        return;
    }
    finishButtonForTimer_->setCoinsQuantity(timer_->coinsToFinish);
    showMode(timer_->finished ? ButtonMode::FinishWithTimerFinished : ButtonMode::FinishWithTimer);
}

void TaskPopUpOneRow::showMode(ButtonMode mode) { buttonsLayout_.setState(mode); }

void TaskPopUpOneRow::onUpdate() {
    if (!timer_ || timer_->finished) {
        return;
    }
    std::int64_t left = timer_->getTimeTillEnd();
    timerTitle_->setText(TimeFormatMS::formatTime(std::max<std::int64_t>(left, 0)));
    if (left < 0) {
        timer_->finished = true;
        showMode(ButtonMode::FinishWithTimerFinished);
    }
}

} // namespace game
