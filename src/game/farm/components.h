#pragma once

namespace game {

void registerFarmComponents();

} // namespace game
