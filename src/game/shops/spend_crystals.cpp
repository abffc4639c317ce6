#include "game/shops/spend_crystals.h"

#include "engine/frame/clock.h"
#include "engine/objects/component.h"
#include "engine/values/process_value.h"
#include "game/analytics/analytics_manager.h"
#include "game/shops/buy_currency_routes.h"

#include <utility>

namespace game {

namespace {

constexpr double restAfterPurchase = 1;

ProcessValue<double> restsUntil;

} // namespace

void spendCrystals(Component& screen, int crystals, const PurchaseReferer& referer,
                   std::function<bool()> buy) {
    if (gameClock().gameTime() < *restsUntil) {
        return;
    }
    EnsureEnoughCrystalsRoute::ensureEnough(
        crystals, referer,
        [screen = Ref<Component>(&screen), crystals, referer, buy = std::move(buy)](bool isEnough) {
            if (screen && isEnough && buy()) {
                *restsUntil = gameClock().gameTime() + restAfterPurchase;
                AnalyticsManager::Instance().logInnerCurrencyUsage(
                    crystals, PaymentCurrency::Crystals, referer);
            }
        });
}

} // namespace game
