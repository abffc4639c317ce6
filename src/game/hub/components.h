#pragma once

namespace game {

void registerHubComponents();

} // namespace game
