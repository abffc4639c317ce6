#include "game/player/name_in_texts.h"

#include "engine/values/text.h"
#include "framework/texts/translation.h"
#include "game/player/api.h"
#include "game/player/player.h"

namespace game {

std::string playerName() {
    std::string name = Api::Instance().currentPlayer().dialogName();
    return name.empty() ? Translation::_("Friend") : name;
}

std::string withPlayerName(std::string text) {
    if (text.find("{name}") != std::string::npos) {
        engine::replaceAll(text, "{name}", playerName());
    }
    return text;
}

} // namespace game
