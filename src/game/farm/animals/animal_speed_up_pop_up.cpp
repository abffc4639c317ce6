#include "game/farm/animals/animal_speed_up_pop_up.h"

#include "engine/objects/field_kinds.h"
#include "engine/ui/label.h"
#include "engine/ui/progress_bar.h"
#include "framework/texts/time_format.h"
#include "framework/time/each_second.h"
#include "framework/time/time_utils.h"
#include "game/scenes/widgets/candy_button.h"
#include "game/shops/crystals_manager.h"

#include <algorithm>
#include <utility>

namespace game {

void AnimalSpeedUpPopUp::describe(ComponentClass& c) {
    c.required("timer", &AnimalSpeedUpPopUp::timer_);
    c.required("upgrateButton", &AnimalSpeedUpPopUp::upgrateButton_);
    c.optional("productTitle", &AnimalSpeedUpPopUp::productTitle_);
    c.optional("progress", &AnimalSpeedUpPopUp::progress_);
    c.optional("tutorialArrow", &AnimalSpeedUpPopUp::tutorialArrow_);
}

void AnimalSpeedUpPopUp::createSpeedUpPopUp(Params params) {
    params_ = std::move(params);
    isTimeOutCalled_ = false;
    if (productTitle_) {
        productTitle_->setText(params_.productTitle);
    }
    if (tutorialArrow_) {
        tutorialArrow_->setActive(params_.freeMode);
    }
    eachSecond();
}

void AnimalSpeedUpPopUp::onStart() {
    upgrateButton_->signalOnClick.AddListener(
        [this] { signalOnUpgradeClick.Invoke(lastCrystalsPrice_); });
}

void AnimalSpeedUpPopUp::onEnable() {
    EachSecond::Instance().signalEachSecond.AddListener(
        bind(this, &AnimalSpeedUpPopUp::eachSecond));
}

void AnimalSpeedUpPopUp::onDisable() {
    EachSecond::Instance().signalEachSecond.RemoveListener(
        bind(this, &AnimalSpeedUpPopUp::eachSecond));
}

void AnimalSpeedUpPopUp::eachSecond() {
    if (isTimeOutCalled_) {
        return;
    }
    std::int64_t remaining = params_.production.endTime - TimeUtilsMS::Now();
    if (remaining < 0) {
        isTimeOutCalled_ = true;
        signalOnTimeOut.Invoke();
        return;
    }
    timer_->setText(TimeFormatMS::formatTime(remaining));
    if (progress_) {
        progress_->setValue(
            1 - static_cast<float>(remaining) /
                    static_cast<float>(std::max<std::int64_t>(params_.production.duration, 1)));
    }
    lastCrystalsPrice_ =
        params_.freeMode ? 0 : CrystalsManager::getCrystalsQuantityByTime(remaining).value_or(0);
    upgrateButton_->setCoinsQuantity(lastCrystalsPrice_);
}

} // namespace game
