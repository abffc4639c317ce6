#include "game/player/name_in_texts.h"

#include "engine/values/text.h"
#include "engine/values/utf8.h"
#include "framework/texts/translation.h"
#include "game/player/api.h"
#include "game/player/player.h"

namespace game {

namespace {

constexpr std::u32string_view place = U"{name}";

bool isOneOf(std::u32string_view some, char32_t letter) {
    return some.find(letter) != std::u32string_view::npos;
}

bool isSpace(char32_t letter) { return isOneOf(U" |\u00a0\u202f", letter); } // "|" is a pause

char32_t capital(char32_t letter) {
    bool isLatin = (letter >= U'a' && letter <= U'z') ||
                   (letter >= U'\u00e0' && letter <= U'\u00fe' && letter != U'\u00f7');
    bool isCyrillic = letter >= U'\u0430' && letter <= U'\u044f';
    return isLatin || isCyrillic ? letter - 0x20 : letter;
}

// "Look, {name}!" becomes "Look!", and "{name}, come!" becomes "Come!". Where a sentence speaks of the
// player rather than to him, his place stays.
std::string withoutAddress(std::string_view text) {
    std::u32string left = engine::toCharacters(text);
    for (std::size_t at = left.find(place); at != std::u32string::npos; at = left.find(place, at)) {
        std::size_t first = at;
        std::size_t end = at + place.size();
        while (first > 0 && isSpace(left[first - 1])) {
            --first;
        }
        if (first > 0 && isOneOf(U",、，", left[first - 1])) {
            left.erase(first - 1, end - first + 1);
            at = first - 1;
            continue;
        }
        bool opensSentence = first == 0 || isOneOf(U".!?…/¡¿。！？", left[first - 1]);
        std::size_t mark = end;
        while (mark < left.size() && isSpace(left[mark])) {
            ++mark;
        }
        std::size_t next = mark;
        while (next < left.size() && isOneOf(U",.!?、，。！？", left[next])) {
            ++next;
        }
        bool endsSentence = next > mark && !isOneOf(U",、，", left[mark]);
        while (next > mark && next < left.size() && isSpace(left[next])) {
            ++next;
        }
        if (!opensSentence || next == mark || next == left.size()) {
            at = end;
            continue;
        }
        if (endsSentence && at > 0 && isOneOf(U"¡¿", left[at - 1])) {
            --at;
        }
        left.erase(at, next - at);
        std::size_t letter = left.find_first_not_of(U"¡¿*0123456789", at);
        if (letter != std::u32string::npos) {
            left[letter] = capital(left[letter]);
        }
    }
    return engine::fromCharacters(left);
}

} // namespace

std::string playerName() {
    std::string name = Api::Instance().currentPlayer().dialogName();
    return name.empty() ? Translation::_("Friend") : name;
}

std::string withPlayerName(std::string text) {
    if (text.find("{name}") != std::string::npos) {
        if (Api::Instance().currentPlayer().dialogName().empty()) {
            text = withoutAddress(text);
        }
        engine::replaceAll(text, "{name}", playerName());
    }
    return text;
}

} // namespace game
