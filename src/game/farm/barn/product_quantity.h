#pragma once

#include "framework/json/json_object.h"
#include "game/farm/fwd.h"

namespace game {

// So many of a farm product: an ingredient, a tool, a part of an order.
struct ProductQuantity : JSONSupport {
    int productId = 0;
    int quantity = 0;

    ProductQuantity() = default;
    ProductQuantity(int product, int count) : productId(product), quantity(count) {}

    void fromJSON(const JSONObject& json) override {
        productId = json.getInt("id");
        quantity = json.getInt("quantity");
    }
    JSONObject toJSON() const override {
        JSONObject json;
        json.set("id", productId);
        json.set("quantity", quantity);
        return json;
    }
};

} // namespace game
