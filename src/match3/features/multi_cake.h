#pragma once

#include "match3/features/base/standart_layers.h"

namespace match3 {

// A cake over 2 x 2 cells. Each detonation that reaches it takes a layer; with the last one it
// bursts and hits the twelve cells around it.
extern StandartLayers MultiCakeFeature;

} // namespace match3
