#include "game/farm/map/building_timer.h"

#include "engine/objects/field_kinds.h"
#include "engine/objects/object.h"
#include "engine/ui/sprite_widget.h"
#include "game/farm/map/map_config.h"
#include "game/farm/story/task_book.h"
#include "game/farm/story/task_manager.h"
#include "game/farm/story/task_scenes.h"
#include "game/scenes/widgets/backward_timer.h"

namespace game {

void BuildingTimer::describe(ComponentClass& c) {
    c.required("stateLayout", &BuildingTimer::stateLayout_);
    c.required("icon", &BuildingTimer::icon_);
    c.required("timer", &BuildingTimer::timer_);
    c.operation("onPress", &BuildingTimer::onPress);
}

void BuildingTimer::onWake() {
    timer_->signalOnTimeUp.AddListener([this] { stateLayout_.setState(Mode::Done); });
}

void BuildingTimer::init(const TimerInfo& info) {
    task_ = info.task;
    icon_->setSprite(MapConfig::taskSprite(task_->icon));
    stateLayout_.setState(Mode::Running);
    timer_->startTimer(info.finishedAtTime);
}

// End and price are asked anew: the device's clock may have been set back meanwhile.
void BuildingTimer::onPress() {
    if (auto info = TaskManager::Instance().getTaskTimer(*task_)) {
        onTimerClick(*info);
    }
}

void BuildingTimer::hideTimer() { object().destroy(); }

} // namespace game
