#pragma once

#include "engine/values/event.h"
#include "framework/signals/callbacks.h"
#include "match3/fwd.h"

#include <vector>

namespace match3 {

// The first two are applied to a cell in play, the others are chosen before a level.
enum class Booster { Bomb, Stripes, Start_Moves5, Start_BombStripe, Start_Super };

using SignalBooster = Event<Booster>;

// Where the player's boosters are counted.
class BoosterStock {
public:
    virtual ~BoosterStock() = default;
    virtual void decrementBooster(Booster booster) = 0;
};

enum class OfferFruitType { Super = 1, Line = 2, Bomb = 3 };

// Special pieces that are sold together with more moves.
struct FruitsOffer {
    std::vector<OfferFruitType> offerFruitTypes;
    bool placeNearby = false;
    CallbackVoid hookOnOfferUsed;
    CallbackVoid hookOnOfferPresented;
};

} // namespace match3
