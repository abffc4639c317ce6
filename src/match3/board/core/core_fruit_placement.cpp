/*
 * New pieces are put on the table at once, while the view is told to show them later. Swipeable
 * normal pieces are collected, kept out of the spared columns if possible, shuffled and, on
 * request, narrowed to a neighbouring pair. Each chosen cell then gets its piece and two planned
 * animations, a flight and the change that follows it.
 */
#include "match3/board/core/core_fruit_placement.h"

#include "framework/values/random.h"
#include "match3/board/core/shuffle_match3_core.h"
#include "match3/board/pieces/detonate_info.h"
#include "match3/board/pieces/standart_ids.h"
#include "match3/board/timeline/core_states.h"

#include <algorithm>
#include <iterator>
#include <utility>

namespace match3 {

void Core_FruitPlacement::placeSpecialFruitsOnTableAsLastTimeFrame(
    std::vector<NewFruitTypeInfo>& whatToPlace, bool placeNearby) {
    if (whatToPlace.empty()) {
        return;
    }
    PointList candidates;
    algorithm->table->forEach([&](const Cell* cell, Point p) {
        if (Cell::hasFruit(cell) && Cell::canSwipeCell(cell) &&
            cell->fruit->type == FruitType::Normal) {
            candidates.push_back(p);
        }
    });
    PointList beside;
    std::ranges::copy_if(candidates, std::back_inserter(beside),
                         [this](Point p) { return !sparedColumns.contains(p.x); });
    // The spared columns are left alone only if the others can take everything: with three pieces
    // to place and two cells beside, all candidates stay in.
    if (beside.size() >= whatToPlace.size()) {
        candidates = std::move(beside);
    }
    URandom::shuffleArray(candidates);
    if (placeNearby) {
        candidates = getNearbyCandidates(candidates, static_cast<int>(whatToPlace.size()));
    }
    whatToPlace.resize(std::min(whatToPlace.size(), candidates.size()));

    // Starts are 300 apart but a flight takes 1200, so flights overlap: with the last task ending
    // at 1000, they start at 1000, 1300 and 1600 and land at 2200, 2500 and 2800.
    int delay = algorithm->taskPlanner.lastTaskEndFrame;
    for (std::size_t i = 0; i < whatToPlace.size(); ++i) {
        placeNewFruit(delay, candidates[i], whatToPlace[i]);
        delay += DELAY_BETWEEN_FRUITS;
    }
}

PointList Core_FruitPlacement::getNearbyCandidates(const PointList& points,
                                                   int requiredCount) const {
    if (requiredCount != 2) {
        return points;
    }
    PointList withLeftNeighbour;
    // Both cells of a pair have to be in points, so that the neighbour is a piece that may be
    // replaced too.
    for (Point p : points) {
        if (std::find(points.begin(), points.end(), p + Point(-1, 0)) != points.end()) {
            withLeftNeighbour.push_back(p);
        }
    }
    if (withLeftNeighbour.size() < 2) {
        return points;
    }
    Point right = URandom::getArrayRandomElement(withLeftNeighbour);
    return {right, right + Point(-1, 0)};
}

void Core_FruitPlacement::placeNewFruit(int delay, Point targetPoint,
                                        const NewFruitTypeInfo& fruitDefinition) {
    Cell* cell = algorithm->table->getCell(targetPoint);
    // Held here because its colour and ID are still needed once the cell has the new piece. The
    // cell must not be empty when this is called.
    Shared<Fruit> replaced = cell->fruit;
    int color = fruitDefinition.useOriginalFruitColor ? replaced->color : fruitDefinition.color;
    auto makePiece = [&] {
        return make<Fruit>(algorithm->NextID(), color, fruitDefinition.type,
                           fruitDefinition.lineDirection);
    };
    cell->fruit = makePiece();

    auto change = make<Default_DetonateInfo>();
    change->replacementFruit = cell->fruit;
    auto flight = make<PlacementInfo>();
    flight->flyFruit = makePiece(); // a piece of its own for the view

    auto info = FigureDetonation::createFromPoint(targetPoint);
    // Added first but played second: with a delay of 600 the flight lasts from 600 to 1800 and the
    // change from 1800 to 2150.
    info->addAnimationAction(targetPoint,
                             StateChange::create(DefaultFruitStates::PlaceBonusFruit, targetPoint,
                                                 CHANGE_DURATION, delay + PLACED_FRUIT_FLY_DURATION,
                                                 replaced->ID, change, true));
    info->addAnimationAction(
        targetPoint, StateChange::create(CoreStates::FlyPlacedFruit, targetPoint,
                                         PLACED_FRUIT_FLY_DURATION, delay, 0, flight, false));
    core->calculateDetonation.sendToAnimation(info);
}

} // namespace match3
