/*
 * Two labels that follow LifeManager, one for the count and one for the time. Each listens from
 * onEnable to onDisable and shows the current value at once when enabled, because the signals tell
 * of changes alone. Neither keeps lives or time of its own.
 */
#include "game/lives/lives_counters.h"

#include "engine/objects/field_kinds.h"
#include "engine/ui/label.h"
#include "framework/texts/time_format.h"
#include "framework/texts/translation.h"
#include "game/lives/life_manager.h"

namespace game {

void LivesQuantityAutoupdate::describe(ComponentClass& c) {
    c.required("countLabel", &LivesQuantityAutoupdate::label_);
}

void LivesQuantityAutoupdate::onEnable() {
    LifeManager& lives = LifeManager::Instance();
    lives.signalOnLifeQuantityChanged.AddListener(
        bind(this, &LivesQuantityAutoupdate::updateCount));
    updateCount(quantity());
}

void LivesQuantityAutoupdate::onDisable() {
    // Needs the same object and method as in onEnable, for the listener to be found again.
    LifeManager::Instance().signalOnLifeQuantityChanged.RemoveListener(
        bind(this, &LivesQuantityAutoupdate::updateCount));
}

int LivesQuantityAutoupdate::quantity() const { return LifeManager::Instance().lifeQuantity(); }

std::string LivesQuantityAutoupdate::textOf(int count) const {
    // The mark for unlimited lives is a negative number, -20, which must not reach the player.
    return count == LifeManager::UNLIM_QUANTITY ? "∞" : std::to_string(count);
}

void LivesTimerAutoupdate::describe(ComponentClass& c) {
    c.required("timerLabel", &LivesTimerAutoupdate::timerLabel_);
}

void LivesTimerAutoupdate::onEnable() {
    timerLabel_->setMaxLines(1);
    LifeManager& lives = LifeManager::Instance();
    lives.signalOnTimeToNextChanged.AddListener(bind(this, &LivesTimerAutoupdate::updateTimer));
    lives.signalOnLifeQuantityChanged.AddListener(
        bind(this, &LivesTimerAutoupdate::onLifeQuantityChanged));
    updateTimer(lives.timeToNext());
}

void LivesTimerAutoupdate::onDisable() {
    LifeManager& lives = LifeManager::Instance();
    lives.signalOnTimeToNextChanged.RemoveListener(bind(this, &LivesTimerAutoupdate::updateTimer));
    lives.signalOnLifeQuantityChanged.RemoveListener(
        bind(this, &LivesTimerAutoupdate::onLifeQuantityChanged));
}

// When the fifth life is added, the remaining time has already been set to 0, so no signal of the
// time follows. Without this listener the label would stay at zero instead of changing to "Full".
void LivesTimerAutoupdate::onLifeQuantityChanged(std::int32_t /*quantity*/) {
    updateTimer(LifeManager::Instance().timeToNext());
}

void LivesTimerAutoupdate::updateTimer(std::int64_t time) {
    const LifeManager& lives = LifeManager::Instance();
    // Three cases: the time left of unlimited lives, the word for full lives, or the countdown to
    // the next one. The mark of unlimited lives is below five, so it never counts as full.
    timerLabel_->setText(lives.isUnlimitedLives() ? TimeFormatMS::formatTime(time)
                         : lives.isFullLife()     ? Translation::_("Full")
                                                  : TimeFormatMS::millisecondsToTime(time, false));
}

} // namespace game
