#pragma once

#include "game/fwd.h"

namespace game {

struct CompletedTask;
class PlayerBuilder;
struct ProductQuantity;
class SerGroup;
class SerObject;
class SerTask;
class WorldRenderer;

} // namespace game
