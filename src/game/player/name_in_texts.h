#pragma once

#include <string>

namespace game {

// What the people of the farm call the player. A name that nobody has given yet is "Friend".
std::string playerName();

// Puts the player's name where a text says "{name}". One that looks like that itself stays as it is.
std::string withPlayerName(std::string text);

} // namespace game
