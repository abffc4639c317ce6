#pragma once

namespace game {

void registerEconomyComponents();

} // namespace game
