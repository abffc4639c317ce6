#include "game/lives/lives_counters.h"

#include "engine/objects/field_kinds.h"
#include "engine/ui/label.h"
#include "framework/texts/time_format.h"
#include "framework/texts/translation.h"
#include "game/lives/life_manager.h"

namespace game {

void LivesQuantityAutoupdate::describe(ComponentClass& c) {
    c.required("countLabel", &LivesQuantityAutoupdate::countLabel_);
}

void LivesQuantityAutoupdate::onEnable() {
    LifeManager& lives = LifeManager::Instance();
    lives.signalOnLifeQuantityChanged.AddListener(
        bind(this, &LivesQuantityAutoupdate::updateCount));
    updateCount(lives.lifeQuantity());
}

void LivesQuantityAutoupdate::onDisable() {
    LifeManager::Instance().signalOnLifeQuantityChanged.RemoveListener(
        bind(this, &LivesQuantityAutoupdate::updateCount));
}

void LivesQuantityAutoupdate::updateCount(std::int32_t count) {
    countLabel_->setText(LifeManager::Instance().isUnlimitedLives() ? "∞" : std::to_string(count));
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

void LivesTimerAutoupdate::onLifeQuantityChanged(std::int32_t /*quantity*/) {
    updateTimer(LifeManager::Instance().timeToNext());
}

void LivesTimerAutoupdate::updateTimer(std::int64_t time) {
    const LifeManager& lives = LifeManager::Instance();
    timerLabel_->setText(lives.isUnlimitedLives() ? TimeFormatMS::formatTime(time)
                         : lives.isFullLife()     ? Translation::_("Full")
                                                  : TimeFormatMS::millisecondsToTime(time, false));
}

} // namespace game
