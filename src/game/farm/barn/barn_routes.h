#pragma once

#include "game/farm/barn/barn_manager.h"
#include "game/scenes/scene_route.h"
#include "game/shops/purchase_referer.h"

#include <vector>

namespace game {

// Opens the barn, in which the player sells products and makes room.
class BarnRoute : public SceneRoute {
public:
    using SceneRoute::SceneRoute;
    void showBarnPopUp(CallbackVoid callback = {});
};

// Asks how many of a product shall be sold. Answers whether any were; and before, for how many crystals.
class SellBarnProductRoute : public SceneRoute {
public:
    using SceneRoute::SceneRoute;
    void sellBarnProduct(const BarnProduct& product, CallbackSuccess callback,
                         GenericCallback<int> beforeSale = {});
};

// Enlarges the barn by a level, and sells the tools that are missing for it. Answers whether it grew.
class UpgradeBarnRoute : public SceneRoute {
public:
    using SceneRoute::SceneRoute;
    void startUpgradeBarnRoute(CallbackSuccess callback);
};

// Something didn't fit into the barn. Answers whether it was enlarged.
class BarnIsFullRoute : public SceneRoute {
public:
    using SceneRoute::SceneRoute;
    void startFullBarnRoute(CallbackSuccess callback);
};

// Offers what is missing for crystals. Both answer whether everything was bought.
class BuyBarnProductRoute : public SceneRoute {
public:
    using SceneRoute::SceneRoute;
    void buyProduct(const BarnProductPurchase& purchase, const PurchaseReferer& referer,
                    CallbackSuccess callback);
};

class BuyMissingBarnProductsRoute : public SceneRoute {
public:
    using SceneRoute::SceneRoute;
    // One product after the other: those that were bought stay so, even if the player then stops.
    void buyMissingProducts(const std::vector<ProductQuantity>& missing,
                            const PurchaseReferer& referer, CallbackSuccess callback);
};

} // namespace game
