#include "game/player/player_name.h"

#include "engine/values/text.h"
#include "engine/values/utf8.h"
#include "framework/texts/translation.h"
#include "game/player/api.h"
#include "game/player/player.h"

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
    return engine::fromCharacters(letters);
}

std::string playerName() {
    std::string name = Api::Instance().currentPlayer().dialogName();
    return name.empty() ? Translation::_("Friend") : name;
}

std::string withPlayerName(std::string text) {
    constexpr std::string_view place = "{name}";
    if (text.find(place) != std::string::npos) {
        engine::replaceAll(text, place, playerName());
    }
    return text;
}

} // namespace game
