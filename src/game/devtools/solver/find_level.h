#pragma once

#include "game/level/level_descriptor.h"
#include "game/level/level_scene.h"

#include <memory>
#include <string>

namespace game {

// What opens the level by itself. A number is one of those that come with the game, anything else a
// file. Throws when there is none or it can't be played.
LevelScene::Params findLevel(const std::string& name);

// Null, with the reason in the log, instead of throwing.
std::shared_ptr<const LevelDescriptor> findShippedLevel(int id);

} // namespace game
