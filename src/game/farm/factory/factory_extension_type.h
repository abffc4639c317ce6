#pragma once

namespace game {

// What a factory can be enlarged by.
enum class FactoryExtensionType { ExtendBoxes = 0, ExtendShelves = 1 };

} // namespace game
