#pragma once

#include "game/fwd.h"

#include <memory>

namespace game {

// A level of the collections that come with the game. Null, with the reason in the log, when there is
// none or it can't be played.
std::shared_ptr<const ILevelInfoExtra> findShippedLevel(int id);

} // namespace game
