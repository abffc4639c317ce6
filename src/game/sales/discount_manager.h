#pragma once

#include "framework/values/singleton.h"
#include "game/shops/fwd.h"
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

// There are no discounts and offers of more moves yet.
class DiscountManager : public Singleton<DiscountManager> {
public:
    static void relogin() { removeInstance(); }

    std::optional<Discount> getAdditionalMovesDiscountForLevel() { return std::nullopt; }
    std::optional<FruitsOffer> getFruitsOffer(int /*offerNumber*/) { return std::nullopt; }
};

} // namespace game
