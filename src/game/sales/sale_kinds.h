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
    InAppPrice price;
    InAppPrice oldPrice; // crossed out
    int discount = 0;    // in percent, as it is shown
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
