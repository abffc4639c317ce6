#pragma once

#include "game/shops/in_app_product.h"

#include <cstdint>
#include <optional>
#include <span>
#include <string>
#include <string_view>

namespace game {

// What a sale offers to this player, by what he has paid before.
struct SaleOffer {
    std::string purchaseId;
    std::string oldPriceId;   // what it is compared with
    int discount = 0;         // in percent, as it is shown
    Decimal oldPriceTimes{1}; // so much more than that, the old price is

    InAppPrice price() const;
    InAppPrice oldPrice() const; // crossed out
};

// How the pop-up of a pack looks.
enum class SaleTypeState { StarterPack = 1, Weekend, Halloween };

// A kind of sale: when it comes, what it offers, and how it shows itself.
struct SaleInfo {
    std::string_view saleId; // stored on the device
    std::string_view title;  // a key of the translation, as the next one
    std::string_view iconTitle;
    std::string_view saleButtonPrefabId; // its look in the hub
    std::optional<SaleTypeState> look;   // none for nothing but coins

    std::optional<SaleOffer> (*getOffer)(); // nothing when the player can't get any
    bool (*getStartCondition)(std::int64_t now);
    std::int64_t (*getEndTime)(std::int64_t start);
    std::int64_t sameSaleInterval = 0; // from the planned end of one to the next
    std::int64_t popUpInterval = 10'800;
};

// All of them. The first that may start does.
std::span<const SaleInfo> allSales();

} // namespace game
