/*
 * Trims, replaces and parses text, the numbers independently of the locale.
 */
#include "engine/values/text.h"

#include <charconv>
#include <cstdint>

namespace engine {

std::string_view trimmed(std::string_view text) {
    constexpr std::string_view space = " \t\n\v\f\r";
    std::size_t first = text.find_first_not_of(space);
    return first == std::string_view::npos
               ? std::string_view()
               : text.substr(first, text.find_last_not_of(space) + 1 - first);
}

void replaceAll(std::string& text, std::string_view part, std::string_view replacement) {
    // Searching goes on behind the replacement, so one that contains the part isn't replaced
    // again: "a" to "aa" turns "aba" into "aabaa". The part must not be empty, since that is found
    // everywhere.
    for (std::size_t at = text.find(part); at != std::string::npos;
         at = text.find(part, at + replacement.size())) {
        text.replace(at, part.size(), replacement);
    }
}

template <class Number> std::optional<Number> parseNumber(std::string_view text) {
    text = trimmed(text);
    // std::from_chars accepts a minus but no plus. "+5" loses its plus, while "+-5" keeps it and
    // so is refused.
    if (text.starts_with('+') && !text.starts_with("+-")) {
        text.remove_prefix(1);
    }
    Number number = 0;
    auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    // The whole text must be used up: "12px" gives nothing, nor does an empty text or a number out
    // of range.
    bool isNumber = error == std::errc() && end == text.data() + text.size();
    return isNumber ? std::optional(number) : std::nullopt;
}
template std::optional<int> parseNumber(std::string_view);
template std::optional<std::int64_t> parseNumber(std::string_view);
template std::optional<float> parseNumber(std::string_view);
template std::optional<double> parseNumber(std::string_view);

} // namespace engine
