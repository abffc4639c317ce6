#include "game/sales/discount_manager.h"

#include "engine/values/random.h"
#include "game/analytics/analytics_manager.h"
#include "game/analytics/statistics2.h"

#include <fmt/format.h>

#include <algorithm>

namespace game {

namespace {

constexpr const char* flow = "LoseLevelOffer";

// Adds a piece that the offer doesn't have yet. Lines take what the others leave.
void appendToOffer(FruitsOffer& offer, float superProbability, float bombProbability) {
    OfferFruitType type;
    do {
        float drawn = globalRandom().value();
        type = drawn <= superProbability                     ? OfferFruitType::Super
               : drawn <= superProbability + bombProbability ? OfferFruitType::Bomb
                                                             : OfferFruitType::Line;
    } while (std::ranges::count(offer.offerFruitTypes, type) > 0);
    offer.offerFruitTypes.push_back(type);
}

FruitsOffer getNormalFruitsOffer(int offerNumber) {
    constexpr float super = 0.1f;
    FruitsOffer offer;
    if (offerNumber == 2) {
        appendToOffer(offer, super, 0.4f);
    } else {
        float bomb = offerNumber == 3 ? 0.37f : 0.4f;
        appendToOffer(offer, super, bomb);
        appendToOffer(offer, super, bomb);
    }
    return offer;
}

} // namespace

std::optional<FruitsOffer> DiscountManager::getFruitsOffer(int offerNumber) {
    if (offerNumber < 2) {
        return std::nullopt;
    }
    std::optional<FruitsOffer> best = getFruitsOfferForNewCustomer(offerNumber);
    return best ? best : getNormalFruitsOffer(offerNumber);
}

std::optional<FruitsOffer> DiscountManager::getFruitsOfferForNewCustomer(int offerNumber) {
    if (!AnalyticsManager::Instance().madeFirstPurchaseDuringSession ||
        newCustomOfferUsed_ >= offerNumber) {
        return std::nullopt;
    }
    FruitsOffer offer;
    offer.offerFruitTypes = {OfferFruitType::Super};
    if (offerNumber == 3) {
        offer.offerFruitTypes.push_back(OfferFruitType::Bomb);
        offer.placeNearby = true;
    } else if (offerNumber > 3) {
        offer.offerFruitTypes.push_back(globalRandom().value() >= 0.5f ? OfferFruitType::Bomb
                                                                       : OfferFruitType::Line);
    }
    offer.hookOnOfferPresented = [offerNumber] {
        Statistics2::logFlowPoint(flow, fmt::format("Show-{}", offerNumber));
    };
    offer.hookOnOfferUsed = [offerNumber] {
        Statistics2::logFlowPoint(flow, fmt::format("Used-{}", offerNumber));
        int& used = Instance().newCustomOfferUsed_;
        used = std::max(used, offerNumber);
    };
    return offer;
}

} // namespace game
