#pragma once

#include "framework/values/singleton.h"
#include "game/shops/inner_product.h"
#include "match3/board/host/booster.h"

#include <optional>

namespace game {

enum class AdditionalMovesDiscount { NoCoinsDiscount = 1, LastLifeDiscount = 2 };

// The first offer of more moves in a level is cheaper, or brings unlimited lives too.
struct Discount {
    AdditionalMovesDiscount type;
    InnerProduct product;
};

// What comes with more moves when the player has run out of them. A level's offers are counted from 1.
class DiscountManager : public Singleton<DiscountManager> {
public:
    // None at present: everybody pays the same.
    std::optional<Discount> getAdditionalMovesDiscountForLevel() const { return std::nullopt; }

    // Special pieces, from the second offer on. Chance chooses them; but whoever has just bought
    // something for the first time gets the best ones, once with each offer.
    std::optional<FruitsOffer> getFruitsOffer(int offerNumber);

private:
    std::optional<FruitsOffer> getFruitsOfferForNewCustomer(int offerNumber);

    int newCustomOfferUsed_ = 0; // the highest offer that was taken with those pieces
};

} // namespace game
