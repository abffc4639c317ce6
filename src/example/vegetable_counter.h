/*
 * Ties the counter to the basket: the count comes from its vegetables, a refresh runs at each
 * update, and the number goes into a label below this object.
 */
#pragma once

#include "bootstrap/ui/consumable_auto_update.h"
#include "engine/ui/label.h"
#include "example/basket.h"

namespace example {

class VegetableCounter final : public bootstrap::ConsumableAutoUpdate {
    void onUpdate() override { refresh(); }
    std::int32_t getCurrentCount() const override { return Basket::count("vegetables"); }
    void updateDisplay(std::int32_t newCount) override {
        object().findInChildren<engine::Label>()->setText(std::to_string(newCount));
    }
};

} // namespace example
