#include "game/farm/map/building_timer.h"

#include "engine/drawing/sprite_library.h"
#include "engine/objects/field_kinds.h"
#include "engine/objects/object.h"
#include "engine/ui/progress_bar.h"
#include "engine/ui/sprite_widget.h"
#include "framework/time/each_second.h"
#include "framework/time/time_utils.h"
#include "game/farm/story/task_scenes.h"

#include <algorithm>

namespace game {

void BuildingTimer::describe(ComponentClass& c) {
    c.required("background", &BuildingTimer::background);
    c.required("progress", &BuildingTimer::progress);
    c.required("spriteDone", &BuildingTimer::spriteDone);
    c.operation("onClick", &BuildingTimer::onClick);
}

void BuildingTimer::onEnable() {
    EachSecond::Instance().signalEachSecond.AddListener(bind(this, &BuildingTimer::tick));
}

void BuildingTimer::onDisable() {
    EachSecond::Instance().signalEachSecond.RemoveListener(bind(this, &BuildingTimer::tick));
}

void BuildingTimer::init(const TimerInfo& info) {
    info_ = info;
    setTimeEnd(info.finishedAtTime - info.duration, info.finishedAtTime);
}

void BuildingTimer::setTimeEnd(std::int64_t start, std::int64_t end) {
    start_ = start;
    end_ = end;
    tick();
}

void BuildingTimer::tick() {
    std::int64_t now = TimeUtilsMS::Now();
    start_ = std::min(start_, now);
    bool isDone = now >= end_;
    progress->setValue(
        isDone ? 1 : static_cast<float>(now - start_) / static_cast<float>(end_ - start_));
    if (isDone) {
        background->setSprite(spriteDone);
        progress->object().setActive(false);
        onDisable();
    }
}

void BuildingTimer::onClick() {
    if (info_.task) {
        onTimerClick(info_);
    }
}

void BuildingTimer::hideTimer() { object().destroy(); }

} // namespace game
