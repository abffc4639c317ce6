#pragma once

#include "game/farm/barn/product_quantity.h"
#include "game/player/player.h"

#include <vector>

namespace game {

// How actions change what a player's barn holds, which is never less than 0.
struct BarnPendingActionsUtils {
    static void addProduct(Player& player, int productId, int quantity) {
        player.builder.barn.addProduct(productId, quantity);
    }
    static void subtractProduct(Player& player, int productId, int quantity) {
        player.builder.barn.subtractProduct(productId, quantity);
    }
    static void subtractIngredients(Player& player,
                                    const std::vector<ProductQuantity>& ingredients) {
        for (const ProductQuantity& ingredient : ingredients) {
            subtractProduct(player, ingredient.productId, ingredient.quantity);
        }
    }
};

} // namespace game
