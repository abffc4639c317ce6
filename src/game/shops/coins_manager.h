#pragma once

#include "framework/signals/callbacks.h"
#include "game/shops/inner_product.h"
#include "game/shops/player_balance.h"
#include "game/shops/purchase_referer.h"

namespace game {

class CoinsManager : public PlayerBalance<CoinsManager> {
public:
    CoinsManager();

    int coinsQuantity() const { return quantity_; }
    SignalInt& signalOnCoinsUpdated = signalUpdated_;

    bool isEnoughCoinsForProduct(const InnerProduct& product) const {
        return coinsQuantity() >= product.coinsPrice;
    }
    // Spends coins on what is no product. With too few, the player is offered some first. Answers
    // whether they were spent.
    void useCoinsOffline(PurchaseReferer referer, int quantity, CallbackSuccess callback);
};

} // namespace game
