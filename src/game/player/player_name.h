#pragma once

#include <string>
#include <string_view>

namespace game {

// What a player calls himself, his farm and his dog is seen by his friends: no more than 32 letters,
// and none that would break a line or hide.
inline constexpr int longestPlayerName = 32;
std::string cleanPlayerName(std::string_view typed);

// What the people of the farm call the player. A name that nobody has given yet is "Friend".
std::string playerName();

// Puts the player's name where a text says "{name}". One that looks like that itself stays as it is.
// Until he has a name, sentences that address him leave it out.
std::string withPlayerName(std::string text);

} // namespace game
