#pragma once

#include "game/shops/fwd.h"
#include "game/shops/inner_product.h"

#include <string>
#include <string_view>
#include <vector>

namespace game {

// What players are told of a booster.
struct BoosterInfo {
    Booster booster = Booster::Bomb;
    std::string title;
    std::string description;
    std::string usageDescription; // of those that are used on a cell

    PaymentConfirmationInfo createConfirmation(int quantity) const;
};

// What is sold for coins, at the prices of the price list.
struct ProductId_Inner {
    static BoosterInfo getBoosterInfo(Booster booster); // in the player's language
    // The packs of a booster, the smallest first; without those that aren't in the price list.
    static std::vector<InnerProduct> getBoosterPurhcases(Booster booster);

    static InnerProduct RefillLivesSmall();
    static InnerProduct RefillLivesFull();
    // More moves cost more each time that they are bought in a level.
    static InnerProduct AdditionalMoves();
    static InnerProduct AdditionalMoves2();
    static InnerProduct AdditionalMoves3();
    static InnerProduct AdditionalMoves4();
    static InnerProduct AdditionalMovesDiscount();
    static InnerProduct AdditionalMovesNoLivesDiscount(); // brings unlimited lives, too
};

} // namespace game
