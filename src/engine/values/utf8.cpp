/*
 * Converts between UTF-8 bytes and code points. Reading runs through nextCharacter, which isUtf8
 * and toCharacters repeat until the text is used up; writing runs through appendCharacter.
 * Malformed bytes become U+FFFD rather than an error, so text that isn't UTF-8 changes on a round
 * trip.
 */
#include "engine/values/utf8.h"

namespace engine {

// `at` must be inside the text: the first byte is read without a check.
char32_t nextCharacter(std::string_view text, std::size_t& at) {
    auto first = static_cast<unsigned char>(text[at++]);
    if (first < 0x80) {
        return first;
    }
    int following = first >= 0xf0 && first < 0xf5   ? 3
                    : first >= 0xe0 && first < 0xf0 ? 2
                    : first >= 0xc2 && first < 0xe0 ? 1
                                                    : 0;
    // Zero marks a byte that can't begin a character: a stray following byte, 0xc0, 0xc1, or 0xf5
    // and above. A sequence cut off by the end of the text fails here too, before its missing
    // bytes are read.
    if (following == 0 || at + static_cast<std::size_t>(following) > text.size()) {
        return replacementCharacter;
    }
    // The mask keeps the payload of the first byte. For e2 82 ac two bytes follow, 0x3f >> 2 is
    // 0x0f and leaves 2; the loop then makes 0x82 and 0x20ac of it.
    char32_t character = first & (0x3f >> following);
    for (int i = 0; i < following; ++i) {
        auto next = static_cast<unsigned char>(text[at + static_cast<std::size_t>(i)]);
        if ((next & 0xc0) != 0x80) {
            return replacementCharacter;
        }
        character = character << 6 | (next & 0x3f);
    }
    // Refuses longer spellings than needed, such as e0 80 80 for zero, as well as surrogates and
    // what lies beyond Unicode.
    constexpr char32_t smallest[] = {0, 0x80, 0x800, 0x10000};
    if (character < smallest[following] || character > 0x10ffff ||
        (character >= 0xd800 && character < 0xe000)) {
        return replacementCharacter;
    }
    // Only a whole character moves `at` past its following bytes. Each failure above has used up
    // one byte, which isUtf8 relies on.
    at += static_cast<std::size_t>(following);
    return character;
}

bool isUtf8(std::string_view text) {
    for (std::size_t at = 0; at < text.size();) {
        std::size_t before = at;
        // A real U+FFFD in the text takes three bytes, so only a step of one byte means malformed
        // input.
        if (nextCharacter(text, at) == replacementCharacter && at == before + 1) {
            return false;
        }
    }
    return true;
}

void appendCharacter(std::string& text, char32_t character) {
    if (character < 0x80) {
        text += static_cast<char>(character);
        return;
    }
    int following = character < 0x800 ? 1 : character < 0x10000 ? 2 : 3;
    constexpr unsigned char marks[] = {0, 0xc0, 0xe0, 0xf0};
    // 0x20ac has two following bytes: 0xe0 | 2 gives e2, and the loop adds 82 and ac, highest bits
    // first.
    text += static_cast<char>(marks[following] | character >> (6 * following));
    for (int i = following - 1; i >= 0; --i) {
        text += static_cast<char>(0x80 | ((character >> (6 * i)) & 0x3f));
    }
}

std::u32string toCharacters(std::string_view text) {
    std::u32string characters;
    // Enough for any text, as a character takes at least one byte.
    characters.reserve(text.size());
    for (std::size_t at = 0; at < text.size();) {
        characters += nextCharacter(text, at);
    }
    return characters;
}

std::string fromCharacters(std::u32string_view characters) {
    std::string text;
    text.reserve(characters.size());
    for (char32_t character : characters) {
        appendCharacter(text, character);
    }
    return text;
}

} // namespace engine
