#pragma once

namespace game {

void registerLevelComponents();

} // namespace game
