#pragma once

#include "framework/json/json_object.h"
#include "game/player/fwd.h"

#include <string>

namespace game {

// A purchase that is paid, and not yet delivered.
class PendingPayment : public JSONSupport {
public:
    std::string productId;
    std::string paymentId; // what the server wants back when the goods are delivered

    void fromJSON(const JSONObject& json) override {
        productId = json.getString("pid").value_or("");
        paymentId = json.getString("paymentId").value_or("");
    }
    JSONObject toJSON() const override {
        JSONObject json;
        json.set("pid", productId);
        json.set("paymentId", paymentId);
        return json;
    }
};

} // namespace game
