/*
 * Removes normal pieces and plans how that looks. normalFruit changes the cell and collects score
 * and aims, then leaves the picture to removePointAsNormalFruit, which other effects also call for
 * pieces they take out themselves.
 */
#include "match3/board/pieces/default_normal_fruit.h"

#include "match3/board/core/shuffle_match3_core.h"
#include "match3/board/pieces/default_swipe_combos.h"
#include "match3/board/pieces/standart_ids.h"

#include <algorithm>

namespace match3 {

Default_NormalFruit::Default_NormalFruit(Algorithm* algorithm, ComboUtils* comboUtils)
    : algorithm(algorithm), comboUtils(comboUtils) {
    // Other pieces' code reaches this object through the pointer, so it must stay at its address
    // while comboUtils is in use.
    comboUtils->normalFruit = this;
}

std::optional<FruitDetonationResult>
Default_NormalFruit::normalFruit(int delay, FigureDetonation* info, Point p, Cell* cell) {
    // Keeps the piece alive after the cell is overwritten, as its ID and colour are still needed.
    Shared<Fruit> piece = cell->fruit;
    info->waitUntilMovedownDoneBeforeDetonation = true;
    info->addFigureScore(ComboUtils::NormalFruitScore);

    auto record = make<Default_DetonateInfo>();
    record->replacementFruit = info->getReplacementFruit(p);
    if (!record->replacementFruit) {
        // The sound rises with the cycle and then stays: cycle 0 gives 1, cycle 7 and later give
        // 8. A piece that is replaced gets no sound number.
        record->normalSoundId = std::min(comboUtils->core->detonation.cycles + 1, MaxNormalSoundId);
    }
    // Without a replacement this empties the cell.
    cell->fruit = record->replacementFruit;
    removePointAsNormalFruit(delay, info, p, piece, std::move(record));
    comboUtils->core->aims.onAimIsCollected(delay, info, p, comboUtils->Task_AimFruits,
                                            piece->color);
    return comboUtils->createFruitNormalResult(std::move(piece), delay);
}

void Default_NormalFruit::removePointAsNormalFruit(int delay, FigureDetonation* info, Point p,
                                                   const Fruit* piece,
                                                   Shared<Default_DetonateInfo> detonationInfo) {
    const DefaultFigureDetonation& running = *DefaultSwipeCombos::getDefaultInfo(info);
    int duration = DetonationTime;
    // Only the innermost running effect counts. Under a super piece the record is copied into the
    // larger type, which adds the ray's origin, and the picture gets its own duration.
    if (running.type() == DefaultFigureDetonation::FigureDetonationType::SuperFruit) {
        auto ofSuper = detonationInfo ? make<SuperFruitDetonationInfo>(*detonationInfo)
                                      : make<SuperFruitDetonationInfo>();
        ofSuper->superFruitPoint = running.specialFruitDetonationCenter();
        detonationInfo = std::move(ofSuper);
        duration = Default_SuperFruit::SuperDetonateOtherEndTime;
    } else if (!detonationInfo) {
        detonationInfo = make<Default_DetonateInfo>();
    }
    info->addAnimationAction(p, StateChange::create(DefaultFruitStates::DetonateNormal, p, duration,
                                                    delay, piece->ID, std::move(detonationInfo),
                                                    true));
}

void Default_NormalFruit::applyBombBooster(Point p) {
    constexpr int boosterTime = 1000;
    auto info = FigureDetonation::createFromPoint(p);
    info->addAnimationAction(p, StateChange::create(DefaultFruitStates::BoosterAnimation, p,
                                                    boosterTime, 0, 0, nullptr, true));
    Core_CalculateDetonation& calculation = comboUtils->core->calculateDetonation;
    // The cell is hit when the booster's animation has run its full time.
    calculation.processFigurePoint(info, p, boosterTime);
    calculation.sendToAnimation(info);
}

} // namespace match3
