#pragma once

#include <cstddef>
#include <string>
#include <string_view>

namespace engine {

constexpr char32_t replacementCharacter = 0xfffd;

// The character at `at`, which moves behind it. Bytes that are no UTF-8 read as U+FFFD, one at a time.
char32_t nextCharacter(std::string_view text, std::size_t& at);
bool isUtf8(std::string_view text);
void appendCharacter(std::string& text, char32_t character);
std::u32string toCharacters(std::string_view text);
std::string fromCharacters(std::u32string_view characters);

} // namespace engine
