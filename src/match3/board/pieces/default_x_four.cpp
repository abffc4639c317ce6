/*
 * Makes x-fours out of figures with two lines of two, and picks the cell that each one hits when
 * it goes off. The detonated piece leaves its cell, the whole board is scored, and a random cell
 * among the best becomes the target. The hit on it joins the same detonation, timed for the end of
 * the flight. A swap with another special piece only starts a detonation on both cells; the pieces
 * then go off in the way any hit piece does.
 */
#include "match3/board/pieces/default_x_four.h"

#include "framework/values/random.h"
#include "match3/board/core/shuffle_match3_core.h"
#include "match3/board/pieces/combo_utils.h"
#include "match3/board/pieces/standart_ids.h"

#include <algorithm>
#include <cmath>

namespace match3 {

namespace {

bool isXFour(const Fruit* piece) { return piece && piece->type == StandartFruitType::XFour; }

// Needs a piece, unlike `isXFour`, so callers test for null first.
bool isOtherSpecial(const Fruit* piece) {
    return piece->type == StandartFruitType::Bomb || piece->type == StandartFruitType::Line ||
           piece->type == StandartFruitType::Super;
}

} // namespace

Default_XFour::Default_XFour(Algorithm* algorithm, ComboUtils* comboUtils)
    : algorithm(algorithm), comboUtils(comboUtils) {}

// Tries the cells in order of preference and stops at the first that accepts: the two swiped
// cells, then the rest of the figure. If none accepts, no x-four is made.
void Default_XFour::placeXFourInFigure(FigureDetonation* info) {
    const auto& lines = info->figure.lines;
    // A square passes as two lines of two cells, for example (0,0)-(1,0) and (0,1)-(1,1). Any
    // other shape is left to the other placers.
    if (lines.size() != 2 || lines[0].size() != 2 || lines[1].size() != 2) {
        return;
    }
    // There may be no swipe, or one that lies outside this figure. `tryToPlaceXFourInPoint`
    // refuses outside cells, and the search goes on below.
    if (const SwipedPlaces* swipe = comboUtils->core->swipe.getLastSwipeInfo()) {
        if (tryToPlaceXFourInPoint(swipe->to, info) || tryToPlaceXFourInPoint(swipe->swipe, info)) {
            return;
        }
    }
    for (Point p : Figure::getPointsInFigure(info->figure)) {
        if (tryToPlaceXFourInPoint(p, info)) {
            return;
        }
    }
}

bool Default_XFour::tryToPlaceXFourInPoint(Point p, FigureDetonation* info) {
    const Cell* cell = algorithm->table->getCell(p);
    // The order counts: the cell is known to hold a piece before the colour tests read it. The
    // x-four inherits that colour, so it has to be one that can take part in combos.
    if (!Figure::isPointInFigure(info->figure, p) || !Cell::hasFruit(cell) ||
        !ComboUtils::isColorSupportedForCombos(cell->fruit) ||
        !comboUtils->canPlaceFruit(p, cell->fruit, info)) {
        return false;
    }
    auto piece = make<Fruit>(algorithm->NextID(), cell->fruit->color, StandartFruitType::XFour,
                             FruitLineDirection::None);
    info->figureCenter = p;
    // The solver is told before the move, which leaves `piece` empty. The board is not changed
    // here: the new piece waits in the detonation under its point.
    comboUtils->core->solver.onFruitCreated(piece);
    info->replaceFruitsDuringDetonation.set(p, std::move(piece));
    return true;
}

std::optional<FruitDetonationResult> Default_XFour::xFourFruit(int delay, FigureDetonation* info,
                                                               Point p, Cell* cell) {
    // The piece leaves its cell before the detonation expands, so that hits which follow from it
    // cannot set it off again.
    Shared<Fruit> piece = std::exchange(cell->fruit, nullptr);
    ShuffleMatch3Core* core = comboUtils->core;
    auto record = make<XFourDetonationInfo>();
    record->detonateTime = DETONATION_TIME;
    record->flyTo = getPointToApplyXFour(getExcludedPoints(info), p);
    if (record->flyTo) {
        // A target three cells to the side takes 3 * 220 = 660, a diagonal neighbour 1.414 * 220,
        // cut to 311. With a delay of 100 the first is hit at 760, and its record lasts 660 + 180
        // = 840. Without a target the flight time stays 0 and the record lasts 180.
        record->flyTime = static_cast<int>(getPointDistance(p, *record->flyTo) * OneCellFlyTime);
        PointMap<int> target;
        target.set(*record->flyTo, delay + record->flyTime);
        core->calculateDetonation.expandDetonation(target, info);
    }
    int duration = record->flyTime + DETONATION_TIME;
    info->addAnimationAction(p, StateChange::create(DefaultFruitStates::DetonateXFour, p, duration,
                                                    delay, piece->ID, std::move(record), true));
    // Reads the colour, so it has to come before the piece is moved into the result.
    core->aims.onAimIsCollected(delay, info, p, comboUtils->Task_AimFruits, piece->color);
    return comboUtils->createFruitNormalResult(std::move(piece), delay);
}

// Keeps an x-four from flying to a cell of its own figure or of the last swipe. In a swap of two
// x-fours this also stops them from choosing each other's cell. Duplicates do no harm, as the list
// is only searched.
PointList Default_XFour::getExcludedPoints(const FigureDetonation* info) const {
    PointList excluded = Figure::getPointsInFigure(info->figure);
    if (const SwipedPlaces* swipe = comboUtils->core->swipe.getLastSwipeInfo()) {
        excluded.push_back(swipe->swipe);
        excluded.push_back(swipe->to);
    }
    return excluded;
}

PointPtr Default_XFour::getPointToApplyXFour(const PointList& excluded, Point start) const {
    List<int> aimColours = comboUtils->core->aims.getActiveFruitColorsAims();
    // The function is optional, and calling an empty `std::function` would throw.
    bool bonusForFreeCell = prefersFreeCells && prefersFreeCells(start);
    // Starting from 0 shuts out cells scored -1 but lets in those with 0. For scores 1, 3, 3, 2
    // the list is cleared at the 1 and at the first 3, and the choice falls between the two cells
    // with 3.
    int best = 0;
    PointList candidates;
    algorithm->table->forEach([&](const Cell* cell, Point p) {
        if (std::find(excluded.begin(), excluded.end(), p) != excluded.end()) {
            return;
        }
        int score = getCellScore(cell, aimColours, bonusForFreeCell);
        if (score > best) {
            candidates.clear();
            best = score;
        }
        if (score == best) {
            candidates.push_back(p);
        }
    });
    return candidates.empty() ? PointPtr() : PointPtr(URandom::getArrayRandomElement(candidates));
}

int Default_XFour::getCellScore(const Cell* cell, const List<int>& aimColours,
                                bool bonusForFreeCell) {
    // A negative score can never reach `best`, so these cells are never targets.
    if (!cell || !cell->showable || isXFour(cell->fruit)) {
        return -1;
    }
    int score = 0;
    if (const Fruit* piece = cell->fruit) {
        // Each test that holds adds one: a bomb of a supported colour gives 2, and 3 if an aim
        // still wants that colour.
        score = ComboUtils::isColorSupportedForCombos(piece) + isOtherSpecial(piece);
        score += std::find(aimColours.begin(), aimColours.end(), piece->color) != aimColours.end();
    }
    if (bonusForFreeCell && Cell::canSwipeCell(cell) && cell->activeLayers.empty() &&
        cell->activeMultiLayers.empty()) {
        score += 2;
    }

    int layers = 0;
    float worth = 0;
    auto addLayer = [&](int layerId) {
        const LayerInfo* layer = Cell::getLayerInfo(layerId);
        if (layer && layer->solverScoreRemove > 0) {
            ++layers;
            worth += layer->solverScoreRemove;
        }
    };
    for (const auto& [layerId, count] : cell->activeLayers) {
        addLayer(layerId);
    }
    for (const auto& [layerId, layer] : cell->activeMultiLayers) {
        addLayer(layerId);
    }
    if (layers > 0) {
        // The average worth counts, not the sum, so more layers alone do not raise the score. Two
        // layers worth 1 and 2 give 3 * 5 / 2 = 7.5, rounded to 8. A bonus that rounds to 0
        // becomes 3, so that the layer still attracts the x-four.
        int bonus = static_cast<int>(std::nearbyint(worth * 5 / static_cast<float>(layers)));
        score += bonus == 0 ? 3 : bonus;
    }
    return score;
}

float Default_XFour::getPointDistance(Point a, Point b) { return distance(Vec2(a), Vec2(b)); }

void Default_XFour::simpleDetonation(int delay, Point centre, Point other) {
    Figure figure = Figure::createFromPoint(centre, 0);
    // Both cells belong to the figure, which makes `getExcludedPoints` leave them out as targets.
    figure.addLine(Line(other, other));
    auto info = make<FigureDetonation>(std::move(figure));
    PointMap<int> both;
    both.set(centre, delay);
    both.set(other, delay);
    Core_CalculateDetonation& calculation = comboUtils->core->calculateDetonation;
    calculation.expandDetonation(both, info);
    // Has to come last, since the expansion is what fills `info` with animation records.
    calculation.sendToAnimation(info);
}

// With `detonate` false this only answers whether the swap is a combo, and the board stays
// untouched.
bool Default_XFour::comboProcessor(const SwipeInfo& swipe, bool detonate) {
    const Fruit* from = swipe.swipeCell->fruit;
    const Fruit* to = swipe.toCell->fruit;
    if (!isXFour(from) && !isXFour(to)) {
        return false;
    }
    // With two x-fours the partner is simply the second one. It is null if the other cell is
    // empty.
    const Fruit* partner = isXFour(from) ? to : from;
    if (!partner || !(isXFour(partner) || isOtherSpecial(partner))) {
        return false;
    }
    if (detonate) {
        simpleDetonation(0, swipe.swipe, swipe.to);
    }
    return true;
}

} // namespace match3
