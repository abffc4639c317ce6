/*
 * Keeps the barn's quantities in an ordered map and turns them into JSON and back. Adding and
 * subtracting both read the present quantity, work out the new one with the shared amount helpers
 * and store it under the same key. Saving goes through getAllProducts(), so a product that ran out
 * is not written and loses its place once the barn is read back.
 */
#include "game/farm/barn/player_barn.h"

#include "game/player/amounts.h"

namespace game {

void PlayerBarn::addProduct(int productId, int quantity) {
    barnProducts.set(productId, increased(getProductQuantity(productId), quantity));
}

void PlayerBarn::subtractProduct(int productId, int quantity) {
    barnProducts.set(productId, decreased(getProductQuantity(productId), quantity));
}

// Looks up without inserting, so asking about a product the barn has never held gives 0 and leaves
// the map as it is.
int PlayerBarn::getProductQuantity(int productId) const {
    auto found = barnProducts.find(productId);
    return found == barnProducts.end() ? 0 : found->second;
}

std::vector<ProductQuantity> PlayerBarn::getAllProducts() const {
    std::vector<ProductQuantity> products;
    for (const auto& [product, quantity] : barnProducts) {
        if (quantity != 0) {
            products.emplace_back(product, quantity);
        }
    }
    return products;
}

std::int64_t PlayerBarn::getBarnTotalQuantity() const {
    // The sum has 64 bits because two int quantities can already be too much for an int.
    std::int64_t total = 0;
    for (const auto& [product, quantity] : barnProducts) {
        total += quantity;
    }
    return total;
}

void PlayerBarn::fromJSON(const JSONObject& json) {
    level = json.getInt("level");
    barnProducts = JSONArray::readDictionaryFromInts(json.getArray("content"));
}

JSONObject PlayerBarn::toJSON() const {
    JSONArray content;
    for (const ProductQuantity& product : getAllProducts()) {
        // Each product is written as a pair, [7, 3] for three of product 7, and not as the object
        // that ProductQuantity::toJSON() makes.
        content.Add(JSONArray::toArray(std::vector{product.productId, product.quantity}));
    }
    JSONObject json;
    json.set("level", level);
    json.set("content", content);
    return json;
}

} // namespace game
