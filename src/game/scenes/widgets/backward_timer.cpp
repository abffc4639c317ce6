/*
 * Counts down to an end time in milliseconds and shows the rest in a label. It listens to a shared
 * signal each second while enabled, and signals once when nothing remains.
 */
#include "game/scenes/widgets/backward_timer.h"

#include "engine/objects/field_kinds.h"
#include "engine/ui/label.h"
#include "framework/texts/time_format.h"
#include "framework/time/each_second.h"
#include "framework/time/time_utils.h"

#include <algorithm>
#include <utility>

namespace game {

void BackwardTimer::describe(ComponentClass& c) {
    c.required("timerLabel", &BackwardTimer::timerLabel_);
}

void BackwardTimer::onEnable() {
    EachSecond::Instance().signalEachSecond.AddListener(bind(this, &BackwardTimer::updateTimer));
    // Draws at once, or an old time could stand until the next second.
    updateTimer();
}

void BackwardTimer::onDisable() {
    EachSecond::Instance().signalEachSecond.RemoveListener(bind(this, &BackwardTimer::updateTimer));
}

void BackwardTimer::startTimer(std::int64_t endTime) {
    endTime_ = endTime;
    isTimeUpCalled_ = false;
    if (timerLabel_ && !isSet()) {
        timerLabel_->setText("");
    }
    updateTimer();
}

void BackwardTimer::updateTimer() {
    if (!timerLabel_ || !isSet()) {
        return;
    }
    // An end that has passed counts as 0: with an end of 5000 and a time of 7000 the rest is 0,
    // not -2000.
    std::int64_t remaining = std::max<std::int64_t>(0, endTime_ - TimeUtilsMS::Now());
    timerLabel_->setMaxLines(1);
    timerLabel_->setText(TimeFormatMS::formatTime(remaining));
    // The flag is set before the signal goes out, so a listener may call startTimer, which clears
    // it again for the new end.
    if (remaining == 0 && !std::exchange(isTimeUpCalled_, true)) {
        signalOnTimeUp.Invoke();
    }
}

} // namespace game
