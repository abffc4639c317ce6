#pragma once

namespace game {

// Makes every component that a layout can name known, whichever module it is from.
void registerAllComponents();

} // namespace game
