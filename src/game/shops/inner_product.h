#pragma once

#include "engine/values/event.h"
#include "engine/values/ordered_map.h"
#include "framework/json/json_object.h"
#include "game/shops/fwd.h"
#include "game/shops/payment_confirmation_info.h"
#include "match3/board/host/booster.h"

#include <cstdint>
#include <optional>
#include <string>

namespace game {

enum class PaymentCategory {
    None,
    Coins,
    Transaction_1,
    WeekendSale,
    SeasonalSale,
    Lives,
    Moves,
    Moves_Discount,
    Boosters,
    AverageCheck,
    HigherCheck,
    Crystals,
    CoinsPack
};

// What is bought with coins: boosters, lives, more moves.
class InnerProduct : public JSONSupport {
public:
    int coinsPrice = 0;
    std::string serverId;                     // its id in the price list
    OrderedMap<Booster, int> boosterBenefits; // how many of each it brings
    std::int64_t unlimitedLivesTime = 0;

    // Not stored.
    PaymentCategory category = PaymentCategory::None;
    std::optional<PaymentConfirmationInfo> confirmationInfo; // without it no pop-up follows

    void addBoosterQuantity(Booster booster, int quantity) {
        boosterBenefits.set(booster, quantity);
    }

    void fromJSON(const JSONObject& json) override;
    JSONObject toJSON() const override;
};

using SignalInnerProduct = Event<const InnerProduct&>;

} // namespace game
