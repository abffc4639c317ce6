#pragma once

#include <string>
#include <string_view>

namespace game {

// What a player calls himself, his farm and his dog is seen by his friends: no more than 32 letters,
// and none that would break a line or hide. One of blanks alone is none.
inline constexpr int longestPlayerName = 32;
std::string cleanPlayerName(std::string_view typed);

} // namespace game
