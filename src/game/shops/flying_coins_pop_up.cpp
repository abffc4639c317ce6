#include "game/shops/flying_coins_pop_up.h"

#include "engine/objects/field_kinds.h"
#include "engine/objects/object.h"
#include "engine/ui/sprite_widget.h"
#include "game/shops/coins_fly_animation.h"
#include "game/shops/currency_counters.h"

#include <utility>

namespace game {

void FlyingCoinsPopUp::describe(ComponentClass& c) {
    PopUp::describe(c);
    c.required("guiCoins", &FlyingCoinsPopUp::guiCoins_);
    c.required("guiCoinsSprite", &FlyingCoinsPopUp::guiCoinsSprite_);
    c.required("coinsQuantity", &FlyingCoinsPopUp::coinsQuantity_);
    c.required("coinsFlyAnimation", &FlyingCoinsPopUp::coinsFlyAnimation_);
}

void FlyingCoinsPopUp::onStart() { guiCoins_->setActive(false); }

void FlyingCoinsPopUp::flyCoins(int coins, float secondsToRead, CallbackVoid landed) {
    coinsInTheAir_ = coins;
    guiCoins_->setActive(true);
    coinsQuantity_->enableAnimationMode();
    coinsQuantity_->substractCount(coins);
    coinsFlyAnimation_->init({.startSize = 89,
                              .endSize = static_cast<int>(guiCoinsSprite_->height()),
                              .depth = 100,
                              .maxPos = {-450, 100}});
    coinsFlyAnimation_->signalOnPartOfCoinsFinishedFlying.AddListener(
        [this, secondsToRead, landed = std::move(landed)](int percent) {
            countLanded(percent == 100, secondsToRead, landed);
        });
    coinsFlyAnimation_->fly();
}

Task<> FlyingCoinsPopUp::countLanded(bool isLast, float secondsToRead, CallbackVoid landed) {
    co_await seconds(0.01f);
    addLanded(coinsInTheAir_ / 10);
    co_await seconds(0.01f);
    addLanded(isLast ? coinsInTheAir_ : coinsInTheAir_ / 10);
    if (isLast) {
        co_await seconds(secondsToRead);
        coinsQuantity_->disableAnimationMode();
        landed();
    }
}

void FlyingCoinsPopUp::addLanded(int coins) {
    coinsInTheAir_ -= coins;
    coinsQuantity_->addCount(coins);
    onCoinsLanded(coinsInTheAir_);
}

} // namespace game
