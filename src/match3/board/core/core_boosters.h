#pragma once

#include "match3/board/core/core_stage.h"
#include "match3/board/host/booster.h"
#include "match3/board/host/in_play.h"
#include "match3/board/model/point.h"
#include "match3/fwd.h"

#include <vector>

namespace match3 {

struct BoostersInPlay {
    bool hasNextBooster = false; // one is armed: the next tap applies it
    Booster nextBoosterId = Booster::Bomb;
};

// Boosters on the board: armed by the player and applied by the next tap, chosen before the level,
// or bought together with more moves.
class Core_Boosters : public CoreStage, public InPlay<BoostersInPlay> {
public:
    using InPlay::InPlay;

    SignalBooster signalOnBoosterApplied;
    CallbackVoid hookAddStartingBoosters;
    std::vector<Booster> starting_boosters;
    BoosterStock* stock = nullptr; // null: boosters cost nothing

    void setStartingBooster(std::vector<Booster> list) { starting_boosters = std::move(list); }
    void addStartingBoosters();

    void useBooster(Booster booster_id); // arms it
    void applyBoosterToPointIfCan(PointPtr point);
    void applyBooster(Point point, Booster booster);
    void findBoosterAndApply(Point point, Booster booster);
    void finishBoosterUsage();
    void markActiveBoosterAsUsed();

    bool canApplyBooster(const Cell* cell) const;
    PointList getPointsEligibleForBooster() const;

    void useShuffleBooster();
    void applyFruitsOffer(const FruitsOffer& offer);

    void onAnimationCalculationEnded() { markActiveBoosterAsUsed(); }
};

} // namespace match3
