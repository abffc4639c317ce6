#pragma once

#include "game/board_view/animation_extension.h"
#include "game/board_view/layer_looks.h"
#include "match3/features/base/standart_layers.h"

namespace game {

// Shows one kind of layer: as it lies at the start, and how it grows and is worn down. Its sprites
// are kept with their cells (see LayerTexture).
class Layers_BasicAnimationExtension : public AnimationExtension {
public:
    explicit Layers_BasicAnimationExtension(const StandartLayers::Config& config);

    void registerStateListeners(StateRouter& router) override;
    std::optional<LayerTexture> createLayerTexture(Point p, int layer_id, int layers) override;
    std::optional<LayerTexture> createMultiLayerTexture(Point p, int layer_id,
                                                        const MultiLayer& layer) override;

protected:
    const StandartLayers::Config& config;
    const LayerLook& look;

    // The layer of the kind that is seen in a cell; null without one.
    LayerTexture* findLayer(Point p) const;
    TableSprite* createSprite(int layers, DrawZone zone, int zorder) const;

private:
    virtual void onLayerCreated(TableSprite&, Vec2 /*place*/) {}

    void onDetonate(const StateChange& change);
    LayerTexture createLayer(Vec2 place, int layers);
    void changeLayer(LayerTexture& layer, Vec2 place, const Layers_DetonationInfo& info,
                     float seconds);
    void place(TableSprite& sprite, Vec2 place, int layers) const;
    void fitFruit(Point p);
};

} // namespace game
