/*
 * Turns JSON text into JsonValue trees and back. The three parse functions run the same recursive
 * Reader and differ only in the Rules they give it; errors leave it as JsonError with line and
 * column. Writer walks a tree and appends compact text to one string, using only printable ASCII.
 * Both go through values depth first, and a Reader is good for one text, since its position and
 * its count of values only move forward.
 */
#include "engine/values/json.h"

#include "engine/values/own_json.h"
#include "engine/values/strangers_json.h"
#include "engine/values/utf8.h"

#include <algorithm>
#include <charconv>
#include <cmath>
#include <limits>

namespace engine {

namespace {

// The defaults are the most lenient: repeated keys and text behind the value pass, and only the
// depth is limited.
struct Rules {
    bool isOwn = false;
    std::size_t maxValues = std::numeric_limits<std::size_t>::max();
    std::span<const std::string_view> keys; // of the outermost object; all if there are none
};

// Goes over the text once, without tokens. The methods for a kind of value start with at_ on its
// first character and leave it just behind the last.
class Reader {
public:
    Reader(std::string_view text, const Rules& rules) : text_(text), rules_(rules) {}

    JsonValue whole() {
        JsonValue read = value(0);
        // Only own texts must end here; in others, what follows the value isn't looked at.
        if (rules_.isOwn && peek() != '\0') {
            fail("ends before this");
        }
        return read;
    }

private:
    // Chooses by the first character. Whatever starts no other kind goes to number, which refuses
    // it if it is no number either.
    JsonValue value(int depth) {
        count();
        // The outermost value has depth 0. The limit also bounds the recursion through map and
        // list, and with it the stack.
        if (depth > maxJsonDepth) {
            fail("nested too deeply");
        }
        switch (peek()) {
        case '{':
            return map(depth);
        case '[':
            return list(depth);
        case '"':
            return JsonValue(string());
        case 't':
            return word("true", JsonValue(true));
        case 'f':
            return word("false", JsonValue(false));
        case 'n':
            return word("null", JsonValue());
        default:
            return number();
        }
    }

    [[noreturn]] void fail(const std::string& what) const {
        std::string_view before = text_.substr(0, at_);
        auto line = 1 + std::count(before.begin(), before.end(), '\n');
        before.remove_prefix(before.rfind('\n') + 1); // npos + 1 is 0
        // Bytes of the form 10xxxxxx continue a UTF-8 character and don't count as columns.
        auto isCharacter = [](char byte) { return (byte & 0xc0) != 0x80; };
        auto column = 1 + std::count_if(before.begin(), before.end(), isCharacter);
        throw JsonError("line " + std::to_string(line) + ", column " + std::to_string(column) +
                        ": JSON " + what);
    }

    void count() {
        // Exactly maxValues values are still accepted.
        if (++values_ > rules_.maxValues) {
            fail("has too many values");
        }
    }
    bool isWanted(std::string_view key) const {
        return rules_.keys.empty() || std::ranges::count(rules_.keys, key) > 0;
    }
    // Only looks for its end, and for no mistakes.
    void passValue() {
        // A skipped value counts as one, however many it contains.
        count();
        // Depth is the number of brackets open: for [1,{"a":2}], it goes 1, 2, 1, 0, and the last
        // comma ends the value. That comma or brace is left for map to take.
        for (int depth = 0; at_ < text_.size(); ++at_) {
            char letter = text_[at_];
            // Steps over a whole text, so that brackets and commas inside it have no effect.
            if (letter == '"') {
                for (++at_; at_ < text_.size() && text_[at_] != '"'; ++at_) {
                    // Skips the escaped character too, or \" would end the text early.
                    if (text_[at_] == '\\') {
                        ++at_;
                    }
                }
            } else if (letter == '{' || letter == '[') {
                ++depth;
            } else if (depth == 0 && (letter == ',' || letter == '}')) {
                return;
            } else if (letter == '}' || letter == ']') {
                --depth;
            }
        }
    }

    // The next character that isn't white space, or 0 at the end.
    char peek() {
        while (at_ < text_.size() && (text_[at_] == ' ' || text_[at_] == '\n' ||
                                      text_[at_] == '\r' || text_[at_] == '\t')) {
            ++at_;
        }
        return at_ < text_.size() ? text_[at_] : '\0';
    }
    // White space is skipped even if the wanted character isn't there; nothing else is consumed
    // then.
    bool take(char wanted) {
        if (peek() != wanted) {
            return false;
        }
        ++at_;
        return true;
    }

    JsonValue map(int depth) {
        auto entries = std::make_shared<JsonMap>();
        ++at_;
        if (take('}')) {
            return JsonValue(std::move(entries));
        }
        do {
            // Also reached after a comma, so {"a":1,} is refused.
            if (peek() != '"') {
                fail("key expected");
            }
            // Kept so that the error for a repeated key points at the key and not behind it.
            std::size_t start = at_;
            std::string key = string();
            if (rules_.isOwn && entries->contains(key)) {
                at_ = start;
                fail("key \"" + key + "\" is there twice");
            }
            if (!take(':')) {
                fail("colon expected");
            }
            // The filter holds for the outermost object only; inside a wanted value every key is
            // read.
            if (depth == 0 && !isWanted(key)) {
                passValue();
            } else {
                entries->set(key, value(depth + 1));
            }
        } while (take(','));
        if (!take('}')) {
            fail("object isn't closed");
        }
        return JsonValue(std::move(entries));
    }

