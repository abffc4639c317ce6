/*
 * Shows one kind of layer on the board, first as a level begins and then with each state change
 * that adds or removes some. The entry points for a single cell and for several both end in
 * createLayer, which makes, places and announces the sprite. During a move onDetonate finds the
 * stored LayerTexture in the parent's cells, and changeLayer swaps it for a new one made in the
 * same way. The cell's layerTextures, keyed by layer id, are the state that all of this shares.
 */
#include "game/board_view/layers_animation.h"

#include "engine/drawing/sprite_library.h"
#include "engine/values/log.h"
#include "framework/device/sound_manager.h"
#include "framework/tweens/easing.h"
#include "game/board_view/basic_animation.h"
#include "match3/board/model/table.h"
#include "match3/features/base/layers_algorithm_extension.h"

#include <fmt/format.h>

#include <algorithm>
#include <utility>

namespace game {

namespace {

// The mean of the cells, which may lie between them: (2,3), (3,3), (2,4) and (3,4) give (2.5,
// 3.5). The list must not be empty, as its size divides the sum.
Vec2 getCenter(const PointList& points) {
    Vec2 sum;
    for (Point p : points) {
        sum = sum + Vec2(p);
    }
    return sum / static_cast<float>(points.size());
}

} // namespace

Layers_BasicAnimationExtension::Layers_BasicAnimationExtension(const StandartLayers::Config& config)
    : config(config), look(LayerLook::of(config.featureName)) {}

// The router looks only at zone and tag, so the states that onDetonate tells apart must all lie
// under this pair.
void Layers_BasicAnimationExtension::registerStateListeners(StateRouter& router) {
    router.registerNewStateListener(
        config.StateZone, config.StateTag,
        bind(std::ref(*this), &Layers_BasicAnimationExtension::onDetonate));
}

// ---------------------------------------------------------------- as a level begins

std::optional<LayerTexture>
Layers_BasicAnimationExtension::createLayerTexture(Point p, int layer_id, int layers) {
    // A kind that spans cells is left to createMultiLayerTexture, or it would get a sprite in each
    // cell.
    if (layer_id != config.layerInfo.layerId || config.layerInfo.isMultiLayer) {
        return {};
    }
    return createLayer(p, layers);
}

// It lies in the middle of its cells, and belongs to the first of them.
std::optional<LayerTexture>
Layers_BasicAnimationExtension::createMultiLayerTexture(Point p, int layer_id,
                                                        const MultiLayer& layer) {
    // Only the first cell gives a result, so a layer over four cells gets one sprite and not four.
    if (layer_id != config.layerInfo.layerId || layer.points.front() != p) {
        return {};
    }
    return createLayer(getCenter(layer.points), layer.layers);
}

// The count is kept even when there is no picture, as with no layers. Whoever uses the result must
// therefore test its texture first.
LayerTexture Layers_BasicAnimationExtension::createLayer(Vec2 p, int layers) {
    LayerTexture layer{.layers = layers, .fruitSize = look.fruitSize};
    if (TableSprite* sprite = createSprite(layers, config.drawZone, config.drawOrder)) {
        place(*sprite, p, layers);
        // Comes after place, so that an override finds the sprite already turned and placed.
        onLayerCreated(*sprite, p);
        layer.texture = sprite;
    }
    return layer;
}

TableSprite* Layers_BasicAnimationExtension::createSprite(int layers, DrawZone zone,
                                                          int zorder) const {
    // With a drawOrder of 5 and a lift of 1 the sprite lies at 6, above another kind at 5.
    return parent->createSpriteOptimised(look.getSprite(layers), zone, zorder + look.lift);
}

void Layers_BasicAnimationExtension::place(TableSprite& sprite, Vec2 p, int layers) const {
    const std::vector<float>& scales = config.layerScaleByLayer;
    // The count itself is the index, so entry 0 belongs to no layers. With three entries, 2 layers
    // take the last and 3 layers fall back to layerScale. A negative count becomes a huge index
    // and falls back too.
    auto count = static_cast<std::size_t>(layers);
    float scale = count < scales.size() ? scales[count] : config.layerScale;
    if (config.rotateWithTable) {
        sprite.node->setRotation(-parent->table_info->direction_rotationAngle());
    }
    // The size is cut to whole units: a cell of 75 and a scale of 1.5 give 112.
    parent->placeTextureOnTable(sprite,
                                static_cast<int>(static_cast<float>(parent->cell_size) * scale),
                                p + config.moveLayerRelative);
}

// ---------------------------------------------------------------- during a move

LayerTexture* Layers_BasicAnimationExtension::findLayer(Point p) const {
    auto& layers = parent->getFruitCell(p).layerTextures;
    // Looks without inserting, so that asking leaves no empty entry in the cell.
    auto found = layers.find(config.layerInfo.layerId);
    return found == layers.end() ? nullptr : &found->second;
}

void Layers_BasicAnimationExtension::onDetonate(const StateChange& change) {
    auto* info = change.argumentAs<Layers_DetonationInfo>();
    if (!info) {
        return;
    }
    if (change.newState == config.StateRemoveMultiLayer) {
        // The sprite is kept with the first cell only, so it is looked up there, while the effects
        // belong in the middle of all the cells.
        const PointList& points = info->multiLayer->points;
        if (LayerTexture* layer = findLayer(points.front())) {
            changeLayer(*layer, getCenter(points), *info, change.durationTime());
        } else {
            logError(
                fmt::format("{} isn't shown at {}", config.featureName, points.front().ToString()));
        }
    } else if (change.newState == config.StateAddLayer ||
               change.newState == config.StateRemoveLayer) {
        // A cell without this kind gets a fresh entry with 0 layers, so the first layer that is
        // added counts from there: 0 + 1 = 1.
        LayerTexture& layer =
            parent->getFruitCell(change.point).layerTextures[config.layerInfo.layerId];
        changeLayer(layer, change.point, *info, change.durationTime());
        fitFruit(change.point);
    }
}

void Layers_BasicAnimationExtension::changeLayer(LayerTexture& layer, Vec2 p,
                                                 const Layers_DetonationInfo& info, float seconds) {
    // The new count is worked out from the old entry before that is overwritten: 3 layers with a
    // layerDiff of -1 become 2. The old sprite lives on in old, to be animated away.
    LayerTexture old = std::exchange(layer, createLayer(p, layer.layers + info.layerDiff));
    if (layer.texture && !info.showNewImmediate) {
        layer.texture->node->setAlphaWidget(0);
        tween->runAction(layer.texture->node, Ease(Easing::EaseOut2(), FadeToWidget(seconds, 1)));
    }
    if (old.texture) {
        // Whatever still runs on the old sprite, such as its own fading in, is stopped before it
        // shrinks. It is gone after half of the time, while the new one fades in over all of it.
        tween->stopAllActions(old.texture->node);
        tween->runAction(old.texture->node, ScaleTo(seconds / 2, 0)->then(RemoveFromParent()));
    }

    bool isRemoved = info.layerDiff < 0;
    SoundManager::playEffectOnce(isRemoved ? look.soundRemoveLayer : look.soundAddLayer, 50);
    Vec2 position = parent->pointToPoint(p);
    const SkeletalClip& clip = isRemoved ? look.detonateAnimation : look.addLayerAnimation;
    // A clip goes before the flash, which is shown only for a look without a clip and only if the
    // record asks for it.
    if (clip.isValid()) {
        parent->playClip(
            clip, position,
            {.cells = std::min(config.layerScale, 1.3f), .colour = look.detonateParticlesColor});
    } else if (info.showDetonationEffect) {
        parent->showFlash(findSprite("effects/glow"), position,
                          {.cells = 2.1f,
                           .seconds = seconds * 0.75f,
                           .colour = look.detonateParticlesColor,
                           .zone = config.drawZone});
    }
}

// A piece that comes out from behind it jumps a little.
void Layers_BasicAnimationExtension::fitFruit(Point p) {
    // A size of 1 means that this kind never shrinks what it covers, so there is nothing to fit.
    TableSprite* fruit = look.fruitSize == 1 ? nullptr : parent->getTableSpriteSeenAt(p);
    if (!fruit) {
        return;
    }
    int before = fruit->width();
    parent->fitIntoCell(*fruit, p);
    // Jumps only if it has really grown and nothing else moves it, since two actions would fight
    // over it. A piece that goes from 80 to 100 wide with a fruitSize of 0.8 starts out looking 80
    // wide and springs to 100.
    if (fruit->width() > before && fruit->node->_actions.empty()) {
        fruit->node->setScale({look.fruitSize, look.fruitSize});
        tween->runAction(fruit->node, Ease(Easing::EaseOutBack(), ScaleTo(0.25f, 1)));
    }
}

} // namespace game
