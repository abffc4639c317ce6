#pragma once

#include "game/shops/fwd.h"
#include "game/shops/inner_product.h"

#include <cstdint>
#include <string>

namespace game {

// An amount of real money.
struct InAppPrice {
    std::int64_t cents = 0;
    std::string currency = "USD"; // ISO 4217

    std::string toString() const; // "$4.99", and "Free" for nothing
};

// What is sold for real money.
struct InAppProduct {
    std::string id; // in the price list and in the store
    InAppPrice price;
    PaymentCategory category = PaymentCategory::None;
};

} // namespace game
