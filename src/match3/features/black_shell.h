#pragma once

#include "match3/features/base/standart_layers.h"

namespace match3 {

// A shell that grows back: at the end of each of the player's moves, those that no detonation has
// reached get a layer more, up to the level's "blackShell_maxLayers". Where the last layer is gone,
// nothing grows any more.
extern StandartLayers BlackShellFeature;

} // namespace match3