    JsonValue list(int depth) {
        auto elements = std::make_shared<JsonList>();
        ++at_;
        if (take(']')) {
            return JsonValue(std::move(elements));
        }
        do {
            // After a comma a value must follow: for [1,] the bracket ends up in number, which
            // fails.
            elements->push_back(value(depth + 1));
        } while (take(','));
        if (!take(']')) {
            fail("array isn't closed");
        }
        return JsonValue(std::move(elements));
    }

    // Copies the stretches between escapes in one piece each. Their bytes are taken as they are,
    // control characters and line breaks included.
    std::string string() {
        std::string read;
        ++at_;
        for (;;) {
            std::size_t plain = at_;
            while (at_ < text_.size() && text_[at_] != '"' && text_[at_] != '\\') {
                ++at_;
            }
            read.append(text_.substr(plain, at_ - plain));
            if (at_ == text_.size()) {
                fail("text isn't closed");
            }
            // Steps behind the quote or the backslash; escape relies on the latter.
            if (text_[at_++] == '"') {
                return read;
            }
            escape(read);
        }
    }

    void escape(std::string& read) {
        // At the end of the text the kind is 0, which fails as an unknown escape.
        char kind = at_ < text_.size() ? text_[at_++] : '\0';
        // The two strings correspond by place: the letter n at index 5 stands for the line feed at
        // index 5.
        constexpr std::string_view kinds = "\"\\/bfnrt";
        constexpr std::string_view characters = "\"\\/\b\f\n\r\t";
        if (std::size_t found = kinds.find(kind); found != std::string_view::npos && kind != '\0') {
            read += characters[found];
            return;
        }
        if (kind != 'u') {
            fail("unknown escape");
        }
        char32_t unit = utf16Unit();
        bool high = unit >= 0xd800 && unit < 0xdc00;
        if (high && text_.substr(at_, 2) == "\\u") {
            std::size_t behindHigh = at_;
            at_ += 2;
            char32_t low = utf16Unit();
            if (low >= 0xdc00 && low < 0xe000) {
                appendCharacter(read, 0x10000 + ((unit - 0xd800) << 10) + (low - 0xdc00));
                return;
            }
            // The second escape is no low half, so it is left to be read as a character of its
            // own.
            at_ = behindHigh;
        }
        // A half without its partner is no character and can't be encoded, so it is replaced.
        appendCharacter(read, unit >= 0xd800 && unit < 0xe000 ? replacementCharacter : unit);
    }

    char32_t utf16Unit() {
        unsigned unit = 0;
        const char* from = text_.data() + at_;
        // The length is checked first, so that from + 4 stays within the text. "12g4" stops after
        // two digits and fails.
        if (at_ + 4 > text_.size() || std::from_chars(from, from + 4, unit, 16).ptr != from + 4) {
            fail("four hexadecimal digits expected");
        }
        at_ += 4;
        return unit;
    }

    // Doesn't look behind the word: in "truex" the x is left for the caller to refuse or ignore.
    JsonValue word(std::string_view expected, JsonValue meant) {
        if (text_.substr(at_, expected.size()) != expected) {
            fail("unknown word");
        }
        at_ += expected.size();
        return meant;
    }

    // Takes every character that can occur in a number, then demands that the conversion uses all
    // of them, so "1-2" is refused.
    JsonValue number() {
        const char* from = text_.data() + at_;
        const char* end = from;
        while (end < text_.data() + text_.size() &&
               std::string_view("+-.0123456789eE").find(*end) != std::string_view::npos) {
            ++end;
        }
        at_ += static_cast<std::size_t>(end - from);
        std::int64_t whole = 0;
        // Tried first because a double would lose digits of whole numbers above 2^53. "1.5" stops
        // at the point, and 9223372036854775808 is out of range; both go on as reals.
        if (auto [behind, error] = std::from_chars(from, end, whole);
            behind == end && error == std::errc()) {
            return JsonValue(whole);
        }
        double real = 0;
        auto [behind, error] = std::from_chars(from, end, real);
        if (from == end || behind != end || error == std::errc::invalid_argument) {
            fail("value expected");
        }
        return JsonValue(real);
    }

