#pragma once

#include "engine/values/vector.h"
#include "game/assets/fwd.h"
#include "game/assets/table_sprite.h"

namespace game {

enum class Arrival { Stays, Disappears };

// Something with wings takes off, grows, turns its head into the direction of flight, and lands.
void startFlyAnimation(UTweenManager& tween, TableSprite& sprite, Vec2 from, Vec2 to, float seconds,
                       Arrival arrival);

} // namespace game
