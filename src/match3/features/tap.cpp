/*
 * Makes the cell above a tap yield, now and then, a piece of the tap's own kind. The kind travels
 * as a number of layers: readTap writes it into the cell when the level is read, and the
 * extension's init reads it back when the game is set up and registers a spawner for the cell
 * above. The table of supplies serves both ends, telling the reader which feature to enable and
 * the extension which pieces to offer.
 */
#include "match3/features/tap.h"

#include "engine/values/log.h"
#include "framework/values/random.h"
#include "match3/board/core/shuffle_match3_core.h"
#include "match3/board/pieces/standart_ids.h"
#include "match3/features/base/layers_algorithm_extension.h"
#include "match3/features/collect.h"
#include "match3/features/mystery_cell.h"
#include "match3/features/spiral.h"

#include <fmt/format.h>

#include <algorithm>
#include <iterator>
#include <utility>

namespace match3 {

namespace {

constexpr float probability = 0.2F;

// Either all special pieces of a colour, or the feature's piece.
struct Supply {
    int type;
    // A row sets either this or the feature, and possibleFruits relies on it: without a feature it
    // dereferences the colour. It is a pointer so that the table can be constant while the
    // colour's value is read only on use.
    const int* color = nullptr;
    AutoCreateFruitsFeature* feature = nullptr;
};

constexpr Supply supplies[] = {
    {.type = FruitSpawnType::SPAWN_BLUE, .color = &StandartFruitColor::Blue},
    {.type = FruitSpawnType::SPAWN_RED, .color = &StandartFruitColor::Red},
    {.type = FruitSpawnType::SPAWN_GREEN, .color = &StandartFruitColor::Green},
    {.type = FruitSpawnType::SPAWN_ORANGE, .color = &StandartFruitColor::Orange},
    {.type = FruitSpawnType::SPAWN_VIOLETT, .color = &StandartFruitColor::Violet},
    {.type = FruitSpawnType::SPAWN_YELLOW, .color = &StandartFruitColor::Yellow},
    {.type = FruitSpawnType::SPAWN_SPIRALL, .feature = &SpiralFeature},
    {.type = FruitSpawnType::SPAWN_MYSTERY, .feature = &MysteryCellFeature},
    {.type = FruitSpawnType::SPAWN_COLLECT1, .feature = &Collect1Feature},
    {.type = FruitSpawnType::SPAWN_COLLECT2, .feature = &Collect2Feature},
};
// A layer count that marks a tap without a supply. It must equal no type in the table, or supplyOf
// would find a piece for it.
constexpr int suppliesNothing = FruitSpawnType::SPAWN_COLLECT2 + 1;

const Supply* supplyOf(int spawnType) {
    const Supply* found = std::ranges::find(supplies, spawnType, &Supply::type);
    return found == std::end(supplies) ? nullptr : found;
}

std::vector<Fruit> possibleFruits(int spawnType) {
    const Supply* supply = supplyOf(spawnType);
    if (!supply) {
        return {};
    }
    if (supply->feature) {
        return supply->feature->config.fruitTemplates;
    }
    int line = StandartFruitType::Line;
    // The ID 0 is only a filler in these templates; createFruit gives each real piece an ID of its
    // own. Lines take two of the three entries, one for each direction.
    return {Fruit(0, *supply->color, line, StandartFruitLineDirection::Horizontal),
            Fruit(0, *supply->color, line, StandartFruitLineDirection::Vertical),
            Fruit(0, *supply->color, StandartFruitType::Bomb, FruitLineDirection::None)};
}

class TapLayer_AlgorithmExtension : public Layers_AlgorithmExtension {
public:
    using Layers_AlgorithmExtension::Layers_AlgorithmExtension;

    // A tap at (3, 7) registers its spawner for (3, 8). Where a spawner is registered already, it
    // stays and the tap adds none. The cells are marked after the loop, when all spawners are in
    // place.
    void init() override {
        Layers_AlgorithmExtension::init();
        auto& creators = algorithm->fallDownCustomFruitSpawns;
        for (Point tap : getLayerPoints()) {
            Point above = tap + Point(0, 1);
            if (creators.contains(above)) {
                continue;
            }
            int type = algorithm->table->getCell(tap)->getLayer(layerId);
            // The list is built once for each tap and kept in the spawner. For a tap that supplies
            // nothing it is empty, and the spawner is registered all the same.
            creators.set(above, [this, fruits = possibleFruits(type)](Point) {
                return createFruit(fruits);
            });
        }
        core->fallDown.markCustomFruitSpawnsCells();
    }

private:
    Shared<Fruit> createFruit(const std::vector<Fruit>& fruits) const {
        // Null comes back in about four calls of five, and in every call for an empty list. The
        // random number is drawn before the list is looked at, so a tap without a supply uses up
        // the random sequence like the others, except for the choice of a piece.
        if (globalRandom().value() >= probability || fruits.empty()) {
            return nullptr;
        }
        Fruit like = URandom::getArrayRandomElement(fruits);
        return make<Fruit>(algorithm->NextID(), like.color, like.type, like.lineDirection);
    }
};

} // namespace

TapLayers::TapLayers()
    : StandartLayers({
          .featureName = "Tap",
          .levelInfoField = "tap",
          .layerInfo = {.isBottomLayer = true},
          .noDetonation = true,
          .algorithmCreator = creates<TapLayer_AlgorithmExtension>,
          .drawOrder = 400,
          .drawZone = DrawZone::ScoreZone,
          .rotateWithTable = true,
          .moveLayerRelative = {0, 0.26F},
      }) {}

// The base's readers aren't added, so the field is read by readTap alone and its numbers are taken
// as kinds.
std::vector<LevelReader> TapLayers::getLevelReaders() {
    return {member<&TapLayers::readTap>(this)};
}

void TapLayers::readTap(LevelInfo& level, const JSONObject& level_info) {
    int id = config.layerInfo.layerId;
    level.iterateCellsInt(level_info.getArray(config.levelInfoField), [&](Cell* cell, int type,
                                                                          Point p) {
        if (type < 1) {
            logWarning(fmt::format("Level {}: the tap at {} skipped: it is of type {}",
                                   level.levelId, p.ToString(), type));
            return;
        }
        // Not 0 if the level has listed this cell before. A second entry makes the tap supply
        // nothing, whatever its type, and a third finds suppliesNothing there and gives no further
        // warning.
        int before = cell->getLayer(id);
        const Supply* supply = before == 0 ? supplyOf(type) : nullptr;
        if (!supply && before != suppliesNothing) {
            logWarning(fmt::format("Level {}: the tap at {} supplies nothing: it is {}",
                                   level.levelId, p.ToString(),
                                   before == 0 ? fmt::format("of type {}", type) : "there twice"));
        }
        // Adds only the difference, so the count ends exactly at the wanted number. A cell that
        // holds 3 and is listed again gets suppliesNothing - 3 more layers; one that already holds
        // suppliesNothing gets 0.
        cell->addLayerQuantity(id, (supply ? type : suppliesNothing) - before);
        enableFeature(level);
        // The tap may be the only source of this piece in the level, so it turns the piece's
        // feature on itself.
        if (supply && supply->feature) {
            supply->feature->enableFeature(level);
        }
    });
}

} // namespace match3
