#include "game/farm/story/speed_up_pop_up.h"

#include "engine/objects/field_kinds.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite_widget.h"
#include "framework/services/time_format.h"
#include "framework/services/translation.h"
#include "game/farm/map/map_config.h"
#include "game/farm/story/task_book.h"
#include "game/scenes/game_scene.h"
#include "game/scenes/widgets/candy_button.h"

namespace game {

void SpeedUpPopUp::describe(ComponentClass& c) {
    PopUp::describe(c);
    c.required("speedUpButton", &SpeedUpPopUp::speedUpButton_);
    c.required("taskLabel", &SpeedUpPopUp::taskLabel_);
    c.required("timerLabel", &SpeedUpPopUp::timerLabel_);
    c.required("taskHeroSprite", &SpeedUpPopUp::taskHeroSprite_);
}

void SpeedUpPopUp::createPopUp(GameScene& parent, const TimerInfo& info) {
    openPopUp<SpeedUpPopUp>(parent, "SpeedUpPopUp",
                            [info](SpeedUpPopUp& popUp) { popUp.init(info); });
}

void SpeedUpPopUp::init(const TimerInfo& info) {
    info_ = info;
    taskLabel_->setText(Translation::_(info.task->title));
    taskHeroSprite_->setSprite(MapConfig::taskSprite(info.task->timerHeroIcon));
    speedUpButton_->setCoinsQuantity(info.coinsToFinish);
    speedUpButton_->signalOnClick.AddListener(bind(this, &SpeedUpPopUp::onSpeedUpClick));
}

void SpeedUpPopUp::onUpdate() {
    if (!info_.task || hideStarted()) {
        return;
    }
    std::int64_t left = info_.getTimeTillEnd();
    timerLabel_->setText(TimeFormatMS::formatTime(std::max<std::int64_t>(left, 0)));
    if (left < 0 && !isPaying_) {
        TaskManager::continueTaskAnimation(*info_.task, [](bool) {});
        hide();
    }
}

void SpeedUpPopUp::onSpeedUpClick() {
    if (isPaying_ || hideStarted()) {
        return;
    }
    isPaying_ = true;
    TaskManager::Instance().speedUpTask(info_, [self = Ref<SpeedUpPopUp>(this)](bool) {
        if (self) {
            self->isPaying_ = false;
        }
    });
    if (!TaskManager::Instance().getTaskTimer(*info_.task) ||
        TaskManager::Instance().getTaskTimer(*info_.task)->finished) {
        hide();
    }
}

} // namespace game
