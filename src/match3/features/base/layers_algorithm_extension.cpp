/*
 * Turns hits and feature requests into changes of one kind's layers: the count in the cell or the
 * shared MultiLayer is updated, a StateChange with the difference goes into the detonation for the
 * view, and the aims and the solver are told. Hits come in through detonateLayer, which branches
 * off for kinds that span cells; features call the SinglePoint methods, which skip the hit rules.
 * Both ways use what init looks up, so it must have run first.
 */
#include "match3/features/base/layers_algorithm_extension.h"

#include "match3/board/core/shuffle_match3_core.h"
#include "match3/board/pieces/default_swipe_combos.h"

#include <algorithm>
#include <utility>

namespace match3 {

Layers_AlgorithmExtension::Layers_AlgorithmExtension(const StandartLayers::Config& config)
    : config(config), layerId(config.layerInfo.layerId) {}

void Layers_AlgorithmExtension::init() {
    core = algorithm->getExtension<ShuffleMatch3Core>();
    standartCombinations = algorithm->getExtension<DefaultSwipeCombos>();
}

// The same calculator serves both lists; the flags of layerInfo decide in which of them it stands.
// With neither flag set a kind gets no hits through this class, and its layers change by features
// alone.
std::vector<LayerDetonationCalculator> Layers_AlgorithmExtension::getBottomLayersCalculator() {
    if (!config.layerInfo.isBottomLayer) {
        return {};
    }
    return {member<&Layers_AlgorithmExtension::detonateLayer>(this)};
}

std::vector<LayerDetonationCalculator> Layers_AlgorithmExtension::getTopLayersCalculator() {
    if (!config.layerInfo.isTopLayer) {
        return {};
    }
    return {member<&Layers_AlgorithmExtension::detonateLayer>(this)};
}

Effects Layers_AlgorithmExtension::getAnimationExtensions() { return {LayersEffect(config)}; }

PointList Layers_AlgorithmExtension::getLayerPoints() const {
    PointList points;
    algorithm->table->forEach([&](const Cell* cell, Point p) {
        if (cell->getLayer(layerId) > 0) {
            points.push_back(p);
        }
    });
    return points;
}

// noDetonation outweighs everything else. Otherwise a direct hit passes, and one from a
// neighbouring cell passes if the kind allows it.
bool Layers_AlgorithmExtension::refuses(const Hit& hit) const {
    return config.noDetonation || (hit.is_neighboor && !config.layerInfo.allowNeigboorDetonation);
}

auto Layers_AlgorithmExtension::detonateLayer(int delay, FigureDetonation* info, Point point,
                                              Cell* cell, bool is_neighboor) -> LayerResult {
    Hit hit{delay, info, point, cell, is_neighboor};
    if (config.layerInfo.isMultiLayer) {
        return detonateMultiLayer(hit);
    }
    if (cell->getLayer(layerId) == 0) {
        return std::nullopt;
    }
    // Told before the hit can be refused, so a kind may react even to hits that cost it nothing.
    // An override that changes the cell's layers here affects the removal below, which reads the
    // count anew.
    onLayerUnderDetonation(hit);
    if (refuses(hit) || !canLayerDetonate(hit)) {
        return std::nullopt;
    }
    LayerResult removed = removeLayerIternal(hit, 1);
    if (removed) {
        // Read after the removal, so it is what is left: a cell that had 3 layers reports 2, and
        // the last one reports 0.
        onLayerRemoved(hit, cell->getLayer(layerId));
        core->solver.onLayerChanged(&config.layerInfo, -1);
    }
    return removed;
}

auto Layers_AlgorithmExtension::detonateMultiLayer(const Hit& hit) -> LayerResult {
    // It may leave all its cells meanwhile.
    Shared<MultiLayer> layer = hit.cell->getMultiLayer(layerId);
    if (!layer) {
        return std::nullopt;
    }
    onMultiLayerUnderDetonation(hit, *layer);
    // One detonation can hit several cells of the same object but takes a single step from it. If
    // it covers two cells of an object with 3 layers, the first hit leaves 2 and the second finds
    // its own id here and is turned away.
    if (refuses(hit) || layer->lastDetonationId == hit.info->detonationId ||
        !canRemoveMultiLayer(hit, *layer)) {
        return std::nullopt;
    }
    LayerResult removed = removeMultiLayerIternal(hit, *layer, 1);
    if (removed) {
        // Set only once something was removed. A refused hit therefore doesn't use up the
        // detonation, and another cell of the object may still accept it.
        layer->lastDetonationId = hit.info->detonationId;
        onMultiLayerRemoved(hit, *layer);
        core->solver.onLayerChanged(&config.layerInfo, -1);
    }
    return removed;
}

auto Layers_AlgorithmExtension::removeLayerIternal(const Hit& hit, int layers_diff) -> LayerResult {
    // The count from before the removal decides about the aim at the end. With 2 layers, a hit for
    // 1 doesn't match and counts nothing; the next one finds 1, matches, and the cell counts as
    // cleared.
    int count = hit.cell->getLayer(layerId);
    if (count == 0) {
        return std::nullopt;
    }
    hit.cell->removeLayerQuantity(layerId, layers_diff);
    hit.info->addAnimationAction(
        hit.point, StateChange::create(config.StateRemoveLayer, hit.point, config.removeDuration,
                                       hit.delay + config.detonationAdditionalDelay, 0,
                                       changed(-layers_diff), true));
    if (layers_diff == count) {
        collectAim(hit);
    }
    return removedResult();
}

auto Layers_AlgorithmExtension::removeMultiLayerIternal(const Hit& hit, MultiLayer& layer,
                                                        int layers_diff) -> LayerResult {
    if (layer.layers == 0) {
        return std::nullopt;
    }
    // The whole object goes at once: with 3 layers, layers_diff becomes 3, and the view is told of
    // -3 instead of -1.
    if (config.layerInfo.isMultiLayerTreatedAsSingle) {
        layers_diff = layer.layers;
    }
    layer.layers = std::max(layer.layers - layers_diff, 0);

    // The first record is for the view. The others say that the detonation has to do with all the
    // covered cells, so that it waits for what still falls above them.
    auto change = changed(-layers_diff);
    change->multiLayer = &layer;
    auto record = [&](Point cell, Shared<StateArgument> argument) {
        hit.info->addAnimationAction(
            cell, StateChange::create(
                      config.StateRemoveMultiLayer, hit.point, config.removeDuration,
                      hit.delay + config.detonationAdditionalDelay, 0, std::move(argument), true));
    };
    record(hit.point, change);
    for (Point p : layer.points) {
        // The cell that was hit has its record already, with the argument that the view needs; a
        // second one would double it.
        if (p != hit.point) {
            record(p, nullptr);
        }
    }

    // The object is gone from the board only when each of its cells has let go of it. A point may
    // have no cell, or its cell may hold another object of the same kind by now, which must stay;
    // hence both checks. The aim is collected after the loop, once for the object and not once per
    // cell.
    if (layer.layers == 0) {
        for (Point p : layer.points) {
            Cell* cell = algorithm->table->getCell(p);
            if (cell && cell->getMultiLayer(layerId) == &layer) {
                cell->destroyMultiLayer(layerId);
            }
        }
        collectAim(hit);
    }
    return removedResult();
}

// Goes around refuses, canLayerDetonate and the onLayerRemoved hook, so it also works on kinds
// with noDetonation. The aim is still collected when layers_diff is exactly what the cell has.
void Layers_AlgorithmExtension::removeLayerSinglePoint(const Hit& at, int layers_diff,
                                                       bool notify_statistics) {
    removeLayerIternal(at, layers_diff);
    if (notify_statistics) {
        core->solver.onLayerChanged(&config.layerInfo, -layers_diff);
    }
}

void Layers_AlgorithmExtension::addLayerSinglePoint(const Hit& at, Added added) {
    at.info->addAnimationAction(at.point, StateChange::create(config.StateAddLayer, at.point,
                                                              config.createDuration, at.delay, 0,
                                                              changed(added.layers), true));
    if (added.removeFruit) {
        standartCombinations->removePointFruit(at.delay, at.info, at.point);
    }
    // Has to come before the layers are added, as it looks for a cell that has none yet. Putting 2
    // layers into an empty cell creates one aim, adding more later creates no further one, which
    // fits collectAim counting a cell once when it is cleared.
    if (config.aimInfo && config.incrementAimOnCreate && at.cell->getLayer(layerId) == 0) {
        core->aims.onAimIsCreated(at.delay, at.info, at.point, config.aimInfo->taskType, 0);
    }
    at.cell->addLayerQuantity(layerId, added.layers);
    if (added.notify_statistics) {
        core->solver.onLayerChanged(&config.layerInfo, added.layers);
    }
}

void Layers_AlgorithmExtension::addLayer(int delay, const PointList& points, Added added) {
    for (Point p : points) {
        // The points must lie on the board: the cell is used without a check. The record is sent
        // off only after addLayerSinglePoint has put its actions into it.
        auto info = FigureDetonation::createFromPoint(p);
        addLayerSinglePoint({delay, info, p, algorithm->table->getCell(p)}, added);
        core->calculateDetonation.sendToAnimation(info);
    }
}

auto Layers_AlgorithmExtension::removedResult() const -> LayerResult {
    LayerDetonationResult result(layerId);
    result.allowPropagation = config.layerInfo.shouldPropagateDetonation;
    return result;
}

Shared<Layers_DetonationInfo> Layers_AlgorithmExtension::changed(int layerDiff) const {
    // multiLayer stays null here; removeMultiLayerIternal fills it in for the one record that the
    // view draws from.
    auto info = make<Layers_DetonationInfo>();
    info->layerId = layerId;
    info->layerDiff = layerDiff;
    info->showNewImmediate = config.showNewImmediate;
    info->showDetonationEffect = config.showDetonationEffect;
    return info;
}

void Layers_AlgorithmExtension::collectAim(const Hit& hit) {
    if (config.aimInfo) {
        // The same delay as in the removal records, so that the count goes with the layer's
        // disappearance and not with the hit.
        core->aims.onAimIsCollected(hit.delay + config.detonationAdditionalDelay, hit.info,
                                    hit.point, config.aimInfo->taskType, 0);
    }
}

} // namespace match3
