#include "game/shops/currency_counters.h"

#include "engine/objects/field_kinds.h"
#include "engine/ui/label.h"
#include "framework/texts/time_format.h"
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

Claim FlownCounter::hold() {
    enableAnimationMode();
    return {nullptr, [counter = Ref<FlownCounter>(this)](void*) {
                if (counter) {
                    counter->disableAnimationMode();
                }
            }};
}

void FlownCounter::updateCount(std::int32_t count) {
    if (animationModeRequests_ == 0 && shown_ != count) {
        show(count);
    }
}

void FlownCounter::show(int count) {
    shown_ = count;
    label_->setText(textOf(count));
}

std::string FlownCounter::textOf(int count) const { return NumbersFormat::formatLongNumber(count); }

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

} // namespace game
