#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace engine {

// A text that may be missing. "Nothing" and the empty text are different answers.
using OptionalText = std::optional<std::string>;

// Without the white space around it.
std::string_view trimmed(std::string_view text);
void replaceAll(std::string& text, std::string_view part, std::string_view replacement);

// The text as a decimal number, whatever the user's language: perhaps a sign, perhaps white space
// around it, and nothing else. Nothing when it is none, or doesn't fit. For int, std::int64_t, float
// and double.
template <class Number> std::optional<Number> parseNumber(std::string_view text);

} // namespace engine
