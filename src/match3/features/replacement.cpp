/*
 * Replaces what is in a cell with an obstacle or a special piece. A drawn replacement is chosen
 * from the kinds that the level has on, and then takes the same path as a given one, which sends
 * layers, the spiral and standard pieces each to the extension that can place them. In the
 * solver's statistics mode both ways end early with a blank piece.
 */
#include "match3/features/replacement.h"

#include "framework/values/random.h"
#include "match3/board/core/shuffle_match3_core.h"
#include "match3/board/pieces/default_swipe_combos.h"
#include "match3/board/pieces/standart_ids.h"
#include "match3/features/base/layers_algorithm_extension.h"
#include "match3/features/beton.h"
#include "match3/features/chocolate.h"
#include "match3/features/grate.h"
#include "match3/features/gum.h"
#include "match3/features/spiral.h"

namespace match3 {

namespace {

// Null means that the type is a piece and not a layer. The spiral is one of these, although it has
// a feature of its own, so isOn and needs() have to ask about it separately.
StandartLayers* layerOf(Replacement type) {
    switch (type) {
    case Replacement::Gum:
        return &GumFeature;
    case Replacement::Chocolate:
        return &ChocolateFeature;
    case Replacement::Beton:
        return &BetonFeature;
    case Replacement::Grate:
        return &GrateFeature;
    default:
        return nullptr;
    }
}

bool isOn(Replacement type, const LevelInfo& level) {
    const StandartLayers* layer = layerOf(type);
    return layer ? layer->isOn(level) : type != Replacement::Spiral || SpiralFeature.isOn(level);
}

// Layers that a piece can lie under get a new one.
void addLayers(Algorithm& algorithm, const StandartLayers& feature, int layers, const Hit& at) {
    // If the layer allows a piece below, a random normal one is put in first and removeFruit is
    // false, so that it stays; otherwise the layer has the cell to itself.
    bool hidesPiece = feature.config.layerInfo.allowFruitBelow;
    if (hidesPiece) {
        algorithm.getExtension<DefaultSwipeCombos>()->addRandomFruit(FruitType::Normal, at.delay,
                                                                     at.info, at.point, at.cell);
    }
    algorithm.getExtension<Layers_AlgorithmExtension>(feature.config.extensionId)
        ->addLayerSinglePoint(at, {.layers = layers, .removeFruit = !hidesPiece});
}

// While the solver looks for moves a cell becomes a blank piece, since it can't know what it will
// be. Nothing is drawn by lot for that.
bool staysUnknown(Algorithm& algorithm, const Hit& at) {
    if (!algorithm.getExtension<ShuffleMatch3Core>()->solver.isSolverStatisticsMode) {
        return false;
    }
    auto unknown = make<Fruit>(algorithm.NextID(), FruitColor::Special, FruitType::None,
                               FruitLineDirection::None);
    algorithm.getExtension<DefaultSwipeCombos>()->addCustomFruit(unknown, at.delay, at.info,
                                                                 at.point, at.cell);
    return true;
}

} // namespace

// Just takes addresses, which makes it usable while globals are still being built, before the
// features themselves are ready.
std::vector<Feature*> Replacements::needs() const {
    std::vector<Feature*> features;
    for (const ReplacementPair& pair : pairs) {
        if (Feature* layer = layerOf(pair.type)) {
            features.push_back(layer);
        } else if (pair.type == Replacement::Spiral) {
            features.push_back(&SpiralFeature);
        }
    }
    return features;
}

void Replacements::applyReplacement(Algorithm& algorithm, const Hit& at) const {
    // Comes before the draws, so that the solver's search uses up no random numbers here.
    if (staysUnknown(algorithm, at)) {
        return;
    }

    List<ReplacementPair> possible;
    for (const ReplacementPair& pair : pairs) {
        // Standard pieces count as on in every level. A list with one of them, like that of the
        // mystery cell, therefore always leaves something to draw from.
        if (isOn(pair.type, *algorithm.levelInfo)) {
            possible.push_back(pair);
        }
    }
    auto [type, layers] = URandom::getArrayRandomElement(possible);
    // In a draw the pair's number sets a range that starts at 1; called directly,
    // applyReplacementPoint puts on exactly the number given. The pair was copied out of the list,
    // so changing layers doesn't touch the list.
    if (layers > 1) {
        layers = globalRandom().range(1, layers + 1);
    }
    applyReplacementPoint(algorithm, type, layers, at);
}

void Replacements::applyReplacementPoint(Algorithm& algorithm, Replacement type, int layers,
                                         const Hit& at) {
    // Checked here too because this can be called without a draw. A type that the level has off
    // leaves the cell as it was, even for the solver.
    if (!isOn(type, *algorithm.levelInfo) || staysUnknown(algorithm, at)) {
        return;
    }
    auto addPiece = [&](int fruitType) {
        algorithm.getExtension<DefaultSwipeCombos>()->addRandomFruit(fruitType, at.delay, at.info,
                                                                     at.point, at.cell);
    };
    switch (type) {
    case Replacement::Gum:
    case Replacement::Chocolate:
    case Replacement::Beton:
    case Replacement::Grate:
        addLayers(algorithm, *layerOf(type), layers, at);
        break;
    case Replacement::Spiral:
        // The id picks the spiral's own extension, as other features use the same extension class.
        algorithm
            .getExtension<CustomFruit_AlgorithmExtension>(SpiralFeature.config.fruit.extensionId)
            ->addFruit(at);
        break;
    case Replacement::StripedFruit:
        addPiece(StandartFruitType::Line);
        break;
    case Replacement::SuperFruit:
        addPiece(StandartFruitType::Super);
        break;
    case Replacement::Bomb:
        addPiece(StandartFruitType::Bomb);
        break;
    }
}

} // namespace match3
