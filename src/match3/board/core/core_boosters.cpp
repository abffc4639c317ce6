#include "match3/board/core/core_boosters.h"

#include "match3/board/core/shuffle_match3_core.h"
#include "match3/board/pieces/standart_combinations.h"

namespace match3 {

void Core_Boosters::addStartingBoosters() {
    if (hookAddStartingBoosters) {
        hookAddStartingBoosters();
    }
}

void Core_Boosters::useBooster(Booster booster_id) {
    core->input.setClickPoint(std::nullopt);
    core->input.disableSwipe();
    nextBoosterId = booster_id;
    hasNextBooster = true;
}

void Core_Boosters::applyBoosterToPointIfCan(PointPtr point) {
    if (!point || !canApplyBooster(algorithm->table->getCell(*point))) {
        return;
    }
    Booster applied = nextBoosterId;
    hasNextBooster = false;
    applyBooster(*point, applied);
    signalOnBoosterApplied.Invoke(applied);
}

void Core_Boosters::applyBooster(Point point, Booster booster) {
    core->input.setClickPoint(std::nullopt);
    core->detonation.prepareForDetonation();
    findBoosterAndApply(point, booster);
    core->fallDown.fallDown();
    finishBoosterUsage();
    if (stock) {
        stock->decrementBooster(booster);
    }
}

void Core_Boosters::findBoosterAndApply(Point point, Booster booster) {
    for (const BoosterCallback& apply : algorithm->getBoosterCallback) {
        if (apply(point, booster)) {
            return;
        }
    }
}

void Core_Boosters::finishBoosterUsage() {
    core->detonation.startDetonation(
        {.userInitiated = true, .forceSubtractMove = true, .startFromIteration = 2});
}

void Core_Boosters::markActiveBoosterAsUsed() { hasNextBooster = false; }

bool Core_Boosters::canApplyBooster(const Cell* cell) const { return cell && cell->showable; }

PointList Core_Boosters::getPointsEligibleForBooster() const {
    PointList eligible;
    algorithm->table->forEach([&](const Cell* cell, Point p) {
        if (canApplyBooster(cell)) {
            eligible.push_back(p);
        }
    });
    return eligible;
}

void Core_Boosters::useShuffleBooster() {
    core->detonation.prepareForDetonation();
    core->shuffle.shuffle(true, true);
}

void Core_Boosters::applyFruitsOffer(const FruitsOffer& offer) {
    if (offer.offerFruitTypes.empty()) {
        return;
    }
    core->detonation.prepareForDetonation();
    std::vector<NewFruitTypeInfo> pieces;
    for (OfferFruitType type : offer.offerFruitTypes) {
        switch (type) {
        case OfferFruitType::Super:
            pieces.push_back(StandartCombinations::createSuperFruitNewFruitInfo());
            break;
        case OfferFruitType::Line:
            pieces.push_back(StandartCombinations::createLineNewFruitInfo());
            break;
        case OfferFruitType::Bomb:
            pieces.push_back(StandartCombinations::createBombNewFruitInfo());
            break;
        }
    }
    core->fruitPlacement.placeSpecialFruitsOnTableAsLastTimeFrame(pieces, offer.placeNearby);
    core->detonation.startDetonation({.startFromIteration = 2});
}

} // namespace match3
