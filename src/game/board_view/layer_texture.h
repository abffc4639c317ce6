#pragma once

#include "engine/values/ordered_map.h"
#include "game/assets/table_sprite.h"
#include "match3/features/base/standart_layers.h"

#include <functional>
#include <memory>

namespace game {

// What a kind of layer looks like with so many layers left.
using GetSprite = std::function<std::shared_ptr<const FeatureSprite>(int layers)>;

// One kind of layer in one cell. Its sprite changes with each layer more or less, its place in the
// depth doesn't.
struct LayerTexture {
    Ref<TableSprite> texture;
    int layers = 0; // which the sprite shows
    int order = 0;
    DrawZone zone = DrawZone::Default;
    GetSprite spriteFunction;
};

// The layers that are seen in a cell. One that spans cells belongs to its first.
struct FruitCell {
    OrderedMap<int, LayerTexture> layerTextures; // by layer id
};

} // namespace game
