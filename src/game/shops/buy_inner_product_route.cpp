#include "game/shops/buy_inner_product_route.h"

#include "engine/sound/sound_clip.h"
#include "engine/values/log.h"
#include "framework/device/sound_manager.h"
#include "framework/signals/awaitable_callback.h"
#include "game/analytics/analytics_manager.h"
#include "game/boosters/buy_booster_pop_up.h"
#include "game/player/api_pending_actions.h"
#include "game/shops/buy_currency_routes.h"
#include "game/shops/buy_inner_product_action.h"
#include "game/shops/pricelist_manager.h"
#include "game/shops/purchase_pop_up.h"

namespace game {

void BuyInnerProductRoute::startBuyInnerProductRoute(InnerProduct product, Params args,
                                                     CallbackSuccess callback) {
    start([&] { return buy(product, args); }, std::move(callback));
}

Task<bool> BuyInnerProductRoute::buy(InnerProduct product, Params args) {
    if (!PricelistManager::Instance().pricelist().getInnterPurchaseById(product.serverId)) {
        logError("Not in the price list, so not for sale: " + product.serverId);
        co_return false;
    }
    PurchaseReferer shopReferer = args.referer;
    shopReferer.refererId = "inner:" + product.serverId +
                            (args.referer.refererId.empty() ? "" : "::" + args.referer.refererId);
    AwaitableCallback<bool> enough;
    EnsureEnoughCoinsRoute::ensureEnough(product.coinsPrice, shopReferer, enough);
    bool isBought = co_await enough;
    if (isBought && args.isStillNeeded) {
        isBought = args.isStillNeeded();
    }
    if (isBought) {
        BuyInnerProductAction bought;
        bought.product = product;
        ApiPendingActions::Instance().addAction(bought);
        SoundManager::playEffect(findSound("buy"));
        AnalyticsManager::Instance().logInnerMoneyPayment(product.serverId, 1, product.coinsPrice,
                                                          PaymentCurrency::Coins, args.referer);
    }
    if (!args.immediateTransaction && product.confirmationInfo) {
        AwaitableCallback<> closed;
        PurchasePopUp::createPopUp(
            scene(),
            {isBought ? PurchasePopUp::Status::Success : PurchasePopUp::Status::Fail,
             *product.confirmationInfo},
            closed);
        co_await closed;
    }
    co_return isBought;
}

void BuyBoosterRoute::startBuyBoosterRoute(Booster booster, PurchaseReferer referer,
                                           CallbackSuccess callback) {
    start([&] { return buy(booster, referer); }, std::move(callback));
}

Task<bool> BuyBoosterRoute::buy(Booster booster, PurchaseReferer referer) {
    for (;;) {
        Task<std::optional<InnerProduct>> choosing = BuyBoosterPopUp::createPopUp(scene(), booster);
        std::optional<InnerProduct> chosen = co_await choosing;
        if (!chosen) {
            co_return false;
        }
        AwaitableCallback<bool> bought;
        scene().route<BuyInnerProductRoute>().startBuyInnerProductRoute(*chosen, {referer, true},
                                                                        bought);
        if (co_await bought) {
            co_return true;
        }
    }
}

} // namespace game
