/*
 * Adds a colour condition to the layers of the base class: canLayerDetonate refuses a hit from the
 * side unless the figure has the extension's colour. Everything else is left to the base and the
 * config.
 */
#include "match3/features/color_beton.h"

#include "match3/features/base/layers_algorithm_extension.h"

namespace match3 {

namespace {

class ColorBeton_AlgorithmExtension : public Layers_AlgorithmExtension {
public:
    ColorBeton_AlgorithmExtension(const StandartLayers::Config& config, int color)
        : Layers_AlgorithmExtension(config), color(color) {}

private:
    // A direct hit passes without a look at the colour. For blue concrete, a red figure beside it
    // does nothing and a blue one breaks it.
    bool canLayerDetonate(const Hit& hit) override {
        return !hit.is_neighboor || hit.info->isMainFigureColor(hit.point, color);
    }

    const int color;
};

} // namespace

ColorBetonFeature::ColorBetonFeature(const Kind& kind)
    : StandartLayers({
          .featureName = kind.featureName,
          .levelInfoField = kind.levelInfoField,
          .layerInfo = {.blockMovement = true,
                        .blockDetonation = true,
                        .allowFruitBelow = false,
                        .allowNeigboorDetonation = true,
                        .isTopLayer = true,
                        .solverScoreCreate = -0.05F,
                        .solverScoreRemove = 0.4F},
          .algorithmCreator =
              [&color = kind.color](const Config& config) {
                  // The captured reference leads to the colour id itself, not to the Kind, so it
                  // outlives the constructor and is read once the id is known.
                  return std::make_unique<ColorBeton_AlgorithmExtension>(config, color);
              },
          .drawOrder = 400,
      }) {}

} // namespace match3
