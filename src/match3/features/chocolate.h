#pragma once

#include "match3/features/base/standart_layers.h"

namespace match3 {

// Chocolate grows: at the end of each of the player's moves that detonated something but no
// chocolate, it takes one more cell from a plain piece, next to where it grew last if there is room.
extern StandartLayers ChocolateFeature;

// Chocolate also grows from here. Nothing removes a maker.
extern StandartLayers ChocolateMakerFeature;
inline const Effect<StandartLayers::Config> ChocolateMakerEffect{"ChocolateMaker"};

} // namespace match3
