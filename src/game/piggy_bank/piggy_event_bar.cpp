/*
 * Shows how full the piggy bank is: the bar turns a number of coins into a filled share and tells
 * its two goals whether they are reached. Each goal remembers what it showed last, so repeated
 * calls cost nothing and only a change seen on screen is celebrated.
 */
#include "game/piggy_bank/piggy_event_bar.h"

#include "engine/objects/field_kinds.h"
#include "engine/ui/progress_bar.h"
#include "framework/device/sound_manager.h"
#include "framework/tweens/tween_manager.h"
#include "game/piggy_bank/piggy_event_manager.h"

#include <utility>

namespace game {

void PiggyEventGoal::describe(ComponentClass& c) {
    c.required("eventGoalStateLayout", &PiggyEventGoal::eventGoalStateLayout_);
    c.required("soundAchieved", &PiggyEventGoal::soundAchieved_);
}

void PiggyEventGoal::show(bool isAchieved) {
    std::optional<bool> before = std::exchange(isAchieved_, isAchieved);
    // At the first call the old value is empty, which equals neither true nor false, so the look
    // is set in any case.
    if (before == isAchieved) {
        return;
    }
    eventGoalStateLayout_.setState(isAchieved ? EventGoalState::Achieved
                                              : EventGoalState::ToAchieve);
    // This asks whether there was an earlier value, not whether it was true. As equal values have
    // already returned, it must have been false. A goal already reached at the first call
    // therefore appears without sound or bounce.
    if (before && isAchieved) {
        SoundManager::playEffect(soundAchieved_);
        // It swells to 1.6 in 0.2 seconds and settles back to 1 in 0.4, so it ends at its normal
        // size.
        object().findOrAdd<UTweenManager>().runAction(
            &object().findOrAdd<UTweenable>(),
            Ease(Easing::EaseOut(), ScaleTo(0.2f, 1.6f))
                ->then(Ease(Easing::EaseOutBack(), ScaleTo(0.4f, 1))));
    }
}

void PiggyEventBar::describe(ComponentClass& c) {
    c.required("progressRunner", &PiggyEventBar::progressRunner_);
    c.required("minGoal", &PiggyEventBar::minGoal_);
    c.required("maxGoal", &PiggyEventBar::maxGoal_);
}

void PiggyEventBar::show(int coins) {
    // The cast comes before the division; between whole numbers, each count below the maximum
    // would give 0.
    progressRunner_->setValue(static_cast<float>(coins) / PiggyEventManager::PIGGY_BANK_MAX_COINS);
    // Reaching the exact number is enough for either goal.
    minGoal_->show(coins >= PiggyEventManager::PIGGY_BANK_MIN_COINS);
    maxGoal_->show(coins >= PiggyEventManager::PIGGY_BANK_MAX_COINS);
}

} // namespace game
