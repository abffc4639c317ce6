#pragma once

#include "match3/features/base/standart_layers.h"

namespace match3 {

// A carpet under the pieces, which the player spreads over the board. Detonations carry it along:
//  - a figure with a carpeted cell carpets all that its detonation reaches;
//  - a line piece, all from the first carpeted cell on its way outward;
//  - a bomb or super piece that goes off on carpet, all that it hits.
// Carpet that was under an obstacle until this detonation doesn't spread yet. Each new cell counts
// for the aim, and nothing removes any.
extern StandartLayers RollOutFeature;

// An obstacle that leaves carpet when it is gone. That cell doesn't count.
extern StandartLayers RollOutCreatorFeature;

} // namespace match3
