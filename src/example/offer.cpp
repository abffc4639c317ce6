/*
 * Sells one tool for vegetables. Level and price both follow from how many the basket holds, so
 * nothing about the offer is stored here, and the labels are written anew on enabling and after
 * each purchase.
 */
#include "example/offer.h"

#include "bootstrap/remote_config/remote_config.h"
#include "engine/objects/field_kinds.h"
#include "engine/ui/label.h"
#include "example/basket.h"
#include "example/garden_scene.h"

#include <fmt/format.h>

namespace example {

void Offer::describe(ComponentClass& c) {
    c.required("tool", &Offer::tool_);
    c.required("price", &Offer::firstPrice_);
    c.required("priceLabel", &Offer::priceLabel_);
    c.required("levelLabel", &Offer::levelLabel_);
    c.operation("buy", &Offer::buy);
}

int Offer::price() const {
    // With a first price of 50 and two already bought, the next costs 50 * 3 = 150.
    return RemoteConfig::getInt(tool_, "price", firstPrice_) * (1 + Basket::count(tool_));
}

void Offer::refresh() {
    priceLabel_->setText(std::to_string(price()));
    levelLabel_->setText(fmt::format("Level {}", 1 + Basket::count(tool_)));
}

void Offer::buy() {
    if (int missing = price() - Basket::count("vegetables"); missing > 0) {
        object().findInParents<GardenScene>()->say(fmt::format("{} more carrots first!", missing));
        return;
    }
    // Pay before adding the tool: price() counts the tools, and would already ask for the next
    // level's price.
    Basket::add("vegetables", -price());
    Basket::add(tool_, 1);
    refresh();
}

} // namespace example
