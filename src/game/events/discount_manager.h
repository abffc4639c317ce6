#pragma once

#include "framework/core/singleton.h"
#include "game/fwd.h"
#include "match3/board/host/booster.h"

#include <optional>

namespace game {

enum class AdditionalMovesDiscount { NoCoinsDiscount = 1, LastLifeDiscount = 2 };

// There are no discounts and offers of more moves yet.
class DiscountManager : public Singleton<DiscountManager> {
public:
    static void relogin() { removeInstance(); }

    std::optional<FruitsOffer> getFruitsOffer(int /*offerNumber*/) { return std::nullopt; }
};

} // namespace game
