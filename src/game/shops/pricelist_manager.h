#pragma once

#include "framework/values/singleton.h"
#include "game/shops/purchases_from_backend.h"

#include <string_view>

namespace game {

// The price list in use. What the server sends wins; the list that comes with the game has all the
// rest. The server's list is kept until it sends another, or the game gets a new version.
class PricelistManager : public Singleton<PricelistManager> {
public:
    enum class Type { Payments, Inner };

    static void relogin() { removeInstance(); }
    PricelistManager(); // reads both lists

    const PurchasesFromBackend& pricelist() const { return pricelist_; }
    void saveNewPricelistFromBackend(PurchasesFromBackend newPricelist);

    // 0 for an id that isn't in the list: ask `pricelist` whether a thing is for sale.
    int getPriceById(std::string_view id, Type type) const;
    BonusGift getGiftById(std::string_view id, Type type) const; // empty for such an id

private:
    const Purchase* find(std::string_view id, Type type) const;

    PurchasesFromBackend originalPriceList_;
    PurchasesFromBackend pricelist_;
};

} // namespace game
