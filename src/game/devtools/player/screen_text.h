#pragma once

#include "engine/fwd.h"

#include <string>

namespace game {

// What can be read and recognised on the screen: texts and pictures, a line each. The farm's map and
// clocks that count down are left out. Two equal answers mean that nothing has changed.
std::string textOnScreen();

// Whether anything of an object or below it can be seen.
bool canBeSeen(const engine::Object& object);

} // namespace game
