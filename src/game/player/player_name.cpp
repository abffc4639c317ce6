#include "game/player/player_name.h"

#include "engine/values/utf8.h"

#include <algorithm>

namespace game {

std::string cleanPlayerName(std::string_view typed) {
    std::u32string letters = engine::toCharacters(typed);
    std::erase_if(letters, [](char32_t letter) {
        bool isControl = letter < 0x20 || (letter >= 0x7f && letter < 0xa0);
        // Marks that turn the direction of all text behind them, and line ends.
        bool isInvisible = (letter >= 0x200b && letter <= 0x200f) ||
                           (letter >= 0x2028 && letter <= 0x202e) ||
                           (letter >= 0x2066 && letter <= 0x2069);
        return isControl || isInvisible;
    });
    letters.resize(std::min(letters.size(), std::size_t{longestPlayerName}));
    constexpr std::u32string_view blanks = U" \u00a0\u3000";
    letters.erase(letters.find_last_not_of(blanks) + 1);
    letters.erase(0, letters.find_first_not_of(blanks));
    return engine::fromCharacters(letters);
}

} // namespace game
