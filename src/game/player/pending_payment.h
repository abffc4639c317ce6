#pragma once

#include "framework/json/json_fields.h"
#include "game/player/fwd.h"

#include <string>

namespace game {

// A purchase that is paid, and not yet delivered.
class PendingPayment : public DescribedRecord {
public:
    std::string productId;
    std::string paymentId; // what the server wants back when the goods are delivered

private:
    void describe(JsonFields& fields) override {
        fields("pid", productId);
        fields("paymentId", paymentId);
    }
};

} // namespace game
