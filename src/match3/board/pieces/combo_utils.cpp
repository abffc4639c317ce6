/*
 * Helpers that special pieces use to consume cells, find room for a new piece and create or swap
 * in pieces. They act on the algorithm's table and on services of the core, and collect their
 * effects in the FigureDetonation passed along. `normalFruit` starts as null and has to be set
 * before a piece is erased or replaced, since both go through it.
 */
#include "match3/board/pieces/combo_utils.h"

#include "engine/values/random.h"
#include "match3/board/core/shuffle_match3_core.h"
#include "match3/board/host/feature_manager.h"
#include "match3/board/pieces/default_normal_fruit.h"
#include "match3/board/pieces/standart_ids.h"

#include <algorithm>
#include <utility>

namespace match3 {

// The "AimFruits" task type is looked up once here, so it has to be registered before this object
// is built.
ComboUtils::ComboUtils(Algorithm* algorithm)
    : algorithm(algorithm), core(algorithm->getExtension<ShuffleMatch3Core>()),
      Task_AimFruits(FeatureManager::Instance().requireTaskType("AimFruits")->taskType) {}

// Capped at MaxCoef: iteration 0 gives 0, and with it no score, while iterations 1 and 3 both give
// 1.
int ComboUtils::getIterationCoeficient() const {
    return std::min(core->detonation.currentIteration, MaxCoef);
}

// The piece leaves the cell first and is kept alive by the local pointer while it is reported. An
// empty cell skips the reports, but its point is still processed. p has to be a place that getCell
// accepts.
void ComboUtils::simpleEraseCell(int delay, FigureDetonation* info, Point p) {
    Cell* cell = algorithm->table->getCell(p);
    if (Shared<Fruit> piece = std::exchange(cell->fruit, nullptr)) {
        if (piece->color != FruitColor::Special) {
            core->aims.onAimIsCollected(delay, info, p, Task_AimFruits, piece->color);
        }
        normalFruit->removePointAsNormalFruit(delay, info, p, piece);
    }
    info->waitUntilMovedownDoneBeforeDetonation = true;
    core->calculateDetonation.processFigurePoint(info, p, delay);
}

// The four standard special pieces are never overwritten, and a place already promised to a new
// piece in this detonation is not given away twice.
bool ComboUtils::canPlaceFruit(Point p, const Fruit* piece, const FigureDetonation* info) const {
    return piece && piece->type != StandartFruitType::Line &&
           piece->type != StandartFruitType::Bomb && piece->type != StandartFruitType::Super &&
           piece->type != StandartFruitType::XFour &&
           !info->replaceFruitsDuringDetonation.contains(p);
}

// Expects a normalized line, begin not beyond end. The range test comes first, so a swiped place
// off the line is rejected before its cell is read.
bool ComboUtils::isPointOK(Point p, const Line& line, const FigureDetonation* info) const {
    return line.begin.x <= p.x && p.x <= line.end.x && line.begin.y <= p.y && p.y <= line.end.y &&
           canPlaceFruit(p, algorithm->table->getCell(p)->fruit, info);
}

PointPtr ComboUtils::findEmptySpaceForSpecialFruit(const Line& line, const SwipedPlaces* lastSwipe,
                                                   const FigureDetonation* info) const {
    Line whole = Line::normalizeLine(line);
    if (lastSwipe) {
        for (Point swiped : {lastSwipe->swipe, lastSwipe->to}) {
            if (isPointOK(swiped, whole, info)) {
                return swiped;
            }
        }
    }

    // From the middle outward: m, m + 1, m - 1, m + 2, ...
    bool horizontal = whole.begin.y == whole.end.y;
    Point step = horizontal ? Point(1, 0) : Point(0, 1);
    int last = whole.size() - 1;
    for (int i = 0; i <= last; ++i) {
        // Odd steps go forward and even ones back. Five cells (last = 4) are tried as 2, 3, 1, 4,
        // 0 and four cells as 1, 2, 0, 3, so no index leaves the line and none repeats.
        int place = last / 2 + (i % 2 == 1 ? (i + 1) / 2 : -i / 2);
        Point p = whole.begin + Point(step.x * place, step.y * place);
        if (isPointOK(p, whole, info)) {
            return p;
        }
    }
    return std::nullopt;
}

// getColor gives -1 for null, for no colour and for types not matched by colour, so the lower
// bound rejects these. The upper bound rejects colours numbered by getId().
bool ComboUtils::isColorSupportedForCombos(const Fruit* piece) {
    int color = Fruit::getColor(piece);
    return color >= 1 && color < FruitColor::DefaultCount;
}

FruitDetonationResult ComboUtils::createFruitNormalResult(Shared<Fruit> piece, int delay) const {
    FruitDetonationResult result(std::move(piece));
    result.propagateToNeighboors = true;
    result.propagateToNeighboorsDelay = delay;
    result.removeBottomLayer = true;
    return result;
}

// Super has no colour, so it is built directly; other types get their colour from the spawner.
// Only a line piece needs a direction, either one with even odds.
Shared<Fruit> ComboUtils::getRandomFruit(int type) const {
    if (type == StandartFruitType::Super) {
        return make<Fruit>(algorithm->NextID(), FruitColor::Special, type,
                           FruitLineDirection::None);
    }
    int direction = FruitLineDirection::None;
    if (type == StandartFruitType::Line) {
        direction = globalRandom().value() >= 0.5F ? StandartFruitLineDirection::Horizontal
                                                   : StandartFruitLineDirection::Vertical;
    }
    return core->fruitSpawn.createStandartColorFruit(type, direction);
}

// The old piece is reported as removed while it is still in the cell, with the new one in its
// record; only then is the cell overwritten. `piece` is therefore copied first and moved last.
void ComboUtils::addCustomFruit(Shared<Fruit> piece, int delay, FigureDetonation* info, Point p,
                                Cell* cell) {
    if (!cell->fruit) {
        return;
    }
    auto record = make<Default_DetonateInfo>();
    record->replacementFruit = piece;
    normalFruit->removePointAsNormalFruit(delay, info, p, cell->fruit, std::move(record));
    cell->fruit = std::move(piece);
}

// Checked before the call so that no piece, and no id for it, is created for an empty cell.
void ComboUtils::addRandomFruit(int type, int delay, FigureDetonation* info, Point p, Cell* cell) {
    if (cell->fruit) {
        addCustomFruit(getRandomFruit(type), delay, info, p, cell);
    }
}

} // namespace match3
