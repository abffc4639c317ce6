#pragma once

#include "game/shops/bonus_gift.h"

#include <string>

namespace game {

// What the pop-up after a purchase shows.
struct PaymentConfirmationInfo {
    enum class ConfirmationType { NoConfirm, Confirm };
    // In the order of the pop-up's pictures.
    enum class Icon {
        Booster_Bomb,
        Booster_Stripes,
        Booster_Shuffle,
        Booster_Swipe,
        Booster_Start_Moves5,
        Booster_Start_BombStripe,
        Booster_Start_Super,
        Coins,
        Crystals
    };

    ConfirmationType confirmationType = ConfirmationType::Confirm;
    Icon icon = Icon::Coins;
    int quantity = 0;         // stands for "{added_count}" in both labels
    std::string successLabel; // translated where it is shown
    std::string failLabel;
    BonusGift besides; // what else is in a pack
};

} // namespace game
