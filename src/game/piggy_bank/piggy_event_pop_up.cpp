#include "game/piggy_bank/piggy_event_pop_up.h"

#include "engine/objects/field_kinds.h"
#include "engine/services/phone.h"
#include "engine/services/platform.h"
#include "engine/ui/label.h"
#include "framework/texts/time_format.h"
#include "framework/texts/translation.h"
#include "game/analytics/analytics_manager.h"
#include "game/piggy_bank/piggy_event_bar.h"
#include "game/piggy_bank/piggy_event_manager.h"
#include "game/piggy_bank/piggy_view.h"
#include "game/scenes/game_scene.h"
#include "game/scenes/widgets/backward_timer.h"
#include "game/scenes/widgets/candy_button.h"
#include "game/scenes/widgets/candy_label.h"
#include "game/shops/payments_manager.h"

#include <algorithm>

namespace game {

namespace {

PiggyEventManager& bank() { return PiggyEventManager::Instance(); }

} // namespace

void PiggyEventPopUp::describe(ComponentClass& c) {
    FlyingCoinsPopUp::describe(c);
    c.required("stateLayout", &PiggyEventPopUp::stateLayout_);
    c.required("piggy", &PiggyEventPopUp::piggy_);
    c.required("piggyEventBar", &PiggyEventPopUp::piggyEventBar_);
    c.required("timer", &PiggyEventPopUp::timer_);
    c.required("coinsLabel", &PiggyEventPopUp::coinsLabel_);
    c.required("text", &PiggyEventPopUp::text_);
    c.required("purchaseButton", &PiggyEventPopUp::purchaseButton_);
    c.operation("onPurchaseClick", &PiggyEventPopUp::onPurchaseClick);
}

void PiggyEventPopUp::createPopUp(GameScene& parent, int coinsSeen, CallbackSuccess closed) {
    CallbackVoid nothing = [closed] { closed(false); };
    openPopUp<PiggyEventPopUp>(
        parent, "PiggyEventPopUp",
        [=](PiggyEventPopUp& popUp) {
            popUp.coinsShown_ = coinsSeen;
            popUp.closed_ = closed;
            popUp.signalOnClose.AddOnce(nothing);
        },
        nothing);
}

PiggyEventPopUp::Mode PiggyEventPopUp::getCurrentMode() {
    return bank().hasValidPendingReward()  ? Mode::RewardMode
           : bank().hasMaximumPiggyCoins() ? Mode::FullMode
           : bank().hasEnoughPiggyCoins()  ? Mode::CanBuyMode
                                           : Mode::InitialMode;
}

void PiggyEventPopUp::onStart() {
    FlyingCoinsPopUp::onStart();
    setTitle(Translation::_("Piggy Bank"));
    mode_ = getCurrentMode();
    showOffer();
    timer_->object().setActive(bank().isPiggyEventActive());
    timer_->startTimer(bank().piggyEventEnd());
    if (mode_ == Mode::RewardMode) {
        showCoins(bank().piggyCoins());
        bank().finishPiggyEvent();
    } else {
        showCoins(std::min(coinsShown_, bank().piggyCoins()));
    }
}

// Without a store nobody can buy it, and the server opens it when its time is up.
void PiggyEventPopUp::showOffer() {
    bool isOnSale = mode_ == Mode::CanBuyMode || mode_ == Mode::FullMode;
    bool waits = isOnSale && !platform().store->isAvailable();
    stateLayout_.setState(waits ? Mode::InitialMode : mode_);
    showPrice();
    std::string enough = NumbersFormat::formatLongNumber(PiggyEventManager::PIGGY_BANK_MIN_COINS);
    text_->setText(Translation::_(
        mode_ == Mode::RewardMode ? "Your piggy bank is open!"
        : waits                   ? "It opens when its time is up."
        : mode_ == Mode::FullMode ? "Not one more coin fits in!"
        : mode_ == Mode::CanBuyMode
            ? "Now it can be opened!"
            : "Each level you win feeds the pig. With {count} coins it can be opened.",
        {{"count", enough}}));
}

void PiggyEventPopUp::showPrice() {
    if (const InAppProduct* product =
            PaymentsManager::Instance().getInAppProduct(ProductId::InApp_PiggyBank)) {
        purchaseButton_->setButtonText(product->price().toString());
    }
}

void PiggyEventPopUp::onPopUpFullyVisible() {
    if (mode_ == Mode::RewardMode) {
        openBank();
    } else {
        fill();
    }
}

void PiggyEventPopUp::showCoins(int coins) {
    coinsShown_ = coins;
    piggy_->showCoins(coins);
    showNumber(coins);
}

void PiggyEventPopUp::showNumber(int coins) {
    coinsLabel_->setText(NumbersFormat::formatLongNumber(coins));
    piggyEventBar_->show(coins);
}

Task<> PiggyEventPopUp::fill() {
    constexpr int steps = 30;
    int before = coinsShown_;
    int added = bank().piggyCoins() - before;
    if (added > 0) {
        piggy_->swallow();
    }
    for (int step = 1; step <= steps && added > 0; ++step) {
        co_await seconds(0.03f);
        showCoins(before + added * step / steps);
    }
}

Task<> PiggyEventPopUp::openBank() {
    piggy_->open();
    co_await seconds(0.8f); // until it bursts
    if (!hideStarted()) {
        flyCoins(coinsShown_, 1.5f, bind(this, &PiggyEventPopUp::hideInitiated));
    }
}

void PiggyEventPopUp::onPurchaseClick() {
    if (bank().hasEnoughPiggyCoins() && !hideStarted()) {
        AnalyticsManager::Instance().logPiggyBankEvent(PiggyBankAnalyticsEvents::BuyOutPressed);
        answer([this] { closed_(true); });
    }
}

} // namespace game
