#pragma once

#include "game/fwd.h"

namespace game {

struct PushNotification;

} // namespace game
