#pragma once

#include "engine/values/ordered_map.h"
#include "framework/json/json_object.h"
#include "game/shops/bonus_gift.h"
#include "game/shops/fwd.h"

#include <string>
#include <string_view>
#include <vector>

namespace game {

// An entry of the price list.
class Purchase : public JSONSupport {
public:
    std::string id;
    int price = 0; // in coins, or in whole dollars for what costs money
    BonusGift gift;

    void fromJSON(const JSONObject& json) override;
    JSONObject toJSON() const override;
};

// The price list: what is bought with coins, and what with money.
class PurchasesFromBackend : public JSONSupport {
public:
    OrderedMap<std::string, Purchase> innerPurchases;
    OrderedMap<std::string, Purchase> paymentsPurchases;

    // Null for an id that the list doesn't have.
    const Purchase* getInnterPurchaseById(std::string_view id) const;
    const Purchase* getPaymentPurchaseById(std::string_view id) const;

    void addMissingElementsFrom(const PurchasesFromBackend& source);

    void fromJSON(const JSONObject& json) override;
    JSONObject toJSON() const override;
};

} // namespace game
