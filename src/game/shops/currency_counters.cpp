#include "game/shops/currency_counters.h"

#include "engine/objects/field_kinds.h"
#include "engine/ui/label.h"
#include "framework/texts/time_format.h"
#include "framework/texts/translation.h"
#include "game/lives/life_manager.h"
#include "game/shops/coins_manager.h"
#include "game/shops/crystals_manager.h"

#include <algorithm>

namespace game {

void FlownCounter::enableAnimationMode() {
    updateCount(quantity());
    ++animationModeRequests_;
}

void FlownCounter::disableAnimationMode() {
    animationModeRequests_ = std::max(0, animationModeRequests_ - 1);
    updateCount(quantity());
}

void FlownCounter::updateCount(std::int32_t count) {
    if (animationModeRequests_ == 0 && shown_ != count) {
        show(count);
    }
}

void FlownCounter::show(int count) {
    shown_ = count;
    label_->setText(NumbersFormat::formatLongNumber(count));
}

// --- Coins ---

void CoinsQuantityAutoupdate::describe(ComponentClass& c) {
    c.required("coinsLabel", &CoinsQuantityAutoupdate::label_);
}

void CoinsQuantityAutoupdate::onEnable() {
    CoinsManager::Instance().signalOnCoinsUpdated.AddListener(
        bind(this, &CoinsQuantityAutoupdate::updateCount));
    updateCount(quantity());
}

void CoinsQuantityAutoupdate::onDisable() {
    CoinsManager::Instance().signalOnCoinsUpdated.RemoveListener(
        bind(this, &CoinsQuantityAutoupdate::updateCount));
}

int CoinsQuantityAutoupdate::quantity() const { return CoinsManager::Instance().coinsQuantity(); }

// --- Crystals ---

void CrystalsQuantityAutoupdate::describe(ComponentClass& c) {
    c.required("crystalsLabel", &CrystalsQuantityAutoupdate::label_);
}

void CrystalsQuantityAutoupdate::onEnable() {
    CrystalsManager::Instance().signalOnCrystalsUpdated.AddListener(
        bind(this, &CrystalsQuantityAutoupdate::updateCount));
    updateCount(quantity());
}

void CrystalsQuantityAutoupdate::onDisable() {
    CrystalsManager::Instance().signalOnCrystalsUpdated.RemoveListener(
        bind(this, &CrystalsQuantityAutoupdate::updateCount));
}

int CrystalsQuantityAutoupdate::quantity() const {
    return CrystalsManager::Instance().crystalsQuantity();
}

// --- Lives ---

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
    updateTimer(lives.timeToNext());
}

void LivesTimerAutoupdate::onDisable() {
    LifeManager::Instance().signalOnTimeToNextChanged.RemoveListener(
        bind(this, &LivesTimerAutoupdate::updateTimer));
}

void LivesTimerAutoupdate::updateTimer(std::int64_t time) {
    const LifeManager& lives = LifeManager::Instance();
    timerLabel_->setText(lives.isUnlimitedLives() ? TimeFormatMS::formatTime(time)
                         : lives.isFullLife()     ? Translation::_("Full")
                                                  : TimeFormatMS::millisecondsToTime(time, false));
}

} // namespace game
