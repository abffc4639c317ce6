#pragma once

namespace game {

void registerAssetComponents();

} // namespace game
