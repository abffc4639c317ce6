#pragma once

#include "engine/values/ordered_map.h"
#include "framework/json/json_object.h"
#include "game/farm/barn/product_quantity.h"

#include <cstdint>
#include <vector>

namespace game {

// What the player's barn holds. A product keeps its place when it runs out, so that lists of the
// barn don't jump.
class PlayerBarn : public JSONSupport {
public:
    OrderedMap<int, int> barnProducts; // quantities by product
    int level = 0;

    void addProduct(int productId, int quantity);
    void subtractProduct(int productId, int quantity); // stops at 0
    int getProductQuantity(int productId) const;
    std::vector<ProductQuantity> getAllProducts() const; // without those that ran out
    std::int64_t getBarnTotalQuantity() const;

    void fromJSON(const JSONObject& json) override;
    JSONObject toJSON() const override;
};

} // namespace game
