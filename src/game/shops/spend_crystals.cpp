/*
 * Guards a purchase for crystals against repeated presses and against a pop-up that goes away
 * meanwhile. The checks are made on entry and, for the pop-up, again when the route calls back.
 */
#include "game/shops/spend_crystals.h"

#include "engine/frame/clock.h"
#include "engine/values/process_value.h"
#include "game/analytics/analytics_manager.h"
#include "game/scenes/pop_up.h"
#include "game/shops/buy_currency_routes.h"

#include <utility>

namespace game {

namespace {

constexpr double restAfterPurchase = 1;

// Shared by all pop-ups, so a purchase in one also holds back the next. Bought at 10, presses are
// ignored until 11.
ProcessValue<double> restsUntil;

} // namespace

void spendCrystals(PopUp& popUp, int crystals, const PurchaseReferer& referer,
                   std::function<bool()> buy) {
    if (popUp.hideStarted() || gameClock().gameTime() < *restsUntil) {
        return;
    }
    EnsureEnoughCrystalsRoute::ensureEnough(
        crystals, referer,
        [popUp = Ref<PopUp>(&popUp), crystals, referer, buy = std::move(buy)](bool isEnough) {
            // The order matters: buy() stands last, so it runs only for a pop-up that is still
            // open and with enough crystals. If it answers false, neither the rest nor the report
            // follows.
            if (popUp && !popUp->hideStarted() && isEnough && buy()) {
                *restsUntil = gameClock().gameTime() + restAfterPurchase;
                AnalyticsManager::Instance().logInnerCurrencyUsage(
                    crystals, PaymentCurrency::Crystals, referer);
            }
        });
}

} // namespace game