    std::string_view text_;
    // The next byte to read.
    std::size_t at_ = 0;
    const Rules rules_;
    std::size_t values_ = 0;
};

// write picks the overload of put for the type held, and the overloads for maps and lists call
// write again for what they contain.
class Writer {
public:
    void write(const JsonValue& value) {
        std::visit([this](const auto& held) { put(held); }, value.variant());
    }
    std::string text;

private:
    void put(std::monostate) { text += "null"; }
    void put(bool value) { text += value ? "true" : "false"; }
    void put(const JsonValue::Map& map) {
        // The opening bracket serves as the first separator. With no entries it is never written,
        // so the end writes both brackets.
        char separator = '{';
        for (const auto& [key, value] : *map) {
            text += separator;
            put(key);
            text += ':';
            write(value);
            separator = ',';
        }
        text += map->empty() ? "{}" : "}";
    }
    void put(const JsonValue::List& list) {
        char separator = '[';
        for (const JsonValue& value : *list) {
            text += separator;
            write(value);
            separator = ',';
        }
        text += list->empty() ? "[]" : "]";
    }
    template <std::integral Number> void put(Number value) {
        char digits[32];
        text.append(digits, std::to_chars(digits, digits + sizeof digits, value).ptr);
    }
    // In full as far as that goes. Other readers take a number without a point for a whole one, so
    // that "1e+30" would be refused.
    template <std::floating_point Number> void put(Number value) {
        if (!std::isfinite(value)) { // JSON has no word for it
            text += "null";
            return;
        }
        char digits[32];
        char* last = digits + sizeof digits;
        // Gives the fewest digits that read back as the same number, and fails if they need more
        // than the buffer's 32 characters. 2.0 becomes "2", which Reader takes for a whole number.
        auto full = std::to_chars(digits, last, value, std::chars_format::fixed);
        if (full.ec == std::errc()) {
            text.append(digits, full.ptr);
            return;
        }
        std::string_view brief(digits, std::to_chars(digits, last, value).ptr);
        // Puts the point between mantissa and exponent: "1e+40" becomes "1.0e+40", while "1.5e+40"
        // stays.
        std::size_t mantissa = brief.find('e');
        text += brief.substr(0, mantissa);
        if (brief.find('.') == brief.npos) {
            text += ".0";
        }
        // substr throws for a start behind the end, hence the min for a text without exponent.
        text += brief.substr(std::min(mantissa, brief.size()));
    }
    void put(const std::string& value) {
        text += '"';
        for (std::size_t at = 0; at < value.size();) {
            char character = value[at];
            // Everything outside printable ASCII is escaped, 127 as well. Those characters are
            // decoded whole, and nextCharacter has to move `at` on for the loop to end.
            if (character >= 32 && character < 127) {
                if (character == '"' || character == '\\') {
                    text += '\\';
                }
                text += character;
                ++at;
            } else {
                escape(nextCharacter(value, at));
            }
        }
        text += '"';
    }
    void escape(char32_t character) {
        constexpr std::string_view characters = "\b\f\n\r\t";
        // Tested before the cast, which would cut U+010A down to a line feed.
        if (std::size_t found = character < 32 ? characters.find(static_cast<char>(character))
                                               : std::string_view::npos;
            found != std::string_view::npos) {
            text += '\\';
            text += "bfnrt"[found];
        } else if (character < 0x10000) {
            unit(character);
        } else {
            // The reverse of Reader's pairing: U+1F600 less 0x10000 is 0xf600, whose upper bits
            // give d83d and lower ten de00.
            unit(0xd800 + ((character - 0x10000) >> 10));
            unit(0xdc00 + ((character - 0x10000) & 0x3ff));
        }
    }
    void unit(char32_t value) {
        text += "\\u";
        // Four digits, the highest first, with zeros in front: 0x1f is written as 001f.
        for (int shift = 12; shift >= 0; shift -= 4) {
            text += "0123456789abcdef"[value >> shift & 15];
        }
    }
};

} // namespace

template class OrderedMap<std::string, JsonValue>;

JsonValue::JsonValue() = default;
JsonValue::JsonValue(bool value) : value_(value) {}
JsonValue::JsonValue(std::int32_t value) : value_(value) {}
JsonValue::JsonValue(std::int64_t value) : value_(value) {}
JsonValue::JsonValue(float value) : value_(value) {}
JsonValue::JsonValue(double value) : value_(value) {}
JsonValue::JsonValue(std::string value) : value_(std::move(value)) {}
JsonValue::JsonValue(Map value) : value_(std::move(value)) {}
JsonValue::JsonValue(List value) : value_(std::move(value)) {}
JsonValue::JsonValue(const JsonValue& other) = default;
JsonValue::JsonValue(JsonValue&& other) noexcept = default;
JsonValue& JsonValue::operator=(const JsonValue& other) = default;
JsonValue& JsonValue::operator=(JsonValue&& other) noexcept = default;
JsonValue::~JsonValue() = default;

JsonValue parseJson(std::string_view text) { return Reader(text, {}).whole(); }
JsonValue parseOwnJson(std::string_view text) { return Reader(text, {.isOwn = true}).whole(); }
// Without keys, all of the outermost object is read. Skipped values aren't checked for mistakes.
JsonValue parseStrangersJson(std::string_view text, std::size_t maxValues,
                             std::span<const std::string_view> keys) {
    return Reader(text, {.maxValues = maxValues, .keys = keys}).whole();
}

std::string writeJson(const JsonValue& value) {
    Writer writer;
    writer.write(value);
    // The text is a member of a local and not a local itself, so without std::move it would be
    // copied.
    return std::move(writer.text);
}

} // namespace engine
