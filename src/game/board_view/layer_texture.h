#pragma once

#include "engine/values/ordered_map.h"
#include "game/assets/table_sprite.h"

namespace game {

// One kind of layer as it is seen in one cell. Its sprite is another with each layer more or less.
struct LayerTexture {
    Ref<TableSprite> texture;
    int layers = 0;
    float fruitSize = 1; // of a piece that it covers, so that both can be seen
};

// The layers that are seen in a cell. One that spans cells belongs to its first.
struct FruitCell {
    OrderedMap<int, LayerTexture> layerTextures; // by layer id
};

} // namespace game
