#include "game/farm/story/phrase_markup.h"

#include "engine/values/utf8.h"
#include "framework/texts/translation.h"
#include "game/player/api.h"
#include "game/player/name_in_texts.h"
#include "game/player/player.h"

#include <array>
#include <utility>

namespace game {

namespace {

constexpr std::array<std::string_view, 11> Colours{"884a05", "098200", "003d82", "820600",
                                                   "590082", "000000", "000000", "000000",
                                                   "000000", "000000", "000000"};

std::string dogName() {
    const std::string& name = Api::Instance().currentPlayer().petName;
    return name.empty() ? Translation::_("Dog") : name;
}

} // namespace

MDialogPhraseParser::MDialogPhraseParser(std::string_view text) {
    int colour = 0;
    int pauses = 0;
    auto add = [&](char32_t character) {
        letters_.push_back({character, colour, std::exchange(pauses, 0)});
    };
    std::u32string left = toCharacters(text);
    for (std::size_t at = 0; at < left.size(); ++at) {
        std::u32string_view rest = std::u32string_view(left).substr(at);
        if (rest.starts_with(U"{name}")) {
            for (char32_t character : toCharacters(playerName())) {
                add(character);
            }
            at += 5;
        } else if (rest.starts_with(U"{dog}")) {
            for (char32_t character : toCharacters(dogName())) {
                add(character);
            }
            at += 4;
        } else if (rest.starts_with(U"**")) {
            colour = 0;
            at += 1;
        } else if (rest.size() > 2 && rest[0] == U'*' && rest[2] == U'*') {
            colour = rest[1] >= U'0' && rest[1] <= U'9' ? static_cast<int>(rest[1] - U'0') : 0;
            at += 2;
        } else if (rest[0] == U'|') {
            ++pauses;
        } else {
            add(rest[0]);
        }
    }
}

std::string MDialogPhraseParser::getFormattedPhrase(int visible) const {
    std::string text;
    int colour = -1;
    auto open = [&](int next) {
        text += colour >= 0 ? "[-]" : "";
        colour = next;
        text.append("[").append(Colours[static_cast<std::size_t>(next)]).append("]");
    };
    for (std::size_t i = 0; i < letters_.size() && i < static_cast<std::size_t>(visible); ++i) {
        if (letters_[i].colour != colour) {
            open(letters_[i].colour);
        }
        appendCharacter(text, letters_[i].character);
        if (letters_[i].character == U'[') {
            open(colour); // or what follows could become a tag
        }
    }
    return colour >= 0 ? text + "[-]" : text;
}

float MDialogPhraseParser::secondsBefore(int letter) const {
    const Letter& next = letters_.at(static_cast<std::size_t>(letter));
    bool isSpace = next.character == U' ' || next.character == U'\n';
    return 0.5f * static_cast<float>(next.pauses) + (isSpace ? 0 : 0.035f);
}

} // namespace game
