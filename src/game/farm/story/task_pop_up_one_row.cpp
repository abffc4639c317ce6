#include "game/farm/story/task_pop_up_one_row.h"

#include "engine/objects/field_kinds.h"
#include "engine/ui/label.h"
#include "engine/ui/progress_bar.h"
#include "engine/ui/sprite_widget.h"
#include "framework/texts/time_format.h"
#include "framework/texts/translation.h"
#include "framework/tweens/tween_manager.h"
#include "game/farm/map/map_config.h"
#include "game/farm/story/task_book.h"
#include "game/scenes/widgets/candy_button.h"

#include <fmt/format.h>

#include <algorithm>

namespace game {

void TaskPopUpOneRow::describe(ComponentClass& c) {
    c.required("taskIcon", &TaskPopUpOneRow::taskIcon_);
    c.required("taskBigTitle", &TaskPopUpOneRow::taskBigTitle_);
    c.required("taskShortTitle", &TaskPopUpOneRow::taskShortTitle_);
    c.required("taskProgress", &TaskPopUpOneRow::taskProgress_);
    c.required("progressBar", &TaskPopUpOneRow::progressBar_);
    c.required("timerTitle", &TaskPopUpOneRow::timerTitle_);
    c.required("doItButton", &TaskPopUpOneRow::doItButton_);
    c.required("finishButtonforTimer", &TaskPopUpOneRow::finishButtonForTimer_);
    c.required("approveFinishForTimer", &TaskPopUpOneRow::approveFinishForTimer_);
    c.required("starPlace", &TaskPopUpOneRow::starPlace_);
    c.required("tick", &TaskPopUpOneRow::tick_);
    c.required("subtractStarsLabel", &TaskPopUpOneRow::subtractStarsLabel_);
    c.required("buttonsLayout", &TaskPopUpOneRow::buttonsLayout_);
    c.required("leftPartLayout", &TaskPopUpOneRow::leftPartLayout_);
}

void TaskPopUpOneRow::createRow(const SerTask& task, bool isDone, std::function<void()> onDoClick) {
    taskIcon_->setSprite(MapConfig::taskSprite(task.icon));
    for (const Ref<Label>& title : {taskBigTitle_, taskShortTitle_}) {
        title->setText(Translation::_(task.title));
    }
    leftPartLayout_.setState(task.isMultiPart ? LeftPartMode::DescriptionWithProgress
                                              : LeftPartMode::DescriptionSimple);
    taskProgress_->setText(fmt::format("{} / {}", task.doneParts, task.totalParts));
    progressBar_->setValue(static_cast<float>(task.doneParts) /
                           static_cast<float>(std::max(1, task.totalParts)));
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

// A tick takes the button's place, and what was paid rises beside it.
Task<> TaskPopUpOneRow::showPaid() {
    showMode(ButtonMode::Done);
    subtractStarsLabel_->object().setActive(true);
    subtractStarsLabel_->setText("-" + doItButton_->buttonText());
    auto& node = subtractStarsLabel_->object().findOrAdd<UTweenable>();
    auto& tween = object().findOrAdd<UTweenManager>();
    tween.runAction(&node, MoveBy(0.7f, {0, static_cast<float>(subtractStarsLabel_->height())}));
    tween.runAction(&node, FadeToWidget(1, 0));
    tick_->setScale({0, 0});
    tween.runAction(tick_, Ease(Easing::EaseOutBack(), ScaleTo(0.4f, 1)));
    co_await seconds(1);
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
