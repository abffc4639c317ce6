#include "match3/board/core/core_calculate_detonation.h"

#include "match3/board/core/shuffle_match3_core.h"
#include "match3/board/timeline/core_states.h"

#include <algorithm>

namespace match3 {

void Core_CalculateDetonation::addCalculatedScore(int scoreDiff) {
    calculatedScore = std::min(calculatedScore + scoreDiff, MaxScore);
}

// From the bottom up, those of one row in the order given.
void Core_CalculateDetonation::detonateMultipleFiguresAndAnimate(const Figures& figures, int delay,
                                                                 int pause_before_start) {
    for (int y = 0; !figures.empty() && y < algorithm->table->height; ++y) {
        for (const Figure& figure : figures) {
            if (figure.getMinY() == y) {
                detonateFigureAndAnimate(figure, delay, pause_before_start);
            }
        }
    }
}

void Core_CalculateDetonation::detonateFigureAndAnimate(const Figure& figure, int delay,
                                                        int pause_before_start) {
    auto info = make<FigureDetonation>(figure);
    const Cell* center = algorithm->table->getCell(info->figureCenter);
    if (Cell::hasFruit(center)) {
        info->figureCenterFruit = center->fruit;
    }
    for (const auto& placer : algorithm->specialFruitsCreators) {
        placer(info);
    }
    for (Point p : info->figurePoints) {
        processFigurePoint(info, p, delay);
    }
    sendToAnimation(info, pause_before_start);
}

void Core_CalculateDetonation::detonateDelayedPoints(const PointList& list, int delay) {
    for (Point p : list) {
        detonateFigureAndAnimate(Figure::createFromPoint(p, 0), delay, 0);
    }
}

bool Core_CalculateDetonation::detonateConditionalPoint(int delay, Point point, Cell* cell,
                                                        bool is_neighboor, int pause_before_start) {
    FruitResult result = processConditionalFruits(delay, nullptr, point, cell, is_neighboor);
    if (result && result->info) {
        sendToAnimation(result->info, pause_before_start);
    }
    return result.has_value();
}

void Core_CalculateDetonation::processFigurePoint(FigureDetonation* info, Point p, int delay,
                                                  int lock_id) {
    if (info->isProcessed(p) || info->isPointLocked(p, lock_id)) {
        return;
    }
    info->markProcessed(p);
    Cell* cell = algorithm->table->getCell(p);
    if (!Cell::canDetonateCell(cell)) {
        return;
    }
    if (cell->hasTopLayers) {
        saveTopLayerBeforeDetonation(p, cell, info);
        removeOneTopLayer(delay, info, p, cell, false);
    } else if (Cell::hasFruit(cell)) {
        if (FruitResult result = removeOneFruit(delay, info, p, cell, false)) {
            if (result->removeBottomLayer) {
                removeOneBottomLayer(delay, info, p, cell, false);
            }
            if (result->propagateToNeighboors) {
                info->setNearbyDelay(algorithm->table->getCellNeighboursPoints(p),
                                     result->propagateToNeighboorsDelay);
            }
        }
    } else if (cell->hasBottomLayers) {
        removeOneBottomLayer(delay, info, p, cell, false);
    }
}

void Core_CalculateDetonation::expandDetonation(const PointMap<int>& expansion,
                                                FigureDetonation* info) {
    int lock = info->lockExpansionPoints(expansion);
    for (const auto& [p, delay] : expansion) {
        processFigurePoint(info, p, delay, lock);
    }
}

void Core_CalculateDetonation::sendToAnimation(FigureDetonation* info, int pause_before_start) {
    processNeighboors(info);
    assignScoreTasks(info);
    TaskPlanner& planner = algorithm->taskPlanner;
    StateChanges tasks = info->getAllAnimationTasks();
    int start = planner.getMinStartDelay(tasks, pause_before_start);
    if (info->waitUntilMovedownDoneBeforeDetonation) {
        start = std::max(start, getDetonationMinDelayBasedOnUpperFruits(info, pause_before_start));
    }
    planner.addTasksWithDelayAsLastTimeframe(start, tasks);
}

auto Core_CalculateDetonation::detonateLayers(const std::vector<LayerDetonationCalculator>& list,
                                              int delay, FigureDetonation* info, Point point,
                                              Cell* cell, bool is_neighboor) -> LayerResult {
    // A cell loses one layer in a detonation at most.
    if (info->isProcessedNeighboor(point)) {
        return std::nullopt;
    }
    LayerResult result;
    for (const auto& calculator : list) {
        result = calculator(delay, info, point, cell, is_neighboor);
        if (result && !result->allowPropagation) {
            break;
        }
    }
    if (result) {
        info->processedNeigboors.push_back(point);
        processConditionalFruits(delay, info, point, cell, is_neighboor);
    }
    return result;
}

auto Core_CalculateDetonation::removeOneTopLayer(int delay, FigureDetonation* info, Point point,
                                                 Cell* cell, bool is_neighboor) -> LayerResult {
    return detonateLayers(algorithm->calculatorTopLayers, delay, info, point, cell, is_neighboor);
}

auto Core_CalculateDetonation::removeOneBottomLayer(int delay, FigureDetonation* info, Point point,
                                                    Cell* cell, bool is_neighboor) -> LayerResult {
    return detonateLayers(algorithm->calculatorBottomLayers, delay, info, point, cell,
                          is_neighboor);
}

auto Core_CalculateDetonation::removeFruitByFunctions(
    const std::vector<FruitDetonationCalculator>& list, int delay, FigureDetonation* info,
    Point point, Cell* cell, bool is_neighboor) -> FruitResult {
    for (const auto& calculator : list) {
        if (FruitResult result = calculator(delay, info, point, cell, is_neighboor)) {
            if (is_neighboor && info) {
                info->processedNeigboors.push_back(point);
            }
            return result;
        }
    }
    return std::nullopt;
}

auto Core_CalculateDetonation::removeOneFruit(int delay, FigureDetonation* info, Point point,
                                              Cell* cell, bool is_neighboor) -> FruitResult {
    return removeFruitByFunctions(algorithm->calculatorFruit, delay, info, point, cell,
                                  is_neighboor);
}

auto Core_CalculateDetonation::processConditionalFruits(int delay, FigureDetonation* info,
                                                        Point point, Cell* cell, bool is_neighboor)
    -> FruitResult {
    if (!core->detonation.isConditionalCell(cell)) {
        return std::nullopt;
    }
    return removeFruitByFunctions(algorithm->calculatorConditionalFruit, delay, info, point, cell,
                                  is_neighboor);
}

// Whatever reacts may reach further cells; those are asked in the next round, together with all
// others that haven't reacted yet.
void Core_CalculateDetonation::processNeighboors(FigureDetonation* info) {
    std::size_t asked = 0;
    while (info->nearbyDelay.size() > asked) {
        PointMap<int> nearby = info->nearbyDelay;
        asked = nearby.size();
        for (const auto& [p, delay] : nearby) {
            processNeighboorPoint(info, p, delay);
        }
    }
}

void Core_CalculateDetonation::processNeighboorPoint(FigureDetonation* info, Point p, int delay) {
    Cell* cell = algorithm->table->getCell(p);
    if (!Cell::canDetonateCell(cell) || info->isProcessedNeighboor(p) || info->isProcessed(p)) {
        return;
    }
    if (cell->hasTopLayers) {
        removeOneTopLayer(delay, info, p, cell, true);
    } else if (Cell::hasFruit(cell)) {
        removeOneFruit(delay, info, p, cell, true);
    } else if (cell->hasBottomLayers) {
        removeOneBottomLayer(delay, info, p, cell, true);
    }
}

void Core_CalculateDetonation::saveTopLayerBeforeDetonation(Point point, Cell* cell,
                                                            FigureDetonation* info) {
    if (!info->detonatedTopLayersBeforeDetonation.contains(point)) {
        cell->copyTo(info->detonatedTopLayersBeforeDetonation[point]);
    }
}

void Core_CalculateDetonation::assignScoreTasks(FigureDetonation* info) {
    if (!allowScore) {
        return;
    }
    if (info->figureScore != 0) {
        info->addPointScore(info->figureCenter, info->figureScore, info->figureCenterFruit);
    }
    for (const auto& [p, points] : info->scores) {
        const StateChanges* actions = info->animationActions.find(p);
        if (points->score == 0 || !actions || actions->empty()) {
            continue;
        }
        int start = actions->front()->startTime + ScoreDelay;
        info->addAnimationAction(p, StateChange::create(CoreStates::ShowScore, p, ScoreDuration,
                                                        start, 0, points, false));
        addCalculatedScore(points->score);
        if (AnimationInterface* view = algorithm->animation.get()) {
            view->addScoreSolver(points->score);
        }
    }
}

int Core_CalculateDetonation::getDetonationMinDelayBasedOnUpperFruits(FigureDetonation* info,
                                                                      int pause_before_start) {
    PointMap<int> delays;
    for (const auto& [p, actions] : info->animationActions) {
        core->fallDown.getDelaysOverPoint(p, delays, pause_before_start);
    }
    int longest = 0;
    for (const auto& [p, delay] : delays) {
        longest = std::max(longest, delay);
    }
    return longest;
}

} // namespace match3
