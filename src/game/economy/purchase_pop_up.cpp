/*
 * Shows how a purchase ended, with texts and icons picked from the parameters given at opening.
 * The continue button closes the window, except after a successful purchase of coins: then the
 * first click starts coins flying to a counter, and the window hides itself once the last of them
 * have landed. During the flight the counter is detached from the real balance, and
 * scoreToAddDuringAnimation_ holds what it still has to gain.
 */
#include "game/economy/purchase_pop_up.h"

#include "engine/drawing/sprite_library.h"
#include "engine/objects/field_kinds.h"
#include "engine/ui/sprite_widget.h"
#include "framework/services/translation.h"
#include "game/economy/coins_fly_animation.h"
#include "game/economy/currency_counters.h"
#include "game/scenes/widgets/candy_button.h"
#include "game/scenes/widgets/candy_label.h"

namespace game {

void PurchasePopUp::describe(ComponentClass& c) {
    PopUp::describe(c);
    c.required("purchaseIconSprites", &PurchasePopUp::purchaseIconSprites_);
    c.required("purchaseStatusAllIcons", &PurchasePopUp::purchaseStatusAllIcons_);
    c.required("purchaseIcon", &PurchasePopUp::purchaseIcon_);
    c.required("purchaseLabel", &PurchasePopUp::purchaseLabel_);
    c.required("purchaseStatusIcon", &PurchasePopUp::purchaseStatusIcon_);
    c.required("purchaseStatusLabel", &PurchasePopUp::purchaseStatusLabel_);
    c.required("continueButton", &PurchasePopUp::continueButton_);
    c.required("guiCoins", &PurchasePopUp::guiCoins_);
    c.required("guiCoinsSprite", &PurchasePopUp::guiCoinsSprite_);
    c.required("coinsQuantity", &PurchasePopUp::coinsQuantity_);
    c.required("coinsFlyAnimation", &PurchasePopUp::coinsFlyAnimation_);
}

void PurchasePopUp::createPopUp(GameScene& parent, Params params, CallbackVoid closed) {
    openPopUp<PurchasePopUp>(
        parent, "PurchasePopUp",
        [params = std::move(params), closed](PurchasePopUp& popUp) {
            popUp.params_ = params;
            popUp.signalOnHide.AddOnce(closed);
        },
        closed);
}

void PurchasePopUp::onStart() {
    bool isSuccess = params_.status == Status::Success;
    const PaymentConfirmationInfo& info = params_.info;
    const std::string& label = isSuccess ? info.successLabel : info.failLabel;
    setTitle(Translation::_(isSuccess ? "Purchase success!" : "Purchase failed!"));
    // The icon's enum value is the index into the sprites of the layout, so their order must match
    // the enum; at() throws for a value beyond the list.
    purchaseIcon_->setSprite(purchaseIconSprites_.at(static_cast<std::size_t>(info.icon)));
    // An empty label or a plain "+0" is shown as "+0" without translation. Other labels are
    // translation keys, where a quantity of 500 fills added_count with "500".
    purchaseLabel_->setText(
        label.empty() || label == "+0"
            ? "+0"
            : Translation::_(label, {{"added_count", std::to_string(info.quantity)}}));
    purchaseStatusIcon_->setSprite(
        purchaseStatusAllIcons_.at(static_cast<std::size_t>(params_.status)));
    purchaseStatusLabel_->setText(
        Translation::_(isSuccess ? "Purchase successfully complited!" : "Purchase failed!"));
    continueButton_->signalOnClick.AddListener(bind(this, &PurchasePopUp::onContinue));
    guiCoins_->setActive(false);
}

void PurchasePopUp::onContinue() {
    // A further click while the coins fly fails the animationStarted_ test and hides the window at
    // once, so the player can skip the flight.
    if (params_.status == Status::Success && !animationStarted_ && !hideStarted() &&
        params_.info.icon == PaymentConfirmationInfo::Icon::Coins) {
        launchCoinsFlyAnimation();
    } else {
        hide();
    }
}

// The counter goes back to what the player had before, and up again as the coins land.
void PurchasePopUp::launchCoinsFlyAnimation() {
    animationStarted_ = true;
    guiCoins_->setActive(true);
    scoreToAddDuringAnimation_ = params_.info.quantity;
    // Animation mode comes first, so that the lowered number isn't replaced by the real balance.
    // With 1500 coins of which 500 were just bought, the counter drops to 1000.
    coinsQuantity_->enableAnimationMode();
    coinsQuantity_->substractCount(params_.info.quantity);
    coinsFlyAnimation_->init({.startSize = 89,
                              .endSize = static_cast<int>(guiCoinsSprite_->height()),
                              .depth = 100,
                              .maxPos = {-450, 100}});
    coinsFlyAnimation_->signalOnPartOfCoinsFinishedFlying.AddListener(
        [this](int percent) { countLanded(percent == 100); });
    coinsFlyAnimation_->fly();
}

// Adds each landed part in two small steps, so that the number runs rather than jumps. Only the
// last part waits half a second, gives the counter back to the real balance and hides the window.
Task<> PurchasePopUp::countLanded(bool isLast) {
    co_await seconds(0.01f);
    addLanded(false);
    co_await seconds(0.01f);
    addLanded(isLast);
    if (isLast) {
        co_await seconds(0.5f);
        coinsQuantity_->disableAnimationMode();
        hide();
    }
}

void PurchasePopUp::addLanded(bool isLast) {
    // A step is a tenth of what is left, rounded down: 500 gives 50, then 45 from the remaining
    // 450. The last step takes the whole rest, so the steps add up to exactly the quantity bought,
    // whatever was lost to rounding.
    int step = isLast ? scoreToAddDuringAnimation_ : scoreToAddDuringAnimation_ / 10;
    scoreToAddDuringAnimation_ -= step;
    coinsQuantity_->addCount(step);
}

} // namespace game
