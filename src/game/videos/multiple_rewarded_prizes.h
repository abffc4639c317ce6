#pragma once

#include "game/shops/fwd.h"

namespace game {

// What a video of a series brings; `index` is 0 for the first one. The same seed always gives the same, so
// the prizes of the last video can be shown before.
struct MultipleRewardedPrizes {
    static int getTotalPrizesCount(int index);
    static BonusGift draw(int index, int seed);
};

} // namespace game
