#pragma once

#include "engine/values/decimal.h"
#include "game/shops/fwd.h"
#include "game/shops/inner_product.h"

#include <string>

namespace game {

// An amount of real money.
struct InAppPrice {
    Decimal amount;
    std::string currency = "USD"; // ISO 4217

    std::string toString() const; // "$4.99", and "Free" for nothing
};

// What is sold for real money.
struct InAppProduct {
    std::string id;          // in the price list and in the store
    InAppPrice virtualPrice; // by the price list
    PaymentCategory category = PaymentCategory::None;

    // What the player pays: the store's price in his own currency, once it has named one.
    InAppPrice price() const;
    // He has bought it, but somebody has still to agree.
    bool isPending() const;
};

} // namespace game
