#pragma once

#include "game/scenes/scene_route.h"
#include "game/shops/purchase_referer.h"

namespace game {

// The shops. They stay open until the player has bought something, which answers true, or closes them. Where
// there is no store they would only show prices: then the player is told what else brings coins or crystals.
class BuyCoinsRoute : public SceneRoute {
public:
    using SceneRoute::SceneRoute;
    void startBuyCoinsRoute(PurchaseReferer referer, CallbackSuccess callback);

private:
    Task<bool> buy(PurchaseReferer referer);
    Task<bool> tellWhatBringsCoins();
    Task<> watchVideo();
};

class BuyCrystalsRoute : public SceneRoute {
public:
    using SceneRoute::SceneRoute;
    void startBuyCrystalsRoute(PurchaseReferer referer, CallbackSuccess callback);

private:
    Task<bool> buy(PurchaseReferer referer);
    Task<bool> leadToWhatBringsCrystals();
};

// Before something is bought: with too little, the player visits the shop of the active scene. Answers
// whether there is enough now.
struct EnsureEnoughCoinsRoute {
    static bool isEnoughCoins(int quantity);
    static void ensureEnough(int quantity, PurchaseReferer referer, CallbackSuccess callback);
};

struct EnsureEnoughCrystalsRoute {
    static bool isEnoughCrystals(int quantity);
    static void ensureEnough(int quantity, PurchaseReferer referer, CallbackSuccess callback);
};

} // namespace game
