#pragma once

#include "game/scenes/scene_route.h"
#include "game/shops/inner_product.h"
#include "game/shops/purchase_referer.h"

#include <functional>

namespace game {

// Buys something for coins, which the player can buy first when he has too few. Answers whether it was
// bought.
class BuyInnerProductRoute : public SceneRoute {
public:
    using SceneRoute::SceneRoute;

    struct Params {
        PurchaseReferer referer;
        bool immediateTransaction = false; // without the pop-up that shows what came of it
        // Asked when he has the coins: the pack in which he bought them may have brought the same.
        std::function<bool()> isStillNeeded = {};
    };
    void startBuyInnerProductRoute(InnerProduct product, Params args, CallbackSuccess callback);

private:
    Task<bool> buy(InnerProduct product, Params args);
};

// Offers a booster until the player has bought it or closes the offer.
class BuyBoosterRoute : public SceneRoute {
public:
    using SceneRoute::SceneRoute;
    void startBuyBoosterRoute(Booster booster, PurchaseReferer referer, CallbackSuccess callback);

private:
    Task<bool> buy(Booster booster, PurchaseReferer referer);
};

} // namespace game
