#pragma once

namespace game {

void registerSceneComponents();

} // namespace game
