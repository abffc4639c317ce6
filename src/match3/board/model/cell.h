#pragma once

#include "match3/board/memory/shared.h"
#include "match3/board/memory/small_map.h"
#include "match3/board/model/fruit.h"
#include "match3/board/model/layer.h"
#include "match3/fwd.h"

#include <vector>

namespace match3 {

// One cell of the board: its piece, its layers, and what these allow. The flags are derived from
// the layers' rules and recomputed with each change of a layer, so the pipeline only reads them.
class Cell {
public:
    bool blockMovement = false;
    bool blockDetonation = false;
    bool allowFruitBelow = true;
    bool hasTopLayers = false;
    bool hasBottomLayers = false;

    bool showable = false;            // the cell is part of the board
    bool emptyStart = false;          // it stays without a piece when the board is first filled
    bool fruitSpawn = false;          // new pieces enter the board here
    bool _smoothly_appearing = false; // they fade in instead of sliding in from above
    Shared<Fruit> fruit;              // or null

    SmallMap<int, int> activeLayers; // layer id to count, never 0
    SmallMap<int, Shared<MultiLayer>> activeMultiLayers;

    // The rules stay with the caller and must outlive all boards. Sets and returns their id.
    static int registerLayer(LayerInfo& layer);
    static const LayerInfo* getLayerInfo(int layerId);

    int getLayer(int id) const { return activeLayers.get(id); }
    int addLayer(int id) { return updateLayer(id, 1); }
    int addLayerQuantity(int id, int quantity) { return updateLayer(id, quantity); }
    int removeLayer(int id) { return updateLayer(id, -1); }
    int removeLayerQuantity(int id, int quantity) { return updateLayer(id, -quantity); }
    int updateLayer(int id, int diff); // returns the new count

    MultiLayer* getMultiLayer(int id) const;
    void setMultiLayer(int id, Shared<MultiLayer> layer); // recompute the flags afterwards
    void destroyMultiLayer(int id);

    void updateCellConstrains();
    // Makes the target equal to this cell. Multi-layers stay shared; Table::copyTo parts them.
    void copyTo(Cell& target) const;

    // Questions about a cell that may be missing.
    static bool canSwipeCell(const Cell* cell) {
        return cell && cell->fruit && !cell->blockMovement;
    }
    static bool canDetonateCell(const Cell* cell) { return cell && cell->showable; }
    static bool canPlaceStartFruit(const Cell* cell) {
        return canPlacePredefinedFruit(cell) && !cell->fruit;
    }
    static bool canPlaceStartFruitWithBlockingLayer(const Cell* cell) {
        return canPlacePredefinedFruit(cell);
    }
    static bool canPlacePredefinedFruit(const Cell* cell) {
        return cell && cell->showable && cell->allowFruitBelow && !cell->emptyStart;
    }
    static bool hasFruit(const Cell* cell) {
        return cell && cell->showable && cell->fruit && !cell->blockDetonation;
    }
    static bool isDelayedDetonation(const Cell* cell) {
        return hasFruit(cell) && cell->fruit->delayedDetonation != 0;
    }
    static bool canFallDown(const Cell* cell) {
        return cell && (cell->fruitSpawn || (cell->fruit && !cell->blockMovement));
    }
    static bool canFallInto(const Cell* cell) {
        return cell && !cell->fruit && !cell->blockMovement;
    }
    static bool isBlockingFalling(const Cell* cell) {
        return cell && !cell->fruitSpawn && (!cell->showable || cell->blockMovement);
    }
    // The colour that the cell's piece is matched by, or -1.
    static int getCellColor(const Cell* cell) {
        return hasFruit(cell) ? Fruit::getColor(cell->fruit) : -1;
    }

private:
    static inline std::vector<const LayerInfo*> layerRules{nullptr}; // by layer id, from 1
};

} // namespace match3
