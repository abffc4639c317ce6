/*
 * Keeps a cell's layers and folds their registered rules into the flags that the static questions
 * in Cell read. The rules are shared by all cells, while counts and multi-layers belong to each
 * one.
 */
#include "match3/board/model/cell.h"

#include "engine/values/log.h"

#include <fmt/format.h>

namespace match3 {

int Cell::registerLayer(LayerInfo& layer) {
    // Index 0 holds a null entry, so the first layer registered gets id 1.
    layer.layerId = static_cast<int>(layerRules.size());
    layerRules.push_back(&layer);
    return layer.layerId;
}

const LayerInfo* Cell::getLayerInfo(int layerId) {
    auto index = static_cast<std::size_t>(layerId);
    return index < layerRules.size() ? layerRules[index] : nullptr;
}

int Cell::updateLayer(int id, int diff) {
    int count = getLayer(id) + diff;
    // Removing 3 from a count of 2 gives -1: it is logged, the entry is erased and 0 is returned.
    if (count < 0) {
        engine::logWarning(fmt::format("Subtracting layer which does not exists: {}", id));
    }
    if (count <= 0) {
        activeLayers.erase(id);
        count = 0;
    } else {
        activeLayers.set(id, count);
    }
    updateCellConstrains();
    return count;
}

MultiLayer* Cell::getMultiLayer(int id) const {
    const Shared<MultiLayer>* layer = activeMultiLayers.find(id);
    return layer ? layer->get() : nullptr;
}

void Cell::setMultiLayer(int id, Shared<MultiLayer> layer) {
    activeMultiLayers.set(id, std::move(layer));
}

void Cell::destroyMultiLayer(int id) {
    if (activeMultiLayers.erase(id)) {
        updateCellConstrains();
    }
}

// One layer is enough to block, but all must allow a fruit below. Each id needs registered rules,
// as apply reads them directly.
void Cell::updateCellConstrains() {
    hasTopLayers = false;
    hasBottomLayers = false;
    allowFruitBelow = showable;
    blockMovement = !showable;
    blockDetonation = !showable;
    if (!showable) {
        return;
    }
    auto apply = [this](int id) {
        LayerInfo const* rules = getLayerInfo(id);
        blockMovement |= rules->blockMovement;
        blockDetonation |= rules->blockDetonation;
        allowFruitBelow &= rules->allowFruitBelow;
        hasTopLayers |= rules->isTopLayer;
        hasBottomLayers |= rules->isBottomLayer;
    };
    for (const auto& [id, count] : activeLayers) {
        apply(id);
    }
    for (const auto& [id, layer] : activeMultiLayers) {
        apply(id);
    }
}

void Cell::copyTo(Cell& target) const {
    // The assignment shares the piece between both cells, so the target then gets a clone of its
    // own.
    target = *this;
    if (fruit) {
        target.fruit = fruit->clone();
    }
}

} // namespace match3
