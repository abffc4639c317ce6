/*
 * Registers a kind of layer, fills a level's cells from its JSON and supplies the extension that
 * plays the kind. init must run first, since the readers and isOn rely on ids taken there. A
 * reader turns the kind on at the first entry it accepts, and getAlgorithmExtensions later creates
 * an extension only for levels where it is on.
 */
#include "match3/features/base/standart_layers.h"

#include "engine/values/log.h"
#include "match3/board/host/feature_manager.h"
#include "match3/board/level/level_info.h"
#include "match3/features/base/layers_algorithm_extension.h"

#include <fmt/format.h>

#include <algorithm>
#include <utility>

namespace match3 {

namespace {

// Its presence says that the level uses the kind.
struct LayersLevelInfo {};

} // namespace

StandartLayers::StandartLayers(Config config) : config(std::move(config)) {}

void StandartLayers::init() {
    if (!config.aim.empty()) {
        config.aimInfo = FeatureManager::Instance().requireTaskType(config.aim);
    }
    Cell::registerLayer(config.layerInfo);
    config.levelInfoId = LevelInfo::getExtensionID();
    config.extensionId = AlgorithmExtension::assignExtensionID();
    config.stateId = StateId::create();
    config.StateZone = config.stateId.zone;
    // The tag comes first because the three states below are made from it.
    config.StateTag = config.stateId.createTag();
    config.StateRemoveLayer = config.stateId.createState(config.StateTag);
    config.StateAddLayer = config.stateId.createState(config.StateTag);
    config.StateRemoveMultiLayer = config.stateId.createState(config.StateTag);
}

std::vector<LevelReader> StandartLayers::getLevelReaders() {
    if (config.layerInfo.isMultiLayer) {
        return {member<&StandartLayers::readMultiLayers>(this)};
    }
    return {member<&StandartLayers::readLayers>(this)};
}

void StandartLayers::readLayers(LevelInfo& level, const JSONObject& level_info) {
    int id = config.layerInfo.layerId;
    level.iterateCellsInt(
        level_info.getArray(config.levelInfoField), [&](Cell* cell, int layers, Point p) {
            if (layers < 1) {
                logWarning(fmt::format("Level {}: {} layers of {} at {} skipped", level.levelId,
                                       layers, config.featureName, p.ToString()));
                return;
            }
            // Entries for the same cell add up, but no further than maxLayers. With a maximum of 3
            // and 2 layers present, an entry of 5 finds room for 1 and adds just that.
            int room = config.maxLayers - cell->getLayer(id);
            cell->addLayerQuantity(id, std::min(layers, room));
            enableFeature(level);
        });
}

void StandartLayers::readMultiLayers(LevelInfo& level, const JSONObject& level_info) {
    auto entries = level_info.getArray(config.levelInfoField);
    for (int i = 0; entries && i < entries->Count(); ++i) {
        auto entry = entries->getArray(i);
        // A malformed entry isn't rejected here but ends up with no points and 0 layers. The check
        // below then drops it, as none_of holds for an empty list.
        auto points = entry ? entry->getArray(0) : std::nullopt;
        auto layer = make<MultiLayer>();
        layer->readPointsFromJSON(points ? *points : JSONArray());
        layer->layers = entry ? std::min(entry->getInt(1), config.maxLayers) : 0;

        auto isOnBoard = [&](Point p) {
            const Cell* cell = level.table->getCell(p);
            return cell && cell->showable;
        };
        // Nothing could ever remove one without layers, unless nothing may anyway.
        bool canBeRemoved = layer->layers > 0 || config.noDetonation;
        if (!canBeRemoved || std::none_of(layer->points.begin(), layer->points.end(), isOnBoard)) {
            logWarning(fmt::format("Level {}: entry {} of {} skipped", level.levelId, i,
                                   config.levelInfoField));
            continue;
        }
        // The cells share one MultiLayer, so a hit on any of them wears down the object as a
        // whole. Points outside the table are passed over; one showable cell is enough to accept
        // the entry.
        for (Point p : layer->points) {
            if (Cell* cell = level.table->getCell(p)) {
                cell->setMultiLayer(config.layerInfo.layerId, layer);
            }
        }
        enableFeature(level);
    }
}

void StandartLayers::enableFeature(LevelInfo& level) {
    if (isOn(level)) {
        return;
    }
    // The mark is set before the needs are turned on. Two kinds that need each other then stop at
    // the check above instead of calling each other without end.
    level.getExtensionInfo<LayersLevelInfo>(config.levelInfoId);
    for (Feature* feature : config.needs) {
        feature->enableFeature(level);
    }
}

bool StandartLayers::isOn(const LevelInfo& level) const {
    return level.hasExtensionInfo(config.levelInfoId);
}

AlgorithmExtensions StandartLayers::getAlgorithmExtensions(LevelInfo& level) {
    AlgorithmExtensions own;
    if (isOn(level)) {
        // The extension keeps a reference to this config, not a copy, so the feature has to
        // outlive the games played with it.
        own.push_back(config.algorithmCreator(config));
    }
    return own;
}

std::unique_ptr<AlgorithmExtension> StandartLayers::CreatorDefault(const Config& config) {
    return std::make_unique<Layers_AlgorithmExtension>(config);
}

} // namespace match3
