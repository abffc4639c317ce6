#pragma once

#include "game/fwd.h"

namespace game {

class Api;
class PendingAction;
class PendingActionKinds;
class PendingPayment;
class Player;
class PlayerShort;

} // namespace game
