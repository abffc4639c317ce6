#pragma once

namespace game {

void registerBoardViewComponents();

} // namespace game
